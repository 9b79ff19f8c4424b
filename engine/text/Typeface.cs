using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using StbTrueTypeSharp;

namespace Engine.Text;

/// <summary>One font face, for measuring. Lengths are for lines of height 1; a window draws the same data.</summary>
[SuppressMessage("Design", "CA1001", Justification = "A face lives as long as the process.")]
public sealed unsafe class Typeface
{
    readonly StbTrueType.stbtt_fontinfo info = new();
    readonly Dictionary<int, float> widths = [];
    readonly float scale;

    /// <param name="data">A TrueType or OpenType file with one face.</param>
    public Typeface(string name, byte[] data)
    {
        (Name, Data) = (name, data);
        // The reader keeps pointing into the file, so it lies outside the collector's reach.
        var fixedData = (byte*)NativeMemory.Alloc((nuint)data.Length);
        data.CopyTo(new Span<byte>(fixedData, data.Length));
        if (StbTrueType.stbtt_InitFont(info, fixedData, 0) == 0)
            throw new InvalidDataException($"the font {name} can't be read");

        int ascent, descent, gap;
        StbTrueType.stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        scale = 1f / (ascent - descent);
        Ascent = ascent * scale;
    }

    public string Name { get; }
    public byte[] Data { get; }

    /// <summary>From the line's top to its baseline.</summary>
    public float Ascent { get; }

    public bool Has(int character) => StbTrueType.stbtt_FindGlyphIndex(info, character) != 0;

    public float Width(int character)
    {
        if (!widths.TryGetValue(character, out var width))
        {
            int advance, bearing;
            StbTrueType.stbtt_GetCodepointHMetrics(info, character, &advance, &bearing);
            widths[character] = width = advance * scale;
        }

        return width;
    }
}
