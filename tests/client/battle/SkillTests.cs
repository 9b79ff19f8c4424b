using GameStruct;
using Kestrune;
using Ostrel;
using Tests.Engine;
using static GameStruct.SkillActionType;
using static GameStruct.SkillEffectType;

namespace Tests.Client;

/// <summary>Single skills between two units that stand still.</summary>
public sealed partial class SkillTests(BattleGround ground) : GameTest, IClassFixture<BattleGround>, IDisposable
{
    static Battle Battle => Battle.Instance;
    static BattleUnit Hero => Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!;
    static BattleUnit Rival => Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!;

    public void Dispose() => ground.Leave();

    [Theory]
    [InlineData(NONE, 0, 1000, 0)]
    [InlineData(SKILL_DAMAGE_UP, 50, 1500, 0)]
    [InlineData(DEFENSE_UP, 25, 750, 0)]
    [InlineData(DEFENSE_DOWN, 100, 1000, 0)]
    [InlineData(SHIELD, 0.0000000001, 1000, 0)]
    [InlineData(REFLECTION, 10, 1000, 100)]
    [InlineData(VAMPIRE, 20, 1000, -200)]
    public void A_hit_costs_what_the_effects_on_both_sides_make_of_it(SkillEffectType effect, double value, double lost, double back)
    {
        Meet();
        Cast(Hero, INSTANT, 0, (FIXED_DAMAGE, 500));
        Cast(effect == SKILL_DAMAGE_UP ? Hero : Rival, BUFF, 5, (effect, value));
        var (rival, hero) = (Rival.PlayBattleParam.Hp, Hero.PlayBattleParam.Hp);

        Cast(Rival, INSTANT, 0, (DAMAGE, 1000));

        if (effect != DEFENSE_DOWN)
            (lost, back) = (Felt(lost), Felt(back));
        if (effect == SHIELD)
            lost -= Rival.BattleParam.Hp * value / 100;
        Assert.Equal(lost, rival - Rival.PlayBattleParam.Hp, tolerance: 1.01);
        Assert.Equal(back, hero - Hero.PlayBattleParam.Hp, tolerance: 1.01);
    }

    [Theory]
    [InlineData(BUFF, DAMAGE_UP, 0.15)]
    [InlineData(BUFF, SKILL_PROB_UP, 15)]
    [InlineData(DEBUFF, MAGIC_HINDRANCE, 0.15)]
    [InlineData(DEBUFF, MOVE_STOP, 0.15)]
    public void What_is_laid_on_somebody_ends_with_its_skill(SkillActionType action, SkillEffectType effect, double value)
    {
        Meet();
        Cast(Rival, action, 2, (effect, 15));
        Assert.Equal(value, Rival.EffectValue(effect), precision: 6);
        Seconds(1.9f);
        Assert.NotEqual(0, Rival.EffectValue(effect));
        Seconds(0.2f);
        Assert.Equal(0, Rival.EffectValue(effect));
    }

    [Fact]
    public void A_burn_ticks_evenly_and_ends_when_the_unit_is_used_again()
    {
        Meet(BattleContentsType.RAID, 12001);
        var boss = Rival;
        var losses = new List<(int Frame, double Lost)>();
        var hp = boss.PlayBattleParam.Hp;
        Cast(boss, DOT, 3, (FIXED_DAMAGE, 5), times: 3);
        for (var frame = 0; frame < 4 * 60; frame++, Step())
        {
            if (hp != boss.PlayBattleParam.Hp)
                losses.Add((frame, hp - boss.PlayBattleParam.Hp));
            hp = boss.PlayBattleParam.Hp;
        }

        Assert.Equal([5, 5, 5], losses.Select(static loss => loss.Lost));
        Assert.Equal([0, 6, 12], losses.Select(static loss => loss.Frame / 10));

        Cast(boss, DOT, 3, (FIXED_DAMAGE, 5), times: 3);
        ((Enemy)boss).Init(DataGame.Instance.CommonData.GetCreature(6001), 12001);
        Seconds(3);
        Assert.Equal(boss.BattleParam.Hp, boss.PlayBattleParam.Hp);
    }

