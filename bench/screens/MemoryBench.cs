using System.Diagnostics;
using Desktop;
using Engine;
using Engine.Objects;
using Engine.Ui;
using Kestrune;

namespace Bench.Screens;

/// <summary>What the window takes of the machine's memory while somebody opens all screens again and again, and when only the fights go on.</summary>
static class MemoryBench
{
    const int Rounds = 60, Told = 10, FramesEach = 3, SecondsAfter = 60;
    const int Aim = 300;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("memory").FullName;
        var content = Folders.Need("content");
        var options = new Options(["--shot", Path.Combine(folder, "never.png"), "--after", "1000000", "--size", "540x960"]);
        var setup = new GameSetup { Content = content, Assets = Folders.Need("assets"), Data = Path.Combine(folder, "player"), Code = [ClientGame.Code] };
        using (var server = LocalServer.Start(Path.Combine(folder, "world"), content))
        {
            Sdl.Prepare(display: false);
            using var window = new NativeWindow(options, setup, () =>
            {
                ClientGame.Begin(server.Place);
                Game.Scenes.Kept.AddNode("Visitor").Add(new Visitor());
            });
            window.Run();
        }

        Directory.Delete(folder, recursive: true);
    }

    sealed class Visitor : Component
    {
        protected override void FirstFrame() => StartRoutine(Visit());

        static IEnumerator<Wait> Visit()
        {
            while (Game.Scenes.Active.Name != "Main" || Battle.Instance == null)
            {
                Game.Scenes.Find("SelectLanguage")?.Find("Panel/Content/Confirm")?.Get<Button>()?.Click();
                yield return Wait.Frame;
            }

            DialoguePopup.WasSeen = true;
            RichAccount.Enrich(Player.Instance.Storage);
            yield return Wait.Seconds(10);
            Tell("fights only");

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
                    Tell($"all {panels.Length + windows.Length} screens, {round} times");
            }

            yield return Wait.Seconds(SecondsAfter);
            Tell($"fights only, for {SecondsAfter} s");
            Game.Quit();
        }

        static void Tell(string when)
        {
            using var process = Process.GetCurrentProcess();
            Report.Line($"{when} (aim: {Aim} MB)", $"{process.WorkingSet64 >> 20} MB");
        }
    }
}
