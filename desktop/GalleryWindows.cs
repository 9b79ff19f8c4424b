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
        ("ui/contents/ContentRewards", "result-duel", static page => Open<DuelWinningReward>(page, "Duel").SetData(1234, 987, 150)),
        ("ui/contents/ContentRewards", "result-raid", static page => Open<RaidReward>(page, "Raid").SetData(3.4e9, 150)),
        ("ui/contents/ContentRewards", "result-tower", static page => Open<TowerReward>(page, "Tower").SetData(37, Gold)),
        ("ui/contents/ContentRewards", "result-dungeon", static page => Open<DungeonReward>(page, "Dungeon").SetData(4, Gold)),
        ("ui/contents/ContentRewards", "result-event", static page => Open<EventDungeonReward>(page, "EventDungeon").SetData(12, [Feathers, Gold])),
        ("ui/contents/ContentRewards", "result-devil", static page => Open<DevilsWorldReward>(page, "DevilsWorld").SetData(508, null)),
        ("ui/contents/ContentRewards", "result-lost", static page => Open<ChallengeLost>(page, "Lost").SetData(0.37)),
        ("ui/contents/ContentRewards", "league-promotion", static page => Open<LeaguePromotionPopup>(page, "League").SetData(24, 25)),
        ("ui/contents/LeagueResults", "league-won", static page => Open<BattleResultPopup>(page, "BattleResult").SetData(BattleResult.WIN, [Gold, Feathers])),
        ("ui/contents/LeagueResults", "league-lost", static page => Open<BattleResultPopup>(page, "BattleResult").SetData(BattleResult.LOSE, [Gold])),
        ("ui/contents/LeagueResults", "league-climbed", static page => Open<BossKillReward>(page, "BossKillReward")),
        ("popups/LeagueInfoPopup", "league-info", static page => { }),
        ("popups/RankingPopup", "rankings", static page => page.Get<RankingPopup>()!.SetStageRankingData(
            [.. Enumerable.Range(1, 12).Select(static i => new StageRankingUser { UserNo = i, UserName = $"Rowan {i}", MaxStageNo = 400 - 9 * i })], 7)),
        ("popups/EquipmentEnhancementPopup", "enhancement", Enhance),
        ("popups/HelpPopup", "help", static page => page.Get<HelpPopup>()!.SetData("character")),
        ("popups/SettingPopup", "settings", static page => { }),
        ("assets/UI/OfflineRewardPopup", "offline-reward", static page => page.Get<OfflinewReward>()!.SetData(26_000, 8.4e6, 3.1e5, [Feathers, Gold, Diamonds])),
        ("assets/UI/PremiumBuffPopup", "blessing-shared", static page => page.Get<PremiumBuffPopup>()!.SetData(111, "Rowan the Magnificent")),
        ("assets/UI/ConfirmPanel", "content-opened", static page => page.Get<ConfirmPanel>()!.SetData(Words("TEXT_GROWTH_BAGUA_OPEN"), NotificationType.BAGUA_OPEN)),
    ];

    static void Enhance(Node page)
    {
        Grow();
        page.Get<EquipmentEnhancementPopup>()!.Show(Weapon(2));
    }

    static T Open<T>(Node page, string name) where T : Component
    {
        Rest();
        Show(World, "BattleMode", false);
        Show(page, name);
        return page.Find(name)!.Get<T>()!;
    }
}
