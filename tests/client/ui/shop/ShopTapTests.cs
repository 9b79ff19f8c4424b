using Engine;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;

namespace Tests.Client.Ui.Shop;

/// <summary>Buys every product once by pressing its price, and compares what it brings.</summary>
public sealed class ShopTapTests : PlayTest
{
    const string Market = "Canvas Main/MainMenu/Board/Panel/Frames/ShopGoods/", Fair = "Canvas Popup/EventPopup/Panel/";
    const string Alone = "Canvas Popup/EventItemPopup";
    const string Stalls = Fair + "Board/Frames/", Offers = "/List/Rows";

    static Player Player => Player.Instance;
    static PropertyStorage State => Player.Storage;
    static CommonData Tables => DataGame.Instance.CommonData;

    [Fact]
    public void Every_button_with_a_price_in_money_delivers_its_product_once()
    {
        EnterAgain();
        HoldFights();
        Open(Market, "Packages");
        BuyAll(Market + "Frames/Packages" + Offers, IapType.IAP_LIMITED_PACKAGE, IapType.IAP_DAILY_FREE_PACKAGE);
        Open(Market, "Diamonds");
        BuyAll(Market + "Frames/Diamonds/List/Rows/Diamonds", IapType.IAP_DIAMOND);
        Open(Market, "Passes");
        BuyAll(Market + "Frames/Passes" + Offers, IapType.IAP_VIP);
        Find("Canvas Popup/EventPopup")!.ActiveSelf = true;
        Open(Fair, "Package");
        BuyAll(Stalls + "Package" + Offers, IapType.IAP_EVENT_DAILY_FREE_PACKAGE, IapType.IAP_EVENT_PACKAGE);
        Game.Input.Back();

        foreach (var product in Player.Products(IapType.IAP_LEAGUE_PACKAGE))
            Player.UpdateItem(ItemType.LEAGUE_PACKAGE, product.DataId, 1, 60);
        Game.Input.Back();
        Wait(0.2f);
        Tap("Canvas World/UIWorld/Edges/LeaguePackage");
        Wait(0.2f);
        Assert.Contains("Gone in 00:59:5", Shown("Canvas Popup/LeaguePackagePopup/Panel/Content/Offers" + Offers + "/Offer/Desc"));
        BuyAll("Canvas Popup/LeaguePackagePopup/Panel/Content/Offers" + Offers, IapType.IAP_LEAGUE_PACKAGE);
        Wait(0.1f);
        Assert.False(Find("Canvas World/UIWorld/Edges/LeaguePackage")!.ActiveSelf);
    }

    [Fact]
    public void Adverts_can_be_removed_for_good_during_a_month_without_them()
    {
        const string Month = Market + "Frames/Diamonds/List/Rows/NoAds1", Forever = Market + "Frames/Diamonds/List/Rows/NoAds2";
        EnterAgain();
        var (month, forever) = (Player.Products(IapType.IAP_REMOVE_ADS)[0], Player.Products(IapType.IAP_REMOVE_ADS)[1]);
        Open(Market, "Packages");
        Press(Market + "Frames/Packages" + Offers, month);
        Open(Market, "Diamonds");
        Assert.Contains("29D 23: 59: 5", Shown(Month + "/Desc"));
        Assert.False(Find(Forever + "/Button_Purchase")!.Get<Button>()!.Interactable);

        Open(Market, "Packages");
        Press(Market + "Frames/Packages" + Offers, forever);
        Wait(0.1f);
        Assert.DoesNotContain(Find(Market + "Frames/Packages" + Offers)!.Children,
            card => card.Active && Title(card) is var title && (title == NameOf(month) || title == NameOf(forever)));
        Open(Market, "Diamonds");
        Assert.False(Find(Month)!.Active);
        Assert.Equal(DataText.Instance.GetText(forever.DescAlias), Shown(Forever + "/Desc"));
    }

