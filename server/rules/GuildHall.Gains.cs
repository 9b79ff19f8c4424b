using GameStruct;
using static PACKET_RESULT;

namespace Server.Rules;

/// <summary>Attendance, guild levels and guild buffs.</summary>
sealed partial class GuildHall
{
    /// <summary>The guild points for one attendance. Ten attendances pay for the cheapest buff.</summary>
    const int Gift = 20;

    /// <summary>The contribution that leads to level 2. Each further level takes this much more than the one before.</summary>
    const int FirstStep = 400;

    public PACKET_RESULT Attend(Player player, UpdateGuildAttendanceReqPacket _)
    {
        if (guilds.GuildOf(player.Account.UserNo) == 0)
            return UPDATE_GUILD_ATTENDANCE_FAIL_NOT_GUILD_MEMBER;

        Attend(player.Account.UserNo, world.Now);
        player.Send(PROTOCOL.UPDATE_GUILD_ATTENDANCE_RES);
        return SUCCESS;
    }

    public PACKET_RESULT BuyBuff(Player player, PurchaseGuildBuffReqPacket request)
    {
        if (SeatOf(player.Account.UserNo) is not { } seat)
            return PURCHASE_GUILD_BUFF_FAIL_NOT_GUILD_MEMBER;
        if (world.Data.GetGuildBuffData(request.DataId) is not { } buff || request.UseGuildPoint && !seat.IsManager)
            return INVALID_PARAMETER;

        var guild = seat.Guild;
        if (request.UseGuildPoint)
        {
            if (guild.GuildFunds < buff.GuildPointCost)
                return PURCHASE_GUILD_BUFF_FAIL_NOT_ENOUGHT_ITEM;
            guild.GuildFunds -= buff.GuildPointCost;
            SaveAndTell(guild);
        }

        var running = guilds.BuffsOf(guild.GuildNo, world.Now).Find(running => running.DataId == buff.Id);
        guilds.Save(new GuildBuffProperty
        {
            GuildNo = guild.GuildNo,
            DataId = request.DataId,
            BuffExpiredTime = (running?.BuffExpiredTime ?? world.Now).AddMinutes(buff.BuffTime),
        });
        Tell(guild.GuildNo, Buffs(guild.GuildNo));
        player.Send(PROTOCOL.PURCHASE_GUILD_BUFF_RES);
        return SUCCESS;
    }

    /// <summary>Counts a member's attendance once a day, even after a change of guild.</summary>
    public void Attend(long userNo, DateTime now)
    {
        if (SeatOf(userNo) is not { Guild: var guild, Member: var member } ||
            !world.Data.GetContentQuotaData(ContentQuotaType.GUILD_ATTENDANCE, 1).IsDue(member.AttendanceDate, now))
            return;

        member.AttendanceDate = now;
        member.Contribution += Gift;
        guild.GuildFunds += Gift;
        guild.GuildContribution += Gift;
        while (world.Data.GetGuildLevelData(guild.GuildLevel + 1) != null && guild.GuildContribution >= ContributionFor(guild.GuildLevel + 1))
            guild.GuildLevel++;
        guilds.Save(member);
        SaveAndTell(guild);
        TellOf(News.Changed, guild.GuildNo, userNo);
    }

    public static int ContributionFor(int level) => FirstStep * level * (level - 1) / 2;

    GuildBuffNotifyPacket Buffs(long guildNo) => new() { BuffList = guilds.BuffsOf(guildNo, world.Now) };
}
