using System.Numerics;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>
/// The size of a node and how it is anchored to its parent's rectangle. The pivot is the point of the rectangle that lies
/// at the node's position; anchors are points in the parent, from 0,0 (left bottom corner) to 1,1 (right top corner).
/// </summary>
public sealed class Rect : Component
{
    Vector2 size = new(100, 100);

    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>The point of the rectangle that stays where it is when the size changes: 0,1 for the left top corner.</summary>
    public Vector2 Hold { get; set; } = new(0.5f);
    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);

    /// <summary>The distances from the anchors on an axis where the two anchors differ: left, top, right, bottom.</summary>
    public Vector4 Margin { get; set; }

    public Vector2 Size
    {
        get => size;
        set
        {
            if (size == value)
                return;

            var old = size;
            size = value;
            if (Node == null)
                return;

            if (Hold != Pivot)
                Node.LocalPosition += new Vector3((Pivot - Hold) * (value - old), 0);
            for (var i = 0; i < Node.Children.Count; i++)
                Node.Children[i].Get<Rect>()?.Follow(old, value);
            Game.Layout.Touch(Node);
            Game.Layout.Touch(Node.Parent);
        }
    }

    public float Width
    {
        get => size.X;
        set => Size = size with { X = value };
    }

    public float Height
    {
        get => size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>The pivot's position relative to the middle between the anchors.</summary>
    public Vector2 Anchored
    {
        get => Flat(Node.LocalPosition) - Anchor(ParentSize, ParentRect);
        set => Node.LocalPosition = new(value + Anchor(ParentSize, ParentRect), Node.LocalPosition.Z);
    }

    /// <summary>Left, bottom, width and height, relative to the node's position.</summary>
    public Vector4 Box => new(-Pivot.X * size.X, -Pivot.Y * size.Y, size.X, size.Y);

    Vector2 ParentSize => ParentRect?.Size ?? default;
    Rect? ParentRect => Node.Parent?.Get<Rect>();

    /// <param name="view">Transforms world coordinates to those of <paramref name="place"/>.</param>
    internal bool Contains(Vector2 place, in Matrix3x2 view)
    {
        if (!Matrix3x2.Invert(Node.World * view, out var back))
            return false;

        var at = Vector2.Transform(place, back);
        var box = Box;
        return at.X >= box.X && at.Y >= box.Y && at.X <= box.X + box.Z && at.Y <= box.Y + box.W;
    }

    /// <summary>
    /// Positions the rectangle in its parent: <paramref name="offset"/> away from the anchors, or by its margins on an axis where it stretches.
    /// </summary>
    public void Place(Vector2 offset) => Place(offset, ParentRect);

    internal void Place(Vector2 offset, Rect? room)
    {
        var parent = room?.Size ?? default;
        var span = AnchorMax - AnchorMin;
        var wide = size;
        if (span.X > 0)
        {
            wide.X = parent.X * span.X - Margin.X - Margin.Z;
            offset.X = (Margin.X - Margin.Z) / 2;
        }

        if (span.Y > 0)
        {
            wide.Y = parent.Y * span.Y - Margin.Y - Margin.W;
            offset.Y = (Margin.W - Margin.Y) / 2;
        }

        Size = wide;
        Node.LocalPosition = new(offset + Anchor(parent, room) + (Pivot - Hold) * wide, Node.LocalPosition.Z);
    }

    void Follow(Vector2 before, Vector2 now)
    {
        if (ParentRect is not { } parent || parent.Node.Get<Arrangement>() is { Enabled: true })
            return;

        var offset = Flat(Node.LocalPosition) - Anchor(before, parent) - (Pivot - Hold) * size;
        if (AnchorMin != AnchorMax)
            Place(offset);
        else
            Node.LocalPosition = new(offset + Anchor(now, parent) + (Pivot - Hold) * size, Node.LocalPosition.Z);
    }

    // The middle between the anchors in the parent's own units, whose 0,0 is the parent's pivot.
    Vector2 Anchor(Vector2 size, Rect? parent) => ((AnchorMin + AnchorMax) / 2 - (parent?.Pivot ?? default)) * size;

    static Vector2 Flat(Vector3 position) => new(position.X, position.Y);
}
