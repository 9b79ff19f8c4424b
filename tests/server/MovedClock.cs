namespace Tests.Server;

/// <summary>Time goes on when a test says so, and rings what is due by then.</summary>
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

    /// <summary>Timers that have not rung.</summary>
    public int Waiting
    {
        get
        {
            lock (timers)
                return timers.Count;
        }
    }

    /// <summary>Whatever the machine's is.</summary>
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

    /// <summary>Rings once.</summary>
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
