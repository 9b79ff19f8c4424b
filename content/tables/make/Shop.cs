namespace Make;

/// <summary>The shops: products for money, which is only play money here, and goods for diamonds and materials.</summary>
static class Shop
{
    const int Forever = 36500, Draw = 10, DrawPrice = 100, BigDraws = 3, ArtifactPrice = 50, SlotPrice = 5;

    /// <summary>Won, Taiwan dollars and yen for a dollar.</summary>
    const int Won = 1300, Taiwan = 30, Yen = 150;

    /// <summary>A product for money; Points are the VIP points it gives.</summary>
    sealed record Product(int Id, IapType Type, string Idea, string Text, double Price, int Diamonds, int Points, int Days);

    static readonly Product[] Products =
    [
        new(1, IapType.IAP_ADS, "a gift for watching", "@0 diamonds for a look at an advertisement", 0, 0, 0, 0),
        new(2, IapType.IAP_EVENT_ADS, "a festival gift for watching", "@0, @1 pieces, for a look at an advertisement", 0, 0, 0, 0),
        new(11, IapType.IAP_DIAMOND, "a pinch of diamonds", "@0 diamonds, @1 more as a bonus", 0.99, 300, 10, 0),
        new(12, IapType.IAP_DIAMOND, "a handful of diamonds", "@0 diamonds, @1 more as a bonus", 4.99, 1700, 50, 0),
        new(13, IapType.IAP_DIAMOND, "a purse of diamonds", "@0 diamonds, @1 more as a bonus", 9.99, 3600, 100, 0),
        new(14, IapType.IAP_DIAMOND, "a kettle of diamonds", "@0 diamonds, @1 more as a bonus", 29.99, 11500, 300, 0),
        new(15, IapType.IAP_DIAMOND, "a chest of diamonds", "@0 diamonds, @1 more as a bonus", 49.99, 20000, 500, 0),
        new(16, IapType.IAP_DIAMOND, "a cartload of diamonds", "@0 diamonds, @1 more as a bonus", 99.99, 43000, 1000, 0),
        new(101, IapType.IAP_VIP, "the dovecote's subscription", "@0 diamonds each day, and @1", 4.99, 150, 60, 30),
        new(111, IapType.IAP_VIP, "the ringer's blessing", "gold and experience up by @0 and @1 percent, @2 diamonds at once", 9.99, 500, 120, 30),
        new(201, IapType.IAP_REMOVE_ADS, "a month without advertisements", "all blessings stay on for 30 days", 4.99, 0, 60, 30),
        new(202, IapType.IAP_REMOVE_ADS, "never again advertisements", "all blessings stay on for good", 19.99, 0, 240, Forever),
        new(301, IapType.IAP_DAILY_FREE_PACKAGE, "the daily basket", "@0 diamonds and @1 VIP points, free", 0, 50, 5, 0),
        new(311, IapType.IAP_EVENT_DAILY_FREE_PACKAGE, "the fair's basket", "free: @0 diamonds, @2 @1", 0, 30, 0, 0),
        new(401, IapType.IAP_GROWING_PACKAGE, "a start with a tailwind", "diamonds and materials for the first days", 2.99, 1500, 40, Forever),
        new(402, IapType.IAP_GROWING_PACKAGE, "a spring in the step", "diamonds and materials for the first weeks", 9.99, 6000, 120, Forever),
        new(601, IapType.IAP_EVENT_PACKAGE, "a bag of feathers", "@0 diamonds, @2 @1; bought @3 of @4", 2.99, 800, 30, 0),
        new(602, IapType.IAP_EVENT_PACKAGE, "a pillow of feathers", "@0 diamonds, @2 @1; bought @3 of @4", 9.99, 3000, 100, 0),
        new(603, IapType.IAP_EVENT_PACKAGE, "a bed of feathers", "@0 diamonds, @2 @1; bought @3 of @4", 29.99, 10000, 300, 0),
        new(701, IapType.IAP_LIMITED_PACKAGE, "the week's hamper", "its contents in order, then how many are bought and allowed", 9.99, 4000, 100, 0),
        new(702, IapType.IAP_LIMITED_PACKAGE, "the month's hamper", "its contents in order, then how many are bought and allowed", 29.99,
            14000, 300, 0),
    ];

