using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class CollectionRulesTests : RulesTest
{
    public CollectionRulesTests(RichPlayer rich) => rich.Begin();

    [Fact]
    public void Medals_grow_as_far_as_the_diamonds_go_and_a_reset_gives_back_their_price()
    {
        var info = Data.GetMedalInfoData(MedalType.NORMAL, AbilityType.DAMAGE);
        var price = 3 * info.BaseCost + 3 * info.LevelUpCost;
        Player.UserProperty.Diamond = price + info.BaseCost;
        Player.LevelUpMedal(MedalType.NORMAL, AbilityType.DAMAGE, 10);
        Assert.Equal((3, (long)info.BaseCost), ((int)Storage.GetMedal(MedalType.NORMAL, AbilityType.DAMAGE)!.Level, Player.UserProperty.Diamond));

        var (blood, karma) = (Data.GetGroceryData("ITEM_BLOOD_SOTNE")!.Id, Data.GetGroceryData("ITEM_KARMA_STONE")!.Id);
        Player.ResetMedal();
        Player.ResetMedal();
        var cost = (int)Data.GetRuleServer("MEDAL_RESET_COST");
        Assert.Equal((10_000 - cost, 10_000 + price), (Player.GetItemCount(blood), Player.GetItemCount(karma)));
        Assert.Equal(0, Storage.GetMedal(MedalType.NORMAL, AbilityType.DAMAGE)!.Level);
    }

    [Fact]
    public void Artifacts_spend_a_copy_a_try_and_spare_ones_turn_into_diamonds()
    {
        var info = Data.GetArtifactInfoDatas()[0];
        Player.UpdateArtifactCount(info.DataId);
        Player.UpdateArtifactCount(info.DataId);
        Assert.False(Player.ExtractionArtifact(info.AbilityType));
        Player.LevelUpArtifact(info.AbilityType, 5);
        Assert.Equal(0, Storage.GetArtifact(info.AbilityType)!.Count);
        Assert.Equal(2, Storage.GetAchievement((int)AchievementDataId.PERMANENT_ENHANCE_ARTIFACT)!.RepeatCount);

        Storage.UpdateArtifact(info.AbilityType, (short)info.MaxLevel, 4);
        Assert.True(Player.ExtractionArtifact(info.AbilityType));
        Assert.Equal(1_000_000 + 4 * Data.GetShopData(ShopType.SHOP_ARTIFACT_DRAW, 1)!.PriceValue, Player.UserProperty.Diamond);
        Assert.False(Player.ExtractionArtifact(info.AbilityType));
    }

    [Fact]
    public void A_ring_collection_takes_every_ring_it_asks_for_or_none()
    {
        var golden = Data.GetRingCollections().Values.First(static row => row.AbilityType == AbilityType.GOLD).Id;
        var next = Data.GetRingCollectionAbilityData(golden, 1)!;
        foreach (var id in next.RingIdList)
            Storage.AddRing(new() { DataId = id, Count = next.RequiredCount });
        Storage.UpdateRing(next.RingIdList[^1], -1, replace: false);
        Assert.False(Player.LevelUpRing(golden));
        Storage.UpdateRing(next.RingIdList[^1], 1, replace: false);
        Assert.True(Player.LevelUpRing(golden));
        Assert.All(next.RingIdList, static id => Assert.Equal(0, Storage.GetRing(id)!.Count));
        Assert.Equal(1, Storage.GetRingCollection(golden)!.Level);
        Assert.Equal(1 + next.AbilityValue * 0.01, Player.AbilityOpt.GoldRewardUp, 6);
    }

    [Fact]
    public void A_pet_is_bought_once_and_can_be_equipped()
    {
        Player.BuyPet(1);
        Assert.Equal(1, Storage.GetAchievement((int)AchievementDataId.TUTORIAL_BUY_PET)?.RepeatCount);
        var (gold, diamonds, items) = (Player.UserProperty.Gold, Player.UserProperty.Diamond, Items());
        Player.BuyPet(1);
        Assert.Equal((gold, diamonds, items), (Player.UserProperty.Gold, Player.UserProperty.Diamond, Items()));

        Player.ChangePet(1);
        Player.ChangePet(2);
        Assert.Equal(1, Storage.GetEquippedPetId());
        Player.ChangePet(0);
        Assert.Equal(0, Storage.GetEquippedPetId());

        static long Items() => Storage.ItemList[ItemType.GROCERY].Values.Sum(static item => item.Count);
    }

    [Fact]
    public void Costumes_change_only_for_one_that_is_held()
    {
        Storage.AddCostume(new() { Type = (byte)CostumeType.WEAPON, DataId = 1001 });
        Storage.AddCostume(new() { Type = (byte)CostumeType.WEAPON, DataId = 1002 });
        foreach (var (chosen, worn) in new[] { (0, 1001), (1002, 1002), (1003, 1002), (-1, 0) })
        {
            Player.ChangeCostume(CostumeType.WEAPON, chosen);
            Assert.Equal(worn, Storage.GetEquippedCostumeId(CostumeType.WEAPON));
        }
    }
}
