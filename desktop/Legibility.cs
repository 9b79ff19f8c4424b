using Engine.Ui;
using Kestrune;

namespace Desktop;

/// <summary>Finds texts that are too small to read, or larger than their rectangle.</summary>
static class Legibility
{
    const float Smallest = 29.5f;

    /// <param name="unit">The size of a layout pixel in world units.</param>
    /// <returns>Null where all is well.</returns>
    public static string? FaultOf(Text text, float unit)
    {
        var (block, room) = (text.Block, text.Rect.Size);
        if (block.Runs.Length == 0 || text.Get<RunningText>() != null)
            return null;

        // Only the largest part of a text counts: remarks within it may be smaller.
        var size = block.Runs.Max(static run => run.Size) * text.Node.World.M22 / unit;
        return size < Smallest || block.Size.X > room.X + 1 || block.Size.Y > room.Y + 4
            ? $"{text.Node}: '{text.Value}' has a font size of {size:0} and needs {block.Size:0} in a space of {room:0}" : null;
    }
}
