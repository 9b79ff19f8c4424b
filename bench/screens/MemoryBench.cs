using System.Diagnostics;
using System.Globalization;
using Desktop;
using Engine;
using Engine.Objects;
using Engine.Ui;
using Kestrune;

namespace Bench.Screens;

/// <summary>Measures the memory of the game with its window: while all screens are opened again and again, and while only fights run.</summary>
static class MemoryBench
{
    const int Rounds = 60, Told = 10, FramesEach = 3, SecondsAfter = 60;
    const int Aim = 300;

    static readonly string[] Parts = ["libLLVM", "swrast", "libgallium"];

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("memory").FullName;
        var content = Folders.Need("content");
        var isSeen = Environment.GetEnvironmentVariable("DISPLAY") != null || !OperatingSystem.IsLinux();
        string[] size = ["--size", "540x960"];
        var options = new Options(isSeen ? size : ["--shot", Path.Combine(folder, "never.png"), "--after", "1000000", .. size]);
        var setup = new GameSetup
        {
            Content = content,
            Assets = Folders.Need("assets"),
            Data = Path.Combine(folder, "player"),
            Code = [ClientGame.Code],
        };
        using (var server = LocalServer.Start(Path.Combine(folder, "world"), content))
        {
            Sdl.Prepare(display: isSeen);
            Console.WriteLine($"  {"",-52}{"resident",12}, and without textures and software rasteriser (aim: {Aim} MB)");
            NativeWindow window = null!;
            window = new(options, setup, () =>
            {
                ClientGame.Begin(server.Place);
                Game.Scenes.Kept.AddNode("Visitor").Add(new Visitor(when => Tell(when, window.TextureBytes)));
            });
            using var end = window;
            window.Run();
        }

        Directory.Delete(folder, recursive: true);
    }

    static void Tell(string when, int textures)
    {
        using var process = Process.GetCurrentProcess();
        var all = process.WorkingSet64;
        Report.Line(when, $"{all >> 20} MB, {(all - textures - Rasteriser()) >> 20}");
    }

    /// <summary>The memory of the libraries that rasterise in software. A machine with a graphics card does not need them.</summary>
    static long Rasteriser()
    {
        if (!OperatingSystem.IsLinux())
            return 0;

        var (bytes, isPart) = (0L, false);
        foreach (var line in File.ReadLines("/proc/self/smaps"))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (!words[0].EndsWith(':'))
                isPart = Parts.Any(part => words[^1].Contains(part, StringComparison.Ordinal));
            else if (isPart && words[0] == "Rss:")
                bytes += long.Parse(words[1], CultureInfo.InvariantCulture) * 1024;
        }

        return bytes;
    }

    sealed class Visitor(Action<string> tell) : Component
    {
        protected override void FirstFrame() => StartRoutine(Visit());

        IEnumerator<Wait> Visit()
        {
            while (Game.Scenes.Active.Name != SceneUtil.GameScene || Battle.Instance == null)
            {
                Game.Scenes.Find("SelectLanguage")?.Find("Panel/Content/Confirm")?.Get<Button>()?.Click();
                if (Game.Scenes.Active.Name == SceneUtil.LoadingScene)
                    DialoguePopup.WasSeen = true;
                yield return Wait.Frame;
            }

            RichAccount.Enrich(Player.Instance.Storage);
            yield return Wait.Seconds(10);
            tell("fights only");

            var menu = Game.Scenes.Find("Canvas Main")!.Find("MainMenu")!;
            var panels = menu.Find("Board/Panel/Frames")!.Children.ToArray();
            var windows = Game.Scenes.Find("Canvas Popup")!.Children.ToArray();
            for (var round = 1; round <= Rounds; round++)
            {
                menu.ActiveSelf = true;
                foreach (var screen in panels.Concat(windows))
                {
                    if (screen == windows[0])
                        menu.ActiveSelf = false;
                    foreach (var other in panels)
                        other.ActiveSelf = false;
                    screen.ActiveSelf = true;
                    for (var frame = 0; frame < FramesEach; frame++)
                        yield return Wait.Frame;
                    screen.ActiveSelf = false;
                }

                if (round == 1 || round % Told == 0)
                    tell($"all {panels.Length + windows.Length} screens, {round} times");
            }

            yield return Wait.Seconds(SecondsAfter);
            tell($"fights only, for {SecondsAfter} s");
            Game.Quit();
        }
    }
}
