using GameStruct;

namespace Bench;

/// <summary>An account as large as after months of play, with many rows in its lists.</summary>
static class RichAccount
{
    public static PropertyStorage Make()
    {
        var storage = new PropertyStorage(true)
        {
            UserProp = new() { UserNo = 7, UserId = "0123456789abcdef", UserName = "Rowan", Gold = 1.2e45, Diamond = 123_456, MaxStageNo = 312 },
        };
        storage.EquipmentList = Enum.GetValues<EquipmentType>()
            .Where(type => type is >= EquipmentType.MAIN_WEAPON and <= EquipmentType.ARMOR).ToDictionary(type => type, Equipment);
        storage.AchievementList = Rows(500, i => new AchievementProperty
        {
            UserNo = 7,
            Id = i,
            SubId = i % 9,
            RepeatCount = i * 7,
            ResetTime = new DateTime(2026, 12, 22).AddHours(i),
        });
        storage.TrainingList = Rows(60, i => new TrainingProperty { UserNo = 7, DataId = i });
        storage.SkillList = new() { [CreatureType.KNIGHT] = Rows(40, i => new SkillProperty { UserNo = 7, DataId = i, Count = i }) };
        storage.PetList = Rows(12, i => new PetProperty { UserNo = 7, DataId = i });
        storage.DungeonList = Rows(5, i => new DungeonProperty { UserNo = 7, DataId = i });
        storage.HeroList = new() { [CreatureType.KNIGHT] = Rows(30, i => new HeroProperty { UserNo = 7, DataId = i }) };
        storage.ItemList = new()
        {
            [ItemType.GROCERY] = Rows(20, i => new ItemProperty { UserNo = 7, ItemType = ItemType.GROCERY, ItemId = i, Count = i * 100 }),
        };
        return storage;
    }

    static Dictionary<CreatureType, Dictionary<int, EquipmentProperty>> Equipment(EquipmentType type) => new()
    {
        [CreatureType.KNIGHT] = Rows(30, i => new EquipmentProperty
        {
            UserNo = 7,
            Type = type,
            CreatureType = CreatureType.KNIGHT,
            DataId = (int)type * 1000 + i,
            Count = i * 3,
        }),
    };

    /// <summary>Gives the account of a running game the same stage and the main lists, and a lot of money.</summary>
    public static void Enrich(PropertyStorage state)
    {
        var rich = Make();
        state.UpdateMaxStage(rich.UserProp.MaxStageNo);
        state.UpdateMoney(rich.UserProp.Gold, rich.UserProp.Diamond);
        (state.EquipmentList, state.SkillList, state.PetList, state.ItemList) = (rich.EquipmentList, rich.SkillList, rich.PetList, rich.ItemList);
        state.RingList = Rows(12, static i => new RingProperty { UserNo = 7, DataId = i, Count = i });
    }

    static Dictionary<int, T> Rows<T>(int count, Func<int, T> make) => Enumerable.Range(1, count).ToDictionary(i => i, make);
}
