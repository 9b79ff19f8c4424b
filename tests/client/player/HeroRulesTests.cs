using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class HeroRulesTests : RulesTest
{
    const CreatureType Knight = CreatureType.KNIGHT;

    public HeroRulesTests(RichPlayer rich) => rich.Begin();

    [Fact]
    public void Levels_follow_the_experience_and_give_points()
    {
        Storage.SetHeroExp(Knight, 1, Math.Truncate(Data.GetLevelTotalEXP(5)));
        Player.HeroLevelUp(Knight, 0);
        Assert.Equal(5, Player.GetMainHero()!.Level);
        Assert.Equal(4 * (int)Data.GetRuleServer("LEVEL_UP_STATUS_POINT"), Storage.GetHeroStatus(Knight)!.StatPoint);
    }

    [Fact]
    public void Level_10000_is_the_last_and_fills_the_first_stats()
    {
        var total = Math.Truncate(Data.GetLevelTotalEXP(10_000));
        Storage.AddHeroLevel(Knight, 1, 9_998);
        Storage.UpdateSP(Knight, 5);
        Storage.SetHeroExp(Knight, 1, total * 2);
        Player.HeroLevelUp(Knight, 1);
        Assert.Equal((10_000, total, 0), (Player.GetMainHero()!.Level, Player.GetMainHero()!.Exp, Storage.GetHeroStatus(Knight)!.StatPoint));
        for (var stat = StatType.STR; stat <= StatType.LUCK; stat++)
            Assert.Equal(Data.GetLevelStatData(stat).MaxLevel, Player.GetStatLevel(stat));
    }

    [Fact]
    public void Points_are_spent_as_far_as_they_go_and_come_back_for_diamonds()
    {
        Storage.UpdateSP(Knight, 3);
        Player.UpgradeStat(StatType.HP2, 5);
        Player.UpgradeStat(StatType.HP, 5);
        Assert.Equal((3, 0), (Player.GetStatLevel(StatType.HP), Storage.GetHeroStatus(Knight)!.StatPoint));

        var diamonds = Player.UserProperty.Diamond;
        Player.ResetSP();
        Assert.Equal((0, 3), (Player.GetStatLevel(StatType.HP), Storage.GetHeroStatus(Knight)!.StatPoint));
        Player.ResetSP();
        Assert.Equal(diamonds - (int)Data.GetRuleServer("RESET_STATUS_POINT_COST"), Player.UserProperty.Diamond);
    }

    [Fact]
    public void A_negative_number_of_stat_points_resets_the_stats_of_the_block()
    {
        Storage.AddHeroLevel(Knight, 1, 99);
        Storage.UpgradeStat(Knight, 7, 0, 0, 0);
        Storage.UpdateSP(Knight, -4);
        Player.CheckStatValue();
        var points = 100 * (int)Data.GetRuleServer("LEVEL_UP_STATUS_POINT");
        Assert.Equal((0, points), (Player.GetStatLevel(StatType.STR), Storage.GetHeroStatus(Knight)!.StatPoint));
    }

    [Fact]
    public void Gold_buys_as_many_levels_as_it_covers()
    {
        double Price(int level) => Player.GetAbilityPrice(AbilityType.DAMAGE, level);
        Player.UserProperty.Gold = Price(0) + Price(1) + Price(2) - 1;
        Player.UpgradeAbility(AbilityType.DAMAGE, 10);
        Assert.Equal((2, Price(2) - 1), (Storage.GetHeroAbility(1, (byte)AbilityType.DAMAGE)!.AbilityValue, Player.UserProperty.Gold));

        // The price that is shown is enough.
        Player.UserProperty.Gold = Price(2);
        Player.UpgradeAbility(AbilityType.DAMAGE, 1);
        Assert.Equal((3, 0), (Storage.GetHeroAbility(1, (byte)AbilityType.DAMAGE)!.AbilityValue, Player.UserProperty.Gold));
    }

    [Fact]
    public void Levels_above_a_lowered_cap_are_paid_back()
    {
        var cap = Data.GetLevelAbilityMaxLevel(Knight, AbilityType.CRITICAL_PROB);
        Storage.AddHeroAbility(new() { DataId = 1, AbilityType = (byte)AbilityType.CRITICAL_PROB, AbilityValue = cap + 2 });
        Player.UserProperty.Gold = 0;
        Player.AdjustMaxHeroAbility();
        var refund = Data.GetLevelAbilityCost(AbilityType.CRITICAL_PROB, cap) + Data.GetLevelAbilityCost(AbilityType.CRITICAL_PROB, cap + 1);
        Assert.Equal((cap, Math.Round(refund)), (Storage.GetHeroAbility(1, (byte)AbilityType.CRITICAL_PROB)!.AbilityValue, Player.UserProperty.Gold));
    }

    [Fact]
    public void Levels_above_a_lowered_cap_are_removed_and_what_they_cost_is_paid_back()
    {
        var (medal, set) = (Data.GetMedalInfoData(MedalType.NORMAL, AbilityType.DAMAGE), Data.GetEquipmentCollectionData(1)!);
        var last = Data.GetEquipmentCollectionUpgradeAbility(1)!.AbilityValueList.Count;
        Storage.AddMedal(new() { Type = (byte)MedalType.NORMAL, AbilityType = (byte)AbilityType.DAMAGE, Level = (short)(medal.MaxLevel + 2) });
        Storage.AddEquipmentCollection(new() { DataId = 1, Level = (short)(last + 1) });
        var sword = Data.GetDimensionSwordInfoData(DimensionSwordType.DIMENSION_SWORD_FIRE, 1)!;
        var (rings, training) = (Data.GetRingCollectionData(1)!, Data.GetTrainingInfoData(1));
        Storage.AddDimensionSword(new() { Type = (byte)sword.Type, DataId = 1, Level = (short)(sword.MaxLevel + 1) });
        Storage.AddRingCollection(new() { DataId = 1, Level = (short)(rings.MaxLevel + 1) });
        Storage.AddTraining(new() { DataId = 1, Level = (short)training.MaxLevel, Progress = 1 });
        var (before, stones) = (Player.UserProperty.Diamond, Player.GetItemCount(sword.LevelUpItemId));
        var refund = medal.PriceFrom(medal.MaxLevel) + medal.PriceFrom(medal.MaxLevel + 1) + set.PriceFrom(last);
        for (var login = 1; login <= 2; login++)
        {
            Player.AdjustBoughtLevels();
            Assert.Equal(before + refund, Player.UserProperty.Diamond);
            Assert.Equal(medal.MaxLevel, Storage.GetMedal(MedalType.NORMAL, AbilityType.DAMAGE)!.Level);
            Assert.Equal(last, Storage.GetEquipmentCollection(1)!.Level);
            Assert.Equal(stones + sword.PriceFrom(sword.MaxLevel), Player.GetItemCount(sword.LevelUpItemId));
            Assert.Equal(sword.MaxLevel, Storage.GetDimensionSword(sword.Type, 1)!.Level);
            Assert.Equal(rings.MaxLevel, Storage.GetRingCollection(1)!.Level);
            Assert.Equal((training.MaxLevel, 0), ((int)Storage.GetTraining(1)!.Level, (int)Storage.GetTraining(1)!.Progress));
        }
    }

    [Fact]
    public void An_empty_cap_takes_no_levels_that_cannot_be_paid_back()
    {
        var (rings, training) = (Data.GetRingCollectionData(1)!, Data.GetTrainingInfoData(1));
        Storage.AddRingCollection(new() { DataId = 1, Level = 5 });
        Storage.AddTraining(new() { DataId = 1, Level = 5 });
        var last = rings.MaxLevel;
        (rings.MaxLevel, Data.GetTrainingInfoDatas()[1]) = (0, training with { MaxLevel = 0 });
        Player.AdjustBoughtLevels();
        var bonuses = new GrowthBonuses(Data, Storage).Trainings(training.AttackRange, training.FormulaType);
        (rings.MaxLevel, Data.GetTrainingInfoDatas()[1]) = (last, training);
        Assert.Equal((5, 5, 0), (Storage.GetRingCollection(1)!.Level, Storage.GetTraining(1)!.Level, bonuses.Count));
    }

    [Fact]
    public void Training_ends_early_only_for_diamonds_that_are_there()
    {
        Player.StartTraining(1);
        var finished = Storage.GetTraining(1)!.Finished;
        Assert.True(finished > DataServer.Instance.GetServerTime());

        Player.CompleteTraining(1, Player.UserProperty.Diamond + 1, 60);
        Assert.Equal((0, 1), (Storage.GetTraining(1)!.Level, Storage.GetTraining(1)!.Progress));
        Player.CompleteTraining(1, 100, 60);
        Player.CompleteTraining(1, 100, 60);
        Assert.Equal((1, 0, 999_900L), ((int)Storage.GetTraining(1)!.Level, (int)Storage.GetTraining(1)!.Progress, Player.UserProperty.Diamond));
    }

    [Fact]
    public void Copies_lift_a_skill_and_its_level_follows_to_the_new_cap()
    {
        Player.UpdateSkillCount(Knight, 1, 1_000);
        Assert.True(Player.EnhanceSkill(Knight, 0, 1, 1));
        Assert.True(Player.EnhanceSkill(Knight, 0, 1, int.MaxValue));
        Assert.False(Player.EnhanceSkill(Knight, 0, 1, 1));
        Assert.True(Player.TranscendSkill(1));
        var (skill, next) = (Storage.GetSkill(Knight, 1)!, Data.GetSkillTranscendenceData(1, 2)!);
        Assert.Equal((2, next.MaxEnhancementLevel, 1_000 - next.RequiredSkillCount), (skill.TranscendenceLevel, skill.Level, skill.Count));
        Assert.Equal(1, Player.GetTotalSkillLevel());
    }

    [Fact]
    public void A_skill_stands_in_one_slot_of_the_deck()
    {
        Player.ChangeSkillSlot(7, 0);
        Player.ChangeSkillSlot(7, 3);
        Player.ChangeSkillSlot(8, 5);
        Assert.Equal([0, 0, 0, 7, 0], Storage.GetActionSkillDeck(0)!.SkillIdList);
        Assert.True(Player.IsEquippedSkill(7));
        Player.UpequipSkill(7);
        Assert.False(Player.IsEquippedSkill(7));
    }

    [Fact]
    public void Copies_of_a_hero_merge_into_the_next_who_may_be_new()
    {
        var needed = (int)Data.GetRuleServer("HERO_SYNTHESIS_AVAILABLE_COUNT");
        Player.UpdateHeroCount(2, 2 * needed + 2);
        Assert.False(Player.SyntheticHero(2, notify: false));
        Storage.GetHero(Knight, 2)!.TranscendenceLevel = 7;
        Assert.True(Player.SyntheticHero(2, notify: false));
        Assert.Equal((2, 2), (Storage.GetHero(Knight, 2)!.Count, Storage.GetHero(Knight, 3)!.Count));
    }

    [Fact]
    public void Passive_skills_grow_to_their_cap_and_no_stone_is_spent_beyond_it()
    {
        var stone = Data.GetGroceryData("ITEM_SOUL_STONE")!.Id;
        var (passive, cap) = (Data.GetHeroPassiveData(1, 1)!, Data.GetCurrentMaxPassiveSkill(1, 1));
        Storage.UpdateItem(ItemType.GROCERY, stone, 1_000_000, replace: true);
        Assert.True(Player.LevelUpHeroPassiveSkill(1, 1, cap + 5));
        Assert.False(Player.LevelUpHeroPassiveSkill(1, 1, 1));
        Assert.Equal(cap, Storage.GetHeroPassive(1, passive.PassiveId)!.Level);
        Assert.Equal(1_000_000 - cap * passive.BaseCost - cap * (cap - 1) / 2 * passive.LevelUpCost, Player.GetItemCount(stone));
    }
}
