using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>A sprite in the world, at its own size round its own 0,0.</summary>
public sealed class Picture : Component, IDrawn
{
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;

    public bool Glows { get; set; }

    /// <summary>Units of its node for one design pixel of the sprite: world units on the field, 1 below a canvas.</summary>
    public float Unit { get; set; } = 1 / Page.FieldPixels;

    /// <summary>Left, bottom, width and height, in the node's units.</summary>
    public Vector4 Box => Sprite is { } sprite ? sprite.Box * Unit : default;

    public void Draw(in Brush brush)
    {
        if (Sprite == null || Color.A <= 0)
            return;

        ref var item = ref brush.Draw(DrawKind.Sprite, Node.World, Box, Color);
        item.Sprite = Sprite;
        item.Glows = Glows;
    }
}
