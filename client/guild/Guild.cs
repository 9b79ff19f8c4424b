using Ostrel;
using MemberInfo = GameStruct.GuildMemberListNotifyPacket.GuildMemberInfo;

namespace Kestrune;

/// <summary>
/// The player's guild and the guilds that they could join, as the server has reported them. Screens read this data and send requests;
/// it changes only when the server answers.
/// </summary>
public sealed partial class Guild : SingletonObject<Guild>
{
    /// <summary>The reasons for which the server sends a list of members.</summary>
    const byte IsWhole = 1, HaveJoined = 2, HaveLeft = 3, HaveChanged = 4;

    /// <summary>The state of an application that was accepted at once.</summary>
    const byte IsMember = 2;

    /// <summary>Raised whenever data of this class may have changed.</summary>
    public static event Action? GuildChangedEvent;

    /// <summary>All values are zero or empty while the player has no guild. The object stays the same while they are in one.</summary>
    public GuildProperty GuildProp { get; private set; } = Nothing();

    /// <summary>The leader first, the plain members last.</summary>
    public List<MemberInfo> MemberList { get; } = [];

    /// <summary>The players who have applied to join. Only managers of the guild receive them.</summary>
    public List<GuildAdmissionWaitingListNotifyPacket.GuildAdmissionWaitingInfo> AdmissionWaitingList { get; } = [];

    /// <summary>The guilds that have invited the player.</summary>
    public List<GuildInvitationListNotifyPacket.GuildInvitationInfo> InvitationList { get; } = [];

    /// <summary>A page of guilds to join, or the guild found by a search.</summary>
    public List<GuildRecommendationInfo> RecommendedGuildList { get; } = [];

    /// <summary>Where the next page begins.</summary>
    public int NextRecommendedIndex { get; private set; }

    static PropertyStorage State => Player.Instance.Storage;

    public override void PreInit() { }

    public override void Init()
    {
        Kestrune.ProcessPacket.RefusedEvent += OnRefused;
        IsInitialized = true;
    }

    public override void Release() => Kestrune.ProcessPacket.RefusedEvent -= OnRefused;

    public MemberInfo? GetLeader() => MemberList.Find(static member => GradeOf(member) == GuildMemberGrade.LEADER);

    public MemberInfo? GetMember(long userNo) => MemberList.Find(member => member.MemberProp.UserNo == userNo);

    public bool IsLeader(long userNo) => GetLeader()?.MemberProp.UserNo == userNo;

    /// <summary>Whether a member may invite and admit players and write the notice.</summary>
    public bool IsManager(long userNo) =>
        GetMember(userNo) is { } member && GradeOf(member) is GuildMemberGrade.LEADER or GuildMemberGrade.CO_LEADER;

    public static GuildMemberGrade GradeOf(MemberInfo member) => (GuildMemberGrade)member.MemberProp.Grade;

    public void ProcessPacket(CPacket msg)
    {
        var protocol = (PROTOCOL)msg.protocol_id;
        switch (MessageBodies.Read(msg))
        {
            case CreateGuildResPacket { GuildProp: { } founded }:
                Found(founded);
                break;
            case ApplyGuildResPacket { State: IsMember } joined:
                RemoveFirst(InvitationList, invitation => invitation.Prop.GuildNo == joined.GuildNo);
                Enter(joined.GuildNo);
                break;
            case GuildInfoNotifyPacket { GuildProp: { } guild }:
                Enter(guild.GuildNo);
                Take(guild);
                break;
            case GuildMemberListNotifyPacket { MemberList: { } members } news:
                TakeMembers(news.NotifyReason, members);
                break;
            case GuildAdmissionWaitingListNotifyPacket { MemberList: { } applicants }:
                AdmissionWaitingList.AddRange(applicants);
                break;
            case AcceptGuildAdmissionResPacket { UserNo: var userNo }:
                removeWaitingMember(userNo);
                break;
            case AcceptGuildAdmissionNotifyPacket { UserNo: var userNo }:
                removeWaitingMember(userNo);
                break;
            case RefuseGuildAdmissionResPacket { UserNo: var userNo }:
                removeWaitingMember(userNo);
                break;
            case RefuseGuildAdmissionNotifyPacket { UserNo: var userNo }:
                removeWaitingMember(userNo);
                break;
            case GuildInvitationListNotifyPacket { InfoList: { } invitations }:
                InvitationList.AddRange(invitations);
                break;
            case RefuseGuildInvitationResPacket refused:
                RemoveFirst(InvitationList, invitation => invitation.Prop.GuildNo == refused.GuildNo);
                break;
            case ChangeGuildNoticeResPacket { Notice: { } notice }:
                GuildProp.Notice = notice;
                break;
            case GetGuildRecommendationResPacket { InfoList: { } page } recommended:
                NextRecommendedIndex = recommended.NextIndex;
                Recommend(page);
                break;
            case SearchGuildResPacket { GuildInfo: { } found }:
                Recommend([found]);
                break;
            case GuildBuffNotifyPacket { BuffList: { } running }:
                TakeBuffs(running);
                break;
            case null when protocol is PROTOCOL.LEAVE_GUILD_RES or PROTOCOL.DISBAND_GUILD_RES or PROTOCOL.BANISH_GUILD_MEMBER_NOTIFY:
                Leave();
                break;
        }

        GuildChangedEvent?.Invoke();
    }

