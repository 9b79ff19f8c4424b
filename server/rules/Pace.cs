namespace Server.Rules;

/// <summary>How often players may do something that others hear of. It goes by the account: a new connection is no fresh start.</summary>
sealed class Pace(World world, int most, TimeSpan span)
{
    readonly Dictionary<long, Queue<DateTime>> times = [];

    /// <summary>Counts this time only where it is allowed.</summary>
    public bool IsExceeded(long userNo)
    {
        if (!times.TryGetValue(userNo, out var own))
            times[userNo] = own = [];
        while (own.TryPeek(out var time) && (world.Now - time).Duration() >= span)
            own.Dequeue();
        if (own.Count >= most)
            return true;

        own.Enqueue(world.Now);
        return false;
    }
}
