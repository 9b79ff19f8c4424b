using Engine;
using Engine.Objects;
using GameStruct;
using Kestrune;
using static Desktop.Samples;

namespace Desktop;

/// <summary>Windows that the game fills itself, once something has happened.</summary>
static class GalleryWindows
{
    static readonly RewardData Gold = new() { ItemType = ItemType.GOLD, Value = 123_456 },
        Diamonds = new() { ItemType = ItemType.DIAMOND, Value = 40 },
        Feathers = new() { ItemType = ItemType.GROCERY, DataId = 10, Value = 15 };

    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("ui/contents/ContentRewards", "result-duel", static page => Open<DuelWinningReward>(page, "Duel", static window => window.SetData(1234, 987, 150))),
        ("ui/contents/ContentRewards", "result-raid", static page => Open<RaidReward>(page, "Raid", static window => window.SetData(3.4e9, 150))),
        ("ui/contents/ContentRewards", "result-tower", static page => Open<TowerReward>(page, "Tower", static window => window.SetData(37, Gold))),
        ("ui/contents/ContentRewards", "result-dungeon", static page => Open<DungeonReward>(page, "Dungeon", static window => window.SetData(4, Gold))),
        ("ui/contents/ContentRewards", "result-event", static page => Open<EventDungeonReward>(page, "EventDungeon", static window => window.SetData(12, [Feathers, Gold]))),
        ("ui/contents/ContentRewards", "result-devil", static page => Open<DevilsWorldReward>(page, "DevilsWorld", static window => window.SetData(508, null))),
        ("ui/contents/ContentRewards", "result-lost", static page => Open<ChallengeLost>(page, "Lost", static window => window.SetData(0.37))),
        ("ui/contents/ContentRewards", "league-promotion", static page => Open<LeaguePromotionPopup>(page, "League", static window => window.SetData(24, 25))),
        ("ui/contents/LeagueResults", "league-won", static page => Open<BattleResultPopup>(page, "BattleResult", static window => window.SetData(BattleResult.WIN, [Gold, Feathers]))),
        ("ui/contents/LeagueResults", "league-lost", static page => Open<BattleResultPopup>(page, "BattleResult", static window => window.SetData(BattleResult.LOSE, [Gold]))),
        ("ui/contents/LeagueResults", "league-climbed", static page => Open<BossKillReward>(page, "BossKillReward", static window => { })),
        ("popups/LeagueInfoPopup", "league-info", static page => { }),
        ("popups/RankingPopup", "rankings", static page => page.Get<RankingPopup>()!.SetStageRankingData(
            [.. Enumerable.Range(1, 12).Select(static i => new StageRankingUser { UserNo = i, UserName = $"Rowan {i}", MaxStageNo = 400 - 9 * i })], 7)),
        ("popups/EquipmentEnhancementPopup", "enhancement", Enhance),
        ("popups/HelpPopup", "help", static page => page.Get<HelpPopup>()!.SetData("character")),
        ("ui/main/MainMenu", "shop-draws", static page => OpenMenu(page, UIMainMenu.MenuType.SHOP, 0)),
        ("ui/main/MainMenu", "shop-draw-result", static page =>
        {
            OpenMenu(page, UIMainMenu.MenuType.SHOP, 0).GetBelow<UIShopDraw>()!.ItemList[0].DrawBtn1.Button.Click();
            Await(60);
        }),
        ("ui/main/MainMenu", "shop-packages", static page => OpenMenu(page, UIMainMenu.MenuType.SHOP, 1).Find("ShopGoods")!.Get<TabHost>()!.Open(0)),
        ("ui/main/MainMenu", "shop-diamonds", static page => OpenMenu(page, UIMainMenu.MenuType.SHOP, 1).Find("ShopGoods")!.Get<TabHost>()!.Open(1)),
        ("ui/main/MainMenu", "shop-passes", static page => OpenMenu(page, UIMainMenu.MenuType.SHOP, 1).Find("ShopGoods")!.Get<TabHost>()!.Open(2)),
        ("ui/main/MainMenu", "shop-sundries", static page => OpenMenu(page, UIMainMenu.MenuType.SHOP, 1).Find("ShopGoods")!.Get<TabHost>()!.Open(3)),
        ("ui/main/MainMenu", "shop-outfits", static page => OpenMenu(page, UIMainMenu.MenuType.SHOP, 1).Find("ShopGoods")!.Get<TabHost>()!.Open(4)),
        ("popups/EventPopup", "fair-stall", static page => Fair(page, EventPopup.MenuType.EXCHNAGE)),
        ("popups/EventPopup", "fair-packages", static page => Fair(page, EventPopup.MenuType.PACKAGE)),
        ("popups/EventPopup", "fair-quests", static page => Fair(page, EventPopup.MenuType.QUEST)),
        ("popups/EventPopup", "fair-pass", static page => Fair(page, EventPopup.MenuType.PASS)),
        ("popups/EventPopup", "fair-tombola", static page => Fair(page, EventPopup.MenuType.DRAW)),
        ("popups/EquipmentDrawProb", "shop-draw-chances", static page => page.Get<EquipmentDrawProb>()!.SetData(DrawType.DRAW_SKILL)),
        ("popups/EquipmentDrawReward", "shop-draw-gifts", static page => page.Get<EquipmentDrawReward>()!.SetData(DrawType.DRAW_WEAPON)),
        ("popups/AchievementPopup", "quests", static page => Open(page, static () => Work(AchievementDataId.DAILY_ALL_CLEAR, AchievementDataId.DAILY_ACHIEVEMENT_END))),
        ("popups/MailPopup", "mailbox", static page => Open(page, Write)),
        ("popups/AdBuffItem", "blessings", static page => Open(page, static () => Player.Instance.ApplyAdBuff(1))),
        ("popups/VipPopup", "vip", static page => Open(page, static () => Work(AchievementDataId.VIP_REWARD, AchievementDataId.VIP_REWARD + 30, 420))),
        ("popups/AttendancePopup", "attendance", static page => Open(page, static () => Player.Instance.Storage.UpdateAttendanceDay(10, default))),
        ("popups/WeeklyAttendancePopup", "attendance-weekly", static page => Open(page, static () => Player.Instance.Storage.UpdateWeeklyAttendanceDay(3))),
        ("popups/PassPackagePopup", "pass", static page => Open(page, static () => Work(AchievementDataId.PASS_LEVEL_1_FREE, AchievementDataId.PASS_LEVEL_3_PAID, 60))),
        ("popups/RoulettePopup", "roulette", static page => Open(page, static () => { })),
        ("popups/EventItemPopup", "fair-alone", static page => Open(page, Grow)),
        ("popups/LotteryTicketPopup", "lottery", static page => Open(page, static () => Player.Instance.Storage.UpdateLotteryNumbers(7))),
        ("popups/ItemAcquisitionPopup", "acquired", static page => page.Get<ItemAcquisitionPopup>()!.Show([Gold, Diamonds, Feathers])),
        ("popups/SettingPopup", "settings", static page => { }),
        ("assets/UI/OfflineRewardPopup", "offline-reward", static page => page.Get<OfflinewReward>()!.SetData(26_000, 8.4e6, 3.1e5, [Diamonds, .. Enumerable.Range(1, 10).Select(static i => new RewardData { ItemType = ItemType.GROCERY, DataId = i, Value = 7 * i * i })])),
        ("assets/UI/PremiumBuffPopup", "blessing-shared", static page => page.Get<PremiumBuffPopup>()!.SetData(111, "Rowan the Magnificent")),
        ("assets/UI/ConfirmPanel", "content-opened", static page => page.Get<ConfirmPanel>()!.SetData(Words("TEXT_GROWTH_BAGUA_OPEN"), NotificationType.BAGUA_OPEN)),
    ];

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

    /// <summary>Opened by a player to whom something has happened.</summary>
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

    static void Open<T>(Node page, string name, Action<T> fill) where T : Component
    {
        Rest();
        Show(World, "BattleMode", false);
        Show(page, name);
        fill(page.Find(name)!.Get<T>()!);
        Show(page, name);
    }
}
