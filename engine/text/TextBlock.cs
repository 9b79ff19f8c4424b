using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>A piece of text in one size and colour on one line.</summary>
/// <param name="At">The left end of its baseline, in the label's units, y up, 0,0 being the label's own 0,0.</param>
/// <param name="Size">The height of a line in this size, in the label's units.</param>
/// <param name="Color">Null where it has the label's colour.</param>
public readonly record struct TextRun(string Text, Vector2 At, float Size, Color? Color);

/// <summary>
/// A text that has been measured and broken into lines. It belongs to its label, which sets it anew when the text changes:
/// whoever keeps what it has made of a block compares the <see cref="Version"/>.
/// </summary>
public sealed class TextBlock
{
    public TextRun[] Runs { get; private set; } = [];

    /// <summary>Width and height that the text takes up.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>How far the ink reaches round the letters, in the label's units; 0 for none.</summary>
    public float Outline { get; private set; }
    public Color OutlineColor { get; private set; }
    public int Version { get; private set; }

    /// <summary>Hands out the runs, to be filled.</summary>
    internal TextRun[] Renew(int runs, Vector2 size, float outline, Color outlineColor)
    {
        (Size, Outline, OutlineColor) = (size, outline, outlineColor);
        Version++;
        return Runs.Length == runs ? Runs : Runs = new TextRun[runs];
    }
}
