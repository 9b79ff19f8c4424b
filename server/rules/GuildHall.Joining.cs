using GameStruct;
using Server.Store;
using static PACKET_RESULT;

namespace Server.Rules;

/// <summary>Founding guilds, finding them and joining them.</summary>
sealed partial class GuildHall
{
    const int PageLength = 10, MostApplications = 5;

    /// <summary>Results of an application: it waits for an answer, or the player has joined at once.</summary>
    const byte Waits = 1, IsMember = 2;

    /// <summary>How long players have to wait after leaving a guild before they can join or found another.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromDays(1);

    /// <summary>How long an application counts for the limit. The managers may never come back, and the player can't withdraw it.</summary>
    static readonly TimeSpan CountsFor = TimeSpan.FromDays(3);

    public PACKET_RESULT Found(Player player, CreateGuildReqPacket request)
    {
        var account = player.Account;
        var (name, introduction) = (PlainText.Of(request.GuildName), PlainText.Of(request.Introduction));
        if (guilds.GuildOf(account.UserNo) > 0)
            return CREATE_GUILD_FAIL_GUILD_ALREADY_JOINED;
        if (MustWait(account.UserNo))
            return CREATE_GUILD_FAIL_REJOINED_TIME_LIMIT;
        if (name.Length is < GuildProperty.ShortestName or > GuildProperty.LongestName || world.Data.IsInsultText(name))
            return CREATE_GUILD_FAIL_INVALID_GUILD_NAME;
        if (guilds.IsTaken(name))
            return CREATE_GUILD_FAIL_DUPLICATED_GUILD_NAME;
        if (introduction.Length > GuildProperty.LongestIntroduction || world.Data.IsInsultText(introduction))
            return CREATE_GUILD_FAIL_INVALID_NOTICE;
        if (!IsChoice(request.EmblemId, request.OpenType, request.JoinType))
            return INVALID_PARAMETER;
        // The client deducts the price when it receives the new guild.
        if (account.User.Diamond < (long)world.Data.GetRuleServer("GUILD_CREATION_COST"))
            return CREATE_GUILD_FAIL_COST_NOT_ENOUGH;

        Open(account.UserNo, new()
        {
            GuildName = name,
            GuildLevel = 1,
            EmblemId = request.EmblemId,
            OpenType = request.OpenType,
            JoinType = request.JoinType,
            Introduction = introduction,
            Notice = "",
        });
        return SUCCESS;
    }

    public void Open(long leader, GuildProperty guild)
    {
        (guild.ServerNo, guild.LeaderUserNo, guild.Created) = (1, leader, world.Now);
        guilds.Create(guild);
        world.PlayerOf(leader)?.Send(new CreateGuildResPacket { GuildProp = guild });
        Admit(leader, guild, GuildMemberGrade.LEADER);
    }

    public PACKET_RESULT Recommend(Player player, GetGuildRecommendationReqPacket request)
    {
        var page = guilds.Public(request.LastIndex, PageLength + 1);
        var isLast = page.Count <= PageLength;
        if (!isLast)
            page.RemoveAt(PageLength);
        player.Send(new GetGuildRecommendationResPacket { NextIndex = isLast ? 0 : (int)page[^1].GuildNo, InfoList = page.ConvertAll(ForStrangers) });
        return SUCCESS;
    }

    public PACKET_RESULT Search(Player player, SearchGuildReqPacket request)
    {
        if (guilds.FindByName(PlainText.Of(request.GuildName)) is not { } guild)
            return SEARCH_GUILD_FAIL_NO_GUILD;
        player.Send(new SearchGuildResPacket { GuildInfo = ForStrangers(guild) });
        return SUCCESS;
    }

    public PACKET_RESULT Apply(Player player, ApplyGuildReqPacket request)
    {
        var userNo = player.Account.UserNo;
        if (guilds.GuildOf(userNo) > 0)
            return APPLY_GUILD_FAIL_GUILD_ALREADY_JOINED;
        if (MustWait(userNo))
            return APPLY_GUILD_FAIL_REJOINED_TIME_LIMIT;
        if (guilds.Find(request.GuildNo) is not { } guild)
            return INVALID_PARAMETER;
        if (IsFull(guild))
            return APPLY_GUILD_FAIL_GUILD_MEMBER_FULL;

        var isInvited = guilds.LettersWith(GuildLetter.Invitation, userNo).Exists(letter => letter.GuildNo == guild.GuildNo);
        if (!isInvited && (request.HasInvitation != 0 || (GuildOpenType)guild.OpenType == GuildOpenType.OPEN_PRIVATE))
            return APPLY_GUILD_FAIL_NO_INVITED_USER;
        if (isInvited || (GuildJoinType)guild.JoinType == GuildJoinType.JOIN_FREE)
        {
            player.Send(new ApplyGuildResPacket { GuildNo = guild.GuildNo, State = IsMember });
            Admit(userNo, guild);
            return SUCCESS;
        }

        var applications = guilds.LettersWith(GuildLetter.Application, userNo);
        if (applications.Exists(letter => letter.GuildNo == guild.GuildNo))
            return APPLY_GUILD_FAIL_ALREADY_IN_WAITING_LIST;
        if (applications.Count(letter => letter.Sent + CountsFor > world.Now) >= MostApplications)
            return APPLY_GUILD_FAIL_APPLYING_COUNT_EXCEEDED;

        guilds.Send(GuildLetter.Application, guild.GuildNo, userNo, world.Now);
        foreach (var manager in Managers(guild.GuildNo))
            manager.Send(new GuildAdmissionWaitingListNotifyPacket { MemberList = [Applicant(guild.GuildNo, userNo, world.Now)!] });
        player.Send(new ApplyGuildResPacket { GuildNo = guild.GuildNo, State = Waits });
        return SUCCESS;
    }

