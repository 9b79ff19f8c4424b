using Engine;
using GameStruct;
using Kestrune;
using Tests.Engine;

namespace Tests.Client;

public sealed class FightTests : GameTest, IClassFixture<BattleGround>, IDisposable
{
    readonly BattleGround ground;

    public FightTests(BattleGround ground) => this.ground = ground;

    static Battle Battle => Battle.Instance;
    static BattleUnit Hero => Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!;

    public void Dispose() => ground.Leave();

    [Fact]
    public void A_fight_of_the_league_pays_and_the_next_one_follows()
    {
        var results = new List<BattleResult>();
        void Note(BattleResult result, int before, int after, List<RewardData> rewards) => results.Add(result);
        Player.BattleResultEvent += Note;
        ground.Enter(stage: 3);
        BattleGround.Arm(40, 40);
        var gold = BattleGround.Player.UserProperty.Gold;

        Assert.True(BattleGround.Run(() => Battle.InBattle, 5) > 1);
        Assert.Equal((BattleContentsType.LEAGUE, 4), (Battle.BattleContentsType, Battle.StageNo));
        var opponent = Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!;
        var distance = opponent.getCenterPos().X - Hero.getCenterPos().X;
        Assert.True(BattleGround.Run(() => opponent.PlayBattleParam.Hp < opponent.BattleParam.Hp, 5) > 0);
        Assert.True(opponent.getCenterPos().X - Hero.getCenterPos().X < distance - 3);
        Assert.True(BattleGround.Run(() => results.Count > 0, 32) > 0);

        Assert.Equal(BattleResult.WIN, results[0]);
        Assert.Equal(4, BattleGround.Player.UserProperty.MaxStageNo);
        Assert.True(BattleGround.Player.UserProperty.Gold > gold);
        Battle.GoLeagueBattle(0);
        Assert.True(BattleGround.Run(() => Battle.InBattle && Battle.StageNo == 5, 10) > 0);
        Player.BattleResultEvent -= Note;
    }

    /// <summary>The opponent's speed makes no difference. Opponents of the first stages have no skills, which would delay attacks.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(1, 1)]
    [InlineData(3, 0)]
    [InlineData(0, 3)]
    public void Heroes_strike_as_often_as_their_speed_says(double faster, double rivalFaster)
    {
        const int Seconds = 12;
        ground.Enter(stage: 5);
        Assert.True(BattleGround.Run(static () => Battle.InBattle, 5) > 1);
        var units = new[] { Hero, Battle.GetBattleUnit(BattleUnit.EnemySide, 0)! };
        foreach (var (unit, haste) in units.Zip([faster, rivalFaster]))
        {
            unit.AttachSkillEffect(SkillEffectType.ATTACK_SPEED_UP, haste);
            unit.AttachSkillEffect(SkillEffectType.SHIELD, 1e15);
        }

        Assert.True(BattleGround.Run(() => units.All(static unit => unit.TotalAttackDamage > 0), 5) > 0);
        var blows = units.Select(static _ => new HashSet<long>()).ToList();
        BattleGround.Run(() =>
        {
            foreach (var (unit, cast) in units.Zip(blows))
                cast.Add(unit.GetSkillInfo(0)!.SkillInstanceId);
            return false;
        }, Seconds);
        foreach (var (unit, cast) in units.Zip(blows))
        {
            var due = Seconds * unit.AttackPace;
            Assert.InRange(cast.Count - 1, 0.94f * due - 1, due + 1.01f);
        }
    }

    [Fact]
    public void A_unit_turns_round_to_attack_an_opponent_behind_it()
    {
        ground.Enter(stage: 5);
        Assert.True(BattleGround.Run(static () => Battle.InBattle && Hero.TotalAttackDamage > 0, 8) > 1);
        var rival = Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!;
        Hero.ResetPos(rival.getCenterPos() with { X = rival.getCenterPos().X + 1.5f });
        foreach (var (unit, looksRight) in new[] { (rival, true), (Hero, false) })
        {
            var dealt = unit.TotalAttackDamage;
            Assert.True(BattleGround.Run(() => unit.TotalAttackDamage > dealt, 3) >= 0);
            Assert.Equal(looksRight, unit.Node.LocalScale.X > 0);
        }
    }

    [Theory]
    [InlineData(BattleContentsType.HUNTING_BOSS, 0)]
    [InlineData(BattleContentsType.DUNGEON, 20101)]
    [InlineData(BattleContentsType.PROMOTION, 0)]
    [InlineData(BattleContentsType.RAID, 12001)]
    [InlineData(BattleContentsType.TOWER, 13001)]
    [InlineData(BattleContentsType.DEFENSIVE_BATTLE, 18001)]
    [InlineData(BattleContentsType.EVENT_DUNGEON, 21001)]
    [InlineData(BattleContentsType.DEVILS_WORLD, 22001)]
    public void Every_content_is_fought_and_leads_back_to_the_league(BattleContentsType type, int battleId)
    {
        ground.Enter(stage: 30);
        BattleGround.Arm(300, 300);
        BattleGround.Run(() => Battle.InBattle, 5);

        Battle.ChallengeBoss(type, battleId);
        Assert.True(BattleGround.Run(() => Battle.InBattle && Battle.BattleContentsType == type, 8) > 0);
        Assert.True(type == BattleContentsType.DEFENSIVE_BATTLE || Battle.GetBattleUnitCount(BattleUnit.EnemySide) > 0);
        Assert.True(BattleGround.Run(() => Hero.TotalAttackDamage > 0 || Battle.NumberOfMonsterKills > 0, 20) > 0, "nobody was hit");
        Assert.True(BattleGround.Run(() => Battle.InBattle && Battle.BattleContentsType == BattleContentsType.LEAGUE, 60) > 0, "no way back");
    }
}

public sealed class SeedTests : GameTest
{
    /// <summary>A dash, a throw, a burn, a copy and a stun: skills that move, wait or use random numbers.</summary>
    static readonly int[] Skills = [21, 7, 5, 26, 18];

    [Fact]
    public void The_same_seed_gives_the_same_fight_however_many_pictures_are_shown_and_whatever_the_time_is()
    {
        var fights = new[] { 30, 60, 144 }.Select(Fight).ToList();
        Assert.Contains(fights[0], static moment => moment.Dealt > 0 && moment.Taken > 0);
        Assert.Equal(fights[0], fights[1]);
        Assert.Equal(fights[0], fights[2]);
    }

    static List<(float Place, double Dealt, double Taken, int State)> Fight(int pictures)
    {
        using var ground = new BattleGround();
        ground.Enter(stage: 150);
        BattleGround.Arm(60, 9000);
        for (var slot = 0; slot < Skills.Length; slot++)
        {
            BattleGround.Learn(Skills[slot]);
            BattleGround.Storage.UpdateActionSkillDeckSlot(0, slot, (short)Skills[slot]);
        }

        DataGame.Instance.ClientStoredData.AutoSkill = true;
        var moments = new List<(float, double, double, int)>();
        for (var (frame, shown) = (0, 0f); frame < 25 * 60; frame++)
        {
            Step();
            ground.Clock.Now += TimeSpan.FromMilliseconds(1000 / pictures);
            for (shown += pictures / 60f; shown >= 1; shown--)
                Game.Paint();
            if (frame % 20 == 0 && Battle.Instance.GetBattleUnit(BattleUnit.HeroSide, 0) is { } hero)
                moments.Add((hero.getCenterPos().X, hero.TotalAttackDamage, hero.TotalDamageReceived, (int)hero.State));
        }

        return moments;
    }
}
