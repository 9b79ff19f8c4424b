namespace Engine.Objects;

/// <summary>What a routine waits for: <c>yield return Wait.Seconds(0.5f);</c></summary>
public readonly struct Wait
{
    internal readonly float Time;
    internal readonly Func<bool>? Condition;

    Wait(float time, Func<bool>? condition) => (Time, Condition) = (time, condition);

    /// <summary>Until the next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Waits for scaled seconds, which don't pass while the time scale is 0.</summary>
    public static Wait Seconds(float seconds) => new(seconds, null);

    /// <summary>Waits until a condition is true. It is checked once a frame, first in the next frame.</summary>
    public static Wait Until(Func<bool> condition) => new(0, condition);

    public static Wait For(Routine routine) => Until(() => routine.Ended);
}

/// <summary>Code that runs over several frames, such as a banner that appears, stays and fades.</summary>
public sealed class Routine(Component owner, IEnumerator<Wait> steps)
{
    Wait wait;
    float waited;
    long frame;

    public bool Ended { get; private set; }

    public Routine Stop()
    {
        if (Ended)
            return this;

        Ended = true;
        owner.Routines?.Remove(this);
        return this;
    }

    internal void Resume()
    {
        // A routine that has already run in this frame continues in the next one.
        if (Ended || frame == Game.Time.Frame)
            return;

        waited += Game.Time.Delta;
        if (wait.Condition != null ? wait.Condition() : waited >= wait.Time - 0.0001f)
            Step();
    }

    internal void Step()
    {
        frame = Game.Time.Frame;
        var more = steps.MoveNext();
        if (Ended)
            return;
        if (!more)
        {
            Stop();
            return;
        }

        (wait, waited) = (steps.Current, 0);
    }
}

/// <summary>All running routines, resumed in the order in which they were started.</summary>
public sealed class Routines
{
    readonly List<Routine> running = [];

    public int Count => running.Count;

    internal void Start(Routine routine)
    {
        running.Add(routine);
        Run(routine, first: true);
    }

    internal void Resume()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            if (!running[i].Ended)
                Run(running[i], first: false);
        }

        running.RemoveAll(static routine => routine.Ended);
    }

    static void Run(Routine routine, bool first)
    {
        try
        {
            if (first)
                routine.Step();
            else
                routine.Resume();
        }
        catch (Exception e) when (Game.Survives(e))
        {
            routine.Stop();
        }
    }
}
