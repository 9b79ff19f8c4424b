using Engine;
using Engine.Rigs;
using GameStruct;
using Kestrune;
using static GameStruct.SkillActionType;
using static GameStruct.SkillEffectType;

namespace Tests.Client;

/// <summary>Skills that fly, dash or bring copies, and what is seen of them.</summary>
public sealed partial class SkillTests
{
    [Fact]
    public void A_projectile_hits_as_many_targets_as_it_may_and_each_of_them_once()
    {
        Meet(BattleContentsType.TOWER, 13001);
        var row = Enumerable.Range(0, 6).Select(static i => Battle.GetBattleUnit(BattleUnit.EnemySide, i)!).ToList();
        Cast(Rival, THROW, 1, (DAMAGE, 5), shape: static skill =>
        {
            (skill.Target, skill.CollisionCheck, skill.TargetCount) = (SkillTarget.WORLD, true, 4);
            (skill.MoveType, skill.MoveDistance) = (SkillMoveType.FORWARD, 12);
        });
        Assert.Equal(0, row[0].TotalDamageReceived);
        Seconds(0.4f);
        var felt = Felt(5);
        Assert.Equal([felt, 0], new[] { row[0], row[3] }.Select(static unit => unit.TotalDamageReceived));
        Seconds(1);
        Assert.Equal([felt, felt, felt, felt, 0, 0], row.Select(static unit => unit.TotalDamageReceived));
    }

    [Fact]
    public void A_copy_of_the_hero_attacks_too_and_disappears_after_its_time_or_the_fight()
    {
        Meet();
        var copy = Copy();
        Assert.True(BattleGround.Run(() => copy.TotalAttackDamage > 0, 3) > 0, "it doesn't strike");
        Assert.Equal(1, Battle.GetBattleUnitCount(BattleUnit.HeroSide));
        Assert.InRange(BattleGround.Run(() => !copy.Node.Active, 9), 3, 8);

        Hero.ResetPos(Hero.getCenterPos() with { X = Battle.MapRight });
        copy = Copy();
        Assert.InRange(copy.getCenterPos().X, Battle.MapLeft, Battle.MapRight);
        Battle.GoLeagueBattle(0);
        Assert.InRange(BattleGround.Run(() => !copy.Node.Active, 9), 0, 1.5f);

        static AlterEgo Copy()
        {
            Cast(Hero, BUFF, 5, (ALTER_EGO, 0), shape: static row => row.MoveDistance = 1);
            return Battle.Node.GetBelow<AlterEgo>()!;
        }
    }

    [Theory]
    [InlineData(BattleUnit.HeroSide, false)]
    [InlineData(BattleUnit.EnemySide, false)]
    [InlineData(BattleUnit.EnemySide, true)]
    public void A_dash_faces_its_target_and_ends_on_the_ground_when_one_of_the_two_falls(string fallen, bool isStunned)
    {
        const int Dash = 21;
        Meet();
        FightWith(Dash);

        // The opponent is now behind the hero, which casts the skill before its next normal attack.
        Rival.ResetPos(Rival.getCenterPos() with { X = Hero.getCenterPos().X - 1 });
        (Hero.GetSkillInfo(0)!.PassedTime, Hero.GetSkillInfo(Dash)!.PassedTime) = (0, 99);
        var x = Hero.getCenterPos().X;
        Step(3);
        Assert.True(Hero.getCenterPos().X < x && Hero.Node.LocalScale.X < 0);

        if (isStunned)
            Cast(Hero, DEBUFF, 1, (STUN, 100));
        Battle.GetBattleUnit(fallen, 0)!.ChangeState(CreatureState.DEAD);
        Seconds(0.3f);
        var place = Hero.Node.LocalPosition;
        Assert.Equal(Hero.Ground, place.Y);
        Seconds(0.2f);
        Assert.Equal(place, Hero.Node.LocalPosition);
    }

    [Fact]
    public void A_boss_has_copies_that_only_stand_beside_it_for_a_while()
    {
        Meet(BattleContentsType.RAID, 12001);
        Cast(Rival, BUFF, 2, (ALTER_EGO, 0), shape: static row => (row.SpawnCount, row.MoveDistance) = (2, 3), caster: Rival);
        var copies = Battle.Node.Children.Where(static child => child.Get<BossAlterEgo>() != null).ToList();
        Assert.Equal((2, 1), (copies.Count, Battle.GetBattleUnitCount(BattleUnit.EnemySide)));
        Assert.All(copies, static copy => Assert.InRange(copy.LocalPosition.X, Battle.MapLeft, Battle.MapRight));
        Assert.InRange(BattleGround.Run(() => !copies.Exists(static copy => copy.Active), 9), 1.9f, 2.1f);
    }

    [Theory]
    [InlineData(1001, "Attack_OneHand1")]
    [InlineData(1101, "Attack_TwoHand1")]
    public void A_hit_deals_its_damage_at_the_moment_that_the_animation_sets(int weapon, string clip)
    {
        Meet(BattleContentsType.RAID, 12001, weapon);
        var rig = Hero.Node.GetBelow<RigView>()!;
        var hit = Game.Rigs.Get("hero").Clips[clip].Events.First(static moment => moment.Name == "hit").Time;
        Hero.ResetPos(Rival.getCenterPos() - new System.Numerics.Vector3(2, 0, 0));
        Assert.True(BattleGround.Run(() => rig.Playing == clip, 3) >= 0, rig.Playing);
        var pace = rig.TimeScale;

        Assert.Equal(hit / pace, BattleGround.Run(static () => Hero.TotalAttackDamage > 0, 3), tolerance: 0.04);
    }

    [Fact]
    public void A_skill_shows_each_figure_of_its_effect_from_its_delay_to_the_end_of_its_clip()
    {
        Meet();
        var effect = Battle.Earth.AddChild("Effect");
        foreach (var name in new[] { "First", "Second" })
            effect.AddChild(name).Add(new RigView { File = "dove", Atlas = "Pet", Skins = "Dove" });
        Assert.Equal(0.7f + 0.5f, effect.Add(new AnimationController { Animations = [new("First", 0), new("Second", 0.5f)] }).GetMaxLength(), 0.001f);

        var row = new SkillData { GroupId = 1, ActionType = THROW, Duration = 9, EffectList = [], BaseValues = [], LevelUpValues = [] };
        effect.Add<Skill>().Init(row, 0, 0, Hero, Rival, Rival.MyTag, skillCancel: false);
        foreach (var (seconds, seen) in new[] { (0.3f, "First"), (0.3f, "First Second"), (0.4f, "Second"), (0.4f, "") })
        {
            Seconds(seconds);
            Assert.Equal(seen, string.Join(' ', effect.Children.Where(static figure => figure.Active).Select(static figure => figure.Name)));
        }
    }
}
