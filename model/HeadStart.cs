using System.Runtime;

namespace GameStruct;

/// <summary>The runtime notes which methods a start needs. At the next one another core compiles them before they are called.</summary>
public static class HeadStart
{
    const int FirstSeconds = 10;

    /// <param name="folder">Keeps the notes. Where it can't be written, a start is only slower.</param>
    public static void Take(string folder)
    {
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile("start");
    }

    /// <summary>Everything stands; what its first seconds need still belongs to the start.</summary>
    public static void Finish() =>
        _ = Task.Delay(TimeSpan.FromSeconds(FirstSeconds)).ContinueWith(static _ => ProfileOptimization.StartProfile(null!), TaskScheduler.Default);
}
