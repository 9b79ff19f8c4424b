using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>Draws a sprite at its own size, with its 0,0 at the node's position.</summary>
public sealed class Picture : Component, IDrawn
{
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;

    public bool Glows { get; set; }

    /// <summary>The size of one design pixel of the sprite in the node's units; 1 below a canvas.</summary>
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
