using GameStruct;
using Server.Store;
using static GameStruct.GuildAdmissionWaitingListNotifyPacket;
using static GameStruct.GuildInvitationListNotifyPacket;
using static GameStruct.GuildMemberGrade;
using static GameStruct.GuildMemberListNotifyPacket;

namespace Server.Rules;

/// <summary>A guild and the row of one of its members.</summary>
sealed record GuildSeat(GuildProperty Guild, GuildMemberProperty Member)
{
    public bool IsLeader => (GuildMemberGrade)Member.Grade == LEADER;

    /// <summary>Managers may invite players, accept applications and change the notice.</summary>
    public bool IsManager => IsLeader || (GuildMemberGrade)Member.Grade == CO_LEADER;
}

/// <summary>The rules for guilds. Each change is sent once to every player whom it concerns.</summary>
sealed partial class GuildHall(World world)
{
    /// <summary>What the client does with a list of members: replace its own, or add, remove or update members.</summary>
    enum News : byte { Whole = 1, Joined, Left, Changed }

    /// <summary>The most applicants that are sent to a manager, the oldest first. A single client could create thousands.</summary>
    const int MostWaiting = 100;

    readonly Guilds guilds = world.Guilds;

    /// <summary>
    /// Replaces the damaged row of a member, and takes a player out of a damaged guild: its members can't leave it, and so could never join another.
    /// </summary>
    public void MendSeat(long userNo)
    {
        if (SeatOf(userNo) != null || guilds.GuildOf(userNo) is not (> 0 and var guildNo))
            return;

        var row = new GuildMemberProperty { UserNo = userNo };
        if (guilds.Find(guildNo) is { } guild)
            (row.GuildNo, row.Grade, row.RegistrationDate) = (guildNo, (byte)(guild.LeaderUserNo == userNo ? LEADER : MEMBER), world.Now);
        guilds.Save(row);
    }

    /// <summary>Sends a player's guild at the login, or the invitations of a player without a guild.</summary>
    public void Welcome(Player player)
    {
        var userNo = player.Account.UserNo;
        if (SeatOf(userNo) is { } seat)
        {
            Show(player, seat);
            return;
        }

        var invitations = guilds.LettersWith(GuildLetter.Invitation, userNo)
            .Select(letter => Invitation(userNo, letter.GuildNo, letter.Sent)).OfType<GuildInvitationInfo>().ToList();
        if (invitations.Count > 0)
            player.Send(new GuildInvitationListNotifyPacket { InfoList = invitations });
    }

    /// <summary>Sends a member's new name or league to the guild.</summary>
    public void Refresh(long userNo)
    {
        if (guilds.GuildOf(userNo) is > 0 and var guildNo)
            TellOf(News.Changed, guildNo, userNo);
    }

    /// <summary>Removes a player from the guild before the account is deleted. The next member by grade takes over from a leader.</summary>
    public void Forget(long userNo)
    {
        EndLetters(userNo);
        if (SeatOf(userNo) is not { } seat)
            return;

        if (seat.IsLeader && guilds.MembersOf(seat.Guild.GuildNo).Find(member => member.Row.UserNo != userNo) is { } heir)
            HandOver(seat.Guild, heir.Row);
        Release(seat);
        if (guilds.UsersOf(seat.Guild.GuildNo).Count == 0)
            Close(seat.Guild.GuildNo);
    }

    GuildSeat? SeatOf(long userNo) =>
        guilds.MemberRow(userNo) is { GuildNo: > 0 } row && guilds.Find(row.GuildNo) is { } guild ? new(guild, row) : null;

    GuildLevelData? LevelOf(GuildProperty guild) => world.Data.GetGuildLevelData(guild.GuildLevel);

    bool IsFull(GuildProperty guild) => guilds.UsersOf(guild.GuildNo).Count >= (LevelOf(guild)?.MaxMember ?? 0);

    /// <summary>Adds a member to a guild and ends all other applications and invitations of the player.</summary>
    void Admit(long userNo, GuildProperty guild, GuildMemberGrade grade = MEMBER)
    {
        EndLetters(userNo);
        var member = new GuildMemberProperty
        {
            UserNo = userNo,
            GuildNo = guild.GuildNo,
            Grade = (byte)grade,
            RegistrationDate = world.Now,
            AttendanceDate = guilds.MemberRow(userNo)?.AttendanceDate ?? default,
        };
        guilds.Save(member);
        TellOf(News.Joined, guild.GuildNo, userNo, except: userNo);
        if (world.PlayerOf(userNo) is { } player)
            Show(player, new(guild, member));
    }

    /// <summary>Removes a member. The date of the last attendance is kept, so that the player can't attend twice a day.</summary>
    /// <param name="mustWait">True for a member who leaves voluntarily and has to wait before joining another guild.</param>
    void Release(GuildSeat seat, bool mustWait = false)
    {
        var (guildNo, userNo) = (seat.Guild.GuildNo, seat.Member.UserNo);
        TellOf(News.Left, guildNo, userNo, except: userNo);
        guilds.Save(new GuildMemberProperty
        {
            UserNo = userNo,
            AttendanceDate = seat.Member.AttendanceDate,
            WithdrawalDate = mustWait ? world.Now : default,
        });
    }

