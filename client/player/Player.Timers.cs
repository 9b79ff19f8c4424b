using static GameStruct.AchievementDataId;

namespace Kestrune;

/// <summary>Periodic work: sending changes, counting play time, ending trainings and quests, and the daily reset.</summary>
public sealed partial class Player
{
    const float STORAGE_SYNC_INTERFAL = 10, PLAY_TIME_UPDATE_INTERFAL = 1;

    DateTime questDay;
    float propertySyncInterval, playTimeUpdateInterval;

    /// <summary>Sends all changes to the server in the next frame.</summary>
    public void ForceStorageSync() => propertySyncInterval += STORAGE_SYNC_INTERFAL;

    protected override void Frame()
    {
        if (!connectSuccessReceived)
            return;

        propertySyncInterval += Game.Time.Delta;
        if (propertySyncInterval >= STORAGE_SYNC_INTERFAL)
        {
            propertySyncInterval = 0;
            propStorage.SetAchievementDataChanged();
            propStorage.SendAll();
        }

        playTimeUpdateInterval += Game.Time.Delta;
        if (playTimeUpdateInterval >= PLAY_TIME_UPDATE_INTERFAL)
        {
            playTimeUpdateInterval -= PLAY_TIME_UPDATE_INTERFAL;
            CountSecond();
        }
    }

    void CountSecond()
    {
        playInfo.TotalTime += PLAY_TIME_UPDATE_INTERFAL;
        DoQuest(DAILY_PLAY_TIME, 1);
        DoQuest(PERMANENT_PLAY_TIME, 1);
        if (Rule("ENABLE_EVENT_ITEM_SHOP") >= 1)
        {
            DoQuest(EVENT_PLAY_TIME_1, 1);
            DoQuest(EVENT_PLAY_TIME_2, 1);
            DoQuest(EVENT_PLAY_TIME_3, 1);
            DoQuest(PASS_EVENT_PLAYTIME_FREE, 1);
            DoQuest(PASS_EVENT_PLAYTIME_PAID, 1);
        }

        checkCompletedTraining();
        checkCompletedFollowerQuest();
        checkFollowerQuestRefreshTime();
    }

    void checkCompletedTraining()
    {
        var now = DataServer.Instance.GetServerTime();
        foreach (var id in commonData.GetTrainingInfoDatas().Keys)
        {
            if (propStorage.GetTraining(id) is { Progress: not 0 } training && IsOver(training.Finished, TimeOf(training), now))
                CompleteTraining(id, 0, 0);
        }
    }

    /// <summary>Whether a timed task has ended. One started while the system clock was days ahead counts as ended.</summary>
    static bool IsOver(DateTime finished, TimeSpan length, DateTime now) => finished <= now || GameUtil.IsFromFuture(finished - length, now);

    void checkCompletedFollowerQuest()
    {
        var now = DataServer.Instance.GetServerTime();
        var completed = false;
        for (var i = 0; i < FollowerQuestSlots && propStorage.GetFollowerQuest(i) is { } quest; i++)
        {
            if (quest.Progress != (byte)FollowerQuestProgressState.ON_GOING ||
                !IsOver(quest.Finished, TimeSpan.FromMinutes(commonData.GetFollowerQuestData(quest.DataId)?.RequiredTime ?? 0), now))
                continue;

            propStorage.UpdateFollowerQuest(i, now, (byte)FollowerQuestProgressState.GET_REWARD);
            completed = true;
        }

        if (!completed)
            return;

        FollowerQuestCompletedEvent?.Invoke();
    }

    /// <summary>Makes sure that the daily reset has run. Call it before a quest is counted or claimed.</summary>
    void BeginQuestDay()
    {
        if (DataServer.Instance.GetServerTime().Date != questDay)
            checkAchievementResetTime();
    }

    /// <summary>The daily quests, and the pass for the day's wins, begin anew at midnight.</summary>
    public void checkAchievementResetTime()
    {
        var today = questDay = DataServer.Instance.GetServerTime().Date;
        var reset = false;
        foreach (var id in commonData.GetAchievementDatas().Keys)
        {
            if (FirstStep(id) is not { } first || (first.Type != AchievementType.ACHIEVEMENT_DAILY &&
                    id is not ((int)PASS_DAILY_LEAGUE_MATCH_WIN_FREE or (int)PASS_DAILY_LEAGUE_MATCH_WIN_PAID)) ||
                propStorage.GetAchievement(id) is not { } row || !GameUtil.WasBeforeToday(row.ResetTime, today))
                continue;

            propStorage.UpdateAchievementRepeatCount(id, 0);
            propStorage.UpdateAchievementReward(id, NotYet, today);
            propStorage.UpdateAchievementSubId(id, first.SubId);
            reset = true;
        }

        if (!reset)
            return;

        propStorage.BeginDayOfFights();
        DailyAchievementResetEvent?.Invoke();
    }
}