    public static void Write(Sheets sheets)
    {
        var passes = Passes.All.Select(static (pass, i) =>
            new Product(Passes.FirstProduct + i, IapType.IAP_PASS_PACKAGE, pass.Idea, "opens the paid row", 7.99, 0, 80, Forever));
        var events = Passes.Events.Select(static (pass, i) =>
            new Product(Passes.FirstEventProduct + i, IapType.IAP_EVENT_PASS_PACKAGE, pass.Idea, "opens the paid row", 7.99, 0, 80, 28));
        var leagues = Ladder.Leagues.Select(static (_, i) => new Product(
            801 + i, IapType.IAP_LEAGUE_PACKAGE, $"a welcome to league {i + 1}", "its contents in order, then the time left",
            4.99 + 2 * i, 2000 + 1000 * i, 60 + 20 * i, 0));
        sheets.Write(
            "iap",
            "market inapp_type data_id product_id name_alias desc_alias free_league_id base_price price_kr price_twd price_jpy value " +
            "bonus_value extra_ruby duration icon_img new best one_plus available",
            Products.Concat(passes).Concat(events).Concat(leagues).Select(product => Row(
                MarketType.MARKET_ANDROID, product.Type, product.Id, $"sardove.{product.Type.ToString()[4..].ToLowerInvariant()}.{product.Id}",
                sheets.Name($"IAP_NAME_{product.Id}", product.Idea), sheets.Name($"IAP_DESC_{product.Id}", product.Text), 0, product.Price,
                Math.Round(product.Price * Won / 100) * 100, Math.Round(product.Price * Taiwan), Math.Round(product.Price * Yen / 10) * 10,
                product.Diamonds, 0, product.Points, product.Days, $"product_{product.Id}",
                product.Id is 602 or 701, product.Id is 14 or 202, product.Id is 601, true)));

        sheets.Write(
            "package",
            "iap_data_id purchase_interval purchase_limit popup_duration ability_type_1 ability_value_1 ability_type_2 ability_value_2 " +
            string.Join(' ', Enumerable.Range(1, 4).Select(static n => $"reward_type_{n} reward_data_id_{n} reward_value_{n}")),
            [
                Package(1, ChargingIntervalType.CHARGING_INTERVAL_DAILY, 3, (ItemType.DIAMOND, 0, 60)),
                Package(2, ChargingIntervalType.CHARGING_INTERVAL_DAILY, 3, (ItemType.GROCERY, Rules.Feather, 20)),
                Package(101, ChargingIntervalType.CHARGING_INTERVAL_NONE, 1, (ItemType.GROCERY, Rules.Ticket, 3)),
                Abilities(111, AbilityType.GOLD, 20, AbilityType.EXP, 20),
                Package(201, ChargingIntervalType.CHARGING_INTERVAL_NONE, 1), Package(202, ChargingIntervalType.CHARGING_INTERVAL_NONE, 1),
                Package(301, ChargingIntervalType.CHARGING_INTERVAL_DAILY, 1),
                Package(311, ChargingIntervalType.CHARGING_INTERVAL_DAILY, 1, (ItemType.GROCERY, Rules.Feather, 10)),
                Package(401, ChargingIntervalType.CHARGING_INTERVAL_PERMENANT, 1, (ItemType.GROCERY, Rules.Scroll, 30),
                    (ItemType.GROCERY, Rules.Ether, 200)),
                Package(402, ChargingIntervalType.CHARGING_INTERVAL_PERMENANT, 1, (ItemType.GROCERY, Rules.Scroll, 100),
                    (ItemType.GROCERY, Rules.Soul, 800), (ItemType.GROCERY, Rules.Ether, 800)),
                .. Enumerable.Range(0, 3).Select(static i =>
                    Package(601 + i, ChargingIntervalType.CHARGING_INTERVAL_WEEKLY, 3, (ItemType.GROCERY, Rules.Feather, 100 * (int)Math.Pow(4, i)))),
                Package(701, ChargingIntervalType.CHARGING_INTERVAL_WEEKLY, 2, (ItemType.GROCERY, Rules.Ether, 500),
                    (ItemType.GROCERY, Rules.Soul, 500), (ItemType.GROCERY, Rules.Ticket, 10)),
                Package(702, ChargingIntervalType.CHARGING_INTERVAL_MONTHLY, 2, (ItemType.GROCERY, Rules.Ether, 2000),
                    (ItemType.GROCERY, Rules.Soul, 2000), (ItemType.GROCERY, Rules.Grinding, 2000)),
                .. Ladder.Leagues.Select(static (_, i) =>
                    Package(801 + i, ChargingIntervalType.CHARGING_INTERVAL_PERMENANT, 1,
                        (ItemType.GROCERY, Rules.Scroll, 20 + 20 * i), (ItemType.GROCERY, Rules.Ether, 200 + 200 * i))),
            ]);

        sheets.Write(
            "shop",
            "shop_type data_id league_limit name_alias desc_alias price_type price_data_id price_value reward_type reward_data_id reward_value " +
            "content_quota_type content_quota_sub_type icon_img available",
            [.. Draws(sheets), .. Goods(sheets), .. Wardrobe()]);
    }

