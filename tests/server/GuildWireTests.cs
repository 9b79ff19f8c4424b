using System.Net;
using GameStruct;
using Server;
using Tests.Model.Tables;

namespace Tests.Server;

/// <summary>Guild and chat between clients on the wire.</summary>
public sealed class GuildWireTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("guild").FullName;
    readonly GameServer server;

    public GuildWireTests()
    {
        var tables = Directory.CreateDirectory(Path.Combine(folder, "tables")).FullName;
        foreach (var (table, row) in new[]
        {
            ("rule_server", "id_alias=GUILD_CREATION_COST value=500"), ("guild_emblem", "data_id=1 icon_img=a"), ("guild_level", "level=1 max_member=4 max_coleader=1"),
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
    public async Task Two_players_found_a_guild_talk_and_part()
    {
        using var ada = await Talker.Enter(Place, "Ada");
        using var ben = await Talker.Enter(Place, "Ben");
        var guild = (await ada.Ask<CreateGuildResPacket>(new CreateGuildReqPacket { GuildName = "Otters", EmblemId = 1 })).GuildProp;
        Assert.Equal(2, (await ben.Ask<ApplyGuildResPacket>(new ApplyGuildReqPacket { GuildNo = guild.GuildNo })).State);
        Assert.Equal(["Ada", "Ben"], (await ben.Receive<GuildMemberListNotifyPacket>()).MemberList.Select(static member => member.UserName));
        await ada.Receive<GuildMemberListNotifyPacket>();
        Assert.Equal("Ben", (await ada.Receive<GuildMemberListNotifyPacket>()).MemberList.Single().UserName);

        ben.Send(new ChatReqPacket { Type = ChatType.GUILD_CHAT, Message = "hello" });
        Assert.Equal("hello", (await ada.Receive<ChatNotifyPacket>()).ChatList.Single().Content);
        ben.Send(new LeaveGuildReqPacket());
        Assert.Equal(3, (await ada.Receive<GuildMemberListNotifyPacket>()).NotifyReason);
    }

    [Fact]
    public async Task Everybody_hears_every_line_once_and_in_its_order() => await Talker.TalkAtOnce(Place, clients: 12, lines: 3, TimeSpan.Zero);
}
