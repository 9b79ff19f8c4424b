using static PROTOCOL;

namespace GameStruct;

[Serializable, Message(CREATE_GUILD_REQ)]
public struct CreateGuildReqPacket
{
    public string GuildName;
    public short EmblemId;
    public byte OpenType; // GuildOpenType
    public byte JoinType; // GuildJoinType
    public string Introduction;
}

[Serializable, Message(CREATE_GUILD_RES)]
public struct CreateGuildResPacket { public GuildProperty GuildProp; }

[Serializable, Message(CREATE_GUILD_FAIL)]
public struct CreateGuildFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(GUILD_INFO_NOTIFY)]
public struct GuildInfoNotifyPacket { public GuildProperty GuildProp; }

[Serializable, Message(GUILD_MEMBER_LIST_NOTIFY)]
public struct GuildMemberListNotifyPacket
{
    public byte NotifyReason; // 1 replaces the list, 2 adds, 3 removes, 4 updates
    public List<GuildMemberInfo> MemberList;

    [Serializable]
    public sealed class GuildMemberInfo
    {
        public GuildMemberProperty MemberProp;
        public string UserName;
        public int LeagueId;
    }
}

[Serializable, Message(LEAVE_GUILD_REQ)]
public struct LeaveGuildReqPacket;

[Serializable, Message(LEAVE_GUILD_FAIL)]
public struct LeaveGuildFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(DISBAND_GUILD_REQ)]
public struct DisbandGuildReqPacket;

[Serializable, Message(DISBAND_GUILD_FAIL)]
public struct DisbandGuildFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(BANISH_GUILD_MEMBER_REQ)]
public struct BanishGuildMemberReqPacket { public long UserNo; }

[Serializable, Message(BANISH_GUILD_MEMBER_FAIL)]
public struct BanishGuildMemberFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(UPDATE_GUILD_INFO_REQ)]
public struct UpdateGuildInfoReqPacket
{
    public short EmblemId;
    public byte OpenType; // GuildOpenType
    public byte JoinType; // GuildJoinType
    public string Introduction;
}

[Serializable, Message(UPDATE_GUILD_INFO_FAIL)]
public struct UpdateGuildInfoFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(CHANGE_GUILD_NOTICE_REQ)]
public struct ChangeGuildNoticeReqPacket { public string Notice; }

[Serializable, Message(CHANGE_GUILD_NOTICE_RES)]
public struct ChangeGuildNoticeResPacket { public string Notice; }

[Serializable, Message(CHANGE_GUILD_NOTICE_FAIL)]
public struct ChangeGuildNoticeFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(CHANGE_GUILD_MEMBER_GRADE_REQ)]
public struct ChangeGuildMemberGradeReqPacket
{
    public long TargetUserNo;
    public byte GradeToChange; // GuildMemberGrade
}

[Serializable, Message(CHANGE_GUILD_MEMBER_GRADE_RES)]
public struct ChangeGuildMemberGradeResPacket { public byte GradeToChange; }

[Serializable, Message(CHANGE_GUILD_MEMBER_GRADE_FAIL)]
public struct ChangeGuildMemberGradeFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(UPDATE_GUILD_ATTENDANCE_REQ)]
public struct UpdateGuildAttendanceReqPacket;

[Serializable, Message(PURCHASE_GUILD_BUFF_REQ)]
public struct PurchaseGuildBuffReqPacket { public short DataId; public bool UseGuildPoint; }

[Serializable, Message(PURCHASE_GUILD_BUFF_FAIL)]
public struct PurchaseGuildBuffFailPacket { public PACKET_RESULT Result; }

/// <summary>Replaces the client's list of buffs.</summary>
[Serializable, Message(GUILD_BUFF_NOTIFY)]
public struct GuildBuffNotifyPacket { public List<GuildBuffProperty> BuffList; }
