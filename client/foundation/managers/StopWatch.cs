namespace Kestrune;

/// <summary>Measures whatever somebody wants to know, by a label. One that runs is not started again.</summary>
public static class StopWatch
{
    /// <summary>When it was started; after it was stopped, the milliseconds until then.</summary>
    static readonly Dictionary<string, long> elapseds = [];

    static long Now => Game.Setup.Clock.GetLocalNow().Ticks;

    public static void Start(string label) => elapseds.TryAdd(label, Now);

    /// <summary>The milliseconds since its start; 0 where there was none.</summary>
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
