using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using GameStruct;
using Server;
using Server.Hosts;
using Server.Store;
using LocalServer = Desktop.LocalServer;

namespace Tests.Server;

/// <summary>When a server starts and ends.</summary>
public sealed partial class HostTests
{
    [Fact]
    public async Task Only_one_of_several_servers_that_start_on_the_same_data_keeps_running()
    {
        var processes = Enumerable.Range(0, 3).Select(_ => Start("--end-after", "60")).ToList();
        var notes = await Task.WhenAll(processes.Select(Ready));
        Assert.Single(notes.Distinct());

        var ends = processes.ConvertAll(static process => process.WaitForExitAsync(Stop));
        for (var i = 0; i < 2; i++)
            ends.Remove(await Task.WhenAny(ends));
        Assert.False(ends[0].IsCompleted);
        Assert.Equal([0, 0], processes.Where(static process => process.HasExited).Select(static process => process.ExitCode));
    }

    [Fact]
    public async Task A_server_ends_when_nobody_is_left()
    {
        var server = Start("--end-after", "1");
        await Ready(server);
        await Ready(Start());
        await server.WaitForExitAsync(Stop);
        Assert.Equal(0, server.ExitCode);
    }

    /// <summary>
    /// Writing to a device that is always full fails, like writing to a terminal that was closed. Writing to one that was opened for reading fails
    /// as if the program had been started without a terminal.
    /// </summary>
    [Theory]
    [InlineData(">/dev/full")]
    [InlineData("</dev/null")]
    public async Task A_server_outlives_the_terminal_of_the_game_that_started_it(string terminal)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "elsewhere there is no such device");
        var program = Path.Combine(AppContext.BaseDirectory, "sardove-server");
        string[] arguments = ["-c", $"exec \"$0\" \"$@\" 2{terminal}", program, .. Switches(), "--end-after", "60"];
        var server = Process.Start(new ProcessStartInfo("sh", arguments) { RedirectStandardOutput = true })!;
        started.Add(server);
        using var bot = await Bot.Connect(Place(await Ready(server)));
        using var kill = Process.Start("sh", ["-c", $"kill -INT {server.Id}; kill -HUP {server.Id}"]);
        await kill.WaitForExitAsync(Stop);

        // The server logs a line for a refusal.
        bot.Send(new ChangeServerReqPacket());
        await bot.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current })
            .WaitAsync(TimeSpan.FromSeconds(30), Stop);
    }

    [Fact]
    public async Task A_server_runs_until_the_last_game_has_closed_even_if_nobody_logs_in()
    {
        var clock = new MovedClock();
        using var server = new GameServer(new([.. Switches(), "--end-after", "5"]), clock, new(1));
        clock.Now += TimeSpan.FromSeconds(30);
        Assert.False(server.IsOver);
        using var presence = (await Presence.Take(Path.Combine(folder, "data"), TimeProvider.System)).Own!;
        presence.Announce(server.Note);
        using var first = new LocalServer(() => Start(), folder);
        using var second = new LocalServer(() => Start(), folder);
        await Task.WhenAll(first.Place, second.Place);
        await Seen(2);

        first.Dispose();
        await Seen(1);
        clock.Now += TimeSpan.FromDays(1);
        Assert.False(server.IsOver);

        second.Dispose();
        await Seen(0);
        Assert.False(server.IsOver);
        clock.Now += TimeSpan.FromSeconds(5);
        Assert.True(server.IsOver);

        async Task Seen(int games)
        {
            while (server.Connections.Count != games)
                await Task.Delay(10, Stop);
        }
    }

    [Fact]
    public async Task The_reason_why_a_server_does_not_start_is_reported()
    {
        using var taken = new TcpListener(IPAddress.Loopback, 0);
        taken.Start();
        Assert.Equal(ServerTrouble.Port, await Trouble(() => Start("--port", $"{((IPEndPoint)taken.LocalEndpoint).Port}")));
        Assert.Equal(ServerTrouble.Missing, await Trouble(static () => throw new FileNotFoundException("no such program")));
        Assert.Equal(ServerTrouble.Missing, await Trouble(() => Start("--help")));

        new GameServer(new(Switches()), TimeProvider.System, new(1)).Dispose();
        using (var database = new Database(Path.Combine(folder, "data", "sardove.db")))
            database.Run($"UPDATE world SET state = 'nonsense'");
        Assert.Equal(ServerTrouble.World, await Trouble(() => Start()));
        Assert.Contains("JsonException", File.ReadAllText(Path.Combine(folder, "data", LogFile.Name)), StringComparison.Ordinal);

        async Task<ServerTrouble?> Trouble(Func<Process> run)
        {
            using var server = new LocalServer(run, folder);
            return (await server.Place).Trouble;
        }
    }

    [Theory]
    [InlineData("there is no switch --prot", "--prot", "1")]
    [InlineData("--port needs a value", "--port")]
    [InlineData("--data needs a value", "--data", "")]
    [InlineData("--port is '70000' where a number up to 65535 is expected", "--port", "70000")]
    public void A_wrong_switch_is_named(string expected, params string[] args) =>
        Assert.Equal(expected, Assert.Throws<FormatException>(() => new Options(args)).Message);
}
