using System.Runtime;

namespace GameStruct;

/// <summary>Makes later starts faster: the runtime records which methods a start needs, and next time compiles them in the background.</summary>
public static class HeadStart
{
    const int FirstSeconds = 10;

    /// <param name="folder">Where the record is stored. If it can't be written, starts are only slower.</param>
    public static void Take(string folder)
    {
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("start");
    }

    /// <summary>Ends the record after ten more seconds, so that it includes the methods needed right after the start.</summary>
    public static void Finish() =>
        _ = Task.Delay(TimeSpan.FromSeconds(FirstSeconds)).ContinueWith(static _ => ProfileOptimization.StartProfile(null!), TaskScheduler.Default);
}