    static IEnumerable<object?[]> Draws(Sheets sheets)
    {
        for (var kind = 1; kind <= Boxes.Draws.Length; kind++)
        {
            for (var level = 0; level < Boxes.DrawLevels; level++)
            {
                yield return Diamonds(ShopType.SHOP_EQUIPMENT_DRAW, 100 * kind + 1 + level,
                    sheets.Name("SHOP_NAME_DRAW", $"{Draw} draws"), DrawPrice, ItemType.RANDOM_BOX, Boxes.Draw(kind, level), Draw);
                yield return Diamonds(ShopType.SHOP_EQUIPMENT_DRAW, 100 * kind + 51 + level,
                    sheets.Name("SHOP_NAME_BIG_DRAW", $"{Draw * BigDraws} draws"), DrawPrice * BigDraws, ItemType.RANDOM_BOX,
                    Boxes.Draw(kind, level), Draw * BigDraws);
            }
        }

        yield return Diamonds(ShopType.SHOP_ARTIFACT_DRAW, 1, sheets.Name("SHOP_NAME_ARTIFACT", "one artifact"), ArtifactPrice,
            ItemType.RANDOM_BOX, Boxes.Artifact, 1);
        yield return Diamonds(ShopType.SHOP_ARTIFACT_DRAW, 2, sheets.Name("SHOP_NAME_ARTIFACTS", "ten artifacts"), ArtifactPrice * 10,
            ItemType.RANDOM_BOX, Boxes.Artifact, 10);
        var ink = sheets.Name("SHOP_NAME_TATTOO", "new tattoos");
        var richInk = sheets.Name("SHOP_NAME_RICH_TATTOO", "new tattoos, none of them common");
        (int Id, string Name, int Box, int Price)[] tattoos =
        [
            (1, ink, Boxes.Tattoo, SlotPrice), (2, richInk, Boxes.RichTattoo, 2 * SlotPrice),
            (11, ink, Boxes.FineTattoo, 3 * SlotPrice), (12, ink, Boxes.FineTattoo, 3 * SlotPrice),
        ];
        foreach (var (id, name, box, price) in tattoos)
            yield return Diamonds(ShopType.SHOP_TATTOO_DRAW, id, name, price, ItemType.RANDOM_BOX, box, 6);
        yield return Diamonds(ShopType.SHOP_BAGUA_DRAW, 1, sheets.Name("SHOP_NAME_BAGUA", "a look at a star"), 5 * SlotPrice,
            ItemType.RANDOM_BOX, Boxes.Bagua, 1);
        yield return Diamonds(ShopType.SHOP_ASSIST_OPTION_DRAW, 1, sheets.Name("SHOP_NAME_FATE", "a turn of fate"), 2 * SlotPrice,
            ItemType.RANDOM_BOX, Boxes.Fate, 8);
        yield return Diamonds(ShopType.SHOP_FOLLOWER, 1, sheets.Name("SHOP_NAME_FOLLOWER", "invite followers"), 200, ItemType.RANDOM_BOX,
            Boxes.Follower, 1);
        yield return Goods(ShopType.SHOP_RING, 1, sheets.Name("SHOP_NAME_RING", "one ring"), ItemType.GROCERY, Rules.Ether, 15,
            ItemType.RANDOM_BOX, Boxes.Ring, 1);
        yield return Goods(ShopType.SHOP_EVENT_DRAW, 1, sheets.Name("SHOP_NAME_EVENT_DRAW", "one ticket for the tombola"),
            ItemType.GROCERY, Rules.Feather, 20, ItemType.RANDOM_BOX, Boxes.Event, 1);
    }

