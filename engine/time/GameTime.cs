namespace Engine.Time;

/// <summary>
/// The game's time goes on in equal steps, whatever the display does: one seed gives one course of events.
/// </summary>
public sealed class GameTime
{
    /// <summary>The length of every frame and of every fixed step, in seconds.</summary>
    public const float Step = 1 / 60f;

    double owed;

    /// <summary>0 stops all that counts scaled time; frames go on.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Scaled seconds of this frame.</summary>
    public float Delta { get; private set; } = Step;

    /// <summary>Seconds of this frame, whatever the scale.</summary>
    public float RealDelta => Step;

    /// <summary>Scaled seconds since the start. After weeks a single would know them only to half a second.</summary>
    public double Now { get; private set; }

    /// <summary>Seconds since the start, whatever the scale.</summary>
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

    /// <summary>One fixed step a frame at scale 1, two at scale 2, none at 0.</summary>
    internal bool TakeFixedStep()
    {
        if (owed < 0.9999)
            return false;

        owed -= 1;
        return true;
    }
}