    static GuildProperty Nothing() => new() { GuildName = "", Introduction = "", Notice = "" };

    /// <summary>Takes the price of a new guild only now that the server has created it.</summary>
    void Found(GuildProperty guild)
    {
        var before = State.UserProp.Diamond;
        Player.Instance.UpdateMoney(0, -CreationCost);
        Enter(guild.GuildNo);
        GuildProp = guild;
        Player.Instance.ReportSpending("GC", before);
    }

    // Applications to the previous guild can't be answered from the new one.
    void Enter(long guildNo)
    {
        if (GuildProp.GuildNo != guildNo)
            AdmissionWaitingList.Clear();
        State.UpdateGuildNo(guildNo);
    }

    void Leave()
    {
        State.UpdateGuildNo(0);
        Take(Nothing());
        lock (buffListLock)
            buffList.Clear();
        // Unread guild messages are removed: without a guild, the player can't open their tab.
        Player.Instance.ClearChatList(ChatType.GUILD_CHAT);
    }

    void Take(GuildProperty guild)
    {
        var own = GuildProp;
        (own.GuildNo, own.GuildName, own.GuildLevel, own.ServerNo) = (guild.GuildNo, guild.GuildName, guild.GuildLevel, guild.ServerNo);
        (own.LeaderUserNo, own.EmblemId, own.OpenType, own.JoinType) = (guild.LeaderUserNo, guild.EmblemId, guild.OpenType, guild.JoinType);
        (own.GuildContribution, own.GuildFunds) = (guild.GuildContribution, guild.GuildFunds);
        (own.Introduction, own.Notice) = (guild.Introduction, guild.Notice);
    }

    void TakeMembers(byte reason, List<MemberInfo> members)
    {
        if (reason == IsWhole)
            MemberList.Clear();
        if (reason is IsWhole or HaveJoined)
            MemberList.AddRange(members);
        foreach (var told in members)
        {
            if (reason == HaveLeft)
                removeMember(told.MemberProp.UserNo);
            else if (reason == HaveChanged && GetMember(told.MemberProp.UserNo) is { } own)
                (own.MemberProp, own.LeagueId, own.UserName) = (told.MemberProp, told.LeagueId, told.UserName);
        }

        // The date and the number keep members of the same grade in a fixed order.
        MemberList.Sort(static (one, other) =>
            (one.MemberProp.Grade, one.MemberProp.RegistrationDate, one.MemberProp.UserNo).CompareTo(
            (other.MemberProp.Grade, other.MemberProp.RegistrationDate, other.MemberProp.UserNo)));
    }

    void Recommend(List<GuildRecommendationInfo> guilds)
    {
        RecommendedGuildList.Clear();
        RecommendedGuildList.AddRange(guilds);
    }

    void removeMember(long userNo) => RemoveFirst(MemberList, member => member.MemberProp.UserNo == userNo);

    void removeWaitingMember(long userNo) => RemoveFirst(AdmissionWaitingList, applicant => applicant.Prop.UserNo == userNo);

    static void RemoveFirst<T>(List<T> list, Predicate<T> match)
    {
        if (list.FindIndex(match) is >= 0 and var index)
            list.RemoveAt(index);
    }
}