    public PACKET_RESULT Accept(Player player, AcceptGuildAdmissionReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { } seat)
            return ACCEPT_GUILD_ADMISSION_FAIL_NOT_GUILD_MEMBER;
        if (!seat.IsManager)
            return ACCEPT_GUILD_ADMISSION_FAIL_NO_AUTHORITY;
        if (guilds.GuildOf(request.UserNo) > 0)
            return ACCEPT_GUILD_ADMISSION_FAIL_GUILD_ALREADY_JOINED;
        if (!HasApplied(request.UserNo, seat.Guild))
            return ACCEPT_GUILD_ADMISSION_FAIL_NOT_IN_WAITING_LIST;
        if (IsFull(seat.Guild))
            return ACCEPT_GUILD_ADMISSION_FAIL_GUILD_MEMBER_FULL;

        player.Send(new AcceptGuildAdmissionResPacket { UserNo = request.UserNo });
        EndApplication(seat.Guild.GuildNo, request.UserNo, player, isAccepted: true);
        Admit(request.UserNo, seat.Guild);
        return SUCCESS;
    }

    /// <summary>Answers an application to a guild that is led by a bot: accepts it if there is room.</summary>
    public void Answer(long guildNo, long userNo)
    {
        if (guilds.Find(guildNo) is not { } guild)
            return;

        var isAccepted = !IsFull(guild);
        EndApplication(guildNo, userNo, isAccepted: isAccepted);
        if (isAccepted)
            Admit(userNo, guild);
    }

    public PACKET_RESULT Refuse(Player player, RefuseGuildAdmissionReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { IsManager: true } seat)
            return REFUSE_GUILD_ADMISSION_FAIL_NO_AUTHORITY;
        if (!HasApplied(request.UserNo, seat.Guild))
            return REFUSE_GUILD_ADMISSION_FAIL_NOT_IN_WAITING_LIST;

        player.Send(new RefuseGuildAdmissionResPacket { UserNo = request.UserNo });
        EndApplication(seat.Guild.GuildNo, request.UserNo, player);
        return SUCCESS;
    }

    public PACKET_RESULT Invite(Player player, InviteGuildReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { } seat)
            return INVITE_GUILD_FAIL_NOT_GUILD_MEMBER;
        if (!seat.IsManager)
            return INVITE_GUILD_FAIL_NO_AUTHORITY;
        if (IsFull(seat.Guild))
            return INVITE_GUILD_FAIL_GUILD_MEMBER_FULL;
        if (world.Accounts.FindByName(PlainText.Of(request.UserName)) is not { } userNo)
            return INVITE_GUILD_FAIL_INVALID_USER_NAME;
        if (guilds.GuildOf(userNo) > 0)
            return INVITE_GUILD_FAIL_GUILD_ALREADY_JOINED;
        if (HasApplied(userNo, seat.Guild))
            return INVITE_GUILD_FAIL_ALREADY_IN_WAITING_LIST;
        if (guilds.LettersWith(GuildLetter.Invitation, userNo).Exists(letter => letter.GuildNo == seat.Guild.GuildNo))
            return INVITE_GUILD_FAIL_ALREADY_INVITED;

        guilds.Send(GuildLetter.Invitation, seat.Guild.GuildNo, userNo, world.Now);
        world.PlayerOf(userNo)?.Send(new GuildInvitationListNotifyPacket { InfoList = [Invitation(userNo, seat.Guild.GuildNo, world.Now)!] });
        player.Send(PROTOCOL.INVITE_GUILD_RES);
        return SUCCESS;
    }

    public PACKET_RESULT RefuseInvitation(Player player, RefuseGuildInvitationReqPacket request)
    {
        if (guilds.GuildOf(player.Account.UserNo) > 0)
            return REFUSE_GUILD_INVITATION_FAIL_GUILD_ALREADY_JOINED;
        EndInvitation(request.GuildNo, player.Account.UserNo);
        return SUCCESS;
    }

    bool HasApplied(long userNo, GuildProperty guild) =>
        guilds.LettersWith(GuildLetter.Application, userNo).Exists(letter => letter.GuildNo == guild.GuildNo);

    bool MustWait(long userNo) => guilds.MemberRow(userNo) is { WithdrawalDate: var left } &&
        left + Pause > world.Now && !GameUtil.IsFromFuture(left, world.Now);

    bool IsChoice(short emblem, byte openType, byte joinType) => world.Data.GetGuildEmblemData(emblem) != null &&
        Enum.IsDefined((GuildOpenType)openType) && Enum.IsDefined((GuildJoinType)joinType);

    // The notice is only for members.
    GuildRecommendationInfo ForStrangers(GuildProperty guild)
    {
        guild.Notice = "";
        var members = guilds.MembersOf(guild.GuildNo);
        return new()
        {
            Prop = guild,
            CurrentMemberCount = members.Count,
            GuildLeaderName = members.Find(member => member.Row.UserNo == guild.LeaderUserNo)?.Name ?? "",
        };
    }
}
