namespace Engine.Time;

/// <summary>
/// The game's clock. It advances in equal steps whatever the display's frame rate, so that the same seed always gives the same course of events.
/// </summary>
public sealed class GameTime
{
    /// <summary>The length of every frame and of every fixed step, in seconds.</summary>
    public const float Step = 1 / 60f;

    double owed;

    /// <summary>The speed of scaled time. At 0 it stands still while frames go on.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Scaled seconds of this frame.</summary>
    public float Delta { get; private set; } = Step;

    /// <summary>Unscaled seconds of this frame.</summary>
    public float RealDelta => Step;

    /// <summary>Scaled seconds since the start. A double, because after weeks a float would be precise only to half a second.</summary>
    public double Now { get; private set; }

    /// <summary>Unscaled seconds since the start.</summary>
    public double Real { get; private set; }

    public long Frame { get; private set; }

    internal void Advance()
    {
        Frame++;
        Delta = Step * Scale;
        Now += Delta;
        Real += Step;
        owed += Scale;
    }

    /// <summary>Whether one more fixed step is due in this frame: there is one at scale 1, two at scale 2, none at 0.</summary>
    internal bool TakeFixedStep()
    {
        if (owed < 0.9999)
            return false;

        owed -= 1;
        return true;
    }
}
