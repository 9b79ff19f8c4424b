using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Engine;
using Engine.Storage;
using Engine.Ui;
using Kestrune;
using Server;
using Tests.Server;

namespace Bench.Fights;

/// <summary>A day of the league in the whole game, screens, server and saved state included, without anybody at the controls.</summary>
static class IdleBench
{
    const int Minute = 60 * 60;
    const int Hours = 24;

    static readonly string Root = typeof(IdleBench).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(static item => item.Key == "Root").Value!;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("idle").FullName;
        var (clock, content) = (new MovedClock(), Path.Combine(Root, "content"));
        using (var server = new GameServer(
            new("--data", Path.Combine(folder, "world"), "--content", content, "--port", "0", "--inquiry", "0", "--translation", "0", "--terms", "0", "--privacy", "0"),
            clock, new(1)))
        {
            Game.Start(new()
            {
                Content = content,
                Assets = Path.Combine(Root, "artifacts", "assets"),
                Code = [ClientGame.Code],
                Data = Path.Combine(folder, "player"),
                Files = new HastyFiles(Path.Combine(folder, "player")),
                Clock = clock,
                Log = static _ => { },
            });
            Enter(server.Note);
            Play(clock);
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

        DataGame.Instance.ClientStoredData.ReservedBoolValues[5] = true;
    }

    static void Play(MovedClock clock)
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
            for (var minute = 0; minute < 60; minute++)
            {
                for (var frame = 0; frame < Minute; frame++)
                    Game.Step();
                clock.Now += TimeSpan.FromMinutes(1);
            }

            if (hour is 1 or 2 or 6 or Hours)
                Report.Line($"memory after {hour} h and {fights:N0} fights, {watch.Elapsed.TotalSeconds:0.0} s", $"{GC.GetTotalMemory(forceFullCollection: true) / 1048576.0:0.00} MB");
        }
    }

    /// <summary>A second of the game takes less time than the disk would.</summary>
    sealed class HastyFiles(string folder) : DataFiles(folder)
    {
        public override bool Write(string name, ReadOnlySpan<byte> data)
        {
            Directory.CreateDirectory(Folder);
            File.WriteAllBytes(Path.Combine(Folder, name), data);
            return true;
        }
    }
}
