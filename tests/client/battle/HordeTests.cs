using Kestrune;
using Tests.Engine;

namespace Tests.Client;

/// <summary>Monsters that come in large groups, and monsters that shoot.</summary>
public sealed class HordeTests(BattleGround ground) : GameTest, IClassFixture<BattleGround>, IDisposable
{
    static Battle Battle => Battle.Instance;
    static BattleUnit Hero => Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!;

    public void Dispose() => ground.Leave();

    [Fact]
    public void The_gate_is_attacked_by_a_hundred_monsters_in_the_mix_of_the_table()
    {
        Enter(BattleContentsType.DEFENSIVE_BATTLE, 18001);
        var (place, seen, most) = (Hero.getCenterPos(), new Dictionary<long, string>(), 0);
        for (var frame = 0; Battle.InBattle && frame < 31 * 60; frame++, Step())
        {
            most = Math.Max(most, Monsters().Count(static monster => !monster.IsDied));
            foreach (var monster in Monsters())
                seen[monster.InstanceId] = monster.Node.Get<ObjectPoolTag>()!.Label;
            Assert.Equal(place, Hero.getCenterPos());
        }

        Assert.Equal((100, 100), (seen.Count, Battle.NumberOfMonsterKills));
        Assert.Equal([10, 30, 60], seen.Values.CountBy(static label => label).Select(static kind => kind.Value).Order());
        Assert.InRange(most, 10, 24);
        Assert.True(Hero.TotalDamageReceived > 0 && Battle.PassedTime > 0);
    }

    [Fact]
    public void A_hunt_never_runs_out_of_monsters()
    {
        Enter(BattleContentsType.HUNTING_NORMAL, 0, huntingStage: 4);
        var gold = BattleGround.Player.UserProperty.Gold;
        Seconds(1);
        Assert.InRange(Monsters().Count(static monster => !monster.IsDied), 1, MonsterSpawner.MaxMonsterCount);
        Assert.All(Monsters(), static monster => Assert.InRange(monster.getCenterPos().X, Battle.MapLeft, Battle.MapRight));
        Assert.True(BattleGround.Run(static () => Battle.NumberOfMonsterKills > 9, 25) > 0);
        Assert.True(Battle.InBattle && Monsters().Any(static monster => !monster.IsDied));
        Assert.Equal(Battle.NumberOfMonsterKills * Battle.BattleContentsData.Gold, BattleGround.Player.UserProperty.Gold - gold);
    }

    [Fact]
    public void A_dragon_breathes_fire_from_afar_and_it_takes_its_time_to_arrive()
    {
        Enter(BattleContentsType.RAID, 12001);
        Hero.ResetPos(Hero.getCenterPos() with { X = -2 });
        Hero.SetBlock(20, false);
        Assert.True(BattleGround.Run(static () => Fire() != null, 5) >= 0, "it doesn't shoot");
        var from = Fire()!.Node.WorldPosition.X;
        Assert.Equal(0, Hero.TotalDamageReceived);
        Assert.True(BattleGround.Run(static () => Hero.TotalDamageReceived > 0, 2) > 0.1f, "it doesn't hurt");
        Assert.Null(Fire());
        Assert.True(from > Hero.getCenterPos().X + 1);

        static Arrow? Fire() => Battle.Node.GetBelow<Arrow>();
    }

    void Enter(BattleContentsType type, int id, int huntingStage = 30)
    {
        ground.Enter(stage: 30);
        BattleGround.Storage.UpdateCurrentStage(huntingStage);
        BattleGround.Arm(300, 300);
        Step(2);
        Battle.ChallengeBoss(type, id);
        Assert.True(BattleGround.Run(() => Battle.InBattle && Battle.BattleContentsType == type, 8) > 0);
    }

    static IEnumerable<BattleUnit> Monsters() =>
        Enumerable.Range(0, Battle.GetBattleUnitCount(BattleUnit.EnemySide)).Select(static i => Battle.GetBattleUnit(BattleUnit.EnemySide, i)!);
}
