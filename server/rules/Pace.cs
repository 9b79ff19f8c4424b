namespace Server.Rules;

/// <summary>Limits how often an account may do something that is sent to other players. Reconnecting does not reset the limit.</summary>
sealed class Pace(World world, int most, TimeSpan span)
{
    readonly Dictionary<long, Queue<DateTime>> times = [];

    /// <summary>Returns true if the limit has been reached. Otherwise counts this use.</summary>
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
