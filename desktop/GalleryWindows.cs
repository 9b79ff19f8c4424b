using Engine;
using Engine.Objects;
using GameStruct;
using Kestrune;
using static Desktop.Samples;

namespace Desktop;

/// <summary>Popups such as results, shops and rewards, with sample data.</summary>
static class GalleryWindows
{
    static readonly RewardData Gold = new() { ItemType = ItemType.GOLD, Value = 123_456 },
        Diamonds = new() { ItemType = ItemType.DIAMOND, Value = 40 },
        Feathers = new() { ItemType = ItemType.GROCERY, DataId = 10, Value = 15 };

    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("ui/contents/ContentRewards", "result-duel", Result<DuelWinningReward>("Duel", static window => window.SetData(1234, 987, 150))),
        ("ui/contents/ContentRewards", "result-raid", Result<RaidReward>("Raid", static window => window.SetData(3.4e9, 150))),
        ("ui/contents/ContentRewards", "result-tower", Result<TowerReward>("Tower", static window => window.SetData(37, Gold))),
        ("ui/contents/ContentRewards", "result-dungeon", Result<DungeonReward>("Dungeon", static window => window.SetData(4, Gold))),
        ("ui/contents/ContentRewards", "result-devil", Result<DevilsWorldReward>("DevilsWorld", static window => window.SetData(508, null))),
        ("ui/contents/ContentRewards", "league-promotion", Result<LeaguePromotionPopup>("League", static window => window.SetData(24, 25))),
        ("ui/contents/LeagueResults", "league-won",
            Result<BattleResultPopup>("BattleResult", static window => window.SetData(BattleResult.WIN, 25, 26, [Gold, Feathers]))),
        ("ui/contents/LeagueResults", "league-lost",
            Result<BattleResultPopup>("BattleResult", static window => window.SetData(BattleResult.LOSE, 26, 26, [Gold]))),
        ("ui/contents/LeagueResults", "league-climbed", Result<BossKillReward>("BossKillReward", static window => { })),
        ("ui/contents/LeagueInfoPopup", "league-info", static page => { }),
        ("ui/contents/RankingPopup", "rankings", static page => page.Get<RankingPopup>()!.SetStageRankingData([.. Enumerable.Range(1, 12)
            .Select(static i => new StageRankingUser { UserNo = i, UserName = $"Rowan {i}", MaxStageNo = 400 - 9 * i })], 7)),
        ("ui/growth/EquipmentEnhancementPopup", "enhancement", Enhance),
        ("ui/settings/HelpPopup", "help", static page => page.Get<HelpPopup>()!.SetData("character")),
        ("ui/main/UIMainMenu", "shop-draws", static page => OpenMenu(page, UIMainMenu.MenuType.SHOP, 0)),
        ("ui/main/UIMainMenu", "shop-draw-result", static page =>
        {
            OpenMenu(page, UIMainMenu.MenuType.SHOP, 0).GetBelow<UIShopDraw>()!.ItemList[0].DrawBtn1.Button.Click();
            Await(60);
        }),
        ("ui/main/UIMainMenu", "shop-packages", static page => Goods(page, 0)),
        ("ui/main/UIMainMenu", "shop-diamonds", static page => Goods(page, 1)),
        ("ui/main/UIMainMenu", "shop-passes", static page => Goods(page, 2)),
        ("ui/main/UIMainMenu", "shop-sundries", static page => Goods(page, 3)),
        ("ui/main/UIMainMenu", "shop-outfits", static page => Goods(page, 4)),
        ("ui/shop/EventPopup", "fair-stall", static page => Fair(page, EventPopup.MenuType.EXCHNAGE)),
        ("ui/shop/EventPopup", "fair-packages", static page => Fair(page, EventPopup.MenuType.PACKAGE)),
        ("ui/shop/EventPopup", "fair-quests", static page => Fair(page, EventPopup.MenuType.QUEST)),
        ("ui/shop/EventPopup", "fair-pass", static page => Fair(page, EventPopup.MenuType.PASS)),
        ("ui/shop/EventPopup", "fair-tombola", static page => Fair(page, EventPopup.MenuType.DRAW)),
        ("ui/shop/EquipmentDrawProb", "shop-draw-chances", static page => page.Get<EquipmentDrawProb>()!.SetData(DrawType.DRAW_SKILL)),
        ("ui/shop/EquipmentDrawReward", "shop-draw-gifts", static page => page.Get<EquipmentDrawReward>()!.SetData(DrawType.DRAW_WEAPON)),
        ("ui/rewards/AchievementPopup", "quests",
            static page => Open(page, static () => Work(AchievementDataId.DAILY_ALL_CLEAR, AchievementDataId.DAILY_ACHIEVEMENT_END))),
        ("ui/rewards/MailPopup", "mailbox", static page => Open(page, Write)),
        ("ui/rewards/AdBuffItem", "blessings", static page => Open(page, static () => Player.Instance.ApplyAdBuff(1))),
        ("ui/rewards/VipPopup", "vip",
            static page => Open(page, static () => Work(AchievementDataId.VIP_REWARD, AchievementDataId.VIP_REWARD + 30, 420))),
        ("ui/rewards/AttendancePopup", "attendance",
            static page => Open(page, static () => Player.Instance.Storage.UpdateAttendanceDay(10, default))),
        ("ui/rewards/WeeklyAttendancePopup", "attendance-weekly",
            static page => Open(page, static () => Player.Instance.Storage.UpdateWeeklyAttendanceDay(3))),
        ("ui/rewards/PassPackagePopup", "pass",
            static page => Open(page, static () => Work(AchievementDataId.PASS_LEVEL_1_FREE, AchievementDataId.PASS_LEVEL_3_PAID, 60))),
        ("ui/rewards/RoulettePopup", "roulette", static page => Open(page, static () => { })),
        ("ui/shop/EventItemPopup", "fair-alone", static page => Open(page, Grow)),
        ("ui/shop/LeaguePackagePopup", "league-offers", static page => Open(page, Offer)),
        ("ui/rewards/LotteryTicketPopup", "lottery", static page => Open(page, static () => Player.Instance.Storage.UpdateLotteryNumbers(7))),
        ("ui/rewards/ItemAcquisitionPopup", "acquired", static page => page.Get<ItemAcquisitionPopup>()!.Show([Gold, Diamonds, Feathers])),
        ("ui/settings/SettingPopup", "settings", static page => { }),
        ("assets/UI/OfflineRewardPopup", "offline-reward", static page => page.Get<OfflinewReward>()!.SetData(26_000, 8.4e6, 3.1e5,
            [
                Diamonds,
                .. Enumerable.Range(1, 10).Select(static i => new RewardData { ItemType = ItemType.GROCERY, DataId = i, Value = 7 * i * i }),
            ])),
        ("assets/UI/PremiumBuffPopup", "blessing-shared", static page => page.Get<PremiumBuffPopup>()!.SetData(111, "Rowan the Magnificent")),
        ("assets/UI/ConfirmPanel", "content-opened",
            static page => page.Get<ConfirmPanel>()!.SetData(Words("TEXT_GROWTH_BAGUA_OPEN"), NotificationType.BAGUA_OPEN)),
    ];

    /// <summary>Shows one of the result windows of a page.</summary>
    static Action<Node> Result<T>(string name, Action<T> fill) where T : Component => page =>
    {
        Rest();
        Show(World, "BattleMode", false);
        Show(page, name);
        fill(page.Find(name)!.Get<T>()!);
        Show(page, name);
    };

    static void Goods(Node page, int tab) => OpenMenu(page, UIMainMenu.MenuType.SHOP, 1).Find("ShopGoods")!.Get<TabHost>()!.Open(tab);

    static void Fair(Node page, EventPopup.MenuType stall)
    {
        Game.Step();
        page.Get<EventPopup>()!.ChangeMenu(stall);
    }

    static void Enhance(Node page)
    {
        Grow();
        page.Get<EquipmentEnhancementPopup>()!.Show(Weapon(2));
    }

    /// <summary>Opens a popup after a change of the player's state.</summary>
    static void Open(Node page, Action happens)
    {
        page.ActiveSelf = false;
        Grow();
        happens();
        page.ActiveSelf = true;
    }

    static void Work(AchievementDataId first, AchievementDataId end, int count = 5)
    {
        for (var id = first; id < end; id++)
            Player.Instance.DoQuest(id, count);
    }

    static void Offer()
    {
        foreach (var product in Player.Products(IapType.IAP_LEAGUE_PACKAGE).Take(3))
            Player.Instance.UpdateItem(ItemType.LEAGUE_PACKAGE, product.DataId, 1, 1440);
    }

    static void Write()
    {
        (string Title, RewardData Gift)[] letters =
            [("IAP_NAME_101", Diamonds), ("TEXT_RAID_RANKING_REWARD", Diamonds), ("IAP_NAME_701", Feathers), ("TEXT_LOTTERY_TICKET_TITLE", Gold)];
        foreach (var (i, letter) in letters.Index())
        {
            Player.Instance.Storage.AddMail(new()
            {
                InstanceId = -1 - i,
                Title = Words(letter.Title),
                AttachItemType = letter.Gift.ItemType,
                AttachItemId = letter.Gift.DataId,
                Value = letter.Gift.Value,
                ExpiredTime = DataServer.Instance.GetServerTime().AddDays(7 + i),
            });
        }
    }
}
