using static GameStruct.AchievementDataId;

namespace Kestrune;

/// <summary>Levels that are bought one by one, and the main hero's abilities, which cost gold.</summary>
public sealed partial class Player
{
    /// <summary>Buys levels one by one until the count, the maximum level or the end of the money is reached. Returns the number bought.</summary>
    int BuyLevels(int level, int maxLevel, int count, ItemType currency, int itemId, Func<int, double> price)
    {
        var bought = 0;
        while (bought < count && level + bought < maxLevel && Pay(currency, itemId, price(level + bought)))
            bought++;
        return bought;
    }

    /// <summary>The price of the next level, in whole gold.</summary>
    public double GetAbilityPrice(AbilityType type, int level) => Math.Round(commonData.GetLevelAbilityCost(type, level));

    public void UpgradeAbility(AbilityType type, int count)
    {
        if (count <= 0)
            return;

        const byte Hero = (byte)CreatureType.KNIGHT;
        var row = propStorage.GetHeroAbility(Hero, (byte)type);
        var level = row?.AbilityValue ?? 0;
        var bought = BuyLevels(level, commonData.GetLevelAbilityMaxLevel(CreatureType.KNIGHT, type), count, ItemType.GOLD, 0,
            level => GetAbilityPrice(type, level));
        if (bought == 0)
            return;

        if (row == null)
            propStorage.AddHeroAbility(new() { UserNo = UserNo, DataId = Hero, AbilityType = (byte)type, AbilityValue = bought });
        else
            propStorage.UpdateHeroAbility(Hero, (byte)type, level + bought);
        DoQuests(QuestSeries.OfGrowth.GetValueOrDefault(type), bought);
        DoQuests([DAILY_GOLD_ENHANCEMENT, REPEAT_GOLD_ENHANCEMENT, PERMANENT_GOLD_ENHANCEMENT], bought);
        AbilityChangedEvent?.Invoke();
    }

    /// <summary>Removes ability levels above the tables' current maximum and refunds their gold.</summary>
    public void AdjustMaxHeroAbility()
    {
        var refund = 0.0;
        var rows = propStorage.HeroAbilityList.GetValueOrDefault((int)CreatureType.KNIGHT)?.Values;
        foreach (var row in rows ?? Enumerable.Empty<HeroAbilityProperty>())
        {
            var type = (AbilityType)row.AbilityType;
            if (commonData.GetLevelAbilityData(CreatureType.KNIGHT, type) is not { } ability)
                continue;

            for (var level = ability.MaxLevel; level < row.AbilityValue; level++)
                refund += GetAbilityPrice(type, level);
            if (row.AbilityValue > ability.MaxLevel)
                propStorage.UpdateHeroAbility(row.DataId, row.AbilityType, ability.MaxLevel);
        }

        if (refund > 0)
            UpdateMoney(refund, 0);
    }

    /// <summary>Removes levels above the tables' current maximum. Those bought with diamonds or stones are refunded.</summary>
    public void AdjustBoughtLevels()
    {
        var refund = 0.0;
        foreach (var medal in commonData.GetMedalInfoDatas(MedalType.NORMAL))
        {
            refund += TakeBack(propStorage.GetMedal(medal.Type, medal.AbilityType)?.Level, medal.MaxLevel, medal.PriceFrom,
                level => propStorage.UpdateMedal(medal.Type, medal.AbilityType, level));
        }

        foreach (var elixir in commonData.GetElixirInfoDatas(ElixirType.NORMAL))
        {
            var owned = propStorage.GetElixir(elixir.ElixirType, elixir.CreatureType, elixir.AbilityType)?.Level;
            refund += TakeBack(owned, elixir.MaxLevel, elixir.PriceFrom,
                level => propStorage.UpdateElixir(elixir.ElixirType, elixir.CreatureType, elixir.AbilityType, level));
        }

        foreach (var set in commonData.GetEquipmentCollections())
        {
            refund += TakeBack(propStorage.GetEquipmentCollection(set.Id)?.Level, LastLevelOf(set.Id), set.PriceFrom,
                level => propStorage.UpdateEquipmentCollection(set.Id, level));
        }

        if (refund > 0)
            GiveReward(ItemType.DIAMOND, 0, refund);

        for (var type = DimensionSwordType.DIMENSION_SWORD_FIRE; type < DimensionSwordType.DimensionSwordType_End; type++)
        {
            foreach (var sword in commonData.GetDimensionSwordInfoDatas(type) ?? [])
            {
                var stones = TakeBack(propStorage.GetDimensionSword(type, sword.Id)?.Level, sword.MaxLevel, sword.PriceFrom,
                    level => propStorage.UpdateDimensionSword(type, sword.Id, level));
                if (stones > 0)
                    GiveReward(sword.LevelUpItemType, sword.LevelUpItemId, stones);
            }
        }

        // What can't be refunded is not taken because of an empty cell.
        foreach (var set in commonData.GetRingCollections().Values.Where(static set => set.MaxLevel > 0))
        {
            TakeBack(propStorage.GetRingCollection(set.Id)?.Level, set.MaxLevel, static _ => 0,
                level => propStorage.UpdateRingCollection(set.Id, level));
        }

        foreach (var training in commonData.GetTrainingInfoDatas().Values.Where(static training => training.MaxLevel > 0))
        {
            // A running training counts as the level that it brings.
            if (propStorage.GetTraining(training.Id) is { } own && own.Level + own.Progress > training.MaxLevel)
                propStorage.UpdateTraining(training.Id, (short)training.MaxLevel, own.Finished, 0);
        }

        static double TakeBack(short? owned, int last, Func<int, double> price, Action<short> update)
        {
            var refund = 0.0;
            for (var level = last; level < owned; level++)
                refund += price(level);
            if (owned > last)
                update((short)last);
            return refund;
        }
    }
}
