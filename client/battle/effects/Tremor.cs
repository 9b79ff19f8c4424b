namespace Kestrune;

/// <summary>Shakes the field sideways when an effect begins, and returns it to its place.</summary>
public sealed class Tremor : Component
{
    const float Seconds = 0.24f, Swings = 4;

    float passed;
    float shaken;

    /// <summary>In world units.</summary>
    public float Strength { get; set; } = 0.07f;

    /// <summary>Seconds before the shaking begins.</summary>
    public float Delay { get; set; }

    /// <summary>If false, it starts only when <see cref="Play"/> is called.</summary>
    public bool AutoPlay { get; set; } = true;

    public void Play() => passed = Skill.AreSeen ? -Delay : Seconds;

    protected override void Visible()
    {
        passed = Seconds;
        if (AutoPlay)
            Play();
    }

    protected override void Frame()
    {
        passed += Game.Time.Delta;
        var share = Math.Clamp(passed / Seconds, 0, 1);
        Shake(Strength * (1 - share) * MathF.Sin(share * Swings * MathF.Tau));
    }

    protected override void Hidden() => Shake(0);

    void Shake(float to)
    {
        if (to == shaken || Battle.Instance is not { Exists: true } battle)
            return;

        battle.Shake(to - shaken);
        shaken = to;
    }
}
