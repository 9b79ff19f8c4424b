using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class BattleValuesTests : RulesTest
{
    const CreatureType Knight = CreatureType.KNIGHT;

    public BattleValuesTests(RichPlayer rich) => rich.Begin();

    static BattleParameter Body => Data.GetCreature(1).BattleParameter;

    [Fact]
    public void A_new_hero_has_the_battle_values_of_its_body()
    {
        var values = Calculate();
        Assert.Equal(Body.Hp + Data.GetLevelAbilityValue(Knight, AbilityType.HP, 0) + Data.GetLevelStatValue(StatType.HP, 0), values.Hp, 6);
        Assert.Equal(
            Body.Damage + Data.GetLevelAbilityValue(Knight, AbilityType.DAMAGE, 0) + Data.GetLevelStatValue(StatType.STR, 0), values.Damage, 6);
        Assert.Equal(
            (Body.CriticalDamage, Body.CriticalResist, Body.Defense, Body.Penetration),
            (values.CriticalDamage, values.CriticalResist, values.Defense, values.Penetration));
        Assert.Equal((Body.SkillDamage, Body.MoveSpeed, Body.AttackSpeed * 0.75), (values.SkillDamage, values.MoveSpeed, values.AttackSpeed));
        Assert.Equal(Data.GetLevelAbilityValue(Knight, AbilityType.CRITICAL_PROB, 0) * 100, values.CriticalProb);
        Assert.Equal(9, values.UpperCriticalDamageList.Length);
    }

    /// <summary>The damage bonuses of tattoos and of bagua stars add up, and a negative one is ignored.</summary>
    [Theory]
    [InlineData(30, 20, 50)]
    [InlineData(30, -20, 30)]
    [InlineData(-5, -20, 0)]
    public void Tiers_add_up_and_one_below_zero_is_left_out(int tattoo, int bagua, int gain)
    {
        var before = Calculate().Damage;
        var tattoos = Data.GetTattooDatas(TattooType.NORMAL);
        foreach (var row in tattoos.TakeWhile(static row => row.AbilityType != AbilityType.DAMAGE))
            AddTattoo(0, row.Id, 0);
        AddTattoo(0, tattoos.Find(static row => row.AbilityType == AbilityType.DAMAGE)!.Id, tattoo);
        var star = Data.GetBaguaDatas(0)!.Find(static row => row.AbilityType == AbilityType.DAMAGE)!;
        Storage.AddBagua(0, new() { DataId = star.Id, AbilityValue = bagua });
        Assert.Equal(before + gain, Calculate().Damage, 6);
    }

    [Fact]
    public void Tattoos_count_up_to_the_first_empty_slot_of_a_page()
    {
        Storage.UpdateTattooPage(1);
        var (before, rows) = (Calculate(), Data.GetTattooDatas(TattooType.NORMAL));
        foreach (var row in rows.Skip(1))
            AddTattoo(1, row.Id, 1_000);
        Assert.Equal((before.Damage, before.Hp), (Calculate().Damage, Calculate().Hp));
        AddTattoo(1, rows[0].Id, 1_000);
        Assert.NotEqual((before.Damage, before.Hp), (Calculate().Damage, Calculate().Hp));
        Assert.Empty(new GrowthBonuses(new(), Storage).Tattoos(TattooType.NORMAL, 1));
    }

    [Fact]
    public void Every_sword_that_is_sold_counts()
    {
        for (var type = DimensionSwordType.DIMENSION_SWORD_FIRE; type <= DimensionSwordType.DIMENSION_SWORD_ARCANE; type++)
        {
            foreach (var sword in Data.GetDimensionSwordInfoDatas(type) ?? [])
            {
                var before = Calculate();
                Player.LevelUpDimensionSword(type, sword.Id, 1);
                var after = Calculate();
                Assert.NotEqual((before.Damage, before.Hp, before.CriticalDamage), (after.Damage, after.Hp, after.CriticalDamage));
            }
        }
    }

    [Fact]
    public void The_devil_gives_something_for_good_for_every_threshold_reached()
    {
        var best = 0d;
        foreach (var threshold in Data.GetDevilAbilityData(1)!)
        {
            var (formula, before) = (new BattleFormula(), Values());
            Player.GetDevilChallengeReward(1, (best + threshold.Damage) / 2);
            Assert.Equal(before, Values());
            Player.GetDevilChallengeReward(1, best = threshold.Damage * 1.001);
            Player.GetDevilChallengeReward(1, 1);
            Calculate(formula);
            var after = Values();
            var (gain, shown) = threshold.AbilityType switch
            {
                AbilityType.DAMAGE => (after.Damage - before.Damage, formula.DevilAbilityDamage),
                AbilityType.HP => (after.Hp - before.Hp, formula.DevilAbilityHp),
                AbilityType.CRITICAL_DAMAGE => (100 * (after.CriticalDamage - before.CriticalDamage), formula.DevilAbilityCriticalDamage),
                AbilityType.GOLD => (100 * (after.Gold - before.Gold), DataGame.Instance.BattleFormula.DevilAbilityGold),
                _ => (100 * (after.Exp - before.Exp), DataGame.Instance.BattleFormula.DevilAbilityExp),
            };
            Assert.Equal(threshold.AilityValue, gain, 3);
            Assert.True(shown >= gain - 0.001, $"{threshold.AbilityType} is not explained");
        }

        static (double Damage, double Hp, double CriticalDamage, double Gold, double Exp) Values()
        {
            var values = Calculate();
            return (values.Damage, values.Hp, values.CriticalDamage, Player.AbilityOpt.GoldRewardUp, Player.AbilityOpt.ExpRewardUp);
        }
    }

    [Fact]
    public void Every_level_that_is_paid_for_gives_more()
    {
        foreach (var medal in Data.GetMedalInfoDatas(MedalType.NORMAL))
            Check($"medal {medal.AbilityType}", Data.GetMedalAbilityData(medal.AbilityType).LevelValues.Take(medal.MaxLevel));
        foreach (var elixir in Data.GetElixirInfoDatas(ElixirType.NORMAL))
            Check($"elixir {elixir.AbilityType}", Data.GetElixirAbilityData(elixir.AbilityType).LevelValues.Take(elixir.MaxLevel));
        foreach (var artifact in Data.GetArtifactInfoDatas())
            Check($"artifact {artifact.AbilityType}", Data.GetArtifactAbilityData(artifact.AbilityType).LevelValues.Take(artifact.MaxLevel));
        foreach (var set in Data.GetRingCollections().Values)
        {
            var levels = Enumerable.Range(1, set.MaxLevel).Select(level => Data.GetRingCollectionAbilityData(set.Id, level)!);
            Check($"rings {set.Id}", levels.Select(static level => level.AbilityValue));
        }

        foreach (var sword in Data.GetDimensionSwordInfoDatas(DimensionSwordType.DIMENSION_SWORD_FIRE)!)
            Check($"sword {sword.Id}", Data.GetDimensionSwordAbilityData(sword.Id)!.LevelValues);

        static void Check(string what, IEnumerable<double> values)
        {
            var levels = values.Prepend(0).ToList();
            Assert.True(levels.Zip(levels.Skip(1)).All(static pair => pair.First < pair.Second), what);
        }
    }

    [Fact]
    public void A_rank_that_the_table_no_longer_has_counts_as_the_last_one()
    {
        var (before, last) = (Calculate().Damage, Data.GetMilitaryRankCount());
        for (var rank = 0; rank <= last; rank++)
            Storage.AddAchievement(new() { Id = (int)AchievementDataId.RANK_PROMOTION + rank, Finished = 1 });
        Assert.Equal(before + Data.GetMilitaryRank(last).AbilityValue, Calculate().Damage, 6);
    }

    [Fact]
    public void The_defence_of_a_medal_replaces_that_of_the_body()
    {
        Storage.AddMedal(new() { Type = 1, AbilityType = (byte)AbilityType.DEFENSE, Level = 5 });
        var formula = new BattleFormula();
        var values = Calculate(formula);
        var medal = Data.GetMedalAbilityData(AbilityType.DEFENSE).LevelValues[4];
        Assert.Equal((medal * 0.01, medal), (values.Defense, formula.MedalDefense));
    }

    [Fact]
    public void Equipment_counts_when_owned_more_when_worn_and_two_handed_weapons_are_slower()
    {
        // The weapon also counts as the first piece of its collection.
        var before = Calculate();
        before.Damage += Data.GetEquipmentCollectionData(1)!.AbilityValueList[0];
        var piece = Data.GetEquipmentData(EquipmentType.MAIN_WEAPON, Knight, 1101)!;
        Storage.AddEquipment(new() { Type = EquipmentType.MAIN_WEAPON, CreatureType = Knight, DataId = 1101, Count = 1 });
        Assert.Equal(before.Damage + piece.HoldingValue, Calculate().Damage, 6);

        Storage.ChangeEquipped(EquipmentType.MAIN_WEAPON, Knight, 1101);
        Storage.UpdateEquipmentStep(EquipmentType.MAIN_WEAPON, Knight, 1101, 3);
        var upgrade = Data.GetEquipmentUpgradeAbility(piece.UpgradeId)!;
        var worn = Calculate();
        Assert.Equal(before.Damage + upgrade.HoldingValueList[2] + upgrade.EquipValueList[2], worn.Damage, 6);
        Assert.Equal(before.AttackSpeed * 0.77f, worn.AttackSpeed, 9);
    }

    [Fact]
    public void Calculating_an_opponent_does_not_change_the_critical_damage_of_the_hero()
    {
        var mine = Calculate();
        var (before, table) = (mine.UpperCriticalDamageList.ToArray(), Body.UpperCriticalDamageList?.ToArray());
        var other = new PropertyStorage(true) { UserProp = new() };
        other.AddHeroAbility(new() { DataId = 1, AbilityType = (byte)AbilityType.CRITICAL_DAMAGE_2, AbilityValue = 10 });
        var theirs = new BattleParameterCalculator().Calculate(new() { DataId = 1 }, other, null);
        Assert.Equal(Data.GetLevelAbilityValue(Knight, AbilityType.CRITICAL_DAMAGE_2, 10) * 100, theirs.UpperCriticalDamageList[0]);
        Assert.Equal(before, mine.UpperCriticalDamageList);
        Assert.Equal(table, Body.UpperCriticalDamageList);
    }

    static BattleParameter Calculate(BattleFormula? formula = null) =>
        new BattleParameterCalculator().Calculate(RichPlayer.Player.GetMainHero()!, Storage, formula);

    static void AddTattoo(int page, int id, int value) =>
        Storage.AddTattoo(TattooType.NORMAL, page, new() { Type = 1, PageIndex = (byte)page, DataId = id, AbilityValue = value });
}
