using System.Numerics;
using Engine.Scenes;

namespace Engine.Objects;

/// <summary>The node's position, angles in degrees, and scale. A turn about the y axis makes the picture narrower.</summary>
public sealed partial class Node
{
    Vector3 position;
    Vector3 angles;
    Vector3 scale = Vector3.One;
    Matrix3x2 world;
    bool worldKnown;

    /// <summary>The scene that the node belongs to. Only root nodes store it.</summary>
    public Scene? Scene
    {
        get => Parent == null ? field : Parent.Scene;
        internal set;
    }

    public Vector3 LocalPosition
    {
        get => position;
        set => Set(ref position, value);
    }

    public Vector3 LocalAngles
    {
        get => angles;
        set => Set(ref angles, value);
    }

    public Vector3 LocalScale
    {
        get => scale;
        set => Set(ref scale, value);
    }

    public Matrix3x2 World
    {
        get
        {
            if (!worldKnown)
            {
                world = Parent == null ? Local : Local * Parent.World;
                worldKnown = true;
            }

            return world;
        }
    }

    public Vector3 WorldPosition
    {
        get => new(World.Translation, position.Z);
        set
        {
            var flat = new Vector2(value.X, value.Y);
            if (Parent != null && Matrix3x2.Invert(Parent.World, out var back))
                flat = Vector2.Transform(flat, back);
            LocalPosition = new(flat, value.Z);
        }
    }

    Matrix3x2 Local
    {
        get
        {
            var wide = angles.Y == 0 ? scale.X : scale.X * MathF.Cos(angles.Y * MathF.PI / 180);
            if (angles.Z == 0)
                return new(wide, 0, 0, scale.Y, position.X, position.Y);

            var (sin, cos) = MathF.SinCos(angles.Z * MathF.PI / 180);
            return new(wide * cos, wide * sin, -scale.Y * sin, scale.Y * cos, position.X, position.Y);
        }
    }

    void Set(ref Vector3 part, Vector3 value)
    {
        if (part == value)
            return;

        part = value;
        Moved();
    }

    void Moved()
    {
        if (!worldKnown)
            return;

        worldKnown = false;
        foreach (var child in children)
            child.Moved();
    }

    // Sets position, angle and scale to match a world matrix. Shear, which a turned node under an unevenly scaled parent would need, is lost.
    void PlaceInWorld(Matrix3x2 place)
    {
        var local = Parent != null && Matrix3x2.Invert(Parent.World, out var back) ? place * back : place;
        var wide = MathF.Sqrt(local.M11 * local.M11 + local.M12 * local.M12);
        var flipped = local.GetDeterminant() < 0;
        var turn = flipped ? MathF.Atan2(-local.M12, -local.M11) : MathF.Atan2(local.M12, local.M11);
        LocalPosition = new(local.Translation, position.Z);
        LocalAngles = new(0, 0, turn * 180 / MathF.PI);
        LocalScale = new(flipped ? -wide : wide, MathF.Sqrt(local.M21 * local.M21 + local.M22 * local.M22), scale.Z);
    }
}
