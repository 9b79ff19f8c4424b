using Engine.Objects;

namespace Engine.Tweens;

/// <summary>
/// Plays tweens and calls methods, one after the other or at given times, in scaled time. Stops if the target of a tween is destroyed.
/// </summary>
public sealed class Sequence
{
    readonly List<Tween> tweens = [];
    readonly List<(float At, Action Call)> calls = [];
    int called;
    int rounds = 1;
    bool swings;
    bool backwards;
    float time;

    public float Duration { get; private set; }
    public bool Playing { get; private set; }

    /// <summary>Adds a tween that starts when all steps so far have ended.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween that starts together with the last one added.</summary>
    public Sequence Join(Tween tween) => Insert(tweens.Count > 0 ? tweens[^1].Start : 0, tween);

    public Sequence Insert(float at, Tween tween)
    {
        tween.Start = at;
        tweens.Add(tween);
        Duration = MathF.Max(Duration, tween.End);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        Duration += seconds;
        return this;
    }

    public Sequence Call(Action call) => CallAt(Duration, call);

    public Sequence CallAt(float at, Action call)
    {
        calls.Add((at, call));
        Duration = MathF.Max(Duration, at);
        return this;
    }

    /// <summary>Repeats the sequence; -1 for ever. If <paramref name="swinging"/>, every second round runs backwards.</summary>
    public Sequence Loop(int times = -1, bool swinging = false)
    {
        (rounds, swings) = (times, swinging);
        return this;
    }

    /// <summary>Starts the sequence. Steps without a duration at its beginning take effect at once.</summary>
    public Sequence Play()
    {
        if (Playing)
            return this;

        calls.Sort(static (one, other) => one.At.CompareTo(other.At));
        (Playing, backwards, time, called) = (true, false, 0, 0);
        Game.Tweens.Add(this);
        Show(0, 0);
        return this;
    }

    /// <summary>Plays the sequence, but stops it when a component is hidden.</summary>
    public Sequence Play(Component owner)
    {
        if (!owner.Running)
            return this;

        owner.Sequences ??= [];
        owner.Sequences.RemoveAll(static sequence => !sequence.Playing);
        owner.Sequences.Add(this);
        return Play();
    }

    public Sequence GoTo(float at)
    {
        Show(time, at);
        time = at;
        return this;
    }

    public void Kill() => Playing = false;

    internal bool Moves(Node node) => tweens.Exists(tween => tween.Target == node);

    internal void Advance(float delta)
    {
        if (!Playing)
            return;

        if (tweens.Exists(static tween => !tween.Target.Exists))
        {
            Kill();
            return;
        }

        var before = time;
        time += delta;
        if (Duration <= 0 || time < Duration)
        {
            Show(before, time);
            if (Duration <= 0)
                Kill();
            return;
        }

        Show(before, Duration);
        var round = (int)(time / Duration);
        if (!Playing)
            return;
        if (rounds >= 0 && round >= rounds)
        {
            Kill();
            return;
        }

        time -= Duration * round;
        rounds -= rounds > 0 ? round : 0;
        called = 0;
        if (swings)
            backwards = !backwards;
        else
            Rewind();
        Show(0, time);
    }

    void Show(float before, float now)
    {
        if (backwards)
            ShowBackwards(Duration - before, Duration - now);
        for (var i = 0; i < tweens.Count && !backwards; i++)
        {
            if (now >= tweens[i].Start && before <= tweens[i].End)
                tweens[i].Apply(now - tweens[i].Start);
        }

        while (called < calls.Count && calls[called].At <= now && Playing)
            calls[called++].Call();
    }

    // Goes through the tweens in reverse order, so that each one restores the value that the tween before it had reached.
    void ShowBackwards(float before, float now)
    {
        for (var i = tweens.Count - 1; i >= 0; i--)
        {
            if (now > tweens[i].End || before < tweens[i].Start)
                continue;
            if (now > tweens[i].Start)
                tweens[i].Apply(now - tweens[i].Start);
            else
                tweens[i].Rewind();
        }
    }

    void Rewind()
    {
        for (var i = tweens.Count - 1; i >= 0; i--)
            tweens[i].Rewind();
    }
}

/// <summary>All sequences that are playing.</summary>
public sealed class TweenList
{
    readonly List<Sequence> playing = [];

    public int Count => playing.Count;

    // A sequence that is stopped and restarted within a frame is still in the list.
    internal void Add(Sequence sequence)
    {
        if (!playing.Contains(sequence))
            playing.Add(sequence);
    }

    internal void Kill(Node node)
    {
        foreach (var sequence in playing)
        {
            if (sequence.Moves(node))
                sequence.Kill();
        }
    }

    internal void Advance()
    {
        if (Game.Time.Delta <= 0)
            return;

        var count = playing.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                playing[i].Advance(Game.Time.Delta);
            }
            catch (Exception e) when (Game.Survives(e))
            {
                playing[i].Kill();
            }
        }

        playing.RemoveAll(static sequence => !sequence.Playing);
    }
}
