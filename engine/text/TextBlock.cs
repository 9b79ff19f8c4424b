using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>A piece of text in one size and colour on one line.</summary>
/// <param name="At">The left end of the baseline relative to the label's node, in its units, y up.</param>
/// <param name="Size">The height of a line in this size, in the label's units.</param>
/// <param name="Color">Null for the label's colour.</param>
public readonly record struct TextRun(string Text, Vector2 At, float Size, Color? Color);

/// <summary>
/// A text that has been measured and broken into lines. Its label reuses the block when the
/// text changes, so a cache of anything made from it must compare the <see cref="Version"/>.
/// </summary>
public sealed class TextBlock
{
    public TextRun[] Runs { get; private set; } = [];

    /// <summary>Width and height that the text takes up.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The width of the outline round the letters, in the label's units; 0 for none.</summary>
    public float Outline { get; private set; }
    public Color OutlineColor { get; private set; }
    public int Version { get; private set; }

    /// <summary>Begins a new version of the block and returns the runs, which the caller fills.</summary>
    internal TextRun[] Renew(int runs, Vector2 size, float outline, Color outlineColor)
    {
        (Size, Outline, OutlineColor) = (size, outline, outlineColor);
        Version++;
        return Runs.Length == runs ? Runs : Runs = new TextRun[runs];
    }
}
