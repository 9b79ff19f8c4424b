using System.Diagnostics;

namespace Bench;

/// <summary>Measures time and garbage, and prints one line per figure. On a busy machine only the ratios between figures are reliable.</summary>
static class Report
{
    public static void Line(string what, string value) => Console.WriteLine($"  {what,-52} {value,16}");

    /// <summary>Milliseconds of one call, the best of several rounds after warming up.</summary>
    public static double Time(Action action, int calls = 20, int rounds = 7)
    {
        for (var i = 0; i < calls; i++)
            action();
        var best = double.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < calls; i++)
                action();
            best = Math.Min(best, watch.Elapsed.TotalMilliseconds / calls);
        }

        return best;
    }

    /// <summary>The bytes that a call allocates after a first one.</summary>
    public static long Garbage(Action action)
    {
        action();
        var before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
