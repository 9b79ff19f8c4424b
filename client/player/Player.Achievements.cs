using AchievementInfo = GameStruct.AchievementAllReqPacket.AchievementInfo;

namespace Kestrune;

/// <summary>
/// Quests, achievements, passes and titles: one counter each, which the rules advance. A counter that reaches its step's target completes
/// the step; the player then claims it.
/// </summary>
public sealed partial class Player
{
    const byte NotYet = (byte)REWARD_STATE.NOT_YET, Completed = (byte)REWARD_STATE.COMPLETED, Finished = (byte)REWARD_STATE.FINISHED;

    /// <summary>The largest number of entries in one message.</summary>
    const int MostReported = 1000;

    /// <summary>The collected rewards of several claims.</summary>
    sealed class Claims
    {
        public List<RewardData> Rewards { get; } = [];
        public List<AchievementInfo> Diamonds { get; } = [];
        public AchievementType Type { get; set; }
        public int Count { get; set; }
        public long DiamondTotal => Diamonds.Sum(static entry => entry.Value);
    }

    public void DoQuest(AchievementDataId achievement, int count) => DoQuest((int)achievement, count);

    void DoQuests(ReadOnlySpan<AchievementDataId> quests, int count)
    {
        foreach (var quest in quests)
            DoQuest(quest, count);
    }

    /// <summary>Advances a counter, and completes the step that it reaches.</summary>
    public void DoQuest(int achievementId, int count)
    {
        BeginQuestDay();
        if (FirstStep(achievementId) is not { } first)
            return;

        var row = propStorage.GetAchievement(achievementId);
        if (row == null)
            row = StartQuest(first, count);
        else if (row.Finished == Finished || (row.Finished == Completed && first.Type == AchievementType.ACHIEVEMENT_DAILY))
            return;
        else
            propStorage.UpdateAchievementRepeatCount(achievementId, (int)Math.Min(int.MaxValue, (long)row.RepeatCount + count));

        if (row == null || commonData.GetAchievementData(achievementId, row.SubId) is not { } step)
            return;

        if (row.RepeatCount >= step.RepeatCount)
            Complete(row, first.Type);
        CheckAchievementCompleted();
    }

    /// <summary>Completes the daily quest that requires all other daily quests.</summary>
    public void CheckAchievementCompleted()
    {
        if (IsCompleted(AchievementDataId.DAILY_ALL_CLEAR))
            return;

        for (var id = AchievementDataId.DAILY_PLAY_TIME; id <= AchievementDataId.DAILY_SHOW_ADS; id++)
        {
            if (!IsCompleted(id))
                return;
        }

        DoQuest(AchievementDataId.DAILY_ALL_CLEAR, 1);
    }

    /// <summary>Raises the counter of a stage pass to the highest stage; NONE raises all of them.</summary>
    public void checkAchievementRepeatCount(AchievementDataId achievementDataId)
    {
        for (var id = AchievementDataId.PASS_STAGE_1_FREE; id <= AchievementDataId.PASS_STAGE_10_PAID; id++)
        {
            var missing = UserProperty.MaxStageNo - getAchievementRepeatCount(id);
            if (missing > 0 && (achievementDataId == AchievementDataId.NONE || achievementDataId == id))
                DoQuest(id, missing);
        }
    }

    public int getAchievementRepeatCount(AchievementDataId achievementDataId) =>
        propStorage.GetAchievement((int)achievementDataId)?.RepeatCount ?? 0;

    /// <summary>Claims up to <paramref name="count"/> completed steps of one achievement.</summary>
    public void GiveAchievementReward(int id, int count)
    {
        BeginQuestDay();
        if (propStorage.GetAchievement(id) is not { } row)
            return;

        var (claims, subId) = (new Claims(), row.SubId);
        Claim(row, count, claims, checkDraws: true);
        if (claims.Rewards.Count == 0)
            return;

        var single = claims.Count == 1 ? $", subId:{subId}, repeat:{row.RepeatCount}" : "";
        GiveTogether(claims.Rewards, reward =>
            $"AG, ACR, dataId:{reward.DataId}, val:{reward.Value}, cur:{GetItemCount(reward.DataId)}, type:{claims.Type}, AcvId:{id}{single}");
        EquipmentCollectedEvent?.Invoke();
        PromotionChangedEvent?.Invoke();

        var diamonds = claims.DiamondTotal;
        if (diamonds < 1)
            return;

        var line = $"AD, ACR, val:{diamonds}, cur:{UserProperty.Diamond}, type:{claims.Type}, dataId:{id}{single}";
        if (claims.Count == 1)
        {
            ClientLogging.Instance.Send(line, ClientLoggingType.AD_Give_Achievement_Reward, id, subId, diamonds);
            return;
        }

        ClientLogging.Instance.Send(line);
        ReportClaims(claims);
    }

