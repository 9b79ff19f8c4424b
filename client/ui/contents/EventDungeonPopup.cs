using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The dungeon of the running event: how it is played, what it may bring, and what it costs.</summary>
public sealed class EventDungeonPopup : WayToFightPopup
{
    Image bossFrameImg = null!;
    MonsterView boss = null!;
    Text bossName = null!;
    Text eventDungeonDesc = null!;
    Text howToProceedDetail = null!;
    RewardList rewards = null!;
    Image eventItemIcon = null!;
    Text eventItemCount = null!;
    PriceButton enterBtn = null!;
    Text leftQuota = null!;

    protected override PropertySyncType[] Reads => [CONTENT_QUOTA, ITEM];

    static int DungeonId => (int)Tables.GetRuleServer("EVENT_DUNGEON_ID");

    protected override void Built() => Buttons.On(enterBtn.Button, enterDungeon);

    protected override void updateItemList()
    {
        var (dungeon, texts) = (Tables.GetEventDungeonData(DungeonId)!, DataText.Instance);
        bossFrameImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Dungeon", dungeon.FrameImg);
        boss.Look = LandView.LastWord(dungeon.BossPrefab);
        bossName.Value = texts.GetText(dungeon.NameAlias);
        eventDungeonDesc.Value = texts.GetText(dungeon.DescAlias);
        howToProceedDetail.Value = texts.GetText(dungeon.HowToPlayAlias);
        rewards.Show(Tables.GetRandomRewardDatas(dungeon.RandomBoxId)
            .Select(static drop => new RewardData { ItemType = drop.RewardType, DataId = drop.Id, Value = drop.ValueMin }));
        eventItemIcon.Sprite = DataGame.Instance.GetItemIconSprite(dungeon.PriceType, dungeon.PriceDataId);
        eventItemCount.Value = Player.Instance.GetItemCount(dungeon.PriceDataId).ToMoneyString();
        enterBtn.Purpose = texts.GetText("TEXT_BOSS_CHALLENGE");
        enterBtn.ShowPrice(dungeon.PriceType, dungeon.PriceDataId, dungeon.PriceValue);
        leftQuota.Value = ContentEntry.EventDungeon.LeftText("TEXT_EVENT_DUNGEON_LEFT_QUOTA");
    }

    static void enterDungeon() => Player.Instance.EnterEventDungeon(DungeonId);
}
