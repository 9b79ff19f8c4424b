using Ostrel;
using static GameStruct.PropertySyncType;
using static PROTOCOL;

namespace Kestrune;

/// <summary>The player's rank in duels, and the opponents that can be challenged.</summary>
public sealed class UIContentsDuel : StatePanel
{
    const float REFRESH_TIME = 5;

    RigView figure = null!;
    UICharacterAppearance myAppearance = null!;
    Text rank = null!;
    Text challengeDesc = null!;
    Text leftQuota = null!;
    RowList list = null!;
    Node noTarget = null!;
    Button btnGetRankingReward = null!;
    Button btnRefresh = null!;
    Text refreshText = null!;
    DuelRankingReward rankingRewardPopup = null!;
    float refreshInterval;

    /// <summary>Whether a requested duel has been neither granted nor refused yet. Each request that is granted takes an entry.</summary>
    bool duelInProgress;

    protected override PropertySyncType[] Reads => [RANKING, CONTENT_QUOTA, EQUIPMENT];

    protected override void Built()
    {
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
        ProcessPacket.RefusedEvent += OnRefused;
        Buttons.On(btnGetRankingReward, getRankingReward);
        Buttons.On(btnRefresh, refreshTargetList);
        figure.Play("Wait4", loop: true);
        challengeDesc.Value = $"< {DataText.Instance.GetText("TEXT_DUEL_CHALLENGE_DESC")} >";
        refreshLeftTime();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
        ProcessPacket.RefusedEvent -= OnRefused;
    }

    protected override void updateItemList()
    {
        var targets = Player.Instance.DuelTargetList;
        Wardrobe.Dress(figure, State);
        myAppearance.CostumeId = State.GetEquippedCostumeId(CostumeType.COSTUME);
        rank.Value = DataText.Instance.GetTextValue("TEXT_RANK", State.RankingProp.Rank);
        leftQuota.Value = ContentEntry.Duel.LeftAndResetText();
        noTarget.ActiveSelf = targets.Count == 0;
        list.Show<RivalRow, DuelRankingUser>(targets, (row, rival) => row.Show(rival, challenge));
    }

    protected override void Frame()
    {
        base.Frame();
        if (btnRefresh.Interactable)
            return;

        refreshInterval -= Game.Time.Delta;
        btnRefresh.Interactable = refreshInterval <= 0;
        refreshLeftTime();
    }

    void challenge(DuelRankingUser rival)
    {
        if (duelInProgress || !ContentEntry.Duel.MayEnter())
            return;

        duelInProgress = true;
        SendPacket.Server.RequestDuelReq(rival.UserNo);
    }

    void getRankingReward() => rankingRewardPopup.Node.ActiveSelf = true;

    void refreshTargetList()
    {
        SendPacket.Server.SearchDuelTargetReq();
        (btnRefresh.Interactable, refreshInterval) = (false, REFRESH_TIME);
        refreshLeftTime();
    }

    void refreshLeftTime()
    {
        var (texts, seconds) = (DataText.Instance, Math.Min((int)REFRESH_TIME, (int)refreshInterval + 1));
        refreshText.Value = btnRefresh.Interactable ? texts.GetText("TEXT_DUEL_REFRESH")
            : $"{texts.GetText("TEXT_SKILL_COOLTIME")} {texts.GetTextValue("TEXT_COOL_TIME", seconds)}";
    }

    void processPacket(PROTOCOL protocol, CPacket msg)
    {
        switch (protocol)
        {
            case REQUEST_DUEL_RES:
                duelInProgress = false;
                break;
            case FINISH_DUEL_RES:
                // The possible opponents change after a duel.
                SendPacket.Server.SearchDuelTargetReq();
                break;
            case SEARCH_DUEL_TARGET_RES:
                Redraw();
                break;
        }
    }

    void OnRefused(PROTOCOL protocol)
    {
        if (protocol == REQUEST_DUEL_FAIL)
            duelInProgress = false;
    }
}

/// <summary>An opponent for a duel, with the button that challenges them.</summary>
public sealed class RivalRow : Component
{
    RigView figure = null!;
    Text userName = null!;
    Text rank = null!;
    Text rating = null!;
    Image markIcon = null!;
    Button challengeBtn = null!;
    DuelRankingUser? rival;
    Action<DuelRankingUser>? challenge;

    public void Show(DuelRankingUser rival, Action<DuelRankingUser> challenge)
    {
        if (this.rival?.UserNo != rival.UserNo)
        {
            Wardrobe.Dress(figure, Battle.PersonOf(rival.Rating));
            figure.Play("Wait4", loop: true);
        }

        (this.rival, this.challenge) = (rival, challenge);
        userName.Value = rival.UserName;
        rank.Value = DataText.Instance.GetTextValue("TEXT_RANK", rival.Rank);
        rating.Value = $"{rival.Rating}pt";
        if (DataGame.Instance.CommonData.GetLeague(rival.Rating) is { } league)
            markIcon.Sprite = LeaguePromotionPopup.IconOf(league);
    }

    protected override void Built() => Buttons.On(challengeBtn, () => challenge?.Invoke(rival!));
}
