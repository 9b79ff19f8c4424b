using System.Numerics;
using Engine.Objects;

namespace Engine.Tweens;

/// <summary>A step of a sequence: changes a value from what it is when the step begins to a target value.</summary>
public abstract class Tween(Node target, float duration)
{
    bool begun;

    internal Node Target => target;
    internal float Start { get; set; }
    internal float End => Start + duration;
    public Ease Curve { get; set; }

    internal void Apply(float time)
    {
        if (!begun)
        {
            begun = true;
            Begin();
        }

        Set(duration <= 0 || time >= duration ? 1 : Curve.At(time / duration));
    }

    /// <summary>Restores the value that it had when the step began.</summary>
    internal void Rewind()
    {
        if (begun)
            Set(0);
    }

    protected abstract void Begin();

    /// <param name="share">The eased progress, 1 at the end.</param>
    protected abstract void Set(float share);

    public Tween With(Ease curve)
    {
        Curve = curve;
        return this;
    }
}

/// <summary>Changes a vector of a node or component, such as its position, size or angles.</summary>
sealed class VectorTween(Node target, float duration, Func<Vector3> get, Action<Vector3> set, Func<Vector3, Vector3> goal) : Tween(target, duration)
{
    Vector3 from;
    Vector3 to;

    protected override void Begin()
    {
        from = get();
        to = goal(from);
    }

    protected override void Set(float share) => set(Vector3.Lerp(from, to, share));
}

/// <summary>Moves a node to a position in hops.</summary>
sealed class JumpTween(Node target, float duration, Vector3 to, float power, int jumps) : Tween(target, duration)
{
    Vector3 from;

    protected override void Begin() => from = Target.LocalPosition;

    protected override void Set(float share)
    {
        var hop = share * jumps % 1;
        var height = share >= 1 ? 0 : 4 * power * hop * (1 - hop);
        Target.LocalPosition = Vector3.Lerp(from, to, share) + new Vector3(0, height, 0);
    }
}

/// <summary>Shakes a vector round its value, with decreasing strength, and restores it at the end.</summary>
sealed class ShakeTween(Node target, float duration, Vector3 strength, int vibrations, Func<Vector3> get, Action<Vector3> set)
    : Tween(target, duration)
{
    Vector3 from;

    protected override void Begin() => from = get();

    protected override void Set(float share) =>
        set(share >= 1 ? from : from + strength * (1 - share) * MathF.Sin(share * vibrations * MathF.PI));
}
