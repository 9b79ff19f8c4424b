using Engine;
using Tests.Client;

namespace Tests.Engine;

public sealed class BadAssetTests : GameTest, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Write(string name, string text)
    {
        var file = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    [Fact]
    public void Broken_files_are_named_and_the_game_starts_with_what_is_left()
    {
        Write("layouts/ui/Torn.xml", "<Image>\n<Box></Image>");
        Write("layouts/ui/Odd.xml", "<Image>\n<Grid columns='1e20'/>\n</Image>");
        Write("pictures/index.txt", "UI\tgood\t0\t8\t8\t0\t0\t1\t0\nUI\tbad\t0\n");
        Write("fonts/Own.ttf", "no font");
        var font = File.ReadAllBytes(Path.Combine(PlayTest.Setup.Assets, "fonts", "sardove.ttf"));
        File.WriteAllBytes(Path.Combine(folder, "fonts", "Torn.ttf"), font[..(font.Length / 2)]);
        Write("sounds/SFX_BELL.wav", "no sound");
        Write("rigs/imp.rig", "bones\n  leg hip 0 0");
        var log = new List<string>();
        Start(new GameSetup { Content = folder, Assets = folder, Log = log.Add });

        Assert.NotNull(Game.Pictures.Find("UI", "good"));
        Assert.True(Game.Fonts.Width(new('a')) > 0);
        Assert.Single(Game.Layouts.Make("ui/Odd").Children);
        Assert.Empty(Game.Layouts.Make("ui/Torn").Children);
        Assert.Empty(Game.Rigs.Get("imp").Bones);
        var sound = Game.Assets.Load("SFX_BELL");
        Step();
        Assert.True(sound is { IsDone: true, Result: null });

        string[] faults =
        [
            "Torn.xml(2): ", "Odd.xml(2): Grid.columns", "index.txt(2): ", "Own.ttf: ", "Torn.ttf: ",
            "SFX_BELL.wav is neither", "imp.rig, line 2: ",
        ];
        foreach (var wanted in faults)
            Assert.Single(log, line => line.StartsWith("error: ", StringComparison.Ordinal) && line.Contains(wanted, StringComparison.Ordinal));
    }
}
