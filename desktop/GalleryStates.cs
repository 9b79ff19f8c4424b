using Engine.Objects;
using GameStruct;
using Kestrune;

namespace Desktop;

/// <summary>What is to be seen of a layout only when something has happened.</summary>
static class GalleryStates
{
    static readonly RewardData Gold = new() { ItemType = ItemType.GOLD, Value = 123_456 }, Feathers = new() { ItemType = ItemType.GROCERY, DataId = 10, Value = 15 };

    public static readonly (string Layout, string Name, Action<Node> Fill)[] All =
    [
        ("ui/contents/ContentRewards", "duel", static page => Show<DuelWinningReward>(page, "Duel").SetData(1234, 987, 150)),
        ("ui/contents/ContentRewards", "raid", static page => Show<RaidReward>(page, "Raid").SetData(3.4e9, 150)),
        ("ui/contents/ContentRewards", "tower", static page => Show<TowerReward>(page, "Tower").SetData(37, Gold)),
        ("ui/contents/ContentRewards", "dungeon", static page => Show<DungeonReward>(page, "Dungeon").SetData(4, Gold)),
        ("ui/contents/ContentRewards", "event", static page => Show<EventDungeonReward>(page, "EventDungeon").SetData(12, [Feathers, Gold])),
        ("ui/contents/ContentRewards", "devil", static page => Show<DevilsWorldReward>(page, "DevilsWorld").SetData(508, null)),
        ("ui/contents/ContentRewards", "lost", static page => Show<ChallengeLost>(page, "Lost").SetData(0.37)),
        ("ui/contents/ContentRewards", "league", static page => Show<LeaguePromotionPopup>(page, "League").SetData(24, 25)),
        ("ui/contents/LeagueResults", "won", static page => Show<BattleResultPopup>(page, "BattleResult").SetData(BattleResult.WIN, [Gold, Feathers])),
        ("ui/contents/LeagueResults", "lost", static page => Show<BattleResultPopup>(page, "BattleResult").SetData(BattleResult.LOSE, [Gold])),
        ("ui/contents/LeagueResults", "climbed", static page => Show<BossKillReward>(page, "BossKillReward")),
        ("assets/UI/PremiumBuffPopup", "rung", static page => page.Get<PremiumBuffPopup>()!.SetData(111, "Rowan the Magnificent")),
        ("assets/UI/ConfirmPanel", "open", static page => page.Get<ConfirmPanel>()!.SetData(DataText.Instance.GetText("TEXT_GROWTH_BAGUA_OPEN"), NotificationType.BAGUA_OPEN)),
        ("popups/RankingPopup", "stages", static page => page.Get<RankingPopup>()!.SetStageRankingData(
            [.. Enumerable.Range(1, 12).Select(static i => new StageRankingUser { UserNo = i, UserName = $"Rowan {i}", MaxStageNo = 400 - 9 * i })], 7)),
    ];

    static T Show<T>(Node page, string name) where T : Component
    {
        var part = page.Find(name)!;
        part.ActiveSelf = true;
        return part.Get<T>()!;
    }
}
