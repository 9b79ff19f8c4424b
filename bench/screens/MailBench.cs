using System.Diagnostics;
using Engine;
using Engine.Ui;
using GameStruct;
using Kestrune;
using Ostrel;

namespace Bench.Screens;

/// <summary>Measures a full mailbox: how fast it opens, the size of the request that empties it, and whether any frame waits for the disk.</summary>
static class MailBench
{
    const int Letters = 500, AtOnce = 50, Seconds = 3;

    public static void Run()
    {
        using var play = new RunningGame(waitsForDisk: true);
        var player = Player.Instance;
        for (var sent = 0; sent < Letters; sent += AtOnce)
        {
            for (var i = sent; i < sent + AtOnce; i++)
            {
                var (gift, id) = i % 2 == 0 ? (ItemType.DIAMOND, 0) : (ItemType.GROCERY, 1 + i % 10);
                play.Tell($"mail {player.UserNo} {gift} {id} {100 + i} Feathers for the fair, letter {i}");
            }

            Until(() => player.Storage.GetMailCount() >= sent + AtOnce);
        }

        var usual = Busiest();
        var window = Game.Scenes.Find("Canvas Popup")!.Find("MailPopup")!;
        foreach (var time in new[] { "the first time", "again" })
        {
            Report.Line($"{Letters} letters opened {time} (aim: 50 ms)", $"{Frame(() => window.ActiveSelf = true):0.0} ms");
            Report.Line("  slowest frame while it is open", $"{Busiest():0.0} ms");
            window.ActiveSelf = false;
        }

        window.ActiveSelf = true;
        Game.Step();
        var request = MessageCodec.Pack(new ReceiveMailItemReq { MailPropList = player.Storage.GetAllMail() }).Length;
        Report.Line("size of the request that claims all letters", $"{request:N0} of {Defines.LargestFrame:N0} bytes");
        var taken = Frame(window.Find("Panel/Content/GetAll")!.Get<Button>()!.Click);
        Report.Line("frame that sends this request", $"{taken:0.0} ms");
        Report.Line("slowest frame until the answer", $"{Busiest():0.0} ms");
        Report.Line("letters left afterwards", $"{player.Storage.GetMailCount()}");

        window.ActiveSelf = false;
        Report.Line("frame that buys diamonds", $"{Frame(static () => Player.Instance.Buy(Player.Products(IapType.IAP_DIAMOND)[0])):0.0} ms");
        Report.Line("slowest frame until the answer", $"{Busiest():0.0} ms");
        Report.Line("  slowest of as many usual frames", $"{usual:0.0} ms");
        player.UpdateMoney(1, 1);
        Report.Line("for comparison: a frame that waits for the disk", $"{Frame(BinaryLog.Instance.SaveAtLast):0.0} ms");
    }

    static void Until(Func<bool> happens)
    {
        for (var watch = Stopwatch.StartNew(); !happens(); Frame(static () => { }))
        {
            if (watch.Elapsed.TotalSeconds > 60)
                throw new InvalidOperationException("the letters did not come");
        }
    }

    static double Frame(Action act)
    {
        var watch = Stopwatch.StartNew();
        act();
        Game.Step();
        Game.Paint();
        return watch.Elapsed.TotalMilliseconds;
    }

    static double Busiest()
    {
        var most = 0.0;
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < Seconds;)
            most = Math.Max(most, Frame(static () => { }));
        return most;
    }
}
