namespace Tests.Content.Balance;

/// <summary>Statistics of a simulated player's challenges.</summary>
public sealed class Figures(DateTime lastStep)
{
    static readonly TimeSpan Moment = TimeSpan.FromMinutes(10);

    readonly List<DateTime> steps = [lastStep];
    double wonSeconds, lostSeconds;

    public int Won { get; private set; }
    public int Lost { get; private set; }
    public DateTime LastStep => steps[^1];
    public TimeSpan LongestWait { get; private set; }

    /// <summary>The most stages gained within ten minutes.</summary>
    public int Rush { get; private set; }

    public double WonLength => wonSeconds / Math.Max(1, Won);
    public double LostLength => lostSeconds / Math.Max(1, Lost);
    public double Length => (wonSeconds + lostSeconds) / Math.Max(1, Won + Lost);
    public double LostShare => Lost / Math.Max(1.0, Won + Lost);

    public void Climb(DateTime now)
    {
        LongestWait = LongestWait > now - LastStep ? LongestWait : now - LastStep;
        steps.Add(now);
        Rush = Math.Max(Rush, steps.Skip(1).Count(step => step > now - Moment));
    }

    public void Add(bool won, double seconds)
    {
        if (won)
            (Won, wonSeconds) = (Won + 1, wonSeconds + seconds);
        else
            (Lost, lostSeconds) = (Lost + 1, lostSeconds + seconds);
    }
}