    /// <summary>Goods of the event shop, paid in feathers, and of the mileage shop. Some have a daily limit.</summary>
    static IEnumerable<object?[]> Goods(Sheets sheets)
    {
        (string Idea, int Price, ItemType Type, int Id, int Value, int Daily)[] festival =
        [
            ("diamonds", 30, ItemType.DIAMOND, 0, 100, 5),
            ("dungeon tickets", 10, ItemType.GROCERY, Rules.Ticket, 1, 5),
            ("scrolls of lessons", 10, ItemType.GROCERY, Rules.Scroll, 5, 10),
            ("ether stones", 10, ItemType.GROCERY, Rules.Ether, 50, 0),
            ("soul stones", 10, ItemType.GROCERY, Rules.Soul, 50, 0),
            ("grinding stones", 10, ItemType.GROCERY, Rules.Grinding, 50, 0),
        ];
        for (var i = 0; i < festival.Length; i++)
        {
            var goods = festival[i];
            yield return Goods(ShopType.SHOP_EVENT_ITEM, i + 1,
                sheets.Name($"SHOP_NAME_EVENT_{i + 1}", $"{goods.Idea}: @0{(goods.Daily > 0 ? ", @1 of @2 left" : "")}"),
                ItemType.GROCERY, Rules.Feather, goods.Price, goods.Type, goods.Id, goods.Value,
                goods.Daily > 0 ? ContentQuotaType.SHOP_EVENT_ITEM : ContentQuotaType.NONE);
        }

        (int Id, string Idea, ItemType Price, int PriceId, int Cost, ItemType Type, int Item, int Value, bool Daily)[] mileage =
        [
            (1, "diamonds for karma stones: @0", ItemType.GROCERY, Rules.Karma, 100, ItemType.DIAMOND, 0, 100, false),
            (7, "diamonds for karma stones: @0", ItemType.GROCERY, Rules.Karma, 5000, ItemType.DIAMOND, 0, 5000, false),
            (2, "dungeon tickets: @0, @1 of @2 left", ItemType.GROCERY, Rules.Ether, 100, ItemType.GROCERY, Rules.Ticket, 1, true),
            (3, "scrolls of lessons: @0", ItemType.DIAMOND, 0, 50, ItemType.GROCERY, Rules.Scroll, 5, false),
            (4, "blood stones: @0", ItemType.DIAMOND, 0, 100, ItemType.GROCERY, Rules.Blood, 10, false),
            (5, "ether stones: @0", ItemType.DIAMOND, 0, 100, ItemType.GROCERY, Rules.Ether, 100, false),
            (6, "soul stones: @0", ItemType.DIAMOND, 0, 100, ItemType.GROCERY, Rules.Soul, 100, false),
            (11, "one weapon of the third class", ItemType.DIAMOND, 0, 2500, ItemType.RANDOM_BOX, Boxes.MagicWeapon, 1, false),
        ];
        foreach (var goods in mileage)
            yield return Goods(ShopType.SHOP_RUBY, goods.Id, sheets.Name($"SHOP_NAME_MILEAGE_{goods.Id}", goods.Idea), goods.Price,
                goods.PriceId, goods.Cost, goods.Type, goods.Item, goods.Value,
                goods.Daily ? ContentQuotaType.SHOP_ITEM : ContentQuotaType.NONE);
    }

    static IEnumerable<object?[]> Wardrobe() =>
    [
        .. Collections.Pets.Select(static (pet, i) =>
            Diamonds(ShopType.SHOP_PET, i + 1, $"PET_NAME_{i + 1}", pet.Price, ItemType.PET, i + 1, 1)),
        .. Enumerable.Range(2, 11).Select(static id =>
            Diamonds(ShopType.SHOP_COSTUME, id, $"COSTUME_NAME_{id}", 400 * id, ItemType.COSTUME, id, 1, Math.Min(10, id - 1))),
        .. Enumerable.Range(2, 11).Select(static id =>
            Diamonds(ShopType.SHOP_COSTUME_WEAPON, 1000 + id, $"COSTUME_NAME_{1000 + id}", 300 * id, ItemType.COSTUME, 1000 + id, 1,
                Math.Min(10, id - 1))),
        Closed(ShopType.SHOP_VEHICLE), Closed(ShopType.SHOP_EVENT_COSTUME), Closed(ShopType.SHOP_EVENT_COSTUME_WEAPON),
    ];

    static object?[] Diamonds(ShopType shop, int id, string name, int price, ItemType type, int reward, int value, int league = 1) =>
        Row(shop, id, league, name, "", ItemType.DIAMOND, 0, price, type, reward, value, ContentQuotaType.NONE, 0, "", true);

    static object?[] Goods(ShopType shop, int id, string name, ItemType price, int priceId, int cost, ItemType type, int reward,
        int value, ContentQuotaType quota = ContentQuotaType.NONE) =>
        Row(shop, id, 1, name, "", price, priceId, cost, type, reward, value, quota, quota == ContentQuotaType.NONE ? 0 : id, "", true);

    /// <summary>A row for a shop that the game expects, but that sells nothing.</summary>
    static object?[] Closed(ShopType shop) => Row(shop, 1);

    static object?[] Package(int id, ChargingIntervalType interval, int limit, params (ItemType Type, int Id, int Value)[] rewards) =>
        Row(id, interval, limit, 1440, "", "", "", "",
            rewards.SelectMany(static reward => new object?[] { reward.Type, reward.Id, reward.Value }));

    static object?[] Abilities(int id, AbilityType first, double firstValue, AbilityType second, double secondValue) =>
        Row(id, ChargingIntervalType.CHARGING_INTERVAL_NONE, 1, 1440, first, firstValue, second, secondValue);
}
