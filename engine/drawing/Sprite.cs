using System.Numerics;

namespace Engine.Drawing;

/// <summary>A picture on an atlas page. Sizes are in design pixels, whatever the resolution it was painted in.</summary>
/// <param name="Page">Which page file holds it.</param>
/// <param name="X">Left edge on the page, in the page's pixels; likewise the next three.</param>
/// <param name="Origin">From the picture's left top to its 0,0, in design pixels, y down.</param>
/// <param name="Scale">Page pixels for one design pixel.</param>
/// <param name="Corner">How much of each edge keeps its size when the picture is stretched; 0 stretches all.</param>
public sealed record Sprite(
    string Atlas, string Name, int Page, int X, int Y, int Width, int Height, Vector2 Origin, float Scale, float Corner)
{
    public Vector2 Size { get; } = new(Width / Scale, Height / Scale);

    public override string ToString() => $"{Atlas}/{Name}";
}
