using Engine;
using Kestrune;
using Tests.Client;

namespace Bench.Fights;

/// <summary>The fullest field there is, a hundred monsters of the tower, and an hour of the league without anybody at the controls.</summary>
static class BattleBench
{
    const int Hour = 60 * 60 * 60;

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

        var (fights, watch) = (0, System.Diagnostics.Stopwatch.StartNew());
        Player.BattleResultEvent += (_, _, _, _) =>
        {
            fights++;
            Battle.Instance.GoLeagueBattle(2);
        };
        for (var frame = 0; frame < Hour; frame++)
            Game.Step();
        Report.Line($"an hour of the league, {fights} fights", $"{watch.Elapsed.TotalSeconds:0.0} s");
    }

    static void Frame()
    {
        Game.Step();
        Game.Paint();
    }
}
