using GameStruct;
using Kestrune;

namespace Tests.Client;

/// <summary>A full game and a second player on the network found a guild and play in it for a week.</summary>
public sealed class GuildLifeTests : PlayTest
{
    static readonly Quota Attendance = new(ContentQuotaType.GUILD_ATTENDANCE);

    static Guild Guild => Guild.Instance;
    static Player Player => Player.Instance;

    [Fact]
    public async Task A_guild_is_used_over_several_days()
    {
        EnterAgain();
        HoldFights();
        SendPacket.User.ChangeNickNameReq("Ada");
        Until(static () => Player.UserName == "Ada", "the name");
        var diamonds = Player.UserProperty.Diamond;
        SendPacket.Guild.CreateGuildReq("Otters", 3, 0, (byte)GuildJoinType.JOIN_PERMISSION, "hello");
        Until(static () => Guild.MemberList.Count == 1, "the guild");
        Assert.Equal(diamonds - 500, Player.UserProperty.Diamond);

        using var ben = await Invite("Ben");
        ben.Send(new ApplyGuildReqPacket { GuildNo = Guild.GuildProp.GuildNo });
        Until(static () => Guild.AdmissionWaitingList.Count == 1, "an application");
        SendPacket.Guild.AcceptGuildAdmissionReq(Guild.AdmissionWaitingList[0].Prop.UserNo);
        Until(static () => Guild.MemberList.Count == 2 && Guild.AdmissionWaitingList.Count == 0, "the second member");
        ben.Send(new ChatReqPacket { Type = ChatType.GUILD_CHAT, Message = "bread & soup" });
        Until(static () => Player.GuildChatList.Count == 1, "a line");
        var translation = ChatTranslation.Translate(Player.GuildChatList[0].Content, Language.JAPANESE);
        Until(() => translation.IsCompleted, "the translation");
        Assert.Equal("bread & soup", await translation);

        Player.UpdateMoney(0, 1000);
        Server.Run("refuse PURCHASE_GUILD_BUFF_REQ PURCHASE_GUILD_BUFF_FAIL_NOT_ENOUGHT_ITEM", static _ => { });
        foreach (var (buffs, price) in new[] { (0, 0), (1, 200) })
        {
            diamonds = Player.UserProperty.Diamond;
            Guild.PurchaseGuildBuffByDiamond(1);
            Until(static () => !Guild.IsBuyingBuff, "the answer");
            Assert.Equal((buffs, diamonds - price), (Guild.BuffList.Count, Player.UserProperty.Diamond));
        }

        ben.Dispose();
        for (var day = 1; day <= 7; day++)
        {
            Player.GiveGuildAttendanceReward();
            using (var guest = await Invite(id: ben.Id))
            {
                guest.Send(new UpdateGuildAttendanceReqPacket());
                guest.Send(new RaidResultReqPacket { Damage = 1e12 });
                Until(() => Guild.GuildProp.GuildFunds == 40 * day, $"the gifts of day {day}");
            }

            // The rankings are settled overnight. Every third morning the game is also restarted.
            Clock.Now += TimeSpan.FromDays(1);
            if (day % 3 == 0)
                Enter();
            Until(static () => Attendance.Left > 0 && Guild.BuffList.Count == 0 && Player.Storage.RaidRankingProp.GuildRewardRank > 0,
                "the next morning");
        }

        Guild.PurchaseGuildBuffByGuildPoint(1);
        Until(static () => Guild.BuffList.Count == 1, "a blessing from the chest");
        Assert.Equal(("Otters", 80), (Guild.GuildProp.GuildName, Guild.GuildProp.GuildFunds));
        SendPacket.Guild.BanishGuildMemberReq(Guild.MemberList[1].MemberProp.UserNo);
        Until(static () => Guild.MemberList.Count == 1, "an empty hall");
        SendPacket.Guild.DisbandGuildReq();
        Until(static () => Player.UserProperty.GuildNo == 0, "the end of the guild");
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }
}