    /// <summary>The damage value of a skill is fixed, so the skill must also deal at least the damage of a normal hit.</summary>
    [Fact]
    public void Every_damaging_skill_deals_at_least_the_damage_of_a_normal_hit()
    {
        Meet();
        var harmful = BattleGround.Data.GetSkillDatas(CreatureType.KNIGHT)!.Values.Select(static group => group[0])
            .Where(static skill => skill.HitPrefabName != "");
        Assert.DoesNotContain(harmful, static skill =>
        {
            var before = Hero.TotalAttackDamage;
            // A skill may stop its target for a moment, which replaces the long stop and lets the opponent move again.
            Rival.SetBlock(60, false);
            SkillManager.Instance.CreateSkill(skill, 0, 0, Hero, Rival, Rival.MyTag, false);
            Seconds(1);
            return Hero.TotalAttackDamage - before < Felt(Hero.PlayBattleParam.Damage);
        });
    }

    [Fact]
    public void Buffs_can_be_removed_and_end_when_their_skill_leaves_the_deck()
    {
        Meet();
        Cast(Rival, BUFF, 30, (DAMAGE_UP, 10));
        Cast(Hero, BUFF, 30, (DAMAGE_UP, 10));
        Cast(Rival, INSTANT, 0, (BUFF_REMOVAL, 101));
        Step(2);
        Assert.Equal((0, 0.1), (Rival.EffectValue(DAMAGE_UP), Math.Round(Hero.EffectValue(DAMAGE_UP), 6)));

        foreach (var skill in new short[] { 2, 3 })
            BattleGround.Learn(skill);
        BattleGround.Player.ChangeSkillSlot(2, 0);
        BattleGround.Run(static () => Hero.GetSkillInfo(2) is { PassedTime: > 12 }, 20);
        Hero.UseSkill(2);
        Assert.NotEqual(0, Hero.EffectValue(ATTACK_SPEED_UP));
        BattleGround.Player.ChangeSkillSlot(3, 0);
        Step(2);
        Assert.Equal(0, Hero.EffectValue(ATTACK_SPEED_UP));
    }

    [Fact]
    public void A_guilds_blessing_for_the_tower_counts_in_the_tower_only()
    {
        Meet(BattleContentsType.TOWER, 13001);
        Assert.Equal(1.2, RatioOfBlows(), tolerance: 0.001);
        Meet(BattleContentsType.RAID, 12001);
        Assert.Equal(1, RatioOfBlows(), tolerance: 0.001);

        static double RatioOfBlows()
        {
            Tell();
            var plain = Blow();
            Tell(3);
            return Blow() / plain;
        }

        static double Blow()
        {
            var before = Hero.TotalAttackDamage;
            Cast(Rival, INSTANT, 0, (NORMAL_ATTACK, 0));
            return Hero.TotalAttackDamage - before;
        }

        static void Tell(params short[] blessings)
        {
            var end = DataServer.Instance.GetServerTime().AddHours(1);
            var sent = MessageBodies.Write(PROTOCOL.GUILD_BUFF_NOTIFY, new GuildBuffNotifyPacket
            {
                BuffList = [.. blessings.Select(id => new GuildBuffProperty { DataId = id, BuffExpiredTime = end })],
            });
            sent.record_size();
            Guild.Instance.ProcessPacket(new(sent.buffer, null));
        }
    }

    [Fact]
    public void The_raids_boss_can_be_hurt_but_not_weakened()
    {
        Meet(BattleContentsType.RAID, 12001);
        for (var curse = DEBUFF_TYPE_START + 1; curse < DEBUFF_TYPE_END; curse++)
        {
            Cast(Rival, DEBUFF, 5, (curse, 100));
            Assert.Equal((0, false), (Rival.EffectValue(curse), Rival.State == CreatureState.STUN));
        }

        Cast(Rival, INSTANT, 0, (STUN, 10),
            shape: static row => (row.EffectList, row.BaseValues, row.LevelUpValues) = ([STUN, DAMAGE], [10, 0], [0, 0]));
        Assert.Equal(Felt(10), Rival.BattleParam.Hp - Rival.PlayBattleParam.Hp, precision: 6);
    }

