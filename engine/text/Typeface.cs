using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using StbTrueTypeSharp;

namespace Engine.Text;

/// <summary>The ink of one letter in pixels: how far it reaches from the pen, y down from the baseline.</summary>
public readonly record struct InkBox(int Left, int Top, int Right, int Bottom);

/// <summary>One font face. Lengths are for lines of height 1, so that a size is the height of a line.</summary>
[SuppressMessage("Design", "CA1001", Justification = "A face lives as long as the process.")]
public sealed unsafe class Typeface
{
    readonly StbTrueType.stbtt_fontinfo info = new();
    readonly Dictionary<int, float> widths = [];
    readonly float scale;

    /// <param name="data">A TrueType or OpenType file, with one face or several.</param>
    /// <param name="index">Which of several.</param>
    public Typeface(string name, ReadOnlySpan<byte> data, int index = 0)
    {
        Name = name;
        if (data.Length < 12)
            throw new InvalidDataException($"the font {name} can't be read");

        // The reader keeps pointing into the file, so it lies outside the collector's reach.
        var kept = (byte*)NativeMemory.Alloc((nuint)data.Length);
        data.CopyTo(new Span<byte>(kept, data.Length));
        var start = StbTrueType.stbtt_GetFontOffsetForIndex(kept, index);
        if (start < 0 || StbTrueType.stbtt_InitFont(info, kept, start) == 0)
            throw new InvalidDataException($"the font {name} can't be read");

        int ascent, descent, gap;
        StbTrueType.stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        scale = 1f / (ascent - descent);
        Ascent = ascent * scale;
    }

    public string Name { get; }

    /// <summary>From the line's top to its baseline.</summary>
    public float Ascent { get; }

    public bool Has(int character) => Glyph(character) != 0;

    public int Glyph(int character) => StbTrueType.stbtt_FindGlyphIndex(info, character);

    public float Width(int character)
    {
        if (!widths.TryGetValue(character, out var width))
            widths[character] = width = GlyphWidth(Glyph(character));
        return width;
    }

    public float GlyphWidth(int glyph)
    {
        int advance, bearing;
        StbTrueType.stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * scale;
    }

    public InkBox Ink(int glyph, float size)
    {
        int left, top, right, bottom;
        StbTrueType.stbtt_GetGlyphBitmapBox(info, glyph, size * scale, size * scale, &left, &top, &right, &bottom);
        return new(left, top, right, bottom);
    }

    /// <summary>Writes how much of each pixel the letter covers.</summary>
    /// <param name="stride">Bytes from one row to the next.</param>
    public void Paint(int glyph, float size, Span<byte> pixels, int width, int height, int stride)
    {
        fixed (byte* first = pixels)
            StbTrueType.stbtt_MakeGlyphBitmap(info, first, width, height, stride, size * scale, size * scale, glyph);
    }
}