    /// <summary>Claims all completed steps of one achievement type.</summary>
    public void GiveAllAchievementReward(AchievementType type)
    {
        BeginQuestDay();
        var claims = new Claims();
        foreach (var id in commonData.GetAchievementDatas().Keys)
        {
            if (FirstStep(id)?.Type == type && propStorage.GetAchievement(id) is { } row)
                Claim(row, int.MaxValue, claims, checkDraws: false);
        }

        GiveTogether(claims.Rewards, reward =>
            $"AG, ACR, dataId:{reward.DataId}, val:{reward.Value}, cur:{GetItemCount(reward.DataId)}, type:{type}");
        var diamonds = claims.DiamondTotal;
        if (diamonds < 1)
            return;

        ClientLogging.Instance.Send($"AD, ACR, val:{diamonds}, cur:{UserProperty.Diamond}, type:{type}");
        ReportClaims(claims);
    }

    /// <summary>Null for an achievement that the tables don't have.</summary>
    AchievementData? FirstStep(int achievementId)
    {
        if (commonData.GetAchievementDatas().TryGetValue(achievementId, out var steps))
        {
            foreach (var step in steps.Values)
                return step;
        }

        return null;
    }

    bool IsCompleted(AchievementDataId id) => propStorage.GetAchievement((int)id) is { Finished: not NotYet };

    /// <summary>Adds the quest's row. A quest with a preceding one takes over its count; null until that one is completed.</summary>
    AchievementProperty? StartQuest(AchievementData first, int count)
    {
        if (first.PrecedingQuest > 0)
        {
            if (propStorage.GetAchievement(first.PrecedingQuest) is not { Finished: not NotYet } preceding)
                return null;
            count = preceding.RepeatCount;
        }

        // The hero starts at level 1, which the level passes count.
        if (first.Id is >= (int)AchievementDataId.PASS_LEVEL_1_FREE and <= (int)AchievementDataId.PASS_LEVEL_10_PAID)
            count++;
        return AddAchievement(first.Id, first.SubId, count);
    }

    AchievementProperty AddAchievement(int id, int step, int count, byte state = NotYet)
    {
        var row = new AchievementProperty
        {
            UserNo = UserNo,
            Id = id,
            SubId = step,
            RepeatCount = count,
            Finished = state,
            ResetTime = DataServer.Instance.GetServerTime(),
        };
        propStorage.AddAchievement(row);
        return row;
    }

    void Complete(AchievementProperty row, AchievementType type)
    {
        if (type == AchievementType.ACHIEVEMENT_TUTORIAL_QUEST && row.Finished != Completed)
            Say("TEXT_QUEST_FINISHED");
        propStorage.UpdateAchievementReward(row.Id, Completed, DataServer.Instance.GetServerTime());
        if (type != AchievementType.ACHIEVEMENT_TITLE)
            return;

        // Titles are claimed automatically.
        GiveAchievementReward(row.Id, 1);
        CharacterTitleLevelChangedEvent?.Invoke();
        if (row.Finished == Completed)
            DoQuest(row.Id, 0);
    }

    void Claim(AchievementProperty row, int most, Claims claims, bool checkDraws)
    {
        for (var i = 0; i < most && row.Finished == Completed; i++)
        {
            if (commonData.GetAchievementData(row.Id, row.SubId) is not { } step)
                return;

            propStorage.UpdateAchievementReward(row.Id, GoOn(row, step), DataServer.Instance.GetServerTime());
            claims.Count++;
            claims.Type = step.Type;
            if (step.Reward is { ItemType: not ItemType.NONE, Value: > 0 } reward)
                Merge(claims.Rewards, reward.ItemType, reward.DataId, reward.Value);
            if (step.Reward is { ItemType: ItemType.DIAMOND, Value: >= 1 } diamonds)
                claims.Diamonds.Add(new() { Id = step.Id, SubId = step.SubId, Value = (long)diamonds.Value });
            if (checkDraws && step.Type == AchievementType.ACHIEVEMENT_DRAW_REWARD)
                CheckEquipmentDrawAchievement();
        }
    }

    /// <summary>Starts the next round or step after a claim, and returns the achievement's new state.</summary>
    byte GoOn(AchievementProperty row, AchievementData step)
    {
        if (step.SubId == 0)
        {
            if (step.Type != AchievementType.ACHIEVEMENT_REPEAT || step.RepeatCount < 1)
                return Finished;

            propStorage.UpdateAchievementRepeatCount(row.Id, Math.Max(0, row.RepeatCount - step.RepeatCount));
            propStorage.SetAchievementDataChanged();
            return row.RepeatCount >= step.RepeatCount ? Completed : NotYet;
        }

        if (commonData.GetAchievementData(row.Id, step.SubId + 1) is not { } next)
            return Finished;

        propStorage.UpdateAchievementSubId(row.Id, next.SubId);
        return row.RepeatCount >= next.RepeatCount ? Completed : NotYet;
    }

    static void ReportClaims(Claims claims)
    {
        foreach (var part in claims.Diamonds.Chunk(MostReported))
            SendPacket.Server.AchievementAllReq([.. part]);
    }
}