    [Fact]
    public void The_raids_boss_has_many_lives_and_one_blow_can_take_more_than_one()
    {
        Meet(BattleContentsType.RAID, 12001);
        var (first, second) = (FullHp(12001), FullHp(12002));
        AssertLife(12001, kills: 0, first / 4);
        Hurt(first * 0.6);
        AssertLife(12001, kills: 1, first / 2);
        Hurt(first * 1.26);
        AssertLife(12001, kills: 3, first);
        Hurt(first);
        AssertLife(12002, kills: 4, second / 4 + first);
        Hurt(1e300);
        Assert.Equal((true, 60 * 4), (Rival.IsDied, Battle.NumberOfMonsterKills));

        static double FullHp(int id) => BattleGround.Data.GetBattleContentsData(id).BattleParam.Hp;
        static void Hurt(double damage) => Rival.SetDamage(damage, DamageType.DAMAGE, CreatureType.KNIGHT);
        static void AssertLife(int stage, int kills, double hp)
        {
            Assert.Equal((stage, kills), (Battle.StageNo, Battle.NumberOfMonsterKills));
            Assert.Equal(hp, Rival.PlayBattleParam.Hp, tolerance: hp * 1e-9);
        }
    }

    [Fact]
    public void A_dungeon_can_be_closed_to_a_kind_of_hero()
    {
        Meet(BattleContentsType.DUNGEON, 20101);
        Battle.Dungeon!.HeroRestriction = CreatureType.KNIGHT;
        Cast(Rival, INSTANT, 0, (DAMAGE, 10));
        Battle.Dungeon.HeroRestriction = CreatureType.NONE;
        Assert.Equal(Rival.BattleParam.Hp, Rival.PlayBattleParam.Hp);
        Cast(Rival, INSTANT, 0, (DAMAGE, 10));
        Assert.True(Rival.BattleParam.Hp > Rival.PlayBattleParam.Hp);
    }

    [Fact]
    public void A_heal_that_the_player_casts_does_not_turn_the_next_skill_against_the_hero()
    {
        const int Smite = 1, Heal = 4;
        Meet();
        FightWith(Smite, Heal);
        (Hero.GetSkillInfo(0)!.PassedTime, Hero.GetSkillInfo(Smite)!.PassedTime, Hero.GetSkillInfo(Heal)!.PassedTime) = (0, 99, 99);
        Hero.UseSkill(Heal);
        Seconds(0.8f);
        Assert.True(Hero.GetSkillInfo(Smite)!.PassedTime < 1 && Hero.GetSkillInfo(Heal)!.PassedTime < 1);
        Assert.Equal(0, Hero.TotalDamageReceived);
    }

    /// <summary>The damage of a hit after the opponent's damage reduction.</summary>
    static double Felt(double damage) => damage * (1 - Rival.PlayBattleParam.Defense);

    void Meet(BattleContentsType type = BattleContentsType.LEAGUE, int id = 0, int weapon = 0)
    {
        ground.Enter(stage: 400);
        BattleGround.Arm(300, 300);
        if (weapon > 0)
        {
            BattleGround.Storage.AddEquipment(
                new() { Type = EquipmentType.MAIN_WEAPON, CreatureType = CreatureType.KNIGHT, DataId = weapon, EquipState = 1 });
        }

        Step(2);
        if (type != BattleContentsType.LEAGUE)
            Battle.ChallengeBoss(type, id);
        Assert.True(BattleGround.Run(() => Battle.InBattle && Battle.BattleContentsType == type, 8) > 0);
        if (weapon == 0)
            Hero.SetBlock(60, false);
        Rival.SetBlock(60, false);
    }

    /// <summary>Lets the hero attack an opponent that can't fall, and cast these skills automatically.</summary>
    static void FightWith(params short[] skills)
    {
        for (var slot = 0; slot < skills.Length; slot++)
        {
            BattleGround.Learn(skills[slot]);
            BattleGround.Player.ChangeSkillSlot(skills[slot], slot);
        }

        DataGame.Instance.ClientStoredData.AutoSkill = true;
        Rival.AttachSkillEffect(SHIELD, 1e15);
        Hero.SetBlock(0, false);
        Assert.True(BattleGround.Run(static () => Hero.TotalAttackDamage > 0, 5) > 0);
    }

    static void Cast(BattleUnit target, SkillActionType action, float duration, (SkillEffectType Type, double Value) effect, int times = 1,
        Action<SkillData>? shape = null, BattleUnit? caster = null)
    {
        var row = new SkillData
        {
            GroupId = 1,
            PrefabName = "Skill/summoner_smite",
            ActionType = action,
            Duration = duration,
            EffectList = [effect.Type],
            BaseValues = [effect.Value],
            ExecCount = times,
            SpawnCount = 1,
            TargetCount = 1,
            SkillRange = 20,
        };
        shape?.Invoke(row);
        Assert.True(SkillManager.Instance.CreateSkill(row, 0, 0, caster ?? Hero, target, target.MyTag, false) > 0);
        Step();
    }
}
