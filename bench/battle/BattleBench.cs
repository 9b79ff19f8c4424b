using Engine;
using Kestrune;
using Tests.Client;

namespace Bench.Fights;

/// <summary>
/// The fullest field there is, a hundred monsters of the tower; requests at random; and a day of the league without anybody at the
/// controls, after which no more memory may be in use than after its first hour.
/// </summary>
static class BattleBench
{
    const int Hour = 60 * 60 * 60;
    const int Requests = 10_000;

    public static void Run()
    {
        using var ground = new BattleGround();
        ground.Enter(stage: 30);
        BattleGround.Run(() => Battle.Instance.InBattle, 5);
        Battle.Instance.ChallengeBoss(BattleContentsType.TOWER, 13001);
        if (BattleGround.Run(() => Battle.Instance.InBattle, 10) < 0 || Battle.Instance.GetBattleUnitCount(BattleUnit.EnemySide) < 100)
            throw new InvalidOperationException("the tower is not full");

        Report.Line("a frame with 100 monsters, painted", $"{Report.Time(Frame, 20, 5):0.000} ms");
        Report.Line("its garbage", $"{Report.Garbage(Frame)} bytes");

        if (Restless.Ask(Requests, seed: 2) is var asked and < Requests)
            throw new InvalidOperationException($"the battle stands still after {asked} requests");

        Report.Line("requests that the battle has survived", $"{Requests:N0}");
        Idle();
    }

    static void Idle()
    {
        var (fights, first) = (0, 0L);
        Player.BattleResultEvent += (_, _, _, _) =>
        {
            fights++;
            Battle.Instance.GoLeagueBattle(2);
        };
        Battle.Instance.ChallengeBoss(BattleContentsType.LEAGUE, 0);
        for (var hour = 1; hour <= 24; hour++)
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            for (var frame = 0; frame < Hour; frame++)
                Game.Step();
            var used = GC.GetTotalMemory(forceFullCollection: true);
            if (hour == 1)
            {
                first = used;
                Report.Line($"an hour of the league, {fights} fights", $"{watch.Elapsed.TotalSeconds:0.0} s");
            }
            else if (hour is 2 or 6 or 24)
            {
                Report.Line($"memory after {hour} hours and {fights:N0} fights", $"{(used - first) / 1024.0:+0;-0} KB");
            }
        }
    }

    static void Frame()
    {
        Game.Step();
        Game.Paint();
    }
}
