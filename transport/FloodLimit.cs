namespace Ostrel;

/// <summary>Counts messages per second and tells when there are more than allowed.</summary>
public sealed class FloodLimit(int limit, TimeProvider clock)
{
    long began = clock.GetTimestamp();
    int count;

    public int Limit => limit;

    public bool IsExceeded()
    {
        if (clock.GetElapsedTime(began) > TimeSpan.FromSeconds(1))
            (began, count) = (clock.GetTimestamp(), 0);
        return ++count > limit;
    }
}