    /// <summary>A sold card disappears and the next one takes its place, which the second click must not buy.</summary>
    [Theory]
    [InlineData("Costumes", "Costumes/Costumes/List/Rows", 0)]
    [InlineData("Packages", "Packages/List/Rows", 3)]
    public void A_double_click_buys_one_thing(string tab, string list, int place)
    {
        EnterAgain();
        HoldFights();
        State.UpdateMaxStage(290);
        Player.UpdateMoney(0, 10_000);
        Open(Market, tab);
        var card = Find($"{Market}Frames/{list}")!.Children[place];
        var title = Title(card);
        var before = Owned();
        TapButton(card);
        TapAt(PlaceOf(card.Find("Button_Purchase")!));
        Wait(0.2f);
        Assert.NotEqual(title, Title(card));
        Assert.Equal(1, Owned() - before);

        static int Owned() => State.CostumeList.Values.Sum(static rows => rows.Count) + State.ItemList.GetValueOrDefault(ItemType.IAP, []).Count;
    }

    [Fact]
    public void Goods_for_currencies_of_the_game_are_charged_and_delivered()
    {
        EnterAgain();
        HoldFights();
        Player.UpdateMoney(0, 10_000);
        foreach (var grocery in new[] { 2, 4, 10 })
            Player.UpdateItem(ItemType.GROCERY, grocery, 10_000, 0);
        Open(Market, "Mileage");
        Change(Market + "Frames/Mileage/List/Rows", ShopType.SHOP_RUBY);
        Find("Canvas Popup/EventPopup")!.ActiveSelf = true;
        Open(Fair, "Exchange");
        Change(Stalls + "Exchange" + Offers, ShopType.SHOP_EVENT_ITEM);

        // The same goods are also sold in a popup.
        Game.Input.Back();
        Find(Alone)!.ActiveSelf = true;
        Wait(0.2f);
        Assert.Equal($"{Player.GetItemCount(10):N0}", Shown(Alone + "/Panel/Content/Purse/Count"));
        Change(Alone + "/Panel/Content/List/Rows", ShopType.SHOP_EVENT_ITEM);
        Tap(Alone + "/Panel/Content/Package/Button_Purchase");
        Assert.Equal(1, Player.CountBought(Player.Products(IapType.IAP_EVENT_PACKAGE)[0]));
        Game.Input.Back();
        Wait(0.1f);
        Tap(Alone + "/Exit");
        Assert.False(Find(Alone)!.ActiveSelf);
    }

    [Fact]
    public void The_tombola_sells_one_ticket_however_long_its_button_is_held()
    {
        EnterAgain();
        Player.UpdateItem(ItemType.GROCERY, 10, 35, 0);
        Find("Canvas Popup/EventPopup")!.ActiveSelf = true;
        Open(Fair, "Draw");
        var button = PlaceOf(Stalls + "Draw/Draw");
        Game.Input.Press(button);
        Wait(2);
        Game.Input.Release(button);
        Wait(0.1f);
        Assert.Equal(15, Player.GetItemCount(10));
        Wait(3);
        Tap(Stalls + "Draw/Draw");
        var texts = new List<Text>();
        Find("Canvas Top")!.GetAllBelow(texts);
        Assert.Contains(DataText.Instance.GetText("TEXT_NOTIFICATION_NOT_ENOUGH_GROCERY"), texts.Select(static text => text.Value));
    }

    /// <summary>Opens the second panel of the menu's shop.</summary>
    static void OpenGoods()
    {
        const string Board = "Canvas Main/MainMenu/Board";
        Find("Canvas Main/MainMenu")!.ActiveSelf = true;
        Step(2);
        Tap(Board + "/Menus/Shop");
        Tap(Board + "/SubMenus/Sub2");
    }

    void Open(string host, string tab)
    {
        if (host == Market)
            OpenGoods();
        Wait(0.3f);
        Tap($"{host}Menu/{tab}");
        Wait(0.1f);
    }

