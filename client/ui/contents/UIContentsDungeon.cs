using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The cards of all dungeons, of the hunt and of the devils' world.</summary>
public sealed class UIContentsDungeon : StatePanel
{
    RowList list = null!;
    DungeonDetailPopup detailPopup = null!;
    Node devilsWorld = null!;

    protected override PropertySyncType[] Reads => [CONTENT_QUOTA];

    protected override void updateItemList() => list.Show<BossCard, Action<BossCard>>(
        [.. Tables.GetDungeonDatas().Where(static dungeon => Tables.GetDungeonReward(dungeon.RegionId, 1) != null)
            .Select(dungeon => (Action<BossCard>)(card => ShowDungeon(card, dungeon))), ShowHunt, ShowDevils],
        static (card, show) => show(card));

    void ShowDungeon(BossCard card, DungeonData dungeon)
    {
        var reward = Tables.GetDungeonReward(dungeon.RegionId, 1)!;
        card.Show(DataText.Instance.GetText(dungeon.NameAlias), dungeon.BossImg, dungeon.MapId, () => detailPopup.Show(dungeon.RegionId - 1));
        card.ShowReward(reward.ItemType, reward.DataId, DataGame.Instance.GetItemName(reward.ItemType, reward.DataId));
        card.ShowEntries(ContentEntry.Dungeon.LeftText("TEXT_DUNGEON_LEFT_QUOTA", dungeon.RegionId));
    }

    static void ShowHunt(BossCard card)
    {
        var league = Tables.GetLeague(Battle.HuntingStage)!;
        var monster = MonsterView.LookOf(Tables.GetMonsterParty(league.DataId).MonsterId);
        card.Show(DataText.Instance.GetText("TEXT_HUNT"), monster, league.MapId, Battle.Instance.GoHunting);
        card.ShowReward(ItemType.EXP, 0, DataText.Instance.GetText("TEXT_HUNT_REWARD"));
        card.ShowEntries(null);
    }

    void ShowDevils(BossCard card)
    {
        var first = Tables.GetDevilAbilityData(1)![0];
        card.Show(DataText.Instance.GetText("TEXT_DEVILS_WORLD"), first.BossImg, Battle.DevilsMap, () => devilsWorld.ActiveSelf = true);
        card.ShowReward(ItemType.DIAMOND, 0, DataText.Instance.GetText("TEXT_DEVIL_ADDITIONAL_ABILITY"));
        card.ShowEntries(null);
    }
}

/// <summary>The details of a dungeon, with the buttons that enter and sweep it.</summary>
public sealed class DungeonDetailPopup : WayToFightPopup
{
    BossStage stage = null!;
    RewardCard reward = null!;
    Text bossName = null!;
    Text topRecord = null!;
    Text constraintsDetail = null!;
    Text rewardStageTitle = null!;
    Text leftQuota = null!;
    Button enterBtn = null!;
    Button sweepBtn = null!;
    DungeonSweepPopup sweepPopup = null!;
    int dungeonId = 1;

    protected override PropertySyncType[] Reads => [DUNGEON, CONTENT_QUOTA];

    /// <param name="index">0 for the first dungeon.</param>
    public void Show(int index)
    {
        dungeonId = index + 1;
        Open();
    }

    protected override void Built()
    {
        Buttons.On(enterBtn, enterDungeon);
        Buttons.On(sweepBtn, showSweepPopup);
    }

    protected override void updateItemList()
    {
        var (dungeon, texts, cleared) = (Tables.GetDungeonData(dungeonId)!, DataText.Instance, State.GetDungeon(dungeonId)?.ClearStage ?? 0);
        bossName.Value = texts.GetText(dungeon.NameAlias);
        stage.Show(dungeon.BossImg, dungeon.MapId);
        topRecord.Value = texts.GetTextValue("TEXT_DUNGEON_TOP_RECORD", cleared);
        rewardStageTitle.Value = texts.GetTextValue("TEXT_DUNGEON_STAGE_CLEAR_REWARD", cleared);
        constraintsDetail.Value = texts.GetText(dungeon.ConstraintsDesc);
        reward.Show(Player.Instance.GetPlainClearReward(dungeonId)!);
        leftQuota.Value = ContentEntry.Dungeon.LeftText("TEXT_DUNGEON_LEFT_QUOTA", dungeonId);
    }

    void enterDungeon() => Player.Instance.Enter(ContentEntry.Dungeon, Tables.GetDungeonData(dungeonId)!.BattleStartId, dungeonId);

