using System.Numerics;
using Engine.Time;

namespace Engine.Objects;

/// <summary>
/// The rectangle in which a unit can be hit. There is no physics: a box with a velocity
/// moves at constant speed, and a trigger raises an event for each box that it touches.
/// </summary>
public sealed class HitBox : Component
{
    readonly List<HitBox> met = [];

    /// <summary>Raised by triggers only, in the fixed step, once each time that another box begins to touch this one.</summary>
    public event Action<HitBox>? Met;

    /// <summary>The centre of the box relative to the node, in the node's own units.</summary>
    public Vector2 Offset { get; set; }
    public Vector2 Size { get; set; } = Vector2.One;
    public bool IsTrigger { get; set; }

    /// <summary>World units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Left, bottom, right and top in world units.</summary>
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
        // Iterates over a copy, because a handler may hide any of the boxes, including this one.
        foreach (var other in Game.HitBoxes.ToArray())
        {
            if (!Running || !other.Running || other == this || met.Contains(other) || !Touches(other))
                continue;

            met.Add(other);
            Met?.Invoke(other);
        }
    }
}
