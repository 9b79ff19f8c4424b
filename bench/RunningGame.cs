using System.Diagnostics;
using System.Globalization;
using Engine;
using Engine.Ui;
using Kestrune;
using Server;
using Tests;

namespace Bench;

/// <summary>The whole game, screens, server and saved state included, with a newcomer on the main screen.</summary>
sealed class RunningGame : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("game").FullName;
    readonly GameServer server;

    /// <param name="waitsForDisk">Whether saving waits for the disk, as in the real game. Without it the bench runs faster.</param>
    public RunningGame(bool waitsForDisk = false)
    {
        var (clock, content) = (new HastyClock(), Path.Combine(SourceTree.Root, "content"));
        server = new(new("--data", Path.Combine(folder, "world"), "--content", content, "--port", "0"), clock, new(1));
        Game.Start(new()
        {
            Content = content,
            Assets = Path.Combine(SourceTree.Root, "artifacts", "assets"),
            Code = [ClientGame.Code],
            Files = new(Path.Combine(folder, "player")) { WaitsForDisk = waitsForDisk },
            Clock = clock,
            Log = static _ => { },
        });
        Enter(server.Note);
    }

    /// <summary>Runs an operator's command on the server.</summary>
    public void Tell(string command) => server.Run(command, static _ => { });

    public void Dispose()
    {
        Game.End();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static void Enter(string note)
    {
        var ports = note.Split(' ').Select(static word => word.Split('='))
            .ToDictionary(static pair => pair[0], static pair => int.Parse(pair[1].Split(':')[^1], CultureInfo.InvariantCulture));
        ClientGame.Begin(new Deployment { InquiryPort = ports["inquiry"], GamePort = ports["game"] });
        var watch = Stopwatch.StartNew();
        while (Game.Scenes.Active.Name != SceneUtil.GameScene || Battle.Instance == null)
        {
            if (watch.Elapsed.TotalSeconds > 60)
                throw new InvalidOperationException("the game did not begin");

            Game.Scenes.Find("SelectLanguage")?.Find("Panel/Content/Confirm")?.Get<Button>()?.Click();
            Game.Step();
            Thread.Sleep(TimeSpan.FromMilliseconds(1));
        }

        DialoguePopup.WasSeen = true;
    }

    /// <summary>Game time as the clock of the game and its server, so that the server counts requests per second of the game.</summary>
    sealed class HastyClock : TimeProvider
    {
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2026, 5, 4, 12, 0, 0, TimeSpan.Zero).AddSeconds(Game.Time.Real);
        public override long GetTimestamp() => GetUtcNow().Ticks;
    }
}
