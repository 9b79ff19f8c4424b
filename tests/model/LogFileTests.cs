using GameStruct;

namespace Tests.Model;

public sealed class LogFileTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("log");
    readonly StringWriter console = new();
    readonly LogFile log;

    public LogFileTests() => log = new(folder.FullName, console, TimeProvider.System);

    public void Dispose()
    {
        log.Dispose();
        folder.Delete(recursive: true);
    }

    string Written => File.ReadAllText(Path.Combine(folder.FullName, LogFile.Name));

    [Fact]
    public void A_repeated_line_is_written_the_1st_10th_and_100th_time_and_without_personal_data()
    {
        // In a container, the home folder can be missing or the root folder. Neither can be hidden.
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var shown = home.Length > 1 ? "~" : home;
        for (var frame = 0; frame < 100; frame++)
            log.WriteLine($"error: userNo:4711, {Path.Combine(home, "save.json")} is damaged");

        var lines = Written.TrimEnd().Split(Environment.NewLine)[1..];
        Assert.Equal(["error", "10 times", "100 times"], lines.Select(static line => line.Split(' ', 4)[3].Split(':')[0]));
        Assert.All(lines, line => Assert.EndsWith($"userNo:?, {Path.Combine(shown, "save.json")} is damaged", line));
        Assert.Equal(3, console.ToString().TrimEnd().Split(Environment.NewLine).Length);
    }

    [Fact]
    public void The_log_stays_below_half_a_megabyte_and_keeps_the_latest_lines()
    {
        for (var i = 0; i < 300; i++)
            log.WriteLine($"error {i}: {new string('x', 20_000)}");

        Assert.Equal([LogFile.Older, LogFile.Name], folder.GetFiles().Select(static file => file.Name).Order());
        Assert.InRange(folder.GetFiles().Sum(static file => file.Length), 250_000, 520_000);
        Assert.Contains("error 299:", Written, StringComparison.Ordinal);
    }

    [Fact]
    public void A_log_that_cannot_be_written_is_no_error()
    {
        using var lost = new LogFile(Path.Combine(folder.CreateSubdirectory("taken").FullName, "file", "log"), console, TimeProvider.System);
        File.WriteAllText(Path.Combine(folder.FullName, "taken", "file"), "");
        lost.WriteLine("error: unheard");
        Assert.Contains("unheard", console.ToString(), StringComparison.Ordinal);
    }
}
