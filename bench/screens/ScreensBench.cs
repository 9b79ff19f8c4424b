using System.Diagnostics;
using Engine;
using Engine.Objects;
using Kestrune;
using static Kestrune.UIMainMenu;

namespace Bench.Screens;

/// <summary>
/// Measures how long each screen takes to open over the running game, the first time and later, and each frame while it is open: all panels of the
/// menu and all popups.
/// </summary>
static class ScreensBench
{
    const int Openings = 9, Frames = 120, Lines = 500, FullRoom = 15;
    const double First = 50, Later = 16, Each = 0.3;

    /// <summary>Popups that need a call to open with something to show, by the name of their node.</summary>
    static readonly Dictionary<string, Action<Node>> Openers = new()
    {
        ["HelpPopup"] = static window => window.Get<HelpPopup>()!.SetData("ring"),
        ["EnhancementPopup"] = static window =>
        {
            window.ActiveSelf = true;
            window.Get<EquipmentEnhancementPopup>()!.Show(1001);
        },
    };

    public static void Run()
    {
        using var play = new RunningGame();
        RichAccount.Enrich(Player.Instance.Storage);
        var menu = Game.Scenes.Find("Canvas Main")!.Find("MainMenu")!;
        var slow = 0;
        Console.WriteLine(
            $"  {"",-34}{"first",10}{"later",10}{"a frame",10}   (ms for the first opening, later ones, and each frame while open; " +
            $"aims: {First}, {Later}, {Each})");
        for (var sub = SubMenuType.GROWTH_LEVEL; sub < SubMenuType.SubMenuType_End; sub++)
        {
            var panel = menu.Find("Board/Panel/Frames")!.Children[(int)sub];
            menu.ActiveSelf = true;
            foreach (var other in panel.Parent!.Children)
                other.ActiveSelf = false;
            slow += Measure(panel, static panel => panel.ActiveSelf = true);
            menu.ActiveSelf = false;
        }

        foreach (var window in Game.Scenes.Find("Canvas Popup")!.Children.ToArray())
            slow += Measure(window, Openers.GetValueOrDefault(window.Name, static window => window.ActiveSelf = true));
        Report.Line("screens slower than these aims", $"{slow}");
        Report.Line("evaluating all red dots", $"{Report.Time(AskDots):0.000} ms, {Report.Garbage(AskDots)} bytes");
        Talk(Game.Scenes.Find("Canvas Popup")!.Find("Chat")!);
    }

    static void AskDots()
    {
        for (var dot = NotificationType.NONE; dot < NotificationType.NotificationType_End; dot++)
            ContentsNotification.Instance.UpdateNotification(dot);
    }

    /// <summary>Measures the frame in which a full chat room gets another line.</summary>
    static void Talk(Node chat)
    {
        chat.ActiveSelf = true;
        var times = new double[Lines];
        for (var i = -FullRoom; i < Lines; i++)
        {
            var words = $"Line {i}, and as long as one may be, in two rows.";
            var time = Time(() => Player.Instance.ChatList.Add(new()
            {
                Name = "Odo",
                Content = words,
                ChatTime = new DateTime(2026, 5, 4).AddMinutes(i),
            }));
            if (i >= 0)
                times[i] = time;
        }

        chat.ActiveSelf = false;
        Report.Line($"new line in a full chat: median, slowest of {Lines} (aim: {Later} ms)", $"{Median(times):0.00} ms, {times[^1]:0.00} ms");
    }

    static int Measure(Node screen, Action<Node> open)
    {
        Game.Step();
        var first = Time(() => open(screen));
        var later = new double[Openings];
        for (var i = 0; i < Openings; i++)
        {
            screen.ActiveSelf = false;
            Game.Step();
            later[i] = Time(() => open(screen));
        }

        var shown = Frame();
        screen.ActiveSelf = false;
        var (opening, frame) = (Median(later), Math.Max(0, shown - Frame()));
        var isSlow = first > First || opening > Later || frame > Each;
        Console.WriteLine($"  {screen.Name,-34}{first,10:0.00}{opening,10:0.00}{frame,10:0.000}{(isSlow ? "   !" : "")}");
        return isSlow ? 1 : 0;
    }

    // The milliseconds of a change and of the frame that shows it.
    static double Time(Action open)
    {
        var watch = Stopwatch.StartNew();
        open();
        Game.Step();
        Game.Paint();
        return watch.Elapsed.TotalMilliseconds;
    }

    static double Frame()
    {
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
            times[i] = Time(static () => { });
        return Median(times);
    }

    static double Median(double[] times)
    {
        Array.Sort(times);
        return times[times.Length / 2];
    }
}
