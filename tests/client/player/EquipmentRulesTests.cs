using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class EquipmentRulesTests : RulesTest
{
    const CreatureType Knight = CreatureType.KNIGHT;
    const EquipmentType Weapon = EquipmentType.MAIN_WEAPON;

    public EquipmentRulesTests(RichPlayer rich) => rich.Begin();

    [Fact]
    public void Copies_merge_into_the_next_grade_and_the_rest_stays()
    {
        var needed = (int)Data.GetRuleServer("EQUIPMENT_SYNTHESIS_AVAILABLE_COUNT");
        Give(Weapon, 1005, 2 * needed + 1);
        Player.SyntheticEquipment(Weapon, Knight, 4, oneHand: true);
        Assert.Equal((1, 2), (Storage.GetEquipment(Weapon, Knight, 1005)!.Count, Storage.GetEquipment(Weapon, Knight, 1006)!.Count));

        Give(Weapon, 1020, needed);
        Player.SyntheticEquipment(Weapon, Knight, 19, oneHand: true);
        Assert.Equal(needed, Storage.GetEquipment(Weapon, Knight, 1020)!.Count);
    }

    [Fact]
    public void Every_try_spends_a_copy_and_the_last_step_ends_them()
    {
        Give(Weapon, 1001, 10_000);
        Storage.UpdateEquipmentStep(Weapon, Knight, 1001, 98);
        Player.enhancementEquipment(Weapon, Knight, 1001);
        var row = Storage.GetEquipment(Weapon, Knight, 1001)!;
        Assert.Equal(100, row.EnhancementStep);
        Assert.InRange(row.Count, 1, 9_998);
        Assert.False(Player.UpdateEquipmentntStep(Weapon, Knight, 1001, lastTry: true));

        Give(Weapon, 1002, 1);
        Player.UpdateEquipmentntStep(Weapon, Knight, 1002, lastTry: true);
        Player.UpdateEquipmentntStep(Weapon, Knight, 1002, lastTry: true);
        Assert.Equal(0, Storage.GetEquipment(Weapon, Knight, 1002)!.Count);
    }

    [Fact]
    public void A_weapon_for_both_hands_leaves_none_for_a_shield()
    {
        Give(Weapon, 1001, 1);
        Give(Weapon, 1101, 1);
        Give(EquipmentType.SHIELD, 2001, 1);
        Give(EquipmentType.SECONDARY_WEAPON, 3001, 1);
        Player.ChangeEquipment(Weapon, Knight, 0, oneHand: true);
        Player.ChangeEquipment(EquipmentType.SECONDARY_WEAPON, Knight, 0, oneHand: true);
        Player.ChangeEquipment(EquipmentType.SHIELD, Knight, 0, oneHand: true);
        Assert.Equal([1001, 2001, null], Worn());
        Player.ChangeEquipment(Weapon, Knight, 0, oneHand: false);
        Player.ChangeEquipment(EquipmentType.SHIELD, Knight, 0, oneHand: true);
        Player.ChangeEquipment(Weapon, Knight, 5, oneHand: true);
        Assert.Equal([1101, null, null], Worn());

        static int?[] Worn() =>
            [.. new[] { Weapon, EquipmentType.SHIELD, EquipmentType.SECONDARY_WEAPON }.Select(type => Storage.GetEquipped(type, Knight)?.DataId)];
    }

    [Fact]
    public void The_last_missing_piece_opens_its_collection_which_then_grows_dearer()
    {
        var collection = Data.GetEquipmentCollectionData(1)!;
        foreach (var id in collection.EquipmentIdList)
        {
            Assert.Null(Storage.GetEquipmentCollection(1));
            Give((EquipmentType)(id / 1000), id, 1);
        }

        Assert.Equal(1, Storage.GetAchievement(101)!.Finished);
        var before = Player.UserProperty.Diamond;
        Assert.True(Player.UpdateEquipmentCollectionLevel(1) && Player.UpdateEquipmentCollectionLevel(1));
        Assert.Equal(before - (long)collection.BaseCost - (long)(collection.BaseCost + collection.LevelUpCost), Player.UserProperty.Diamond);
        Player.UserProperty.Diamond = 0;
        Assert.False(Player.UpdateEquipmentCollectionLevel(1));
        Assert.Equal(2, Storage.GetEquipmentCollection(1)!.Level);
    }

    static void Give(EquipmentType type, int id, int count) => Player.UpdateEquipmentCount(type, Knight, id, count, eventTrigger: true);
}
