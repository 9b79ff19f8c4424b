using static PROTOCOL;

namespace GameStruct;

[Serializable]
public sealed class GuildRecommendationInfo
{
    public GuildProperty Prop;
    public int CurrentMemberCount;
    public string GuildLeaderName;
}

[Serializable, Message(GET_GUILD_RECOMMENDATION_REQ)]
public struct GetGuildRecommendationReqPacket
{
    public int LastIndex; // NextIndex of the previous page, 0 at first
}

[Serializable, Message(GET_GUILD_RECOMMENDATION_RES)]
public struct GetGuildRecommendationResPacket { public int NextIndex; public List<GuildRecommendationInfo> InfoList; }

[Serializable, Message(GET_GUILD_RECOMMENDATION_FAIL)]
public struct GetGuildRecommendationFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(SEARCH_GUILD_REQ)]
public struct SearchGuildReqPacket { public string GuildName; }

[Serializable, Message(SEARCH_GUILD_RES)]
public struct SearchGuildResPacket { public GuildRecommendationInfo GuildInfo; }

[Serializable, Message(SEARCH_GUILD_FAIL)]
public struct SearchGuildFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(APPLY_GUILD_REQ)]
public struct ApplyGuildReqPacket
{
    public long GuildNo;
    public byte HasInvitation; // 1 when it answers an invitation
}

[Serializable, Message(APPLY_GUILD_RES)]
public struct ApplyGuildResPacket
{
    public long GuildNo;
    public byte State; // 2: joined at once; else the guild decides
}

[Serializable, Message(APPLY_GUILD_FAIL)]
public struct ApplyGuildFailPacket { public PACKET_RESULT Result; }

/// <summary>Added to the client's list, which is not replaced.</summary>
[Serializable, Message(GUILD_ADMISSION_WAITING_LIST_NOTIFY)]
public struct GuildAdmissionWaitingListNotifyPacket
{
    public List<GuildAdmissionWaitingInfo> MemberList;

    [Serializable]
    public sealed class GuildAdmissionWaitingInfo
    {
        public int League, Level;
        public string UserName;
        public GuildWaitingMemberProperty Prop;
    }
}

[Serializable, Message(ACCEPT_GUILD_ADMISSION_REQ)]
public struct AcceptGuildAdmissionReqPacket { public long UserNo; }

[Serializable, Message(ACCEPT_GUILD_ADMISSION_RES)]
public struct AcceptGuildAdmissionResPacket { public long UserNo; }

[Serializable, Message(ACCEPT_GUILD_ADMISSION_FAIL)]
public struct AcceptGuildAdmissionFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(ACCEPT_GUILD_ADMISSION_NOTIFY)]
public struct AcceptGuildAdmissionNotifyPacket { public long UserNo; }

[Serializable, Message(REFUSE_GUILD_ADMISSION_REQ)]
public struct RefuseGuildAdmissionReqPacket { public long UserNo; }

[Serializable, Message(REFUSE_GUILD_ADMISSION_RES)]
public struct RefuseGuildAdmissionResPacket { public long UserNo; }

[Serializable, Message(REFUSE_GUILD_ADMISSION_FAIL)]
public struct RefuseGuildAdmissionFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(REFUSE_GUILD_ADMISSION_NOTIFY)]
public struct RefuseGuildAdmissionNotifyPacket { public long UserNo; }

/// <summary>Added to the client's list, which is not replaced.</summary>
[Serializable, Message(GUILD_INVITATION_LIST_NOTIFY)]
public struct GuildInvitationListNotifyPacket
{
    public List<GuildInvitationInfo> InfoList;

    [Serializable]
    public sealed class GuildInvitationInfo
    {
        public GuildInvitationProperty Prop;
        public short EmblemId;
        public string GuildName;
    }
}

[Serializable, Message(INVITE_GUILD_REQ)]
public struct InviteGuildReqPacket { public string UserName; }

[Serializable, Message(INVITE_GUILD_FAIL)]
public struct InviteGuildFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(REFUSE_GUILD_INVITATION_REQ)]
public struct RefuseGuildInvitationReqPacket { public long GuildNo; }

[Serializable, Message(REFUSE_GUILD_INVITATION_RES)]
public struct RefuseGuildInvitationResPacket { public long GuildNo; }

[Serializable, Message(REFUSE_GUILD_INVITATION_FAIL)]
public struct RefuseGuildInvitationFailPacket { public PACKET_RESULT Result; }
