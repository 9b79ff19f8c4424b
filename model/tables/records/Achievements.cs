namespace GameStruct;

public struct ContentQuotaData
{
    [Column("type")] public ContentQuotaType Type;
    [Column("available")] public bool Available;
    [Column("sub_type")] public short SubType;
    [Column("hour")] public float ChargingHour;
    [Column("charging_value")] public float ChargingValue;

    /// <summary>The latest time at which the uses were due to be refilled, once a day at the charging hour.</summary>
    public readonly DateTime LastRefill(DateTime now)
    {
        var hours = now.Hour - Math.Max(0, ChargingHour);
        return now.AddHours(hours < 0 ? -hours - 24 : -hours).AddMinutes(-now.Minute).AddSeconds(-now.Second);
    }

    /// <summary>Whether a refill has become due since the last one.</summary>
    public readonly bool IsDue(DateTime charged, DateTime now) => LastRefill(now) > charged.AddSeconds(1) || GameUtil.IsFromFuture(charged, now);
}

public sealed class AchievementData
{
    [Column("id")] public int Id;
    [Column("sub_id")] public int SubId;
    [Column("preceding_id")] public int PrecedingQuest;
    [Column("available")] public bool Available;
    [Column("repeat_type")] public AchievementType Type;
    [Column("repeat_count")] public int RepeatCount;
    [Column("target_count")] public int TargetCount;
    [Column("reset_hour")] public float ResetHour;
    [Column("icon")] public string Icon = "";
    [Column("name_alias")] public string NameAlias = "";
    [Column("reward_type", "reward_id", "reward_value")] public RewardData Reward = new();
    [Column("google_achievement_id")] public string GoogleAchievementId = "";
}

public sealed class WeeklyAttendanceData
{
    [Column("day")] public int Day;
    [Column("reward_type", "reward_data_id", "reward_value", As = typeof(int))] public RewardData Reward = new();
}

public sealed class AttendanceData
{
    [Column("day")] public int Day;
    [Column("reward_type", "reward_data_id", "reward_value", As = typeof(int))] public RewardData Reward = new();
}
