namespace Kestrune;

/// <summary>Medals, elixirs and dimension swords: levels bought with diamonds or stones, at rising prices.</summary>
public sealed partial class Player
{
    public void LevelUpMedal(MedalType type, AbilityType abilityType, int count)
    {
        var info = commonData.GetMedalInfoData(type, abilityType);
        var (row, before) = (propStorage.GetMedal(type, abilityType), UserProperty.Diamond);
        var level = row?.Level ?? 0;
        var bought = BuyLevels(level, info.MaxLevel, count, ItemType.DIAMOND, 0, info.PriceFrom);
        if (row != null)
            propStorage.UpdateMedal(type, abilityType, (short)(level + bought));
        else if (bought > 0)
            propStorage.AddMedal(new() { UserNo = UserNo, Type = (byte)type, AbilityType = (byte)abilityType, Level = (short)bought });
        if (bought > 0)
        {
            DoQuest(AchievementDataId.PERMANENT_MEDAL_LEVEL_UP, bought);
            if (type == MedalType.NORMAL)
                DoQuests(QuestSeries.OfMedal.GetValueOrDefault(abilityType), bought);
        }

        ReportSpending("LMD", before, $", type:{abilityType}");
        MedalChangedEvent?.Invoke();
    }

    /// <summary>Resets the normal medals for blood stones, and refunds their price in karma stones.</summary>
    public void ResetMedal()
    {
        var cost = Rule("MEDAL_RESET_COST");
        if (commonData.GetGroceryData("ITEM_BLOOD_SOTNE") is not { } blood || commonData.GetGroceryData("ITEM_KARMA_STONE") is not { } karma ||
            GetItemCount(blood.Id) < cost)
            return;

        var refund = 0L;
        foreach (var info in commonData.GetMedalInfoDatas(MedalType.NORMAL))
        {
            var level = (long)(propStorage.GetMedal(info.Type, info.AbilityType)?.Level ?? 0);
            refund += level * info.BaseCost + level * (level - 1) / 2 * info.LevelUpCost;
        }

        if (refund == 0 || !Pay(ItemType.GROCERY, blood.Id, cost))
            return;

        propStorage.ResetNormalMedal();
        UpdateItem(ItemType.GROCERY, karma.Id, refund, 0);
        propStorage.SendAll();
        MedalChangedEvent?.Invoke();
        Say("TEXT_MEDAL_RESET_COMPLETED");
        ClientLogging.Instance.Send($"RM, cost:{cost}, cur:{GetItemCount(blood.Id)}, honor:{refund}");
    }

    public void LevelUpElixir(ElixirType type, CreatureType creatureType, AbilityType abilityType, int count)
    {
        if (commonData.GetElixirInfoData(type, creatureType, abilityType) is not { } info)
            return;

        var (row, before) = (propStorage.GetElixir(type, creatureType, abilityType), UserProperty.Diamond);
        var level = row?.Level ?? 0;
        var bought = BuyLevels(level, info.MaxLevel, count, ItemType.DIAMOND, 0, info.PriceFrom);
        if (row != null)
        {
            propStorage.UpdateElixir(type, creatureType, abilityType, (short)(level + bought));
        }
        else if (bought > 0)
        {
            propStorage.AddElixir(new()
            {
                UserNo = UserNo,
                ElixirType = (byte)type,
                CreatureType = (byte)creatureType,
                AbilityType = (byte)abilityType,
                Level = (short)bought,
            });
        }

        if (bought > 0)
            DoQuest(AchievementDataId.PERMANENT_ELIXIR_LEVEL_UP, bought);
        ReportSpending("LEL", before, $", type:{abilityType}");
        ElixirChangedEvent?.Invoke();
    }

    public void LevelUpDimensionSword(DimensionSwordType type, int dataId, int count)
    {
        if (commonData.GetDimensionSwordInfoData(type, dataId) is not { LevelUpItemType: ItemType.GROCERY or ItemType.DIAMOND } info)
            return;

        var (row, before) = (propStorage.GetDimensionSword(type, dataId), UserProperty.Diamond);
        var level = row?.Level ?? 0;
        var bought = BuyLevels(level, info.MaxLevel, count, info.LevelUpItemType, info.LevelUpItemId, info.PriceFrom);
        if (row != null)
            propStorage.UpdateDimensionSword(type, dataId, (short)(level + bought));
        else if (bought > 0)
            propStorage.AddDimensionSword(new() { UserNo = UserNo, Type = (byte)type, DataId = (short)dataId, Level = (short)bought });
        ReportSpending("LDS", before, $", type:{type}, id:{dataId}");
        DimensionSwordChangedEvent?.Invoke();
    }
}
