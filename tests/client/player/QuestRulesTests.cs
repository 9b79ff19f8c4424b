using GameStruct;
using Kestrune;
using static GameStruct.AchievementDataId;

namespace Tests.Client;

public sealed class QuestRulesTests : RulesTest
{
    readonly RichPlayer rich;

    public QuestRulesTests(RichPlayer rich)
    {
        this.rich = rich;
        rich.Begin();
    }

    [Fact]
    public void A_repeated_quest_is_claimed_round_by_round()
    {
        var quest = Data.GetAchievementData((int)REPEAT_LEAGUE_MATCH_WIN, 0)!;
        var before = Player.UserProperty.Diamond;
        Player.DoQuest(quest.Id, quest.RepeatCount * 5 / 2);
        Storage.ResetDataChanged(PropertySyncType.ACHIEVEMENT);
        Player.GiveAchievementReward(quest.Id, 1);
        Assert.Equal((quest.RepeatCount * 3 / 2, 1), State(quest.Id));
        Assert.True(Storage.DataChanged(PropertySyncType.ACHIEVEMENT));
        Player.GiveAllAchievementReward(AchievementType.ACHIEVEMENT_REPEAT);
        Assert.Equal((quest.RepeatCount / 2, 0), State(quest.Id));
        Assert.Equal(before + 2 * (long)quest.Reward.Value, Player.UserProperty.Diamond);
    }

    [Fact]
    public void Steps_are_claimed_one_after_the_other_until_one_is_not_reached()
    {
        var steps = Data.GetAchievementDatas((int)AD_BUFF_GOLD);
        Player.DoQuest(AD_BUFF_GOLD, steps[1].RepeatCount);
        Player.GiveAchievementReward((int)AD_BUFF_GOLD, 5);

        var row = Storage.GetAchievement((int)AD_BUFF_GOLD)!;
        Assert.Equal((steps[2].SubId, 0, steps[1].RepeatCount), (row.SubId, row.Finished, row.RepeatCount));
    }

    [Fact]
    public void The_last_daily_quest_completes_the_day_and_nothing_counts_twice()
    {
        for (var id = DAILY_PLAY_TIME; id <= DAILY_SHOW_ADS; id++)
        {
            Assert.Null(Storage.GetAchievement((int)DAILY_ALL_CLEAR));
            Player.DoQuest(id, 100_000);
        }

        Player.DoQuest(DAILY_PLAY_TIME, 1);
        Assert.Equal((100_000, 1), State((int)DAILY_PLAY_TIME));
        Assert.Equal((1, 1), State((int)DAILY_ALL_CLEAR));
    }

    /// <summary>The periodic check for a new day does not run between these actions, so the quest itself must notice midnight.</summary>
    [Theory]
    [InlineData((int)PASS_DAILY_LEAGUE_MATCH_WIN_FREE)]
    [InlineData((int)DAILY_LEAGUE_MATCH_WIN)]
    public void What_is_done_after_midnight_counts_for_the_new_day(int quest)
    {
        rich.Clock.Now += TimeSpan.FromHours(12) - TimeSpan.FromSeconds(0.5);
        Player.DoQuest(quest, 1_000);
        Assert.Equal((1_000, 1), State(quest));
        rich.Clock.Now += TimeSpan.FromSeconds(1);
        Player.DoQuest(quest, 1);
        Assert.Equal((1, 0), State(quest));

        Player.DoQuest(quest, 1_000);
        rich.Clock.Now += TimeSpan.FromDays(1);
        var diamonds = Player.UserProperty.Diamond;
        Player.GiveAchievementReward(quest, 1);
        Assert.Equal((0, 0), State(quest));
        Assert.Equal(diamonds, Player.UserProperty.Diamond);
    }

    [Fact]
    public void The_newcomers_line_leads_from_quest_to_quest()
    {
        Assert.Equal(TUTORIAL_LEVEL_STR, Player.GetCurrentTutorialQuestId());
        Assert.False(Player.GetTutorialQuestReward());
        Player.DoQuest(TUTORIAL_LEVEL_STR, 100);
        Assert.True(Player.GetTutorialQuestReward());
        Assert.Equal(TUTORIAL_LEVEL_HP, Player.GetCurrentTutorialQuestId());
        Assert.False(Player.IsTutorialQuestFinished());
    }

    [Fact]
    public void Attendance_pays_once_a_day_and_the_book_begins_again()
    {
        var (first, second) = (Data.GetAttendanceData(1)!, Data.GetAttendanceData(2)!);
        Assert.NotEqual(first, second);
        Player.GiveAttendanceReward();
        Player.GiveAttendanceReward();
        Assert.Equal(1, Player.UserProperty.AttendanceDay);

        rich.Clock.Now += TimeSpan.FromHours(11.99);
        Assert.False(Player.IsAttendanceAvailable());
        rich.Clock.Now += TimeSpan.FromHours(0.01);
        Assert.True(Player.IsAttendanceAvailable());
        Player.UserProperty.AttendanceDay = (byte)Data.GetAttendanceDataSize();
        Player.GiveAttendanceReward();
        Assert.Equal(1, Player.UserProperty.AttendanceDay);
    }

    [Fact]
    public void Free_uses_are_refilled_at_their_hour()
    {
        var quota = Storage.GetContentQuota(ContentQuotaType.ADS_BUFF, 3)!;
        var full = quota.Value;
        for (var i = 0; i <= full; i++)
            Player.ApplyAdBuff(3);
        Assert.Equal(0, quota.Value);
        Assert.Equal(Data.GetAdBuffData(3).Duration, (Storage.GetItem(ItemType.ADS_BUFF, 3)!.Expired - rich.Clock.Now.DateTime).TotalMinutes, 3);
        Assert.Equal(1 + Data.GetAdBuffData(3).BaseValue / 100, Player.AbilityOpt.GoldRewardUp, 4);

        rich.Clock.Now += TimeSpan.FromHours(11.99);
        Player.checkContentQuotaExpiredTime();
        Assert.Equal(0, quota.Value);
        rich.Clock.Now += TimeSpan.FromHours(0.02);
        Player.checkContentQuotaExpiredTime();
        Assert.Equal((full, new DateTime(2026, 5, 5)), (quota.Value, quota.ChargingTime.Date));
    }

    [Fact]
    public void The_hour_of_the_next_refill_is_right_when_summer_time_has_begun_since_the_last_one()
    {
        var begins = TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), 5, 5);
        var ends = TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 3, 0, 0), 10, 25);
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1), begins, ends);
        rich.Clock.Now += TimeSpan.FromDays(1);
        rich.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(1), null, null, null, [summer]);
        var hour = new Quota(ContentQuotaType.DUEL_FREE_ENTRANCE).RefillTime;
        rich.Clock.Zone = TimeZoneInfo.Utc;
        Assert.Equal("2:00", hour);
    }

    static (int Count, int Finished) State(int id) => (Storage.GetAchievement(id)!.RepeatCount, Storage.GetAchievement(id)!.Finished);
}
