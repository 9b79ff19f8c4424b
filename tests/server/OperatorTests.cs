using GameStruct;
using Server.Rules;

namespace Tests.Server;

public sealed class OperatorTests : ServerTest
{
    readonly Commands commands;

    public OperatorTests() => commands = new(World.Accounts, new Operator(Game));

    [Fact]
    public void Every_request_that_can_be_refused_is_refused_on_demand_and_only_once()
    {
        var player = Join("Rowan");
        var requests = MessageTypes.All.Where(static pair => $"{pair.Key}".EndsWith("_REQ", StringComparison.Ordinal))
            .Where(static pair => $"{pair.Key + 2}".EndsWith("_FAIL", StringComparison.Ordinal)).ToList();
        Assert.True(requests.Count > 35);
        foreach (var (id, body) in requests)
        {
            Assert.Equal("done", commands.Run($"refuse {id} DB_ERROR"));
            var answer = Assert.Single(Ask(player, Activator.CreateInstance(body)!));
            Assert.Equal(PACKET_RESULT.DB_ERROR, answer is PROTOCOL ? PACKET_RESULT.DB_ERROR : answer.GetType().GetField("Result")!.GetValue(answer));
        }

        commands.Run("refuse VERSION_REQ 6");
        Assert.Equal(PACKET_RESULT.SERVER_MAINTENANCE,
            Ask<VersionFailResPacket>(player, new VersionReqPacket { PacketVer = VersionReqPacket.Current }).Result);
        Ask<VersionSuccessResPacket>(player, new VersionReqPacket { PacketVer = VersionReqPacket.Current });
    }

    [Fact]
    public void Commands_reach_players_by_name_and_say_what_was_wrong()
    {
        var player = Join("Rowan");
        commands.Run("mail Rowan DIAMOND 0 500 A gift for you");
        Assert.Equal("A gift for you", Told<InsertMailSuccessRes>(player).MailProp.Title);
        commands.Run("unmail rowan");
        Told<DeleteMailNotifyPacket>(player);
        commands.Run("ban Rowan CHATBAN 10");
        var ban = Told<UserBlockNotifyPakcet>(player);
        Assert.Equal((BlockReasonType.CHATBAN, World.Now.AddMinutes(10)), (ban.Type, ban.BlockTime));
        commands.Run("announce 15");
        Assert.Equal(15, Told<ServerMaintenanceNotifyPacket>(player).LeftMinutes);
        commands.Run("mute true");
        Assert.Empty(Ask(player, new StageRankingReqPacket()));
        commands.Run("kick Rowan");
        Assert.True(player.IsDismissed);
        Assert.Equal("2026-05-05 12:00", commands.Run("clock 24"));

        Assert.StartsWith("there is no player with the name or number Maple", commands.Run("kick Maple"), StringComparison.Ordinal);
        foreach (var empty in new[] { "DIAMOND 0 0", "NONE 0 5", "GROCERY 99 5", "EQUIPMENT 99 1", "IAP 1 1" })
            Assert.Contains("empty letter", commands.Run($"mail Rowan {empty} A gift"), StringComparison.Ordinal);
        Assert.StartsWith("ban PLAYER REASON MINUTES", commands.Run("ban Rowan CHATBAN"), StringComparison.Ordinal);
        Assert.Contains("SOON", commands.Run("ban Rowan CHATBAN SOON"), StringComparison.Ordinal);
        Assert.Contains("ban PLAYER REASON MINUTES", commands.Run("help"), StringComparison.Ordinal);
    }
}
