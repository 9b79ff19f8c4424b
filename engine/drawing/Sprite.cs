using System.Numerics;

namespace Engine.Drawing;

/// <summary>A picture. Sizes are in design pixels, regardless of the file's resolution.</summary>
/// <param name="File">The number of the image file; several sprites may share one.</param>
/// <param name="Width">In the file's pixels, like the height.</param>
/// <param name="Origin">The position of the sprite's 0,0 relative to its left top corner, in design pixels, y down.</param>
/// <param name="Scale">The file's pixels per design pixel.</param>
/// <param name="Corner">The size of the corners that aren't stretched with the picture, in design pixels; 0 if all of it is stretched.</param>
public sealed record Sprite(
    string Atlas, string Name, int File, int Width, int Height, Vector2 Origin, float Scale, float Corner)
{
    public Vector2 Size { get; } = new(Width / Scale, Height / Scale);

    /// <summary>Left, bottom, width and height relative to its 0,0, in design pixels, y up.</summary>
    public Vector4 Box => new(-Origin.X, Origin.Y - Size.Y, Size.X, Size.Y);

    public override string ToString() => $"{Atlas}/{Name}";
}
