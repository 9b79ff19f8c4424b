using Ostrel;
using MemberInfo = GameStruct.GuildMemberListNotifyPacket.GuildMemberInfo;

namespace Kestrune;

/// <summary>
/// What the server has told of the player's guild, and of those that they could join. Screens read it and send their requests; nothing
/// here changes before the answer.
/// </summary>
public sealed partial class Guild : SingletonObject<Guild>
{
    /// <summary>What a list of members means.</summary>
    const byte IsWhole = 1, HaveJoined = 2, HaveLeft = 3, HaveChanged = 4;

    /// <summary>The answer to an application that let the player in at once.</summary>
    const byte IsMember = 2;

    /// <summary>After every message that changed anything here.</summary>
    public static event Action? GuildChangedEvent;

    /// <summary>All zero and empty while the player has no guild; it stays the same object while they are in one.</summary>
    public GuildProperty GuildProp { get; private set; } = Nothing();

    /// <summary>The leader first, the plain members last.</summary>
    public List<MemberInfo> MemberList { get; } = [];

    /// <summary>Who wants to join. Only those who may decide it are told.</summary>
    public List<GuildAdmissionWaitingListNotifyPacket.GuildAdmissionWaitingInfo> AdmissionWaitingList { get; } = [];

    /// <summary>The guilds that want the player.</summary>
    public List<GuildInvitationListNotifyPacket.GuildInvitationInfo> InvitationList { get; } = [];

    /// <summary>A page of guilds to join, or the one that was searched for.</summary>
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

    /// <summary>Whoever may invite, admit and write the notice.</summary>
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
                RemoveApplicant(userNo);
                break;
            case AcceptGuildAdmissionNotifyPacket { UserNo: var userNo }:
                RemoveApplicant(userNo);
                break;
            case RefuseGuildAdmissionResPacket { UserNo: var userNo }:
                RemoveApplicant(userNo);
                break;
            case RefuseGuildAdmissionNotifyPacket { UserNo: var userNo }:
                RemoveApplicant(userNo);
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

    /// <summary>The founder pays when the guild is there.</summary>
    void Found(GuildProperty guild)
    {
        var before = State.UserProp.Diamond;
        Player.Instance.UpdateMoney(0, -CreationCost);
        Enter(guild.GuildNo);
        GuildProp = guild;
        Player.Instance.ReportSpending("GC", before);
    }

    // Those who asked to join the last guild can't be answered from the next.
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
        buffs.Clear();
        // Their tab is closed now, and with it the only way to read them.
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
                RemoveFirst(MemberList, member => member.MemberProp.UserNo == told.MemberProp.UserNo);
            else if (reason == HaveChanged && GetMember(told.MemberProp.UserNo) is { } own)
                (own.MemberProp, own.LeagueId, own.UserName) = (told.MemberProp, told.LeagueId, told.UserName);
        }

        // Among equals nobody changes places from one notice to the next.
        MemberList.Sort(static (one, other) =>
            (one.MemberProp.Grade, one.MemberProp.RegistrationDate, one.MemberProp.UserNo).CompareTo(
            (other.MemberProp.Grade, other.MemberProp.RegistrationDate, other.MemberProp.UserNo)));
    }

    void Recommend(List<GuildRecommendationInfo> guilds)
    {
        RecommendedGuildList.Clear();
        RecommendedGuildList.AddRange(guilds);
    }

    void RemoveApplicant(long userNo) => RemoveFirst(AdmissionWaitingList, applicant => applicant.Prop.UserNo == userNo);

    static void RemoveFirst<T>(List<T> list, Predicate<T> match)
    {
        if (list.FindIndex(match) is >= 0 and var index)
            list.RemoveAt(index);
    }
}
