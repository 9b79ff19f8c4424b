using System.Diagnostics;
using System.Net;
using GameStruct;
using Ostrel;
using Server.Rules;
using Server.Store;
using Tests.Server;

namespace Bench.Server;

/// <summary>Measures the game server with one large account, and with a hundred of them at once.</summary>
static class ServerBench
{
    const int Players = 100;
    const int Synchronisations = 5;

    public static void Run()
    {
        LogIn();
        Crowd().GetAwaiter().GetResult();
    }

    static void LogIn()
    {
        using var database = new Database(":memory:");
        var game = new Game(database, new(""), TimeProvider.System, new(1));
        var state = RichAccount.Make();
        state.UserProp.LastUpdated = game.World.Now;
        var (_, id) = game.World.Accounts.Create(state);
        var bytes = 0;
        Report.Line("login of a rich account, ms", $"{Report.Time(() =>
        {
            var player = new Player();
            game.Handle(player, new ConnectReqPacket { Guid = id });
            bytes = player.TakeOutbox().Sum(Size);
            game.Leave(player);
        }):0.00}");
        Report.Line("login of a rich account, bytes", $"{bytes}");
    }

    static int Size(Message message)
    {
        var packet = MessageBodies.Write(message.Id, message.Body);
        var size = packet.position;
        packet.release();
        return size;
    }

    static async Task Crowd()
    {
        using var server = new ServerProcess();
        await FirstLogin(server);
        server.Kill();
        var place = await FirstLogin(server);
        var ids = new List<string>();
        for (var i = 0; i < Players; i++)
        {
            using var bot = await Bot.Connect(place);
            var (id, state) = await bot.Enter();
            await Synchronise(bot, state.UserProp);
            ids.Add(id);
        }

        Report.Line("memory before, MB", $"{server.Megabytes}");
        var bots = await Task.WhenAll(ids.Select(_ => Bot.Connect(place)));
        var watch = Stopwatch.StartNew();
        var entered = await Task.WhenAll(bots.Select(
            async (bot, i) => (bot, (await bot.Enter(ids[i])).State.UserProp, watch.Elapsed.TotalMilliseconds)));
        Report.Line($"{Players} logins at once, slowest ms", $"{entered.Max(static one => one.TotalMilliseconds):0}");

        var slowest = 0.0;
        for (var round = 0; round < Synchronisations; round++)
            slowest = Math.Max(slowest, (await Task.WhenAll(entered.Select(static one => Synchronise(one.bot, one.UserProp)))).Max());
        Report.Line($"{Players} full synchronisations at once, slowest ms", $"{slowest:0}");
        Report.Line($"memory with {Players} players, MB", $"{server.Megabytes}");
        foreach (var bot in bots)
            bot.Dispose();
    }

    /// <summary>Measures the start of the server and its first login. It is called twice, because this process has to warm up as well.</summary>
    static async Task<IPEndPoint> FirstLogin(ServerProcess server)
    {
        var watch = Stopwatch.StartNew();
        var place = await server.Start();
        var ready = watch.ElapsedMilliseconds;
        using var bot = await Bot.Connect(place);
        await bot.Enter();
        Report.Line("start of the process, then the first login, ms", $"{ready}, {watch.ElapsedMilliseconds - ready}");
        return place;
    }

    /// <summary>Nothing answers a synchronisation, so the answer to the next request tells when it is done.</summary>
    static async Task<double> Synchronise(Bot bot, UserProperty user)
    {
        var state = RichAccount.Make();
        state.UserProp = user;
        bot.Send(new PropertySyncReqPacket { Storage = state });
        var watch = Stopwatch.StartNew();
        await bot.Ask<StageRankingSuccessResPacket>(new StageRankingReqPacket());
        return watch.Elapsed.TotalMilliseconds;
    }
}
