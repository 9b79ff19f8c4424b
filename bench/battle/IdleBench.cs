using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Engine;
using Engine.Ui;
using Kestrune;
using Server;
using Tests.Client;

namespace Bench.Fights;

/// <summary>
/// The whole game, screens, server and saved state included: somebody who asks for another fight every moment, and then a day of the
/// league without anybody at the controls.
/// </summary>
static class IdleBench
{
    const int Hour = 60 * 60 * 60;
    const int Hours = 24;
    const int Requests = 10_000;

    static readonly string Root = typeof(IdleBench).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(static item => item.Key == "Root").Value!;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("idle").FullName;
        var (clock, content) = (new HastyClock(), Path.Combine(Root, "content"));
        using (var server = new GameServer(
            new("--data", Path.Combine(folder, "world"), "--content", content, "--port", "0"),
            clock, new(1)))
        {
            Game.Start(new()
            {
                Content = content,
                Assets = Path.Combine(Root, "artifacts", "assets"),
                Code = [ClientGame.Code],
                // A second of the game takes less time than the disk would.
                Files = new(Path.Combine(folder, "player")) { WaitsForDisk = false },
                Clock = clock,
                Log = static _ => { },
            });
            Enter(server.Note);
            Bother();
            Play();
            Game.End();
        }

        Directory.Delete(folder, recursive: true);
    }

    static void Enter(string note)
    {
        var ports = note.Split(' ').Select(static word => word.Split('=')).ToDictionary(static pair => pair[0], static pair => int.Parse(pair[1].Split(':')[^1], CultureInfo.InvariantCulture));
        ClientGame.Begin(new() { InquiryPort = ports["inquiry"], GamePort = ports["game"] });
        var watch = Stopwatch.StartNew();
        while (Game.Scenes.Active.Name != "Main" || Battle.Instance == null)
        {
            if (watch.Elapsed.TotalSeconds > 60)
                throw new InvalidOperationException("the game did not begin");

            Game.Scenes.Find("SelectLanguage")?.Find("Panel/Content/Confirm")?.Get<Button>()?.Click();
            Game.Step();
            Thread.Sleep(TimeSpan.FromMilliseconds(1));
        }

        DialoguePopup.WasSeen = true;
    }

    static void Bother()
    {
        if (Restless.Ask(Requests, seed: 2) is var asked and < Requests)
            throw new InvalidOperationException($"the battle stands still after {asked} requests");

        Report.Line("requests that the battle has survived", $"{Requests:N0}");
    }

    static void Play()
    {
        var fights = 0;
        Player.BattleResultEvent += (_, _, _, _) =>
        {
            fights++;
            Battle.Instance.GoLeagueBattle(2);
        };
        var watch = Stopwatch.StartNew();
        for (var hour = 1; hour <= Hours; hour++)
        {
            for (var frame = 0; frame < Hour; frame++)
                Game.Step();
            if (hour is 1 or 2 or 6 or Hours)
                Report.Line($"memory after {hour} h and {fights:N0} fights, {watch.Elapsed.TotalSeconds:0.0} s", $"{GC.GetTotalMemory(forceFullCollection: true) / 1048576.0:0.00} MB");
        }
    }

    /// <summary>Follows the game's own time, also for the server, which counts what a player asks for in a second.</summary>
    sealed class HastyClock : TimeProvider
    {
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2026, 5, 4, 12, 0, 0, TimeSpan.Zero).AddSeconds(Game.Time.Real);
        public override long GetTimestamp() => GetUtcNow().Ticks;
    }
}
