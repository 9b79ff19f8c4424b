using System.Globalization;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Ui;
using GameStruct;
using Kestrune;
using static Desktop.Samples;
using static Kestrune.UIMainMenu.MenuType;

namespace Desktop;

/// <summary>Shops, events and rewards with something in them, as their screens will fill them.</summary>
static class GalleryTrade
{
    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("ui/shop/ShopMarket", "shop-packages", static page => Market(InMenu(page, SHOP, 1), 0)),
        ("ui/shop/ShopMarket", "shop-diamonds", static page => Market(InMenu(page, SHOP, 1), 1)),
        ("popups/EventPopup", "fair-stall", static page => Fair(page, 0)),
        ("popups/EventPopup", "fair-packages", static page => Fair(page, 1)),
        ("popups/EventPopup", "fair-quests", static page => Fair(page, 2)),
        ("popups/EventPopup", "fair-pass", static page => Fair(page, 3)),
        ("popups/EventPopup", "fair-tombola", static page => Fair(page, 4)),
    ];

    static readonly string[] Stalls = ["EXCHNAGE", "PACKAGE", "QUEST", "PASS", "DRAW"];

    static void Market(Node page, int tab)
    {
        var (packages, goods) = (page.Find("Frames/Packages")!, page.Find("Frames/Diamonds")!);
        page.Find("Menu")!.Get<TabBar>()!.Choose(tab, packages, goods);
        Show(page, "Menu/Packages/Notify");
        var offers = Products(IapType.IAP_LIMITED_PACKAGE).Concat(Products(IapType.IAP_DAILY_FREE_PACKAGE)).Concat(Products(IapType.IAP_REMOVE_ADS)).ToList();
        foreach (var (i, card) in packages.Find("Rows")!.Children.Index())
            Offer(card, offers[i]);
        foreach (var (i, product) in Products(IapType.IAP_REMOVE_ADS).Index())
            Offer(goods.Find($"Rows/NoAds{i + 1}")!, product);
        var ads = goods.Find("Rows/Ads")!;
        Say(ads, "Desc", Words("IAP_NAME_1", 60));
        Say(ads, "Button_Purchase/Text_Value", "3/3");
        foreach (var (i, product) in Products(IapType.IAP_DIAMOND).Index())
        {
            var card = goods.Find($"Rows/Diamonds/Diamond{i + 1}")!;
            Paint(card, "IconFrame/Icon", $"UI_CommonIcon/{product.IconImg}");
            Say(card, "Desc", Words(product.NameAlias, product.Value.ToMoneyString(), (i < 2 ? product.Value / 20 : product.Value).ToMoneyString()));
            Say(card, "Bonus", Words(product.DescAlias, 5));
            Say(card, "Button_Purchase/Text_Value", DataGame.Instance.GetCurrencyText(product));
            card.Find("OnePlusDesc")!.ActiveSelf = i >= 2;
        }
    }

    static void Offer(Node card, IapData product)
    {
        var package = Tables.GetPackageData(product.DataId);
        var things = package?.RewardList.Where(static reward => reward.ItemType != ItemType.NONE).ToList() ?? [];
        if (product.Value > 0)
            things.Insert(0, new() { ItemType = ItemType.DIAMOND, Value = product.Value });
        Say(card, "Title/Text", Words(product.NameAlias));
        Paint(card, "IconFrame/Box", $"UI_CommonIcon/{product.IconImg}");
        for (var i = 0; i < 4; i++)
        {
            var icon = card.Find($"IconFrame/ItemList/Icon{i + 1}")!;
            icon.ActiveSelf = i < things.Count;
            if (i >= things.Count)
                continue;
            icon.Get<Image>()!.Sprite = DataGame.Instance.GetItemIconSprite(things[i].ItemType, things[i].DataId);
            Say(icon, "Count", $"x{things[i].Value.ToMoneyString()}");
        }

        var isFree = product.PriceKR == 0;
        // What is in it stands below its icons; the text only says how many are left.
        Say(card, "Desc", things.Count == 0 ? Words(product.DescAlias) : isFree ? "" : Words("TEXT_PURCHASE_COUNT", 0, package!.PurchaseLimit));
        Show(card, "IconFrame/Free", isFree);
        Show(card, "IconFrame/New", product.IsNew);
        Show(card, "Vip", product.ExtraRuby > 0);
        Say(card, "Vip/Text", $"+{product.ExtraRuby.ToMoneyString()}");
        Say(card, "Button_Purchase/Text_Name", Words("TEXT_PURCHASE"));
        Say(card, "Button_Purchase/Text_Value", isFree ? Words("TEXT_FREE") : DataGame.Instance.GetCurrencyText(product));
    }

    static void QuestRows(Node list, AchievementType type, Sprite? reward)
    {
        string[] pictures = type == AchievementType.ACHIEVEMENT_DAILY
            ? ["icon_crown", "icon_clock", "UI_CommonIcon/box_1", "UI_CommonIcon/box_2", "UI_CommonIcon/box_3", "icon_hammer", "icon_swords", "icon_bell"]
            : ["icon_clock", "UI_CommonIcon/box_1", "UI_CommonIcon/box_2", "UI_CommonIcon/box_3", "UI_CommonIcon/box_4", "icon_hammer"];
        float[] done = [1, 1, .7f, .5f, .4f, .3f, 0, -1];
        var quests = Tables.GetAchievementDatasByType(type)!;
        int[] order = type == AchievementType.ACHIEVEMENT_DAILY ? [6, 2, 0, 1, 3, 4, 5, 7] : [0, 1, 2, 3, 4, 5];
        while (list.Children.Count < order.Length)
            Game.Layouts.Copy(list.Children[0]);
        foreach (var (i, row) in list.Children.Index())
        {
            row.ActiveSelf = i < order.Length;
            if (i >= order.Length)
                continue;
            var quest = quests[order[i]];
            var share = MathF.Abs(done[i]);
            Say(row, "Name", Words(quest.NameAlias));
            var count = MathF.Floor(quest.RepeatCount * share);
            Say(row, "Slider/Text_Value", $"{count}/{quest.RepeatCount}");
            Measure(row, "Slider", count / quest.RepeatCount);
            Paint(row, "IconFrame/Icon", pictures[order[i]]);
            Paint(row, "Button_Reward/Icon", reward);
            Say(row, "Button_Reward/Text", quest.Reward.Value.ToMoneyString());
            row.Find("Button_Reward")!.Get<Button>()!.Interactable = done[i] == 1;
            Show(row, "Dim", done[i] < 0);
        }
    }

    static void PassRows(Node content, PassType type, IapType products, string total, string count)
    {
        var passes = Tables.GetPassData(type)!;
        var list = content.Find("Passes/SubMenus")!;
        for (var i = 0; i < passes.Count; i++)
        {
            var entry = i == 0 ? list.Children[0] : Game.Layouts.Copy(list.Children[0]);
            Say(entry, "Text_Name", Words(passes[i].NameAlias));
            Paint(entry, "Icon", $"UI_CommonIcon/product_{passes[i].IapId}");
            entry.Find("Selected")!.ActiveSelf = i == 0;
            Show(entry, "Notify", i is 0 or 2);
        }

        var pass = passes[0];
        var (free, paid) = (Tables.GetAchievementDatas(pass.FreePassAchievementId), Tables.GetAchievementDatas(pass.PaidPassAchievementId));
        Paint(content, "Ladder/Offer/Card", $"UI_CommonIcon/product_{pass.IapId}");
        Say(content, "Ladder/Offer/Current", Words(pass.CurrentAlias, count));
        var sum = paid.Sum(static step => step.Reward.Value).ToMoneyString();
        Say(content, "Ladder/Offer/TotalReward", type == PassType.PASS_EVENT ? Words(total, Words("GROCERY_NAME_10"), sum) : Words(total, sum));
        Say(content, "Ladder/Offer/Purchase/Text", DataGame.Instance.GetCurrencyText(Products(products).First(product => product.DataId == pass.IapId)));
        Say(content, "Ladder/Offer/Vip", "+50");
        content.Find("Ladder/Offer/Vip")!.ActiveSelf = content.Find("Ladder/Offer/VipIcon")!.ActiveSelf = type != PassType.PASS_EVENT;
        var rows = content.Find("Ladder/List/Rewards")!;
        for (var i = 0; i < free.Count; i++)
        {
            var row = i == 0 ? rows.Children[0] : Game.Layouts.Copy(rows.Children[0]);
            Say(row, "Name", Words(pass.DescAlias, free[i].RepeatCount));
            Side(row.Find("Button_FreeReward")!, free[i], i < 2, i == 2);
            Side(row.Find("Button_PaidReward")!, paid[i], false, false);
            row.Find("Reached")!.ActiveSelf = i <= 2;
        }

        static void Side(Node cell, AchievementData step, bool taken, bool open)
        {
            Say(cell, "Count", step.Reward.Value.ToMoneyString());
            Paint(cell, "Image", DataGame.Instance.GetItemIconSprite(step.Reward.ItemType, step.Reward.DataId));
            Show(cell, "GetReward", taken);
            Show(cell, "Mask", !taken && !open);
            if (open)
                cell.Get<Image>()!.Sprite = Game.Pictures.Find("button_gold");
        }
    }

    static void Fair(Node page, int stall)
    {
        var frames = page.Find("Panel/Board/Frames")!.Children.ToArray();
        page.Find("Panel/Menu")!.Get<TabBar>()!.Choose(stall, frames);
        var money = Tables.GetShopDatas(ShopType.SHOP_EVENT_ITEM)[0];
        Say(page, "Panel/Sign/Title", Words("TEXT_EVENT_" + Stalls[stall]));
        Say(page, "Panel/Purse/Count", "1,285");
        Say(page, "Panel/ItemName", Words("GROCERY_NAME_10"));
        Say(page, "Panel/Date", Words("EVENT_EXPIRED_DATE"));
        var feather = DataGame.Instance.GetItemIconSprite(money.PriceType, money.PriceDataId);
        Paint(page, "Panel/Purse/Icon", feather);
        Show(page, "Panel/Menu/Quest/Notify");
        QuestRows(frames[2].Find("Rows")!, AchievementType.ACHIEVEMENT_EVENT, feather);
        PassRows(frames[3], PassType.PASS_EVENT, IapType.IAP_EVENT_PASS_PACKAGE, "TEXT_EVENT_PASS_TOTAL_REWARD", "340");
        Tombola(frames[4], feather);
        foreach (var (i, product) in Products(IapType.IAP_EVENT_DAILY_FREE_PACKAGE).Concat(Products(IapType.IAP_EVENT_PACKAGE)).Take(4).Index())
            Offer(frames[1].Find("Rows")!.Children[i], product);
        var ads = frames[0].Find("Rows/Ads")!;
        Paint(ads, "IconFrame/Icon", "UI_CommonIcon/product_2");
        Say(ads, "Desc", Words("IAP_NAME_2", Words("GROCERY_NAME_10"), 20));
        Say(ads, "Button_Purchase/Text_Value", "3/3");
        foreach (var (i, card) in frames[0].Find("Rows/Goods")!.Children.Index())
        {
            var goods = Tables.GetShopDatas(ShopType.SHOP_EVENT_ITEM)[i];
            Paint(card, "IconFrame/Icon", DataGame.Instance.GetItemIconSprite(goods.Reward.ItemType, goods.Reward.DataId));
            Say(card, "Desc", Words(goods.NameAlias, goods.Reward.Value, 5, 5));
            Say(card, "Button_Purchase/Text_Value", goods.PriceValue.ToMoneyString());
            Paint(card, "Button_Purchase/Icon", feather);
        }
    }

    static void Tombola(Node page, Sprite? feather)
    {
        var rows = page.Find("List/Rows")!;
        foreach (var (i, prize) in Tables.GetRandomRewardDatas(5001).Index())
        {
            var card = i == 0 ? rows.Children[0] : Game.Layouts.Copy(rows.Children[0]);
            Paint(card, "ItemIcon", DataGame.Instance.GetItemIconSprite(prize.RewardType, prize.Id));
            Say(card, "Text_Prob", string.Create(CultureInfo.InvariantCulture, $"{prize.Prob / 100.0:N2}%"));
            Say(card, "Text_Value", $"x{prize.ValueMin.ToMoneyString()}");
        }

        Paint(page, "Draw/Icon", feather);
        Say(page, "Draw/Text_Value", Tables.GetShopData(ShopType.SHOP_EVENT_DRAW, 1)!.PriceValue.ToMoneyString());
    }

    static List<IapData> Products(IapType type) => Tables.GetIapDatas(DataGame.GetMarketType(), type);
}
