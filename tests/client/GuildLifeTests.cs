using System.Net;
using GameStruct;
using Kestrune;
using Tests.Server;

namespace Tests.Client;

/// <summary>A real game and a second player on the wire, who build a guild and keep it going.</summary>
public sealed class GuildLifeTests : PlayTest
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    static Guild Guild => Guild.Instance;
    static Player Player => Player.Instance;

    [Fact]
    public async Task A_guild_lives_on_from_day_to_day()
    {
        EnterAgain();
        SendPacket.User.ChangeNickNameReq("Ada");
        Until(static () => Player.UserName == "Ada", "the name");
        var diamonds = Player.UserProperty.Diamond;
        SendPacket.Guild.CreateGuildReq("Otters", 3, 0, (byte)GuildJoinType.JOIN_PERMISSION, "hello");
        Until(static () => Guild.MemberList.Count == 1, "the guild");
        Assert.Equal(diamonds - 500, Player.UserProperty.Diamond);

        using var ben = await Talker.Enter(IPEndPoint.Parse(Server.Note.Split("game=")[1].Split(' ')[0]), "Ben").WaitAsync(Patience, TestContext.Current.CancellationToken);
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

        for (var day = 1; day <= 2; day++)
        {
            Player.GiveGuildAttendanceReward();
            Until(() => Guild.GuildProp.GuildFunds == day * 20, $"the gift of day {day}");
            Clock.Now += TimeSpan.FromDays(1);
            Wait(11);
            Assert.Empty(Guild.BuffList);
        }

        Enter();
        Until(static () => Guild.MemberList.Count == 2, "the guild of yesterday");
        Assert.Equal(("Otters", 40), (Guild.GuildProp.GuildName, Guild.GuildProp.GuildFunds));
        SendPacket.Guild.BanishGuildMemberReq(Guild.MemberList[1].MemberProp.UserNo);
        Until(static () => Guild.MemberList.Count == 1, "an empty hall");
        SendPacket.Guild.DisbandGuildReq();
        Until(static () => Player.UserProperty.GuildNo == 0, "the end of the guild");
        Assert.DoesNotContain(Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }
}
