using GameStruct;
using Kestrune;

namespace Tests.Client;

public sealed class MoneyRulesTests : RulesTest
{
    readonly RichPlayer rich;

    public MoneyRulesTests(RichPlayer rich)
    {
        this.rich = rich;
        rich.Begin();
    }

    [Theory]
    [InlineData(2.5, 2)]
    [InlineData(3.5, 4)]
    [InlineData(-2.5, -2)]
    public void Gold_comes_in_whole_numbers(double given, double counted)
    {
        var before = Player.UserProperty.Gold;
        Player.UpdateMoney(given, 0);
        Assert.Equal(counted, Player.UserProperty.Gold - before);
    }

    /// <summary>A present may come from a server with newer tables.</summary>
    [Theory]
    [InlineData(ItemType.RING, "ring999")]
    [InlineData(ItemType.EQUIPMENT, "equipment999")]
    [InlineData(ItemType.GROCERY, "grocery999")]
    [InlineData(ItemType.RANDOM_BOX, "randombox999")]
    public void What_the_tables_do_not_know_is_called_by_its_number(ItemType type, string name) =>
        Assert.Equal(name, DataGame.Instance.GetItemName(type, 999));

    /// <summary>In floating point, 100 * 1.16 is slightly less than 116.</summary>
    [Fact]
    public void Percentage_bonuses_are_paid_without_rounding_errors()
    {
        foreach (var product in Player.Products(IapType.IAP_DIAMOND))
        {
            for (var purchase = 0; purchase < 12; purchase++)
            {
                var promised = product.Value + Player.GetDiamondBonus(product);
                Player.FinishPurchase(true, product.ProductId);
                Assert.Equal(promised, BinaryLog.Instance.Letters.All.MaxBy(static letter => letter.InstanceId)!.Value);
            }
        }

        foreach (var level in Enumerable.Range(1, 30).Select(static level => Data.GetVipData(level)!))
        {
            rich.Begin();
            Player.GiveReward(new() { ItemType = ItemType.VIP, Value = level.VipPoint });
            var diamonds = Player.UserProperty.Diamond;
            var percent = level.AbilityList.Find(static ability => ability.Type == AbilityType.ATTENDANCE_BOOK_REWARD_UP).Value;
            Player.GiveAttendanceReward();
            Assert.Equal((long)(Data.GetAttendanceData(1)!.Reward.Value * (100 + percent) / 100), Player.UserProperty.Diamond - diamonds);
        }
    }

    [Fact]
    public void The_shop_charges_nothing_for_what_it_cannot_deliver()
    {
        var (costume, before) = (Data.GetShopData(ShopType.SHOP_COSTUME, 2)!, Player.UserProperty.Diamond);
        Player.BuyShopItem(costume.ShopType, costume.DataId);
        Player.BuyShopItem(costume.ShopType, costume.DataId);
        Player.BuyShopItem(ShopType.SHOP_VEHICLE, 1);
        Player.BuyShopItem(ShopType.SHOP_EQUIPMENT_DRAW, 101);
        Assert.Equal(before - costume.PriceValue, Player.UserProperty.Diamond);
        Assert.NotNull(Storage.GetCostume(CostumeType.COSTUME, costume.Reward.DataId));
    }

    [Fact]
    public void A_limited_offer_is_sold_as_often_as_its_limit_says()
    {
        var shop = Data.GetShopData(ShopType.SHOP_EVENT_ITEM, 1)!;
        var limit = Storage.GetContentQuota(shop.ContentQuotaType, shop.ContentQuotaSubType)!.Value;
        var (items, diamonds) = (Player.GetItemCount(shop.PriceDataId), Player.UserProperty.Diamond);
        for (var i = 0; i < limit + 3; i++)
            Player.BuyShopItem(shop.ShopType, shop.DataId);
        Assert.Equal(items - limit * shop.PriceValue, Player.GetItemCount(shop.PriceDataId));
        Assert.Equal(diamonds + limit * (long)shop.Reward.Value, Player.UserProperty.Diamond);
    }

    [Fact]
    public void The_time_away_pays_up_to_its_limit_and_by_the_minute()
    {
        var (gold, stage) = (Player.UserProperty.Gold, Data.GetBattleContentsData(294));
        Player.GiveOfflineReward();

        var hours = Data.GetRuleServer("MAX_OFFLINE_REWARD_TIME");
        var earned = Player.OfflineRewardData;
        Assert.Equal(hours * 3600, earned.OfflineTime);
        Assert.Equal(stage.Gold * hours * 60, earned.Gold, stage.Gold / 1000);
        Assert.Equal(earned.Gold, Player.UserProperty.Gold - gold, Math.Max(1, gold / 1e12));
        Assert.All(earned.results, static reward => Assert.True(reward.Value >= 1));
    }

    [Fact]
    public void The_gold_for_a_night_away_equals_that_of_100_to_300_fights()
    {
        rich.Begin(stage: 12);
        Player.GiveOfflineReward();
        Assert.InRange(Player.OfflineRewardData.Gold / Data.GetBattleContentsData(13).Gold, 100, 300);
    }

    [Fact]
    public void A_scroll_is_worth_a_fight_at_the_highest_stage_whatever_the_heros_level()
    {
        var (hero, contents) = (Player.GetMainHero()!, Data.GetBattleContentsData(300));
        Storage.UpdateRating(300);
        Assert.Equal(contents.Exp * Data.GetRuleServer("PVP_LOSE_REWARD_RATIO"), Player.GetExpScrollValue());
        Player.OpenPassiveSkills();
        hero.Level = 9_999;
        Assert.True(Player.UseExpScroll(CreatureType.KNIGHT, 1, 1));
    }

    [Fact]
    public void Scrolls_are_spent_for_experience_only_by_those_who_hold_them()
    {
        var scroll = Data.GetGroceryData("ITEM_EXP_SCROLL")!.Id;
        Assert.False(Player.UseExpScroll(CreatureType.KNIGHT, 1, 10_001));
        Assert.False(Player.UseExpScroll(CreatureType.KNIGHT, 1, -1));
        Assert.Equal(10_000, Player.GetItemCount(scroll));
        Assert.True(Player.UseExpScroll(CreatureType.KNIGHT, 1, 10_000));
        Assert.Null(Storage.GetItem(ItemType.GROCERY, scroll));
    }
}
