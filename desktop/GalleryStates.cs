using Engine;
using Engine.Objects;
using Engine.Ui;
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
        ("parts/DrawResult", "filled", static page => Fill(page)),
        ("common/Window", "rows", static page => Show(page, "parts/QuestRow", "parts/PassStep", "parts/PrizeRow", "parts/ValueRow", "parts/AnswerRow", "common/CostRow", "common/Picker", "parts/QuestBanner", "common/Choice")),
        ("common/Window", "offers", static page => Show(page, "parts/OfferCard", "parts/CollectionRow", "parts/GoodsCard")),
        ("common/List", "upgrades", static page => Show(page, [.. Enumerable.Repeat("parts/UpgradeRow", 8)])),
        ("common/Window", "guild", static page => Show(page, "parts/GuildForm")),
        ("common/AskWindow", "filled", static page => Fill(page)),
        ("parts/DayCell", "filled", static page => Fill(page)),
    ];

    /// <summary>Parts that no screen has filled yet, in a list of their own.</summary>
    static void Show(Node page, params string[] parts)
    {
        var rows = page.Find("Rows") ?? Game.Layouts.Make("common/List", page.Find("Content")).Find("Rows")!;
        page.Get<Rect>()!.Size = new(rows.Parent == page ? 1032 : 900, 1400);
        rows.Parent!.Get<Rect>()!.Size = page.Get<Rect>()!.Size - (rows.Parent == page ? default : new(88, 156));
        foreach (var part in parts)
            Game.Layouts.Make(part, rows);
        Fill(page);
    }

    static void Fill(Node page)
    {
        var (texts, images) = (new List<Text>(), new List<Image>());
        page.GetAllBelow(texts);
        page.GetAllBelow(images);
        foreach (var text in texts.Where(static text => text.Value == "" && text.Get<UITextMesh>() == null && text.Get<UIText>() == null))
            text.Value = text.Align == TextAlign.Left ? DataText.Instance.GetText("TEXT_EQUIPMENT_ENHANCEMENT_EQUIP_EFFECT") + " +12.5%" : "123,456";
        foreach (var image in images)
            image.Sprite ??= Game.Pictures.Find("icon_gift");
        page.GetBelow<Slider>()?.Value = 0.6f;
    }

    static T Show<T>(Node page, string name) where T : Component
    {
        var part = page.Find(name)!;
        part.ActiveSelf = true;
        return part.Get<T>()!;
    }
}
