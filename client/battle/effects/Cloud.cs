using Engine.Tweens;

namespace Kestrune;

/// <summary>Drifts to the right without end, and comes back on the left. All clouds of a sky are equally fast.</summary>
public sealed class Cloud : Component
{
    const float Left = -28, Right = 18;

    /// <summary>Seconds for a whole lap.</summary>
    public float Duration { get; set; } = 60;

    protected override void Visible()
    {
        var start = Node.LocalPosition.X;
        new Sequence()
            .Append(Drift(start, Right))
            .Append(Node.MoveXTo(Left, 0))
            .Append(Drift(Left, start))
            .Loop()
            .Play(this);
    }

    Tween Drift(float from, float to) => Node.MoveXTo(to, (to - from) / (Right - Left) * Duration).With(Ease.Linear);
}
