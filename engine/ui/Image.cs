using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Ui;

/// <summary>Base class of components that draw something in their node's rectangle.</summary>
public abstract class Graphic : Component, IDrawn
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Takes touches that fall on it, so that nothing behind it gets them.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>A second colour, multiplied with <see cref="Color"/>, by which controls show their state.</summary>
    public Color Tint { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    public Rect Rect => Node.Get<Rect>() ?? Node.Add(new Rect());

    public abstract void Draw(in Brush brush);
}

/// <summary>A sprite stretched over the rectangle. If the sprite defines corners, they keep their size.</summary>
public sealed class Image : Graphic
{
    public Sprite? Sprite { get; set; }

    /// <summary>The visible share of the sprite, 0 to 1.</summary>
    public float Fill { get; set; } = 1;
    public FillWay Way { get; set; }

    /// <summary>Fits the sprite into the rectangle with its own proportions instead of stretching it.</summary>
    public bool KeepShape { get; set; }

    public override void Draw(in Brush brush)
    {
        if (Sprite is not { } sprite || Color.A <= 0 || Fill <= 0)
            return;

        var box = KeepShape ? Fitted(Rect.Box, sprite.Size) : Rect.Box;
        var kind = Fill < 1 ? DrawKind.Filled : sprite.Corner > 0 ? DrawKind.Slices : DrawKind.Sprite;
        ref var item = ref brush.Draw(kind, Node.World, box, Color * Tint);
        item.Sprite = sprite;
        item.Fill = Fill;
        item.Way = Way;
    }

    static Vector4 Fitted(Vector4 box, Vector2 size)
    {
        var zoom = MathF.Min(box.Z / size.X, box.W / size.Y);
        var fitted = size * zoom;
        return new(box.X + (box.Z - fitted.X) / 2, box.Y + (box.W - fitted.Y) / 2, fitted.X, fitted.Y);
    }
}
