namespace Kestrune;

/// <summary>Sets of equipment that open once all their pieces are owned, and then grow for diamonds.</summary>
public sealed partial class Player
{
    /// <summary>The id of a collection's achievement is this plus the id of the collection.</summary>
    const int CollectionBase = 100;
    const int MaxCollectionLevel = 100;

    public void checkEquipmentCollectionAchievement()
    {
        var (opened, growth) = (false, Growth);
        foreach (var data in commonData.GetAchievementDatasByType(AchievementType.ACHIEVEMENT_EQUIPMENT_COLLECTION) ?? [])
        {
            var id = data.Id - CollectionBase;
            if ((propStorage.GetEquipmentCollection(id) != null && propStorage.GetAchievement(data.Id) != null) ||
                commonData.GetEquipmentCollectionData(id) is not { } collection || !collection.EquipmentIdList.TrueForAll(growth.OwnsEquipment))
                continue;

            AddAchievement(data.Id, data.SubId, count: 1, Completed);
            if (propStorage.GetEquipmentCollection(id) == null)
                propStorage.AddEquipmentCollection(new() { UserNo = UserNo, DataId = id });
            ClientLogging.Instance.Send($"EC, dataId:{id}");
            DoQuest(AchievementDataId.PERMANENT_EQUIPMENT_COLLECTION, 1);
            opened = true;
        }

        if (!opened)
            return;

        EquipmentCollectedEvent?.Invoke();
    }

    public double GetEquipmentCollectionValue(EquipmentCollectionData collection) => Growth.EquipmentCollection(collection);

    /// <summary>The price of the next level in diamonds; null before the collection is complete and at its last level.</summary>
    public double? GetEquipmentCollectionPrice(int dataId) =>
        propStorage.GetEquipmentCollection(dataId) is { } row && row.Level < LastLevelOf(dataId)
            ? commonData.GetEquipmentCollectionData(dataId)?.PriceFrom(row.Level) : null;

    public bool UpdateEquipmentCollectionLevel(int dataId)
    {
        if (GetEquipmentCollectionPrice(dataId) is not { } price || !Pay(ItemType.DIAMOND, 0, price))
            return false;

        propStorage.UpdateEquipmentCollection(dataId, (short)(propStorage.GetEquipmentCollection(dataId)!.Level + 1));
        EquipmentCollectedEvent?.Invoke();
        return true;
    }

    int LastLevelOf(int collection) =>
        Math.Min(MaxCollectionLevel, commonData.GetEquipmentCollectionUpgradeAbility(collection)?.AbilityValueList.Count ?? 0);
}
