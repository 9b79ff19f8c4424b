using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using GameStruct;
using Server;
using Tests.Model.Tables;
using LocalServer = Desktop.LocalServer;

namespace Tests.Server;

/// <summary>The server over its real sockets, in this process and as a process of its own.</summary>
public sealed partial class HostTests : IDisposable
{
    static CancellationToken Stop => TestContext.Current.CancellationToken;

    readonly ConcurrentBag<Process> started = [];
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;

    public HostTests()
    {
        var tables = Directory.CreateDirectory(Path.Combine(folder, "tables")).FullName;
        File.WriteAllText(Path.Combine(tables, "rule_server.xml"), Table.Xml("id_alias=CHANGE_NICKNAME_COST value=100"));
    }

    public void Dispose()
    {
        foreach (var process in started)
        {
            process.Kill();
            process.WaitForExit();
            process.Dispose();
        }

        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_client_asks_where_the_game_is_and_plays_there_while_nonsense_and_floods_end_only_their_own_connection()
    {
        var clock = new MovedClock();
        using var server = new GameServer(new(Switches()), clock, new(1));
        var place = IPEndPoint.Parse(await Talk(Port(server.Note, "inquiry"), VersionReqPacket.Current));
        using var one = await Bot.Connect(place);
        using var other = await Bot.Connect(place);
        var (id, state) = await one.Enter();

        other.Send(new PropertySyncReqPacket { Storage = state });
        await other.Ended;
        using var flood = await Bot.Connect(place);
        for (var i = 0; i < 1000; i++)
            flood.Send(new ChangeServerReqPacket());
        await flood.Ended;

        // The flood limit uses the server's clock, so 900 messages in each of several hours are allowed, however little real time passes.
        for (var hour = 0; hour < 4; hour++)
        {
            clock.Now += TimeSpan.FromHours(1);
            for (var i = 0; i < 900; i++)
                one.Send(new ClientLogReqPacket { ClientLog = "" });
            await one.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current });
        }

