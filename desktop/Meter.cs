using System.Diagnostics;
using System.Globalization;

namespace Desktop;

/// <summary>Prints how long the start took, then memory, processor share and frame rate at a fixed interval.</summary>
sealed class Meter(float seconds)
{
    readonly TimeSpan span = TimeSpan.FromSeconds(seconds);
    readonly DateTime begin = Process.GetCurrentProcess().StartTime;
    long since = Stopwatch.GetTimestamp();
    TimeSpan worked = Environment.CpuUsage.TotalTime;
    int pictures;
    string scene = "";

    /// <summary>Call after each drawn frame, with the number of items in it.</summary>
    public void Show(int things)
    {
        pictures++;
        if (things > 0 && scene == "")
            Tell($"first picture after {Age:0.00} s, {Environment.CpuUsage.TotalTime.TotalSeconds:0.00} s of work");
        if (things > 0 && Engine.Game.Scenes.Active.Name is var name && name != scene && name != "")
            Tell($"scene {scene = name} after {Age:0.00} s, {Environment.CpuUsage.TotalTime.TotalSeconds:0.00} s of work");
    }

    /// <summary>Call in each update, even if nothing is drawn.</summary>
    public void Advance()
    {
        var passed = Stopwatch.GetElapsedTime(since);
        if (passed < span)
            return;

        var (work, resident, objects) = (Environment.CpuUsage.TotalTime, Environment.WorkingSet >> 20, GC.GetTotalMemory(false) >> 20);
        var (share, rate) = ((work - worked) / passed, pictures / passed.TotalSeconds);
        Tell($"{resident} MB resident, {objects} MB in objects; {share:P1} of a core; {rate:0.#} pictures a second");
        (since, worked, pictures) = (Stopwatch.GetTimestamp(), work, 0);
    }

    double Age => (TimeProvider.System.GetLocalNow().DateTime - begin).TotalSeconds;

    static void Tell(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));
}
