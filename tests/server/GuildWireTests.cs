using System.Net;
using GameStruct;
using Server;
using Tests.Model.Tables;

namespace Tests.Server;

/// <summary>Guilds, chat and duels between two clients over real connections.</summary>
public sealed class GuildWireTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("guild").FullName;
    readonly GameServer server;

    public GuildWireTests()
    {
        var tables = Directory.CreateDirectory(Path.Combine(folder, "tables")).FullName;
        foreach (var (table, row) in new[]
        {
            ("rule_server", "id_alias=GUILD_CREATION_COST value=500"), ("guild_emblem", "data_id=1 icon_img=a"),
            ("guild_level", "level=1 max_member=4 max_coleader=1"),
            ("content_quota", "type=DUEL_FREE_ENTRANCE available=y sub_type=1 charging_value=3"),
        })
            File.WriteAllText(Path.Combine(tables, table + ".xml"), Table.Xml(row));
        server = new(new("--port", "0", "--data", Path.Combine(folder, "data"), "--content", folder), TimeProvider.System, new(1));
    }

    IPEndPoint Place => IPEndPoint.Parse(server.Note.Split("game=")[1].Split(' ')[0]);

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Two_players_found_a_guild_talk_duel_and_part()
    {
        using var ada = await Talker.Enter(Place, "Ada");
        using var ben = await Talker.Enter(Place, "Ben");
        var founding = new CreateGuildReqPacket { GuildName = "Otters", EmblemId = 1, JoinType = (byte)GuildJoinType.JOIN_PERMISSION };
        var guild = (await ada.Ask<CreateGuildResPacket>(founding)).GuildProp;
        Assert.Equal(1, (await ben.Ask<ApplyGuildResPacket>(new ApplyGuildReqPacket { GuildNo = guild.GuildNo })).State);
        var applicant = (await ada.Receive<GuildAdmissionWaitingListNotifyPacket>()).MemberList.Single().Prop.UserNo;
        ada.Send(new AcceptGuildAdmissionReqPacket { UserNo = applicant });
        Assert.Equal(["Ada", "Ben"], (await ben.Receive<GuildMemberListNotifyPacket>()).MemberList.Select(static member => member.UserName));
        Assert.Equal("Ben", (await ada.Receive<GuildMemberListNotifyPacket>()).MemberList.Single().UserName);

        ben.Send(new ChatReqPacket { Type = ChatType.GUILD_CHAT, Message = "hello" });
        Assert.Equal("hello", (await ada.Receive<ChatNotifyPacket>()).ChatList.Single().Content);
        // Only players with a higher rank can be challenged. The winner of the first duel takes that rank, so the loser can challenge back.
        var leader = guild.LeaderUserNo;
        foreach (var (challenger, winner, other, loser) in new[] { (ben, applicant, ada, leader), (ada, leader, ben, applicant) })
        {
            var opponent = await challenger.Ask<RequestLeagueBattleSuccessResPacket>(new RequestDuelReqPacket { TargetUserNo = loser });
            Assert.Equal(loser, opponent.TargetPropertyStorage.UserProp.UserNo);
            challenger.Send(new FinishDuelReqPacket { WinnerUserNo = winner, LoserUserNo = loser });
            Assert.Equal(challenger == ben ? "Ben" : "Ada", (await other.Receive<FinishDuelNotifyPacket>()).ChallengerName);
        }

        ben.Send(new LeaveGuildReqPacket());
        Assert.Equal(3, (await ada.Receive<GuildMemberListNotifyPacket>()).NotifyReason);
    }

    [Fact]
    public async Task Every_client_receives_every_chat_message_once_and_in_order() =>
        await Talker.TalkAtOnce(Place, clients: 12, lines: 3, TimeSpan.Zero);
}