        state.UserProp.Gold = 77;
        one.Send(new PropertySyncReqPacket { Storage = state });
        await one.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current });
        one.Dispose();
        using var again = await Bot.Connect(place);
        Assert.Equal(77, (await again.Enter(id)).State.UserProp.Gold);

        Assert.Equal("hello & bye", await Talk(Port(server.Note, "translation"), "hello & bye&ja"));
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        (string Name, string Heading)[] pages =
            [("terms", "Terms of Service"), ("privacy", "Privacy Policy"), ("community", "community"), ("store", "Updates")];
        foreach (var (name, heading) in pages)
        {
            var page = await http.GetStringAsync($"http://127.0.0.1:{Port(server.Note, name)}/", Stop);
            Assert.Contains($"{heading}</h", page, StringComparison.Ordinal);
        }
    }

    [Fact]
    public async Task A_player_comes_back_although_the_server_has_not_noticed_that_the_last_connection_is_broken()
    {
        var clock = new MovedClock();
        using var server = new GameServer(new(Switches()), clock, new(1));
        using var broken = await Bot.Connect(Place(server.Note));
        var (id, _) = await broken.Enter();
        using var again = await Bot.Connect(Place(server.Note));
        // Summer time begins.
        clock.Zone = TimeZoneInfo.CreateCustomTimeZone("summer", TimeSpan.FromHours(1), "", "");
        await again.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current });
        var refusal = await again.Ask<ConnectFailResPacket>(new ConnectReqPacket { Guid = id }).WaitAsync(TimeSpan.FromSeconds(30), Stop);
        Assert.Equal(PACKET_RESULT.CONNECT_DUPLICATED, refusal.Result);

        clock.Now += TimeSpan.FromMinutes(1);
        await again.Enter(id);
        await broken.Ended;
    }

    [Fact]
    public async Task Nothing_that_was_acknowledged_is_lost_when_the_process_is_killed()
    {
        string? id = null;
        var (told, tried) = (0.0, double.MaxValue);
        for (var life = 0; life < 4; life++)
        {
            var process = Start();
            using var bot = await Bot.Connect(Place(await Ready(process)));
            (id, var state) = await bot.Enter(id);
            Assert.InRange(state.UserProp.Gold, told, tried);
            for (var i = 0; i < life * 3; i++)
            {
                told = ++state.UserProp.Gold;
                bot.Send(new PropertySyncReqPacket { Storage = state });
                await bot.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current });
            }

            tried = ++state.UserProp.Gold;
            bot.Send(new PropertySyncReqPacket { Storage = state });
            process.Kill();
            await process.WaitForExitAsync(Stop);
        }
    }

    [Fact]
    public async Task Accounts_survive_a_damaged_file()
    {
        string id;
        using (var server = new GameServer(new(Switches()), new MovedClock(), new(1)))
        using (var bot = await Bot.Connect(Place(server.Note)))
            (id, _) = await bot.Enter();
        new GameServer(new(Switches()), new MovedClock(), new(1)).Dispose();

        var file = Path.Combine(folder, "data", "sardove.db");
        foreach (var damage in new byte[][] { [1, 2, 3], [], File.ReadAllBytes(file)[..5000] })
        {
            File.WriteAllBytes(file, damage);
            using var server = new GameServer(new(Switches()), new MovedClock(), new(1));
            using var bot = await Bot.Connect(Place(server.Note));
            await bot.Enter(id);
        }

        // Without a usable copy the server starts with an empty world.
        File.WriteAllBytes(file, [1, 2, 3]);
        File.WriteAllBytes(file + ".copy", [1, 2, 3]);
        new GameServer(new(Switches()), new MovedClock(), new(1)).Dispose();

        foreach (var kept in OperatingSystem.IsWindows() ? [] : Directory.GetFiles(Path.Combine(folder, "data"), "sardove.db*"))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, new FileInfo(kept).UnixFileMode);
    }

    [Fact]
    public async Task A_server_whose_output_nobody_reads_keeps_running()
    {
        using var held = new LocalServer(() => Start(), folder);
        var place = await held.Place;
        // The server logs a line for each refusal, and a pipe that is not read holds only some 64 KB.
        for (var i = 0; i < 20; i++)
        {
            using var bot = await Bot.Connect(new(IPAddress.Parse(place.GameAddress), place.GamePort));
            for (var refused = 0; refused < 120; refused++)
                bot.Send(new ChangeServerReqPacket());
            await bot.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current })
                .WaitAsync(TimeSpan.FromSeconds(30), Stop);
        }
    }

    string[] Switches() => ["--port", "0", "--data", Path.Combine(folder, "data"), "--content", folder];

    Process Start(params string[] more)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "sardove-server");
        var process = Process.Start(new ProcessStartInfo(program, [.. Switches(), .. more])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            // On many networks the web needs a proxy, which can't reach a server on this machine.
            Environment = { ["http_proxy"] = "http://127.0.0.1:9" },
        })!;
        process.BeginErrorReadLine();
        started.Add(process);
        return process;
    }

    static async Task<string> Ready(Process process)
    {
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.StartsWith("ready ", StringComparison.Ordinal))
                return line;
        }

        throw new IOException("the server ended before it was ready");
    }

    static IPEndPoint Place(string note) => IPEndPoint.Parse(note.Split("game=")[1].Split(' ')[0]);
    static int Port(string note, string name) => int.Parse(note.Split(name + "=")[1].Split(' ')[0]);

    static async Task<string> Talk(int port, string text)
    {
        using var socket = new ClientWebSocket();
        socket.Options.Proxy = null;
        await socket.ConnectAsync(new($"ws://127.0.0.1:{port}"), Stop);
        await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, Stop);
        var buffer = new byte[256];
        var answer = await socket.ReceiveAsync(buffer, Stop);
        await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, Stop);
        return Encoding.UTF8.GetString(buffer, 0, answer.Count);
    }
}
