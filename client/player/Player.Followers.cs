namespace Kestrune;

/// <summary>Followers are hired, sent on quests and come back with a reward. Every hour brings new quests.</summary>
public sealed partial class Player
{
    public const int FollowerQuestSlots = 8;

    /// <summary>The quota subtypes for recruitments and for quests.</summary>
    const int FreeRecruitment = 1, PaidRecruitment = 2, QuestQuota = 1;

    List<FollowerQuestData> followerQuestPool = [];
    int followerQuestTotalProb;
    int prevLeagueIdForFollowerQuest;

    public void checkFollowerQuestRefreshTime()
    {
        var now = DataServer.Instance.GetServerTime();
        if (propStorage.GetFollowerQuestCount() == 0 || now.Date.AddHours(now.Hour) > UserProperty.FollowerQuestUpdated ||
            GameUtil.IsFromFuture(UserProperty.FollowerQuestUpdated, now))
            refreshFollowerQuest();
    }

    /// <summary>
    /// Draws new quests, except for slots whose quest is running or has an unclaimed reward. A quest that the table no longer has is always replaced.
    /// </summary>
    public void refreshFollowerQuest()
    {
        updateFollowerQuestList();
        var now = DataServer.Instance.GetServerTime();
        var drawn = false;
        for (var slot = 0; slot < FollowerQuestSlots; slot++)
        {
            var row = propStorage.GetFollowerQuest(slot);
            if (row != null && commonData.GetFollowerQuestData(row.DataId) != null &&
                ProgressOf(row) is FollowerQuestProgressState.ON_GOING or FollowerQuestProgressState.GET_REWARD ||
                DrawFollowerQuest() is not { } quest)
                continue;

            var finished = now.AddMinutes(quest.RequiredTime);
            if (row == null)
            {
                propStorage.AddFollowerQuest(new() { UserNo = UserNo, QuestIndex = slot, DataId = quest.Id, Finished = finished });
            }
            else
            {
                row.DataId = quest.Id;
                propStorage.UpdateFollowerQuest(slot, finished, (byte)FollowerQuestProgressState.NOT_CONFIRM);
            }

            drawn = true;
        }

        propStorage.UpdateFollowerQuestUpdateTime(now);
        if (drawn)
            FollowerQuestChangedEvent?.Invoke();
    }

    /// <summary>Rebuilds the quest pool after a change of league: higher leagues add quests.</summary>
    public void updateFollowerQuestList()
    {
        var league = GetCurrentLeagueId();
        if (league == prevLeagueIdForFollowerQuest || commonData.GetFollowerQuestDatas() is not { Count: > 0 } quests)
            return;

        prevLeagueIdForFollowerQuest = league;
        followerQuestPool = quests.FindAll(quest => quest.LeagueId <= league);
        followerQuestTotalProb = followerQuestPool.Sum(static quest => quest.Prob);
    }

    /// <summary>Pays for a recruitment. Returns true if the player can now choose a follower to hire.</summary>
    public bool RequestFollowerRecruitment(bool free)
    {
        var kind = free ? FreeRecruitment : PaidRecruitment;
        if (propStorage.GetContentQuota(ContentQuotaType.FOLLOWER_RECRUITMENT, kind) is not { Value: > 0 })
        {
            Say("TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA");
            return false;
        }

        if (!free)
        {
            var before = UserProperty.Diamond;
            if (commonData.GetShopData(ShopType.SHOP_FOLLOWER, 1) is not { } offer || !Pay(ItemType.DIAMOND, 0, offer.PriceValue))
                return false;

            ReportSpending("FRP", before);
        }

        UseQuota(ContentQuotaType.FOLLOWER_RECRUITMENT, kind, left => $"UQ, {(free ? "FRF" : "FRP")}, cur:{left}");
        return true;
    }

    /// <summary>Draws the grade of a follower to hire, by the weights of the follower shop's box.</summary>
    public ItemGrade MeetFollower() =>
        CommonData.DrawGrade(commonData.GetRandomBoxData(commonData.GetShopData(ShopType.SHOP_FOLLOWER, 1)?.Reward.DataId ?? 0));

    public void HireFollower(int grade)
    {
        if (propStorage.GetFollower(grade) != null)
            propStorage.UpdateFollower(grade, 1, 1);
        else
            propStorage.AddFollower(new() { UserNo = UserNo, Grade = grade, Count = 1, MaxCount = 1 });
        ClientLogging.Instance.Send($"HFR, grade:{grade}, Count:{propStorage.GetFollower(grade)!.Count}");
        FollowerQuestChangedEvent?.Invoke();
    }

    public void AcceptFollowerQuest(int index)
    {
        var row = propStorage.GetFollowerQuest(index);
        var quest = commonData.GetFollowerQuestData(row?.DataId ?? 0);
        var tries = propStorage.GetContentQuota(ContentQuotaType.FOLLOWER_QUEST, QuestQuota)?.Value ?? 0;
        var refusal = tries <= 0 ? "TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA"
            : row == null ? "TEXT_NOTIFICATION_NO_QUEST"
            : ProgressOf(row) != FollowerQuestProgressState.NOT_CONFIRM ? "TEXT_NOTIFICATION_ALREADY_CONFIRM"
            : quest != null && (propStorage.GetFollower((int)quest.FellowerGrade)?.Count ?? 0) < quest.RequiredFellower
                ? "TEXT_NOTIFICATION_NOT_ENOUGHT_FOLLOWER_TO_COMPLETE_QUEST"
            : null;
        if (refusal != null)
            Say(refusal);
        if (refusal != null || quest == null)
            return;

        propStorage.UpdateFollower((int)quest.FellowerGrade, -quest.RequiredFellower, 0);
        propStorage.UpdateFollowerQuest(
            index, DataServer.Instance.GetServerTime().AddMinutes(quest.RequiredTime), (byte)FollowerQuestProgressState.ON_GOING);
        UseQuota(ContentQuotaType.FOLLOWER_QUEST, QuestQuota, left => $"UQ, FQ, cur:{left}, Id:{quest.Id}");
        FollowerQuestChangedEvent?.Invoke();
    }

    public void GetFollowerQuestReward(int index)
    {
        if (propStorage.GetFollowerQuest(index) is not { } row)
        {
            Say("TEXT_NOTIFICATION_NO_QUEST");
            return;
        }

        if (ProgressOf(row) != FollowerQuestProgressState.GET_REWARD)
        {
            Say("TEXT_NOTIFICATION_QUEST_NOT_FINISHED");
            return;
        }

        propStorage.UpdateFollowerQuest(index, row.Finished, (byte)FollowerQuestProgressState.FINISHED);
        if (commonData.GetFollowerQuestData(row.DataId) is { } quest)
        {
            propStorage.UpdateFollower((int)quest.FellowerGrade, quest.RequiredFellower, 0);
            GiveReward(quest.Reward.ItemType, quest.Reward.DataId, quest.Reward.Value);
            ClientLogging.Instance.Send($"AD, FQ, val:{quest.Reward.Value}, cur:{UserProperty.Diamond}, data:{quest.Id}");
        }

        FollowerQuestChangedEvent?.Invoke();
    }

    static FollowerQuestProgressState ProgressOf(FollowerQuestProperty row) => (FollowerQuestProgressState)row.Progress;

    FollowerQuestData? DrawFollowerQuest()
    {
        if (followerQuestTotalProb <= 0)
            return null;

        var roll = GameUtil.Random(0, followerQuestTotalProb);
        return followerQuestPool.Find(quest => (roll -= quest.Prob) < 0);
    }
}
