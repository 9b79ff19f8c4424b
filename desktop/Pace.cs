namespace Desktop;

/// <summary>Converts passed time into game steps, independent of the frame rate.</summary>
sealed class Pace
{
    public const int StepsPerSecond = 60;

    // Starts with half a step, so that a frame that is slightly early or late still gets the same number of steps as the others.
    long owed = TimeSpan.TicksPerSecond / 2;

    /// <summary>How many steps are due now that so much time has passed.</summary>
    public int Take(TimeSpan passed)
    {
        owed += passed.Ticks * StepsPerSecond;
        var (steps, rest) = Math.DivRem(owed, TimeSpan.TicksPerSecond);
        owed = rest;
        return (int)steps;
    }
}
