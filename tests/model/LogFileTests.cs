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
    public void What_happens_in_every_frame_is_told_now_and_then_and_without_the_player()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        for (var frame = 0; frame < 100; frame++)
            log.WriteLine($"error: userNo:4711, {Path.Combine(home, "save.json")} is damaged");

        var lines = Written.TrimEnd().Split(Environment.NewLine)[1..];
        Assert.Equal(["error", "10 times", "100 times"], lines.Select(static line => line.Split(' ', 4)[3].Split(':')[0]));
        Assert.All(lines, static line => Assert.EndsWith($"userNo:?, {Path.Combine("~", "save.json")} is damaged", line));
        Assert.Equal(3, console.ToString().TrimEnd().Split(Environment.NewLine).Length);
    }

    [Fact]
    public void It_never_takes_more_than_half_a_megabyte_and_keeps_what_came_last()
    {
        for (var i = 0; i < 300; i++)
            log.WriteLine($"error {i}: {new string('x', 20_000)}");

        Assert.Equal([LogFile.Older, LogFile.Name], folder.GetFiles().Select(static file => file.Name).Order());
        Assert.InRange(folder.GetFiles().Sum(static file => file.Length), 250_000, 520_000);
        Assert.Contains("error 299:", Written, StringComparison.Ordinal);
    }

    [Fact]
    public void Nobody_fails_for_a_log_that_can_not_be_written()
    {
        using var lost = new LogFile(Path.Combine(folder.CreateSubdirectory("taken").FullName, "file", "log"), console, TimeProvider.System);
        File.WriteAllText(Path.Combine(folder.FullName, "taken", "file"), "");
        lost.WriteLine("error: unheard");
        Assert.Contains("unheard", console.ToString(), StringComparison.Ordinal);
    }
}