    void Close(long guildNo)
    {
        foreach (var (userNo, _) in guilds.LettersOf(GuildLetter.Invitation, guildNo))
            EndInvitation(guildNo, userNo);
        world.Talk.Close(guildNo);
        guilds.Remove(guildNo);
    }

    void HandOver(GuildProperty guild, GuildMemberProperty heir)
    {
        SetGrade(new(guild, heir), LEADER);
        guild.LeaderUserNo = heir.UserNo;
        SaveAndTell(guild);
    }

    void EndLetters(long userNo)
    {
        foreach (var (guildNo, _) in guilds.LettersWith(GuildLetter.Application, userNo))
            EndApplication(guildNo, userNo);
        foreach (var (guildNo, _) in guilds.LettersWith(GuildLetter.Invitation, userNo))
            EndInvitation(guildNo, userNo);
    }

    void EndApplication(long guildNo, long userNo, Player? by = null, bool isAccepted = false)
    {
        guilds.Withdraw(GuildLetter.Application, guildNo, userNo);
        foreach (var manager in Managers(guildNo).Where(manager => manager != by))
        {
            if (isAccepted)
                manager.Send(new AcceptGuildAdmissionNotifyPacket { UserNo = userNo });
            else
                manager.Send(new RefuseGuildAdmissionNotifyPacket { UserNo = userNo });
        }
    }

    void EndInvitation(long guildNo, long userNo)
    {
        guilds.Withdraw(GuildLetter.Invitation, guildNo, userNo);
        world.PlayerOf(userNo)?.Send(new RefuseGuildInvitationResPacket { GuildNo = guildNo });
    }

    void Show(Player player, GuildSeat seat)
    {
        var guildNo = seat.Guild.GuildNo;
        player.Send(new GuildInfoNotifyPacket { GuildProp = seat.Guild });
        player.Send(new GuildMemberListNotifyPacket { NotifyReason = (byte)News.Whole, MemberList = guilds.MembersOf(guildNo).ConvertAll(Info) });
        player.Send(Buffs(guildNo));
        if (seat.IsManager)
            ShowWaiting(player, guildNo);
    }

    // The client adds these applicants to its list, so a manager gets the whole list only once, and then only new applicants.
    void ShowWaiting(Player manager, long guildNo)
    {
        var applicants = guilds.LettersOf(GuildLetter.Application, guildNo).Take(MostWaiting)
            .Select(letter => Applicant(guildNo, letter.UserNo, letter.Sent)).OfType<GuildAdmissionWaitingInfo>().ToList();
        if (applicants.Count > 0)
            manager.Send(new GuildAdmissionWaitingListNotifyPacket { MemberList = applicants });
    }

    void SaveAndTell(GuildProperty guild)
    {
        guilds.Save(guild);
        Tell(guild.GuildNo, new GuildInfoNotifyPacket { GuildProp = guild });
    }

    void TellOf(News news, long guildNo, long userNo, long except = 0)
    {
        var members = guilds.MembersOf(guildNo).FindAll(member => member.Row.UserNo == userNo).ConvertAll(Info);
        Tell(guildNo, new GuildMemberListNotifyPacket { NotifyReason = (byte)news, MemberList = members }, except);
    }

    void Tell<T>(long guildNo, T message, long except = 0) where T : struct
    {
        foreach (var player in Present(guildNo).Where(player => player.Account.UserNo != except))
            player.Send(message);
    }

    IEnumerable<Player> Present(long guildNo)
    {
        var users = guilds.UsersOf(guildNo);
        return world.Players.Where(player => users.Contains(player.Account.UserNo));
    }

    IEnumerable<Player> Managers(long guildNo) => Present(guildNo).Where(player => SeatOf(player.Account.UserNo) is { IsManager: true });

    GuildMemberInfo Info(GuildMember member) => new() { MemberProp = member.Row, UserName = member.Name, LeagueId = LeagueOf(member.Stage) };

    /// <summary>Null if the account is damaged.</summary>
    GuildAdmissionWaitingInfo? Applicant(long guildNo, long userNo, DateTime sent)
    {
        if (world.Accounts.Find(userNo) is not { State: var state })
            return null;

        return new()
        {
            League = LeagueOf(state.UserProp.MaxStageNo),
            Level = state.GetEquippedHero(CreatureType.KNIGHT)?.Level ?? 1,
            UserName = state.UserProp.UserName,
            Prop = new() { UserNo = userNo, GuildNo = guildNo, State = Waits, RegistrationDate = sent },
        };
    }

    /// <summary>Null if the guild is damaged.</summary>
    GuildInvitationInfo? Invitation(long userNo, long guildNo, DateTime sent)
    {
        if (guilds.Find(guildNo) is not { } guild)
            return null;

        return new()
        {
            Prop = new() { UserNo = userNo, GuildNo = guildNo, InvitedDate = sent },
            EmblemId = guild.EmblemId,
            GuildName = guild.GuildName,
        };
    }

    int LeagueOf(int stage) => world.Data.GetLeague(stage)?.DataId ?? 1;
}
