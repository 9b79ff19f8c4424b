using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Shop;

public sealed class ShopScreenTests : PlayTest
{
    const string Board = "Canvas Main/MainMenu/Board";
    const string Chests = Board + "/Panel/Frames/ShopSummon/List/Rows";

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Instance.Storage;
    static CommonData Tables => DataGame.Instance.CommonData;

    [Fact]
    public void Every_product_for_money_is_delivered_once_and_completely()
    {
        EnterAgain();
        foreach (var product in Enum.GetValues<IapType>().SelectMany(Products))
        {
            // A league's package is only offered after the league has been reached.
            if (product.IapType == IapType.IAP_LEAGUE_PACKAGE)
                Player.UpdateItem(ItemType.LEAGUE_PACKAGE, product.DataId, 1, 60);
            if (!Player.IsOffered(product) || !Player.CanBuy(product) || product.IapType is IapType.IAP_ADS or IapType.IAP_EVENT_ADS)
                continue;

            var (letters, vip) = (State.GetMailCount(), Player.GetVipPoint());
            var times = product.IsOnePlus || product.IapType == IapType.IAP_DIAMOND ? 2 : 1;
            Player.Buy(product);
            var goods = Tables.GetPackageData(product.DataId)?.RewardList.Count(static reward => reward.Value > 0) ?? 0;
            var expected = times * (product.Value > 0 ? goods + 1 : goods);
            Until(() => State.GetMailCount() == letters + expected, $"all of {product.ProductId}", seconds: 5);
            Assert.Equal((product.ProductId, vip + product.ExtraRuby, 1), (product.ProductId, Player.GetVipPoint(), Player.CountBought(product)));

            if (product.IapType == IapType.IAP_DIAMOND)
                continue;

            var most = Tables.GetPackageData(product.DataId)?.PurchaseLimit is > 0 and var limit ? limit : 1;
            for (var i = 0; i < most; i++)
                Player.Buy(product);
            Wait(1);
            Assert.Equal((product.ProductId, most), (product.ProductId, Player.CountBought(product)));
        }
    }

    [Fact]
    public void Goods_for_currencies_of_the_game_cost_the_price_in_the_table()
    {
        EnterAgain();
        Player.UpdateMoney(0, 10_000);
        var counters = new[] { ShopType.SHOP_RUBY, ShopType.SHOP_EVENT_ITEM };
        foreach (var shop in counters.SelectMany(Tables.GetShopDatas))
        {
            if (shop.PriceType == ItemType.GROCERY)
                Player.UpdateItem(ItemType.GROCERY, shop.PriceDataId, shop.PriceValue, 0);
            var (money, goods) = (Player.Has(shop.PriceType, shop.PriceDataId), Player.Has(shop.Reward.ItemType, shop.Reward.DataId));
            var gear = GearCount();
            Player.BuyShopItem(shop.ShopType, shop.DataId);
            // A random box gives one piece of equipment.
            if (shop.Reward.ItemType == ItemType.RANDOM_BOX)
                Assert.Equal(gear + 1, GearCount());
            else
                Assert.Equal((shop.NameAlias, goods + shop.Reward.Value), (shop.NameAlias, Player.Has(shop.Reward.ItemType, shop.Reward.DataId)));
            if (shop.PriceType != shop.Reward.ItemType || shop.PriceDataId != shop.Reward.DataId)
                Assert.Equal(money - shop.PriceValue, Player.Has(shop.PriceType, shop.PriceDataId));
        }
    }

    [Fact]
    public void A_product_that_is_sold_out_can_be_bought_again_after_its_refill_time()
    {
        EnterAgain();
        var hamper = Player.Products(IapType.IAP_LIMITED_PACKAGE)[1];
        Player.Buy(hamper);
        Player.Buy(hamper);
        var refill = State.GetItem(ItemType.IAP, hamper.DataId)!.Expired;
        Assert.False(Player.CanBuy(hamper));

        // The periodic check has not removed the expired purchase yet.
        Clock.Now += refill - DataServer.Instance.GetServerTime();
        Player.FinishPurchase(true, hamper.ProductId);
        Assert.Equal(1, Player.CountBought(hamper));
    }

    [Fact]
    public void A_chest_is_opened_again_by_itself_until_the_money_ends()
    {
        EnterAgain();
        HoldFights();
        Player.UserProperty.Diamond = 450;
        var gear = GearCount();
        Tap("Canvas Main/CanvasMain/Lower/MainMenu");
        Tap(Board + "/Menus/Shop");
        Tap(Chests + "/Weapon/SummonButtons/Button_1");
        Wait(1);
        Assert.Equal(gear + 10, GearCount());

        Tap("Canvas Popup/EquipmentDrawResult/Popup/DrawRepeat");
        Tap("Canvas Popup/EquipmentDrawResult/Popup/Draw");
        Wait(6);
        Assert.Equal((50, gear + 40), (Player.UserProperty.Diamond, GearCount()));
        Assert.True(Find("Canvas Popup/EquipmentDrawResult/Popup/Draw")!.Get<Button>()!.Interactable);
        Tap("Canvas Popup/EquipmentDrawResult/Popup/Exit");
        Assert.Equal("40/80", Shown(Chests + "/Weapon/Slider/Texts/Text_Count"));
    }

    [Fact]
    public void Drawn_heroes_are_shown_though_no_chest_has_more()
    {
        const string Result = "Canvas Popup/HeroDrawResult";
        EnterAgain();
        Find(Result)!.Get<HeroDrawResult>()!.SetData([Tables.GetCreature(1), Tables.GetCreature(30)], DrawType.DRAW_NONE, 501);
        Wait(0.5f);
        Tap(Result + "/Popup/Draw");
        Assert.Equal((2, true), (Find(Result + "/Popup/List/View/Items")!.Children.Count, Find(Result + "/Popup/Draw")!.Get<Button>()!.Interactable));
        Tap(Result + "/Popup/Exit");
        Assert.False(Find(Result)!.Active);
    }

    static List<IapData> Products(IapType type) => type == IapType.IapType_End ? [] : Tables.GetIapDatas(DataGame.GetMarketType(), type);

    static int GearCount() => State.EquipmentList.Values.SelectMany(static kinds => kinds.Values).SelectMany(static gear => gear.Values)
        .Sum(static piece => piece.Count);
}
