using Engine;
using Kestrune;
using Tests.Client;

namespace Bench.Fights;

/// <summary>Measures the largest fight, a hundred monsters in the tower, and a day of league fights.</summary>
static class BattleBench
{
    public static void Run()
    {
        Crowd();
        IdleBench.Run();
    }

    static void Crowd()
    {
        using var ground = new BattleGround();
        ground.Enter(stage: 30);
        BattleGround.Run(() => Battle.Instance.InBattle, 5);
        Battle.Instance.ChallengeBoss(BattleContentsType.TOWER, 13001);
        if (BattleGround.Run(() => Battle.Instance.InBattle, 10) < 0 || Battle.Instance.GetBattleUnitCount(BattleUnit.EnemySide) < 100)
            throw new InvalidOperationException("the tower is not full");

        Report.Line("frame with 100 monsters, including painting", $"{Report.Time(Frame, 20, 5):0.000} ms");
        Report.Line("  garbage", $"{Report.Garbage(Frame)} bytes");
    }

    static void Frame()
    {
        Game.Step();
        Game.Paint();
    }
}
