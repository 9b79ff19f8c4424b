using GameStruct;
using Tests.Server;

namespace Bench.Server;

/// <summary>Kills the server a hundred times, at any moment, and looks for what it had acknowledged.</summary>
static class KillBench
{
    const int Lives = 100;
    const int Bots = 8;
    const int LongestLife = 1500;

    public static void Run() => Kill().GetAwaiter().GetResult();

    static async Task Kill()
    {
        using var server = new ServerProcess();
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

        await server.Start();
        Report.Line($"kills with {Bots} players, steps acknowledged", $"{players.Sum(static player => player.Told)}");
        Report.Line("steps or accounts lost", $"{players.Sum(static player => player.Lost)}");
    }

    /// <summary>Counts up in its gold, and knows what the server must still know.</summary>
    sealed class Witness
    {
        string? id;

        public double Told { get; private set; }
        public int Lost { get; private set; }

        public async Task Play(System.Net.IPEndPoint place)
        {
            try
            {
                using var bot = await Bot.Connect(place);
                id ??= (await bot.Ask<CreateUserSuccessResPacket>(new CreateUserReqPacket { Name = "" })).Guid;
                var (_, state) = await bot.Enter(id);
                if (state.UserProp.Gold < Told)
                    Lost++;
                while (true)
                {
                    state.UserProp.Gold++;
                    bot.Send(new PropertySyncReqPacket { Storage = state });
                    await bot.Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = "0.11" });
                    Told = state.UserProp.Gold;
                }
            }
            catch (Exception e) when (e is IOException or System.Threading.Channels.ChannelClosedException)
            {
                // Killed.
            }
        }
    }
}
