namespace Desktop;

/// <summary>Counts the game's steps by time, whatever the rate of pictures.</summary>
sealed class Pace
{
    public const int StepsPerSecond = 60;

    // Half a step in hand: a picture that comes a little early or late still brings as many steps as its neighbours.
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
