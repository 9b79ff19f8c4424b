using System.Numerics;
using Engine.Time;

namespace Engine.Objects;

/// <summary>
/// The part of a unit that can be hit, as data for those who reckon with it. Nothing is pushed or falls; a moving one keeps its
/// velocity, and a trigger tells whom it has met.
/// </summary>
public sealed class HitBox : Component
{
    readonly List<HitBox> met = [];

    /// <summary>Comes once for each meeting, in the fixed step, to triggers only.</summary>
    public event Action<HitBox>? Met;

    /// <summary>The box's middle, seen from the node, in the node's own units.</summary>
    public Vector2 Offset { get; set; }
    public Vector2 Size { get; set; } = Vector2.One;
    public bool IsTrigger { get; set; }

    /// <summary>World units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>The least and the greatest x and y in the world: left, bottom, right and top.</summary>
    public Vector4 Bounds
    {
        get
        {
            var world = Node.World;
            var middle = Vector2.Transform(Offset, world);
            var half = new Vector2(
                MathF.Abs(world.M11) * Size.X + MathF.Abs(world.M21) * Size.Y,
                MathF.Abs(world.M12) * Size.X + MathF.Abs(world.M22) * Size.Y) / 2;
            return new(middle - half, middle.X + half.X, middle.Y + half.Y);
        }
    }

    public bool Touches(HitBox other)
    {
        var (own, its) = (Bounds, other.Bounds);
        return own.X <= its.Z && its.X <= own.Z && own.Y <= its.W && its.Y <= own.W;
    }

    protected override void Visible() => Game.HitBoxes.Add(this);

    protected override void Hidden()
    {
        Game.HitBoxes.Remove(this);
        met.Clear();
    }

    protected internal override void FixedStep()
    {
        if (Velocity != default)
            Node.WorldPosition += new Vector3(Velocity * GameTime.Step, 0);
        if (!IsTrigger || Met == null)
            return;

        met.RemoveAll(box => !box.Running || !Touches(box));
        // Whoever is told may hide any of them, or this one.
        foreach (var other in Game.HitBoxes.ToArray())
        {
            if (!Running || !other.Running || other == this || met.Contains(other) || !Touches(other))
                continue;

            met.Add(other);
            Met?.Invoke(other);
        }
    }
}
