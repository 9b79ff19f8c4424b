using Engine;
using Engine.Rigs;
using GameStruct;
using Kestrune;
using static Kestrune.BattleContentsType;

namespace Tests.Client;

/// <summary>The heroes, pets and opponents of the modes.</summary>
public sealed partial class ModeTests
{
    [Fact]
    public void Soul_stones_make_the_hero_stronger_in_every_kind_of_fight_that_they_name()
    {
        BattleGround.Player.OpenPassiveSkills();
        for (var skill = 1; skill <= 7; skill++)
        {
            Assert.True(BattleGround.Player.LevelUpHeroPassiveSkill(1, skill, 1));
            var kind = BattleGround.Data.GetHeroPassiveData(1, skill)!.AbilityType;
            var (type, battleId) = kind switch
            {
                AbilityType.DUNGEON_DAMAGE => (DUNGEON, 20101),
                AbilityType.RAID_DAMAGE => (RAID, 12001),
                AbilityType.TOWER_DAMAGE => (TOWER, 13001),
                AbilityType.PROMOTION_DAMAGE => (PROMOTION, 0),
                AbilityType.DEFENSIVE_BATTLE_DAMAGE => (DEFENSIVE_BATTLE, 18001),
                _ => throw new InvalidDataException($"{kind} counts in no fight"),
            };
            Begin(type, battleId);
            var hero = Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!;
            var before = hero.ContentsDamageUp;
            Assert.True(BattleGround.Player.LevelUpHeroPassiveSkill(1, skill, 1));
            Game.Step();
            Assert.True(hero.ContentsDamageUp > before && before > 0, $"{kind} does nothing in {type}");
            End(BattleResult.LOSE);
            Wait(() => IsBack, "the league");
        }
    }

    [Fact]
    public void A_blessing_and_a_pet_count_in_the_running_fight()
    {
        Begin(DUNGEON, 20101);
        var hero = Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!;
        var before = hero.BattleParam;
        BattleGround.Player.ApplyAdBuff(1);
        Game.Step();
        var blessed = hero.BattleParam;
        Assert.True(blessed.Damage > before.Damage);
        var pet = BattleGround.Data.GetPetDatas().First(static pet => pet.HoldingAbilityInfo.Type == AbilityType.CRITICAL_DAMAGE);
        BattleGround.Player.GiveReward(ItemType.PET, pet.Id, 1);
        Game.Step();
        Assert.True(hero.BattleParam.CriticalDamage > blessed.CriticalDamage);
    }

    [Fact]
    public void The_boss_of_the_raid_has_as_many_lives_as_are_shown()
    {
        Begin(RAID, 12001);
        Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!.SetDamage(double.MaxValue, DamageType.DAMAGE, CreatureType.KNIGHT);
        Assert.Equal(BattleGround.Data.GetRaidDataByBattleId(12001)!.MaxStage, Battle.NumberOfMonsterKills);
    }

    [Fact]
    public void The_opponent_of_a_promotion_fight_stands_level_with_the_hero_and_never_turns()
    {
        Begin(PROMOTION, 0);
        var (hero, examiner) = (Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!, Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!);
        Assert.Equal(hero.Node.LocalPosition.Y, examiner.Node.LocalPosition.Y);
        hero.ResetPos(hero.Node.LocalPosition with { X = Battle.MapRight });
        Wait(() => hero.TotalDamageReceived > 0, "its blow");
        Assert.True(hero.getCenterPos().X > examiner.getCenterPos().X && examiner.Node.LocalScale.X < 0);
    }

    [Fact]
    public void An_opponent_is_seen_even_if_the_one_before_was_still_fading()
    {
        Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!.ChangeState(CreatureState.DEAD);
        BattleGround.Run(static () => false, 0.5f);
        Battle.GoLeagueBattle(0);
        Wait(static () => !Battle.IsChanging, "the next opponent");
        Wait(() => IsBack, "the next fight");
        Assert.Equal(1, Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!.Node.GetBelow<RigView>()!.Alpha);
    }

    [Fact]
    public void A_pet_walks_with_its_hero_also_if_the_last_fight_ended_while_they_walked()
    {
        var hero = Battle.GetBattleUnit(BattleUnit.HeroSide, 0)!;
        ObjectPool.Instance.CreatePool(BattleGround.Data.GetPetData(1).Prefab, 1);
        BattleGround.Player.GiveReward(ItemType.PET, 1, 1);
        Game.Step();
        BattleGround.Player.ChangePet(1);
        for (var fight = 0; fight < 2; fight++)
        {
            Battle.GoLeagueBattle(0);
            Wait(() => IsBack && hero.State == CreatureState.MOVE, "the hero's walk");
            Game.Step();
            Assert.Equal((int)MonsterAnimations.Walk, hero.Node.GetBelow<Pet>()!.Get<Animator>()!.AnimationState);
        }

        // In the tower, the pet also stops when the hero only stands.
        Begin(TOWER, 13001);
        Wait(() => hero.State == CreatureState.MOVE, "the way to the first monster");
        hero.SetBlock(1, isStun: false);
        BattleGround.Run(static () => false, 0.1f);
        Assert.Equal((int)MonsterAnimations.Idle, hero.Node.GetBelow<Pet>()!.Get<Animator>()!.AnimationState);
    }

    [Fact]
    public void A_pet_that_is_no_longer_in_the_table_does_not_stop_the_fights()
    {
        BattleGround.Storage.AddPet(new() { DataId = 99, Level = 1, EquipState = 1 });
        Battle.GoLeagueBattle(0);
        Wait(static () => !Battle.IsChanging, "the curtain");
        Wait(() => IsBack, "the next fight", 4);
    }

    [Fact]
    public void A_monster_moves_at_the_speed_at_which_it_attacks()
    {
        Begin(RAID, 12001);
        var dragon = (Enemy)Battle.GetBattleUnit(BattleUnit.EnemySide, 0)!;
        var body = BattleGround.Data.GetCreature(dragon.CreatureId).BattleParameter;
        dragon.Init(new() { Id = dragon.CreatureId, Type = CreatureType.RAID_BOSS, BattleParameter = body with { AttackSpeed = 2 } }, 12001);
        Assert.Equal(2, dragon.Node.GetBelow<RigView>()!.TimeScale);
    }

    [Fact]
    public void An_opponent_that_cannot_be_set_up_is_removed_and_the_league_follows()
    {
        var (examiner, id) = (Examiner, Examiner.Id);
        examiner.Id = 3099;
        Battle.ChallengeBoss(PROMOTION, 0);
        Assert.Throws<IndexOutOfRangeException>(static () => BattleGround.Run(static () => false, 5));
        examiner.Id = id;
        Wait(() => IsBack, "the league");
        Assert.Null(Battle.Node.GetBelow<EnemyHero>());
    }

    [Fact]
    public void A_figure_that_is_no_opponent_leads_back_to_the_league()
    {
        var (examiner, prefab) = (Examiner, Examiner.Prefab);
        examiner.Prefab = BattleGround.Data.GetCreature(1).Prefab;
        Battle.ChallengeBoss(PROMOTION, 0);
        Wait(() => Battle.BattleContentsType == PROMOTION, "the promotion");
        examiner.Prefab = prefab;
        Wait(() => IsBack, "the league");
    }
}
