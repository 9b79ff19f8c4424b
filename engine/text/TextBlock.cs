using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>A piece of text in one size and colour on one line.</summary>
/// <param name="At">The left end of its baseline, in the label's units, y up, 0,0 being the label's own 0,0.</param>
/// <param name="Size">The height of a line in this size, in the label's units.</param>
/// <param name="Color">Null where it has the label's colour.</param>
public readonly record struct TextRun(string Text, Vector2 At, float Size, Color? Color);

/// <summary>A text that has been measured and broken into lines. It never changes: a new text is a new block.</summary>
public sealed class TextBlock(TextRun[] runs, Vector2 size)
{
    public TextRun[] Runs => runs;

    /// <summary>Width and height that the text takes up.</summary>
    public Vector2 Size => size;

    /// <summary>How far the ink reaches round the letters, in the label's units; 0 for none.</summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; } = Color.Parse("#2a1a38");
}
