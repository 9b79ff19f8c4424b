namespace Kestrune;

/// <summary>Measures durations by label. Starting a label again has no effect until it is removed.</summary>
public static class StopWatch
{
    /// <summary>The start time in ticks; once stopped, the measured milliseconds.</summary>
    static readonly Dictionary<string, long> elapseds = [];

    static long Now => Game.Setup.Clock.GetLocalNow().Ticks;

    public static void Start(string label) => elapseds.TryAdd(label, Now);

    /// <summary>The milliseconds since its start; 0 where there was none. Only the first call after a start is valid.</summary>
    public static long Stop(string label) =>
        elapseds.TryGetValue(label, out var start) ? elapseds[label] = (Now - start) / TimeSpan.TicksPerMillisecond : 0;

    public static void Reset(string label)
    {
        if (elapseds.ContainsKey(label))
            elapseds[label] = 0;
    }

    public static void Remove(string label) => elapseds.Remove(label);

    public static void StopPrint(string label) => Game.Log($"{label} ({Stop(label)}ms)");
}
