using System.Diagnostics;
using System.Security.Cryptography;
using Desktop;
using Engine.Storage;
using GameStruct;
using Kestrune;
using Ostrel;

namespace Tests.Desktop;

/// <summary>The program as a player starts it: in a process of its own, with a second one for its server.</summary>
public sealed class ProgramTests : IDisposable
{
    const uint Black = 0xff000000;

    static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(100);

    /// <summary>A timeout that only a failing test reaches.</summary>
    readonly CancellationTokenSource patience = new(TimeSpan.FromMinutes(5));

    readonly List<Process> started = [];
    readonly string folder = Directory.CreateTempSubdirectory("program").FullName;
    string game = Path.Combine(
        SourceTree.Root, "artifacts", "bin", "Desktop", Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory)), "sardove");

    public ProgramTests() => Assert.SkipUnless(OperatingSystem.IsLinux(), "elsewhere a picture needs a display");

    CancellationToken Stop => patience.Token;

    public void Dispose()
    {
        foreach (var program in started)
        {
            program.Kill();
            program.WaitForExit();
            program.Dispose();
        }

        patience.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task The_program_plays_saves_a_victory_and_ends_without_errors()
    {
        var (player, world) = (Path.Combine(folder, "player"), Path.Combine(folder, "world"));
        var kept = Path.Combine(player, $"d{PropertySyncType.USER:D}");
        var settings = new ClientStoredData();
        (settings.ReservedBoolValues[ClientStoredData.LanguageChosen], settings.ReservedBoolValues[ClientStoredData.GreetingSeen]) = (true, true);
        var store = new SaveStore(new(player));
        store.Save(DataGame.ClientData, settings);
        store.Finish();
        Rename();

        var program = Start([("SDL_VIDEODRIVER", "offscreen"), ("ALSOFT_DRIVERS", "null")], "--size", "270x480", "--data", player, "--world", world);
        // The server's process shares this stream, so it ends when both processes have ended.
        var told = program.StandardError.ReadToEndAsync(Stop);
        while (!program.HasExited && !HasWon(kept))
            await Task.Delay(Breath, Stop);
        Process.Start("kill", $"{program.Id}").Dispose();

        Assert.DoesNotContain((await told).Split('\n'), static line => line.StartsWith("error", StringComparison.Ordinal));
        await program.WaitForExitAsync(Stop);
        Assert.Equal((0, true), (program.ExitCode, HasWon(kept)));

        await A_picture_shows_the_game_and_changes_nothing(player, world);
    }

    async Task A_picture_shows_the_game_and_changes_nothing(string player, string world)
    {
        var picture = Path.Combine(folder, "picture.png");
        var before = Read(player, world);
        var program = Start([("TMPDIR", folder)], "--shot", picture, "--after", "4", "--size", "540x480", "--data", player, "--world", world);
        await program.WaitForExitAsync(Stop);

        Assert.Equal(before, Read(player, world));
        Assert.Equal([Path.GetDirectoryName(game)!, player, world], Directory.GetDirectories(folder).Order());
        using var shown = new PictureFile(picture);
        var pixels = new uint[shown.Width * shown.Height];
        shown.Read(pixels, premultiplied: false);
        var rows = pixels.Chunk(shown.Width).ToList();
        Assert.InRange(rows.SelectMany(static row => row[135..^135]).Distinct().Count(), 1000, int.MaxValue);
        // The areas to the left and right of the page are not black.
        Assert.DoesNotContain(rows, static row => row[0] == Black || row[^1] == Black);
    }

    [Theory]
    [InlineData("no picture can be taken", "nowhere.so", "SDL_VIDEO_EGL_DRIVER", "SDL_OPENGL_LIBRARY")]
    [InlineData("/sys/nowhere", "/sys/nowhere", "XDG_DATA_HOME")]
    public async Task Missing_OpenGL_and_an_unwritable_folder_are_explained_in_a_sentence(string reason, string value, params string[] variables)
    {
        var program = Start([("XDG_DATA_HOME", folder), .. variables.Select(name => (name, value))],
            "--shot", "never.png", "--server", "127.0.0.1:1", "--data", folder);
        var told = await program.StandardError.ReadToEndAsync(Stop);
        await program.WaitForExitAsync(Stop);

        Assert.Equal(1, program.ExitCode);
        Assert.Contains(reason, told, StringComparison.Ordinal);
        Assert.DoesNotContain("   at ", told, StringComparison.Ordinal);
    }

    /// <summary>Copies the game to a folder like a published one, where a player has given the program another name.</summary>
    void Rename()
    {
        var (build, copy) = (Path.GetDirectoryName(game)!, Directory.CreateDirectory(Path.Combine(folder, "game")).FullName);
        foreach (var file in Directory.GetFiles(build))
            File.Copy(file, Path.Combine(copy, file == game ? "My game" : Path.GetFileName(file)));
        var (content, assets) = (Path.Combine(SourceTree.Root, "content"), Path.Combine(SourceTree.Root, "artifacts", "assets"));
        foreach (var part in new[] { Path.Combine(build, "runtimes"), content, assets })
            Directory.CreateSymbolicLink(Path.Combine(copy, Path.GetFileName(part)), part);
        game = Path.Combine(copy, "My game");
    }

    Process Start((string Name, string Value)[] environment, params string[] switches)
    {
        var start = new ProcessStartInfo(game, switches)
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        };
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        var program = Process.Start(start)!;
        program.BeginOutputReadLine();
        started.Add(program);
        return program;
    }

    /// <summary>All files of the folders with a hash of their content.</summary>
    static List<(string, string)> Read(params string[] folders) =>
        [.. folders.SelectMany(Directory.GetFiles).Order()
            .Select(static file => (file, Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file)))))];

    static bool HasWon(string file) =>
        File.Exists(file) && MessageCodec.Deserialize<UserProperty>(new MemoryStream(File.ReadAllBytes(file)))?.MaxStageNo > 1;
}
