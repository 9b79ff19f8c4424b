namespace Engine.Time;

/// <summary>
/// The game's time goes on in equal steps, whatever the display does: one seed gives one course of events.
/// </summary>
public sealed class GameTime
{
    /// <summary>The length of every frame and of every fixed step, in seconds.</summary>
    public const float Step = 1 / 60f;

    double now;
    double real;
    double owed;

    /// <summary>0 stops all that counts scaled time; frames go on.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Scaled seconds of this frame.</summary>
    public float Delta { get; private set; } = Step;

    /// <summary>Seconds of this frame, whatever the scale.</summary>
    public float RealDelta => Step;

    /// <summary>Scaled seconds since the start.</summary>
    public float Now => (float)now;

    /// <summary>Seconds since the start, whatever the scale.</summary>
    public double Real => real;

    public long Frame { get; private set; }

    internal void Advance()
    {
        Frame++;
        Delta = Step * Scale;
        now += Delta;
        real += Step;
        owed += Scale;
    }

    /// <summary>One fixed step a frame at scale 1, two at scale 2, none at 0.</summary>
    internal bool TakeFixedStep()
    {
        if (owed < 0.9999)
            return false;

        owed -= 1;
        return true;
    }
}
