using Ostrel;
using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>The floors of the tower. Each opens with enough kills on the one below.</summary>
public sealed class UIContentsTower : StatePanel
{
    const int FirstBattle = 13001;

    RowList list = null!;
    Text leftQuota = null!;
    TowerRankingPopup popupRanking = null!;

    protected override PropertySyncType[] Reads => [CONTENT_QUOTA, DIMENSION_TOWER];

    protected override void Built() => ProcessPacket.RecvSuccessPacketEvent += processPacket;

    protected override void Destroyed()
    {
        base.Destroyed();
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
    }

    protected override void updateItemList()
    {
        list.Show<TowerRow, DimensionTowerData>(Tables.GetDimensionTowerDatas(), static (row, floor) => row.Show(floor));
        leftQuota.Value = ContentEntry.Tower.LeftAndResetText();
    }

    /// <summary>Null where the floor is open.</summary>
    public static string? ConditionOf(DimensionTowerData floor) =>
        floor.UnlockConditionId > 0 && (State.GetDimensionTower(floor.UnlockConditionId)?.MaxKill ?? 0) < floor.UnlockConditionValue
            ? DataText.Instance.GetTextValue("TEXT_DIMENSION_TOWER_UNLOCK_CONDITION", floor.RegionId, floor.UnlockConditionValue) : null;

    internal static void showRanking(int index) => SendPacket.User.TowerRankingReq((short)(index + 1));

    internal static void challenge(int index) => Player.Instance.Enter(ContentEntry.Tower, FirstBattle + index);

    void processPacket(PROTOCOL protocol, CPacket msg)
    {
        // The player may have left the panel, and another fight may run.
        if (!Node.Active || protocol != PROTOCOL.TOWER_RANKING_RES || MessageBodies.Read(msg) is not TowerRankingResPacket answer)
            return;

        if (answer.Ranking == null)
            Player.Say("TEXT_RANKING_REFRESH_SOON");
        else
            popupRanking.SetRankingData(answer.RegionId, answer.MyGuildScore, answer.Ranking);
    }
}

/// <summary>A floor with its boss, the reward of a fight and the rewards for the best guilds.</summary>
public sealed class TowerRow : Component
{
    Text[] rankRewards = [];
    Button rankingBtn = null!;
    int index;

    public void Show(DimensionTowerData floor)
    {
        var (texts, card, reward) = (DataText.Instance, Get<BossCard>()!, floor.ChallengeReward);
        index = floor.RegionId - 1;
        card.Show($"[ {texts.GetTextValue("TEXT_FLOOR", floor.RegionId)} ] {texts.GetText(floor.NameAlias)}", floor.BossImg,
            DataGame.Instance.CommonData.GetMapId(floor.MapPrefab) ?? 1, () => UIContentsTower.challenge(index));
        card.ShowReward(reward.ItemType, reward.DataId,
            texts.GetTextValue("TEXT_TOWER_REWARD_BY_MONSTER_KILL", (int)DataGame.Instance.CommonData.GetRuleServer("TOWER_REWARD_UNIT")),
            "x" + reward.Value.ToMoneyString());
        card.Lock(UIContentsTower.ConditionOf(floor));
        for (var i = 0; i < rankRewards.Length; i++)
            rankRewards[i].Value = "x" + GrowthRow.Number(floor.RankRewardValueList[i]);
    }

    protected override void Built() => Buttons.On(rankingBtn, () => UIContentsTower.showRanking(index));
}

/// <summary>The ranking of guilds on one floor.</summary>
public sealed class TowerRankingPopup : PopupBase
{
    RowList list = null!;
    Text subTitle = null!;
    Text myScore = null!;

    public void SetRankingData(int regionId, long guildScore, List<TowerRankingGuildInfo> guilds)
    {
        Node.ActiveSelf = true;
        subTitle.Value = DataText.Instance.GetTextValue("TEXT_TOWER_RANKIING_INFO", regionId);
        myScore.Value = guildScore.ToMoneyString();
        list.Show<RankingRow, (int Place, RankingPopup.Ranked Guild)>(
            [.. guilds.Select(static (guild, i) => (i + 1, new RankingPopup.Ranked(0, guild.GuildName, guild.Score.ToMoneyString())))],
            static (row, entry) => row.Show(entry.Place, entry.Guild, isOwn: false));
    }
}

/// <summary>The list of defence battles.</summary>
public sealed class UIContentsDefensiveBattle : StatePanel
{
    RowList list = null!;
    Text leftQuota = null!;

    protected override PropertySyncType[] Reads => [CONTENT_QUOTA];

    protected override void updateItemList()
    {
        var gates = new List<DefensiveBattleData>();
        while (Tables.GetDefensiveBattle(gates.Count + 1) is { } gate)
            gates.Add(gate);
        list.Show<BossCard, DefensiveBattleData>(gates, static (card, gate) =>
        {
            var (texts, reward) = (DataText.Instance, gate.ChallengeReward);
            card.Show(texts.GetText(gate.NameAlias), MonsterView.LookOf(gate.MonsterIdList[^1]), gate.MapId, () => challenge(gate.RegionId - 1));
            card.ShowReward(
                reward.ItemType, reward.DataId, texts.GetTextValue("TEXT_TOWER_REWARD_BY_MONSTER_KILL", 1), "x" + reward.Value.ToMoneyString());
        });
        leftQuota.Value = ContentEntry.Defence.LeftAndResetText();
    }

    static void challenge(int index) => Player.Instance.Enter(ContentEntry.Defence, Tables.GetDefensiveBattle(index + 1)!.BattleId);
}
