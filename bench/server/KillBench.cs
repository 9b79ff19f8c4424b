using Desktop;
using GameStruct;
using Ostrel;
using Tests.Server;

namespace Bench.Server;

/// <summary>
/// Kills the server a hundred times at random moments. Counts acknowledged changes that were lost, and purchases carried out twice or not at all.
/// </summary>
static class KillBench
{
    const int Lives = 100;
    const int Bots = 8;
    const int LongestLife = 1500;
    const short Blessing = 1;

    static readonly TimeSpan Lasts = TimeSpan.FromHours(2);

    public static void Run() => Kill().GetAwaiter().GetResult();

    static async Task Kill()
    {
        using var server = new ServerProcess(Folders.Need("content"));
        var random = new Random(1);
        var players = Enumerable.Range(0, Bots).Select(static _ => new Witness()).ToList();
        for (var life = 0; life < Lives; life++)
        {
            var place = await server.Start();
            var playing = players.ConvertAll(player => player.Play(place));
            await Task.Delay(random.Next(LongestLife));
            server.Kill();
            await Task.WhenAll(playing);
        }

        var end = await server.Start();
        var bought = await Task.WhenAll(players.Select(player => player.CountBought(end)));
        Report.Line($"kills with {Bots} players, steps acknowledged", $"{players.Sum(static player => player.Told)}");
        Report.Line("steps or accounts lost", $"{players.Sum(static player => player.Lost)}");
        var (sent, again) = (players.Sum(static player => player.Bought), players.Sum(static player => player.Again));
        Report.Line("purchases (sent again after a kill)", $"{sent} ({again})");
        var wrong = players.Zip(bought).Sum(static pair => Math.Abs(pair.First.Bought - pair.Second));
        Report.Line("purchases carried out more or less than once", $"{wrong}");
    }

    /// <summary>A player who adds one gold and buys a guild blessing in each step, and remembers what the server has acknowledged.</summary>
    sealed class Witness
    {
        const int Founding = 1;

        string? id;
        int asked;

        public double Told { get; private set; }
        public int Lost { get; private set; }
        public int Bought { get; private set; }
        public int Again { get; private set; }

        public async Task Play(System.Net.IPEndPoint place)
        {
            try
            {
                using var bot = await Bot.Connect(place);
                id ??= (await bot.Ask<CreateUserSuccessResPacket>(new CreateUserReqPacket { Name = "" })).Guid;
                var (_, state) = await bot.Enter(id);
                if (state.UserProp.Gold < Told)
                    Lost++;
                Send(bot, new CreateGuildReqPacket { GuildName = $"Guild {state.UserProp.UserNo}", Introduction = "", EmblemId = 1 }, Founding);
                while (true)
                {
                    state.UserProp.Gold++;
                    bot.Send(new PropertySyncReqPacket { Storage = state });
                    await Buy(bot);
                    Told = state.UserProp.Gold;
                }
            }
            catch (Exception e) when (e is IOException or System.Threading.Channels.ChannelClosedException)
            {
                // The server was killed.
            }
        }

        /// <summary>The number of blessings carried out. Each adds the same time, so their end tells how many there were.</summary>
        public async Task<int> CountBought(System.Net.IPEndPoint place)
        {
            using var bot = await Bot.Connect(place);
            await bot.Enter(id);
            var founded = (await bot.Receive<GuildInfoNotifyPacket>()).GuildProp.Created;
            await bot.Receive<GuildBuffNotifyPacket>();
            await Buy(bot);
            // The purchase above may have repeated one from before the kill. The server then only repeats its answer, without a new list of
            // blessings, which another purchase always brings.
            Send(bot, new PurchaseGuildBuffReqPacket { DataId = Blessing }, ++Bought);
            var ends = (await bot.Receive<GuildBuffNotifyPacket>()).BuffList.Single().BuffExpiredTime;
            return (int)Math.Round((ends - founded) / Lasts);
        }

        // Requests are handled in order, so the answer to the second one means that the purchase has been carried out.
        async Task Buy(Bot bot)
        {
            Again += asked > Bought ? 1 : 0;
            asked = Bought + 1;
            Send(bot, new PurchaseGuildBuffReqPacket { DataId = Blessing }, asked);
            await bot.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current });
            Bought++;
        }

        static void Send<T>(Bot bot, T request, int number) where T : struct =>
            bot.Send(MessageBodies.Write(MessageTypes.IdOf(typeof(T)), request, number));
    }
}
