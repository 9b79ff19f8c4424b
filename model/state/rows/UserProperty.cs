/// <summary>The general data of an account.</summary>
[Serializable]
public sealed class UserProperty
{
    public long UserNo;
    public string UserId, UserName;
    public short ServerLevel;
    public int ServerNo;
    public double Gold;
    public long Diamond;
    public int CurrentLeagueNo, CurrentStageNo, MaxStageNo;
    public long GuildNo;
    public DateTime Created, LastLogin, LastLogout;
    public DateTime LastUpdated; // the last local save, in server time
    public DateTime BlockTime;
    public byte BlockReason; // BlockReasonType
    public long PlayTime;
    public byte MarketType;
    public string CountryCode;
    public byte LanguageCode; // Language
    public DateTime AttendanceUpdated;
    public byte AttendanceDay, WeeklyAttendanceDay;
    public DateTime FollowerQuestUpdated;
    public byte TattooPage, AdvancedTattooPage, AssistOptionPage, BaguaPage, ActionSkillDeckIndex;
    public double BattlePower;
    public byte ForceSync; // not 0: at login the server's copy wins over the local one
    public byte UserAgreement, Deletion;

    public override string ToString() =>
        $"ServerLevel:{ServerLevel}, ServerNo:{ServerNo}, Gold:{Gold}, Dia:{Diamond}, PlayTime:{PlayTime}, " +
        $"AttendanceDay:{AttendanceDay}, WeeklyAttendanceDay:{WeeklyAttendanceDay}, LastUpdated:{LastUpdated}, " +
        $"BlockReason:{BlockReason}";
}
