using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.IO.MemoryMappedFiles;
using StbTrueTypeSharp;

namespace Engine.Text;

/// <summary>The bounds of a glyph in pixels, relative to the pen's position on the baseline, y down.</summary>
public readonly record struct InkBox(int Left, int Top, int Right, int Bottom);

/// <summary>One font face. All lengths are for a line height of 1: multiply them by the text size.</summary>
[SuppressMessage("Design", "CA1001", Justification = "A face lives as long as the process.")]
public sealed unsafe class Typeface
{
    readonly StbTrueType.stbtt_fontinfo info = new();
    readonly Dictionary<int, float> widths = [];
    readonly MemoryMappedViewAccessor content;
    readonly float scale;

    /// <param name="file">TrueType or OpenType, with one face or several.</param>
    /// <param name="index">The number of the face in a file with several.</param>
    public Typeface(string name, string file, int index = 0)
    {
        Name = name;
        if (new FileInfo(file).Length < 12)
            throw new InvalidDataException($"the font {name} can't be read");

        // System fonts are large and few of their glyphs are ever drawn. Of a mapped file only the parts that are read take up memory.
        using var map = MemoryMappedFile.CreateFromFile(file, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        content = map.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        byte* first = null;
        content.SafeMemoryMappedViewHandle.AcquirePointer(ref first);
        var start = StbTrueType.stbtt_GetFontOffsetForIndex(first, index);
        if (start < 0 || !IsWhole(start) || StbTrueType.stbtt_InitFont(info, first, start) == 0)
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

    /// <param name="shift">How far right of a whole pixel the pen is, in pixels.</param>
    public InkBox Ink(int glyph, float size, float shift)
    {
        int left, top, right, bottom;
        StbTrueType.stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, size * scale, size * scale, shift, 0, &left, &top, &right, &bottom);
        return new(left, top, right, bottom);
    }

    /// <summary>Whether all tables lie within the file. The font library doesn't check that, and a truncated file would crash the process.</summary>
    bool IsWhole(int start)
    {
        const int Head = 12, Row = 16;
        var rows = Head + Row * BinaryPrimitives.ReverseEndianness(content.ReadUInt16(start + 4));
        for (var row = start + Head; row < start + rows; row += Row)
        {
            if (row + Row > content.Capacity || Number(row + 8) + Number(row + 12) > content.Capacity)
                return false;
        }

        return true;

        long Number(int place) => BinaryPrimitives.ReverseEndianness(content.ReadUInt32(place));
    }

    /// <summary>Renders a glyph as one byte per pixel, which says how much of the pixel it covers.</summary>
    /// <param name="shift">As for <see cref="Ink"/>.</param>
    /// <param name="stride">Bytes from one row to the next.</param>
    public void Paint(int glyph, float size, float shift, Span<byte> pixels, int width, int height, int stride)
    {
        fixed (byte* first = pixels)
            StbTrueType.stbtt_MakeGlyphBitmapSubpixel(info, first, width, height, stride, size * scale, size * scale, shift, 0, glyph);
    }
}
