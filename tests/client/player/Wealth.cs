using GameStruct;

namespace Tests.Client;

/// <summary>What an account owns: its money, its items by id, and the sum of everything that they buy.</summary>
sealed record Wealth(double Gold, long Diamond, Dictionary<int, long> Items, double Goods)
{
    public static Wealth Of(PropertyStorage storage)
    {
        var goods = 0d;
        foreach (var row in storage.EquipmentList.Values.SelectMany(static types => types.Values).SelectMany(static rows => rows.Values))
            goods += Sound(row.Count, row) + Sound(row.EnhancementStep, row);
        foreach (var row in storage.SkillList.Values.SelectMany(static rows => rows.Values))
            goods += Sound(row.Count, row) + Sound(row.Level, row) + Sound(row.TranscendenceLevel, row);
        foreach (var row in storage.HeroList.Values.SelectMany(static rows => rows.Values))
        {
            goods += Sound(row.Count, row) + Sound(row.Level, row);
            _ = Sound(row.Exp, row);
        }

        foreach (var row in storage.HeroAbilityList.Values.SelectMany(static rows => rows.Values))
            goods += Sound(row.AbilityValue, row);
        foreach (var row in storage.HeroPassiveList.Values.SelectMany(static rows => rows.Values))
            goods += Sound(row.Level, row);
        foreach (var row in storage.MedalList.Values.SelectMany(static rows => rows.Values))
            goods += Sound(row.Level, row);
        foreach (var row in storage.ElixirList.Values.SelectMany(static types => types.Values).SelectMany(static rows => rows.Values))
            goods += Sound(row.Level, row);
        foreach (var row in storage.DimensionSwordList.Values.SelectMany(static rows => rows.Values))
            goods += Sound(row.Level, row);
        foreach (var row in storage.ArtifactList.Values)
            goods += Sound(row.Count, row) + Sound(row.Level, row);
        foreach (var row in storage.TrainingList.Values)
            goods += Sound(row.Level, row);
        foreach (var row in storage.RingList.Values)
            goods += Sound(row.Count, row);
        foreach (var row in storage.EquipmentCollectionList.Values)
            goods += Sound(row.Level, row);
        foreach (var row in storage.PetList.Values)
            goods += Sound(row.Level, row);
        foreach (var row in storage.FollowerList.Values)
            goods += Sound(row.Count, row);
        goods += storage.CostumeList.Values.Sum(static rows => rows.Count);
        foreach (var row in storage.AchievementList.Values)
            _ = Sound(row.RepeatCount, row) + Sound(row.SubId, row);
        foreach (var row in storage.ContentQuotaList.Values.SelectMany(static rows => rows.Values))
            _ = Sound(row.Value, row);
        foreach (var status in storage.HeroStatusList.Values)
            _ = Sound(status.StatPoint, status) + Sound(status.StatusStr, status) + Sound(status.StatusLuck, status);
        foreach (var row in storage.ItemList.Values.SelectMany(static rows => rows.Values))
            _ = Sound(row.Count, row);

        var items = storage.ItemList.GetValueOrDefault(ItemType.GROCERY)?.ToDictionary(static pair => pair.Key, static pair => pair.Value.Count);
        return new(Sound(storage.UserProp.Gold, storage.UserProp), (long)Sound(storage.UserProp.Diamond, storage.UserProp), items ?? [], goods);
    }

    public long Of(int item) => Items.GetValueOrDefault(item);

    static double Sound(double number, object row) =>
        number >= 0 && double.IsFinite(number) ? number : throw new InvalidOperationException($"{row.GetType().Name} has {number}");
}