    void showSweepPopup() => sweepPopup.Show(dungeonId);
}

/// <summary>Collects a dungeon's reward several times at once, for tickets and, where the player allows it, for free entries.</summary>
public sealed class DungeonSweepPopup : StatePopup
{
    RewardCard reward = null!;
    Text dungeonName = null!;
    Text topRecord = null!;
    Text ticketCountText = null!;
    Text remainedTicketCountText = null!;
    Text leftQuotaDeducted = null!;
    Text maxSweepPossibleCount = null!;
    Button btnLeft = null!;
    Button btnLeft10 = null!;
    Button btnRight = null!;
    Button btnRight10 = null!;
    Button btnConfrim = null!;
    Toggle toggleConsumeQuota = null!;
    int dungeonId = 1;
    int ticketToConsume = 1;

    protected override PropertySyncType[] Reads => [DUNGEON, CONTENT_QUOTA, ITEM];

    static ClientStoredData Settings => DataGame.Instance.ClientStoredData;

    static long Tickets => Player.Instance.GetItemCount(Tables.GetGroceryData("ITEM_DUNGEON_TICKET")!.Id);

    Quota Sweeps => new(ContentQuotaType.DUNGEON_MAX_SWEEP, dungeonId);

    /// <summary>As many as can be paid for.</summary>
    long Affordable => Tickets + (Settings.ReservedBoolValues[ClientStoredData.SweepByEntries] ? ContentEntry.Dungeon.Left(dungeonId) : 0);

    public void Show(int dungeonId)
    {
        (this.dungeonId, ticketToConsume) = (dungeonId, 1);
        Open();
    }

    protected override void Built()
    {
        toggleConsumeQuota.IsOn = Settings.ReservedBoolValues[ClientStoredData.SweepByEntries];
        toggleConsumeQuota.Changed += toggleAction;
        Buttons.On(btnLeft, () => leftStage(1));
        Buttons.On(btnLeft10, () => leftStage(10));
        Buttons.On(btnRight, () => rightStage(1));
        Buttons.On(btnRight10, () => rightStage(10));
        Buttons.On(btnConfrim, sweepDungeon);
    }

    protected override void updateItemList()
    {
        var texts = DataText.Instance;
        dungeonName.Value = texts.GetText(Tables.GetDungeonData(dungeonId)!.NameAlias);
        topRecord.Value = texts.GetTextValue("TEXT_DUNGEON_TOP_RECORD", State.GetDungeon(dungeonId)?.ClearStage ?? 0);
        reward.Show(Player.Instance.GetPlainClearReward(dungeonId)!, ticketToConsume);
        (ticketCountText.Value, remainedTicketCountText.Value) = (ticketToConsume.ToMoneyString(), Tickets.ToMoneyString());
        updateQuota();
    }

    void updateQuota()
    {
        var (texts, most) = (DataText.Instance, Sweeps.Data.ChargingValue);
        leftQuotaDeducted.Value = $"{texts.GetText("TEXT_LEFT_QUOTA_DEDUCTED")} ({new Quota(ContentQuotaType.DUNGEON_FREE_ENTRANCE, dungeonId)})";
        maxSweepPossibleCount.Value = texts.GetTextValue("TEXT_DAILY_MAX_DUNGEON_SWEEP_COUNT", most - Sweeps.Left, most);
    }

    void leftStage(int moveCount) => Choose(ticketToConsume - moveCount);

    /// <summary>Stops at what the player can pay for and has left today.</summary>
    void rightStage(int moveCount) => Choose(Math.Min(ticketToConsume + moveCount, Math.Min(Affordable, Sweeps.Left)));

    void Choose(long count)
    {
        ticketToConsume = (int)Math.Max(1, count);
        Redraw();
    }

    void toggleAction(bool bOn)
    {
        Settings.ReservedBoolValues[ClientStoredData.SweepByEntries] = bOn;
        DataGame.Instance.SaveClientStoredData();
        rightStage(0);
    }

    void sweepDungeon()
    {
        var refusal = ticketToConsume > Sweeps.Left ? "TEXT_SWEEP_COUNT_EXCEED"
            : ticketToConsume > Affordable ? "TEXT_NOTIFICATION_NOT_ENOUGH_ITEM"
            : null;
        if (refusal != null)
        {
            Player.Say(refusal);
            return;
        }

        Player.Instance.SweepDungeon(dungeonId, ticketToConsume, toggleConsumeQuota.IsOn);
        Choose(1);
    }
}
