using Engine.Effects;

namespace Kestrune;

/// <summary>
/// Shows how a unit reacts to the fight, in addition to its clips: a hit stops, lights up, shakes and pushes back its figure, and its steps raise
/// dust. It has no influence on the fight.
/// </summary>
public sealed class Reaction : Component
{
    /// <summary>How long attacker and target stand still when a hit lands.</summary>
    const float StopSeconds = 0.06f;
    const float BackSeconds = 0.24f;

    /// <summary>The same for critical hits, and for the hit that kills the target.</summary>
    const float HardStopSeconds = 0.12f, LastStopSeconds = 0.22f;

    /// <summary>How far a hit tilts the figure, in degrees, and shakes it, in units of its parent.</summary>
    const float Lean = 14, Shiver = 0.035f;

    /// <summary>A blow that costs this share of the hit points pushes with full force.</summary>
    const float Heavy = 0.25f;

    static readonly string[] Swings = ["SOUND_SFX_SWING_1", "SOUND_SFX_SWING_2", "SOUND_SFX_SWING_3"];
    static readonly string[] Hits = ["SOUND_SFX_HIT_1", "SOUND_SFX_HIT_2", "SOUND_SFX_HIT_3", "SOUND_SFX_HIT_4"];
    static int heard;

    BattleUnit? unit;
    RigView figure = null!;
    Particles? dust;
    Particles? slash;
    Node? lastBlow;
    Vector3 place;
    Vector3 size;
    double taken;
    float at;
    float passed = float.MaxValue;
    float force;
    float stop;
    int criticals;

    /// <summary>How far it can be pushed, in units of its parent.</summary>
    public float Push { get; set; } = 0.2f;

    protected override void Built()
    {
        (unit, figure) = (Node.GetAbove<BattleUnit>(), Get<RigView>()!);
        (place, size) = (Node.LocalPosition, Node.LocalScale);
        (dust, slash) = (Node.Parent?.Find("Motion/Dust")?.Get<Particles>(), Node.Parent?.Find("Motion/Slash")?.Get<Particles>());
        lastBlow = Node.Parent?.Find("Motion/LastBlow");
        figure.Happened += Follow;
    }

    protected override void Visible() => taken = double.MaxValue;

    protected override void LateFrame()
    {
        if (unit == null)
            return;

        var now = unit.TotalDamageReceived;
        if (now > taken)
            Flinch((float)((now - taken) / Math.Max(1, unit.BattleParam.Hp)));
        (taken, criticals) = (now, unit.Criticals);
        KeepStep();
        if (passed > stop + BackSeconds)
            return;

        passed += Game.Time.Delta;
        Show();
    }

    /// <summary>Adapts the speed of the clip to the walking speed, so that the feet don't slide.</summary>
    void KeepStep()
    {
        var way = MathF.Abs(unit!.Node.LocalPosition.X - at);
        at = unit.Node.LocalPosition.X;
        if (figure.Stride > 0 && way > 0 && Game.Time.Delta > 0)
            figure.TimeScale = Math.Clamp(way / Game.Time.Delta / (figure.Stride * MathF.Abs(unit.Node.LocalScale.X)), 0.5f, 2.2f);
    }

    void Flinch(float share)
    {
        var isHard = unit!.IsDied || unit.Criticals != criticals;
        (passed, force) = (0, isHard ? 1 : 0.4f + 0.6f * MathF.Min(1, share / Heavy));
        stop = unit.IsDied ? LastStopSeconds : isHard ? HardStopSeconds : StopSeconds;
        // The clip of a living target stops no longer than after a normal hit: a critical hit must not delay its next attack.
        figure.Hold(unit.IsDied ? stop : StopSeconds);
        if (isHard)
            dust?.Add(6);
        if (!unit.IsDied || lastBlow == null)
        {
            Hear(Hits);
            return;
        }

        lastBlow.PlayEffect();
        lastBlow.Get<Tremor>()!.Play();
        SoundManager.Instance.PlaySFX("SOUND_SFX_LAST_BLOW");
    }

    // One after the other, so that no two blows in a row sound the same.
    static void Hear(string[] sounds) => SoundManager.Instance.PlaySFX(sounds[heard++ % sounds.Length]);

    // Squeezes and shakes the figure while it stands still, then pushes it back and returns it to its place.
    void Show()
    {
        var back = Math.Clamp((passed - stop) / BackSeconds, 0, 1);
        var pressed = passed < stop ? 1 : (1 - back) * MathF.Cos(back * MathF.Tau);
        var pushed = passed < stop ? 0.35f : MathF.Sin(MathF.Sqrt(back) * MathF.PI);
        var shaken = passed < stop ? Shiver * MathF.Sin(passed * 150) : 0;
        figure.Flash = 0.6f * MathF.Max(0, 1 - passed / 0.12f);
        Node.LocalPosition = place with { X = place.X - force * (Push * pushed + shaken) };
        Node.LocalAngles = new(0, 0, Lean * force * pushed);
        Node.LocalScale = new(size.X * (1 - 0.1f * force * pressed), size.Y * (1 + 0.06f * force * pressed), 1);
    }

    void Follow(string happening)
    {
        switch (happening)
        {
            case "swing":
                slash?.Play();
                Hear(Swings);
                break;
            case "hit":
                figure.Hold(StopSeconds);
                break;
            case "step":
                dust?.Add(2);
                break;
            case "fall":
                dust?.Add(9);
                SoundManager.Instance.PlaySFX("SOUND_SFX_FALL");
                break;
        }
    }
}
