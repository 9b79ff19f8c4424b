using System.Numerics;

namespace Engine.Drawing;

/// <summary>A painted picture. Sizes are in design pixels, whatever the resolution it was painted in.</summary>
/// <param name="File">The number of the file that holds it; several names may share one.</param>
/// <param name="Width">In the file's pixels, like the height.</param>
/// <param name="Origin">From the picture's left top to its 0,0, in design pixels, y down.</param>
/// <param name="Scale">The file's pixels for one design pixel.</param>
/// <param name="Corner">How much of each edge keeps its size when the picture is stretched; 0 stretches all.</param>
public sealed record Sprite(
    string Atlas, string Name, int File, int Width, int Height, Vector2 Origin, float Scale, float Corner)
{
    public Vector2 Size { get; } = new(Width / Scale, Height / Scale);

    /// <summary>Left, bottom, width and height round its 0,0, in design pixels, y up.</summary>
    public Vector4 Box => new(-Origin.X, Origin.Y - Size.Y, Size.X, Size.Y);

    public override string ToString() => $"{Atlas}/{Name}";
}
