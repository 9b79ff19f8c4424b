namespace Tests.Server;

/// <summary>A clock that a test sets. Timers that are due by the new time ring at once.</summary>
sealed class MovedClock : TimeProvider
{
    readonly List<Timer> timers = [];

    public DateTimeOffset Now
    {
        get;
        set
        {
            field = value;
            List<Timer> due;
            lock (timers)
                due = timers.FindAll(timer => timer.Due <= value);
            due.ForEach(static timer => timer.Ring());
        }
    } = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    /// <summary>The number of timers that have not rung yet.</summary>
    public int Waiting
    {
        get
        {
            lock (timers)
                return timers.Count;
        }
    }

    /// <summary>The local time zone, independent of the machine's.</summary>
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;
    public override long GetTimestamp() => Now.UtcTicks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>A timer that rings once. Its period is ignored.</summary>
    sealed class Timer(MovedClock clock, Action ring) : ITimer
    {
        public DateTimeOffset Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            Dispose();
            if (dueTime == Timeout.InfiniteTimeSpan)
                return true;

            Due = clock.Now + dueTime;
            lock (clock.timers)
                clock.timers.Add(this);
            return true;
        }

        public void Ring()
        {
            Dispose();
            ring();
        }

        public void Dispose()
        {
            lock (clock.timers)
                clock.timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
