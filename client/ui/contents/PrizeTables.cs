using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>A line of a table of prizes: for what, and how much.</summary>
public sealed class PrizeRow : Component
{
    Text what = null!;
    Image icon = null!;
    Text reward = null!;

    public void Show(string what, RewardData reward)
    {
        this.what.Value = what;
        this.reward.Value = reward.Value.ToMoneyString();
        icon.Sprite = DataGame.Instance.GetItemIconSprite(reward.ItemType, reward.DataId);
    }
}

/// <summary>The rewards of a raid by damage dealt.</summary>
public sealed class RaidChallengeReward : PopupBase
{
    RowList list = null!;

    protected override void Built() => list.Show<PrizeRow, RaidChallengeRewardData>(
        DataGame.Instance.CommonData.GetRaidChallengeRewards(), static (row, step) => row.Show(step.Damage.ToDamageString(), step.Reward));
}

/// <summary>The rewards of a fight with a devil by damage dealt.</summary>
public sealed class DevilChallengeReward : PopupBase
{
    RowList list = null!;

    public void SetData(int dataId) => list.Show<PrizeRow, DevilChallengeRewardData>(
        DataGame.Instance.CommonData.GetDevilChallengeRewards(dataId) ?? [],
        static (row, step) => row.Show(step.Damage.ToDamageString(), step.Reward));
}

/// <summary>The daily rewards for each rank, with the button that claims the player's own.</summary>
public abstract class RankingRewardPopup : StatePopup
{
    const int Medals = 3;

    RowList list = null!;
    Text myRank = null!;
    Button btnGetReward = null!;

    protected override PropertySyncType[] Reads => [RANKING, CONTENT_QUOTA];

    protected abstract void getReward();

    protected override void Built() => Buttons.On(btnGetReward, getReward);

    /// <param name="bands">The last rank of each band, with what it earns.</param>
    /// <param name="rank">The player's own when the ranks were settled; 0 without one.</param>
    protected void Show(IEnumerable<(int Rank, RewardData Reward)> bands, int rank, bool isTaken)
    {
        var previous = 0;
        var rows = new List<(string Ranks, RewardData Reward)>();
        foreach (var (last, reward) in bands)
        {
            rows.Add((last <= Medals ? Rank(last) : $"{Rank(previous + 1)}-{Rank(last)}", reward));
            previous = last;
        }

        list.Show<PrizeRow, (string Ranks, RewardData Reward)>(rows, static (row, band) => row.Show(band.Ranks, band.Reward));
        myRank.Value = rank > 0 ? $"{rank}" : DataText.Instance.GetText("TEXT_OUT_OF_RANK");
        btnGetReward.Interactable = rank > 0 && !isTaken;
    }

    static string Rank(int rank) => DataText.Instance.GetTextValue("TEXT_RANK", rank);
}

/// <summary>The rewards of the two raid rankings, one of players and one of guilds.</summary>
public sealed class RaidRankingReward : RankingRewardPopup
{
    TabBar menuList = null!;
    MenuType currentType;

    public enum MenuType { PERSONAL, GUILD }

    RaidType Ranking => currentType == MenuType.PERSONAL ? RaidType.PERSONAL : RaidType.GUILD;

    public void ChangeMenu(MenuType type)
    {
        currentType = type;
        Redraw();
    }

    protected override void Built()
    {
        base.Built();
        menuList.Pressed += tab => ChangeMenu((MenuType)tab);
    }

    protected override void updateItemList()
    {
        var raid = State.RaidRankingProp;
        var isOwn = currentType == MenuType.PERSONAL;
        menuList.Choose((int)currentType);
        Show(Tables.GetRaidRankingRewards(Ranking).Select(static band => (band.Rank, band.Reward)),
            isOwn ? raid.RewardRank : raid.GuildRewardRank, (isOwn ? raid.GetReward : raid.GetGuildReward) != 0);
    }

    protected override void getReward()
    {
        if (!KeptRequests.Awaits(PROTOCOL.GET_RAID_RANKING_REWARD_REQ))
            SendPacket.Server.GetRaidRankingRewardReq(Ranking);
    }
}

public sealed class DuelRankingReward : RankingRewardPopup
{
    static readonly Quota Prizes = new(ContentQuotaType.DAILY_DUEL_REWARD);

    Text remainedQuota = null!;

    protected override void updateItemList()
    {
        var duel = State.RankingProp;
        Show(Tables.GetDuelRankingRewards().Select(static band => (band.Rank, band.Reward)), duel.RewardRank, duel.GetReward != 0);
        remainedQuota.Value = $"({Prizes})";
    }

    protected override void getReward()
    {
        if (KeptRequests.Awaits(PROTOCOL.GET_DUEL_RANKING_REWARD_REQ))
            return;

        if (Prizes.Left > 0)
            SendPacket.Server.GetDuelRankingRewardReq();
        else
            Player.Say("TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA");
    }
}
