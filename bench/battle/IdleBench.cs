using System.Diagnostics;
using Engine;
using Kestrune;
using Tests.Client;

namespace Bench.Fights;

/// <summary>
/// Runs the whole game, with screens, server and save files: first random requests for other fights in quick succession, then a day of league fights
/// without any input.
/// </summary>
static class IdleBench
{
    const int Hour = 60 * 60 * 60;
    const int Hours = 24;
    const int Requests = 10_000;

    public static void Run()
    {
        using var game = new RunningGame();
        Bother();
        Play();
    }

    static void Bother()
    {
        if (Restless.Ask(Requests, seed: 2) is var asked and < Requests)
            throw new InvalidOperationException($"the battle stands still after {asked} requests");

        Report.Line("random requests for other fights, all handled", $"{Requests:N0}");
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
                Report.Line(
                    $"memory after {hour} h and {fights:N0} fights, {watch.Elapsed.TotalSeconds:0.0} s",
                    $"{GC.GetTotalMemory(forceFullCollection: true) / 1048576.0:0.00} MB");
        }
    }
}