    void BuyAll(string list, params IapType[] types)
    {
        foreach (var product in types.SelectMany(Player.Products))
        {
            var before = Letters();
            // The first purchase of each diamond product counts double, and so do one-plus-one products.
            var times = product.IsOnePlus || product.IapType == IapType.IAP_DIAMOND ? 2 : 1;
            var goods = (Tables.GetPackageData(product.DataId)?.RewardList ?? []).Append(new() { ItemType = ItemType.DIAMOND, Value = product.Value })
                .Where(static reward => reward is { ItemType: not ItemType.NONE, Value: > 0 }).ToList();

            Press(list, product);
            Wait(0.5f);
            Assert.Equal(goods.ToDictionary(static reward => (reward.ItemType, reward.DataId), reward => times * reward.Value),
                Letters().Select(pair => (pair.Key, Value: pair.Value - before.GetValueOrDefault(pair.Key))).Where(static pair => pair.Value > 0)
                    .ToDictionary(static pair => pair.Key, static pair => pair.Value));
            Assert.Equal(1, State.GetItem(ItemType.IAP, product.DataId)!.Count);

            var (bought, limit) = (Letters(), Tables.GetPackageData(product.DataId)?.PurchaseLimit);
            if (limit != 1)
                continue;
            Press(list, product);
            Wait(0.3f);
            Assert.Equal(bought, Letters());
        }
    }

    static void Change(string list, ShopType section)
    {
        foreach (var (i, shop) in Tables.GetShopDatas(section).Index())
        {
            var (paid, got) = (Player.Has(shop.PriceType, shop.PriceDataId), Player.Has(shop.Reward.ItemType, shop.Reward.DataId));
            var gear = Gear();
            TapButton(Find(list)!.Children[i]);
            Assert.Equal(shop.PriceValue, paid - Player.Has(shop.PriceType, shop.PriceDataId));
            Assert.Equal(shop.Reward.Value, shop.Reward.ItemType == ItemType.RANDOM_BOX ? Gear() - gear
                : Player.Has(shop.Reward.ItemType, shop.Reward.DataId) - got);
        }

        static long Gear() => State.EquipmentList.Values.SelectMany(static heroes => heroes.Values).SelectMany(static rows => rows.Values)
            .Sum(static item => (long)item.Count);
    }

    // Cards for diamonds have no title, so they are found by their position.
    static void Press(string list, IapData product)
    {
        var cards = Find(list)!.Children;
        var card = product.IapType == IapType.IAP_DIAMOND ? cards[Player.Products(product.IapType).IndexOf(product)]
            : cards.FirstOrDefault(card => card.Active && Title(card) == NameOf(product));
        if (card != null)
            TapButton(card);
    }

    static string Title(Node card) => card.Find("Title/Text")!.Get<Text>()!.Value;

    static string NameOf(IapData product) => DataText.Instance.GetText(product.NameAlias);

    static void TapButton(Node card)
    {
        var (button, view) = (card.Find("Button_Purchase")!, card.GetAbove<ScrollView>()!);
        var (box, half) = (view.Get<Rect>()!.Box, (view.Get<Rect>()!.Height - button.Get<Rect>()!.Height) / 2);
        for (var top = 10; top >= 0; top--)
        {
            view.VerticalPosition = top / 10f;
            Step(2);
            if (MathF.Abs(PlaceOf(button).Y - PlaceOf(view.Node).Y + box.Y + box.W / 2) > half)
                continue;

            TapAt(PlaceOf(button));
            return;
        }

        Assert.Fail($"{card.Name} can't be reached");
    }

    static Dictionary<(ItemType, int), double> Letters() =>
        State.GetAllMail().GroupBy(static mail => (mail.AttachItemType, mail.AttachItemId))
            .ToDictionary(static group => group.Key, static group => group.Sum(static mail => mail.Value));
}
