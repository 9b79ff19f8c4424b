[Serializable]
public sealed class GuildProperty
{
    /// <summary>Limits for the texts that players enter. Both the client and the server check them.</summary>
    public const int ShortestName = 2, LongestName = 15, LongestIntroduction = 80;

    public long GuildNo;
    public string GuildName;
    public byte GuildLevel;
    public int ServerNo;
    public long LeaderUserNo;
    public short EmblemId;
    public byte OpenType; // GuildOpenType
    public byte JoinType; // GuildJoinType
    public long GuildContribution, GuildFunds;
    public string Introduction, Notice;
    public DateTime Created;
}

[Serializable]
public sealed class GuildMemberProperty
{
    public long UserNo, GuildNo;
    public byte Grade; // GuildMemberGrade
    public long Contribution;
    public DateTime RegistrationDate, AttendanceDate, WithdrawalDate;
}

/// <summary>An application to a guild.</summary>
[Serializable]
public sealed class GuildWaitingMemberProperty
{
    public long UserNo, GuildNo;
    public byte State;
    public DateTime RegistrationDate;
}

[Serializable]
public sealed class GuildInvitationProperty
{
    public long UserNo, GuildNo;
    public DateTime InvitedDate;
}

[Serializable]
public sealed class GuildBuffProperty
{
    public long GuildNo;
    public short DataId;
    public DateTime BuffExpiredTime;
}
