using GameStruct;
using static GameStruct.GuildMemberGrade;
using static PACKET_RESULT;

namespace Server.Rules;

/// <summary>Changing a guild and the grades of its members, and leaving or disbanding it.</summary>
sealed partial class GuildHall
{
    /// <summary>The client's window has room for this many characters, even in the widest script.</summary>
    const int LongestNotice = 120;

    public PACKET_RESULT ChangeInfo(Player player, UpdateGuildInfoReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { } seat)
            return UPDATE_GUILD_INFO_FAIL_NOT_GUILD_MEMBER;
        if (!seat.IsLeader)
            return UPDATE_GUILD_INFO_FAIL_NO_AUTHORITY;
        var introduction = PlainText.Of(request.Introduction);
        if (introduction.Length > GuildProperty.LongestIntroduction || world.Data.IsInsultText(introduction))
            return UPDATE_GUILD_INFO_FAIL_INVALID_NOTICE;
        if (!IsChoice(request.EmblemId, request.OpenType, request.JoinType))
            return INVALID_PARAMETER;

        var guild = seat.Guild;
        (guild.EmblemId, guild.OpenType, guild.JoinType, guild.Introduction) = (request.EmblemId, request.OpenType, request.JoinType, introduction);
        SaveAndTell(guild);
        player.Send(PROTOCOL.UPDATE_GUILD_INFO_RES);
        return SUCCESS;
    }

    public PACKET_RESULT ChangeNotice(Player player, ChangeGuildNoticeReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { } seat)
            return CHANGE_GUILD_NOTCIE_FAIL_NOT_GUILD_MEMBER;
        if (!seat.IsManager)
            return CHANGE_GUILD_NOTCIE_FAIL_NO_AUTHORITY;
        var notice = PlainText.Of(request.Notice);
        if (notice.Length > LongestNotice || world.Data.IsInsultText(notice))
            return CHANGE_GUILD_NOTCIE_FAIL_INVALID_NOTICE;

        seat.Guild.Notice = notice;
        SaveAndTell(seat.Guild);
        player.Send(new ChangeGuildNoticeResPacket { Notice = notice });
        return SUCCESS;
    }

    public PACKET_RESULT ChangeGrade(Player player, ChangeGuildMemberGradeReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { } own)
            return CHANGE_GUILD_MEMBER_GRADE_FAIL_NOT_GUILD_MEMBER;
        if (!own.IsLeader)
            return CHANGE_GUILD_MEMBER_GRADE_FAIL_NO_AUTHORITY;
        var guild = own.Guild;
        if (SeatOf(request.TargetUserNo) is not { } target || target.Guild.GuildNo != guild.GuildNo)
            return CHANGE_GUILD_MEMBER_GRADE_FAIL_TARGET_NO_GUILD_MEMBER;
        if (target.Member.Grade == request.GradeToChange)
            return CHANGE_GUILD_MEMBER_GRADE_FAIL_SAME_GRADE;
        var grade = (GuildMemberGrade)request.GradeToChange;
        if (grade is <= INVALID or >= MAX || target.IsLeader)
            return INVALID_PARAMETER;
        if (grade == CO_LEADER && !HasRoomForCoLeader(guild))
            return CHANGE_GUILD_MEMBER_GRADE_FAIL_CO_LEADER_EXCEEDED;

        if (grade == LEADER)
        {
            HandOver(guild, target.Member);
            SetGrade(own, HasRoomForCoLeader(guild) ? CO_LEADER : ELITE);
        }
        else
        {
            SetGrade(target, grade);
        }

        player.Send(new ChangeGuildMemberGradeResPacket { GradeToChange = request.GradeToChange });
        return SUCCESS;
    }

    public PACKET_RESULT Banish(Player player, BanishGuildMemberReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { } own)
            return BANISH_GUILD_MEMBER_FAIL_NOT_GUILD_MEMBER;
        if (!own.IsLeader || request.UserNo == own.Member.UserNo)
            return BANISH_GUILD_MEMBER_FAIL_NO_AUTHORITY;
        if (SeatOf(request.UserNo) is not { } target || target.Guild.GuildNo != own.Guild.GuildNo)
            return BANISH_GUILD_MEMBER_FAIL_NOT_GUILD_MEMBER;

        Release(target);
        world.PlayerOf(request.UserNo)?.Send(PROTOCOL.BANISH_GUILD_MEMBER_NOTIFY);
        player.Send(PROTOCOL.BANISH_GUILD_MEMBER_RES);
        return SUCCESS;
    }

    public PACKET_RESULT Leave(Player player, LeaveGuildReqPacket _)
    {
        if (SeatOf(player.Account.UserNo) is not { } seat)
            return LEAVE_GUILD_FAIL_NO_GUILD_MEMBER;
        if (seat.IsLeader)
            return LEAVE_GUILD_FAIL_NO_AUTHORITY;

        Release(seat, mustWait: true);
        player.Send(PROTOCOL.LEAVE_GUILD_RES);
        return SUCCESS;
    }

    public PACKET_RESULT Disband(Player player, DisbandGuildReqPacket _)
    {
        if (SeatOf(player.Account.UserNo) is not { } seat)
            return DISBAND_GUILD_FAIL_NO_GUILD_MEMBER;
        if (!seat.IsLeader)
            return DISBAND_GUILD_FAIL_NO_AUTHORITY;
        if (guilds.UsersOf(seat.Guild.GuildNo).Count > 1)
            return DISBAND_GUILD_FAIL_GUILD_MEMBER_EXISTS;

        Release(seat);
        Close(seat.Guild.GuildNo);
        player.Send(PROTOCOL.DISBAND_GUILD_RES);
        return SUCCESS;
    }

    bool HasRoomForCoLeader(GuildProperty guild) =>
        guilds.MembersOf(guild.GuildNo).Count(static member => (GuildMemberGrade)member.Row.Grade == CO_LEADER) < (LevelOf(guild)?.MaxColeader ?? 0);

    void SetGrade(GuildSeat seat, GuildMemberGrade grade)
    {
        var (guildNo, userNo, wasManager) = (seat.Guild.GuildNo, seat.Member.UserNo, seat.IsManager);
        seat.Member.Grade = (byte)grade;
        guilds.Save(seat.Member);
        TellOf(News.Changed, guildNo, userNo);
        if (wasManager == seat.IsManager || world.PlayerOf(userNo) is not { } player)
            return;

        if (seat.IsManager)
        {
            ShowWaiting(player, guildNo);
            return;
        }

        // The player is no longer a manager: remove all applicants from the client's list.
        foreach (var (applicant, _) in guilds.LettersOf(Store.GuildLetter.Application, guildNo))
            player.Send(new RefuseGuildAdmissionNotifyPacket { UserNo = applicant });
    }
}
