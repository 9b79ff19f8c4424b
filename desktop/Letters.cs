using System.Numerics;
using System.Text;
using Engine.Drawing;
using Engine.Text;
using FontStashSharp;
using FontStashSharp.Interfaces;

namespace Desktop;

/// <summary>
/// Draws texts letter by letter where the engine measured them. Letters are painted once for each size they are seen in, which keeps
/// them sharp, and their outlines apart, so that these can have any colour and lie below all letters.
/// </summary>
sealed class Letters(Quads quads) : IDisposable
{
    /// <summary>When a growing text has filled so many atlases, all are painted anew.</summary>
    const int MostAtlases = 6;
    const int AtlasSize = 1024;

    /// <summary>The tallest line, in pixels, whose letters are painted; those of larger texts are stretched.</summary>
    const float Tallest = 320;
    const int ThickestOutline = 48;

    /// <summary>No letter is painted wider or higher, or it would find no place.</summary>
    const int MostInk = AtlasSize - 2 * ThickestOutline - 16;

    readonly Dictionary<int, string> strings = [];
    FontSystem? fonts;
    int version = -1, faces = -1;

    public void Draw(TextBlock text, in Matrix3x2 place, Color color)
    {
        var unit = new Vector2(place.M21, place.M22).Length();
        foreach (var run in text.Runs)
        {
            if (text.Outline > 0)
                Draw(run, place, unit, text.OutlineColor.Fade(color.A), Math.Max(1, (int)MathF.Round(text.Outline * unit)));
            Draw(run, place, unit, run.Color is { } own ? own.Fade(color.A) : color, 0);
        }
    }

    void Draw(in TextRun run, in Matrix3x2 place, float unit, Color color, int outline)
    {
        var size = Steps(run.Size * unit);
        if (size < 1)
            return;

        var stretch = MathF.Max(1, size / Tallest);
        var font = Fonts().GetFont(size / stretch);
        var swelling = Math.Min((int)MathF.Ceiling(outline / stretch), ThickestOutline);
        var tint = Canvas.Tint(color, glows: false);
        var turn = MathF.Atan2(place.M12, place.M11);
        var still = MathF.Abs(turn) < 0.001f;
        // A swollen letter is placed by the corner of its larger picture.
        var swollen = Vector2.Transform(new(swelling * stretch, swelling * stretch), Matrix3x2.CreateRotation(turn));
        var pen = run.At;
        foreach (var letter in run.Text.EnumerateRunes())
        {
            var at = Vector2.Transform(pen, place);
            if (still)
                at = new(MathF.Round(at.X), MathF.Round(at.Y));
            pen.X += Engine.Game.Fonts.Width(letter) * run.Size;
            if (!Rune.IsWhiteSpace(letter))
            {
                font.DrawText(quads, StringOf(letter), new(at.X - swollen.X, at.Y - swollen.Y), tint, turn, scale: new(stretch, stretch),
                    effect: swelling > 0 ? FontSystemEffect.Stroked : FontSystemEffect.None, effectAmount: swelling);
            }
        }
    }

    /// <summary>A text that grows or shrinks passes through few sizes, not through hundreds.</summary>
    static float Steps(float size) => size < 40 ? MathF.Round(size * 2) / 2 : size < 80 ? MathF.Round(size) : MathF.Round(size / 4) * 4;

    string StringOf(Rune letter) => strings.TryGetValue(letter.Value, out var known) ? known : strings[letter.Value] = letter.ToString();

    FontSystem Fonts()
    {
        var current = Engine.Game.Fonts;
        if (fonts != null && version == current.Version && faces == current.Faces.Count && fonts.Atlases.Count <= MostAtlases)
            return fonts;

        Dispose();
        (version, faces) = (current.Version, current.Faces.Count);
        fonts = new(new FontSystemSettings
        {
            FontLoader = new Loader(current.Faces),
            GlyphRenderer = Paint,
            TextureWidth = AtlasSize,
            TextureHeight = AtlasSize,
        })
        {
            UseKernings = false,
            DefaultCharacter = '□',
        };
        for (var i = 0; i < faces; i++)
            fonts.AddFont([(byte)i]);
        return fonts;
    }

    /// <summary>White, as bright as the letter covers the pixel; for an outline, the letter swollen by so many pixels.</summary>
    static void Paint(byte[] letter, byte[] pixels, GlyphRenderOptions options)
    {
        var (width, height) = (options.Size.X, options.Size.Y);
        var reach = options.Effect == FontSystemEffect.Stroked ? options.EffectAmount : 0;
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                pixels.AsSpan((y * width + x) * 4, 4).Fill(Darkest(letter, width, height, x, y, reach));
        }
    }

    static byte Darkest(byte[] letter, int width, int height, int x, int y, int reach)
    {
        byte most = 0;
        for (var dy = Math.Max(-reach, -y); dy <= reach && y + dy < height; dy++)
        {
            var half = (int)MathF.Sqrt(reach * reach - dy * dy + 0.5f);
            for (var dx = Math.Max(-half, -x); dx <= half && x + dx < width; dx++)
                most = Math.Max(most, letter[(y + dy) * width + x + dx]);
        }

        return most;
    }

    public void Dispose()
    {
        foreach (var atlas in fonts?.Atlases ?? [])
            atlas.Texture?.Dispose();
        fonts?.Dispose();
        fonts = null;
    }

    /// <summary>Gives the text library the engine's own faces: a "file" is only a face's number.</summary>
    sealed class Loader(IReadOnlyList<Typeface> faces) : IFontLoader
    {
        readonly Typeface[] faces = [.. faces];

        public IFontSource Load(byte[] data) => new Source(faces[data[0]]);
    }

    sealed class Source(Typeface face) : IFontSource
    {
        public int? GetGlyphId(int codepoint) => face.Glyph(codepoint) is > 0 and var glyph ? glyph : null;

        public int GetGlyphKernAdvance(int previousGlyphId, int glyphId, float fontSize) => 0;

        /// <summary>Texts are placed by their baseline, so nothing stands above or below it here.</summary>
        public void GetMetricsForSize(float fontSize, out int ascent, out int descent, out int lineHeight) =>
            (ascent, descent, lineHeight) = (0, 0, (int)fontSize);

        public void GetGlyphMetrics(int glyphId, float fontSize, out int advance, out int x0, out int y0, out int x1, out int y1)
        {
            advance = (int)(face.GlyphWidth(glyphId) * fontSize);
            (x0, y0, x1, y1) = face.Ink(glyphId, fontSize);
            (x1, y1) = (Math.Min(x1, x0 + MostInk), Math.Min(y1, y0 + MostInk));
        }

        public void RasterizeGlyphBitmap(int glyphId, float fontSize, byte[] buffer, int startIndex, int outWidth, int outHeight, int outStride) =>
            face.Paint(glyphId, fontSize, buffer.AsSpan(startIndex), outWidth, outHeight, outStride);

        public void Dispose() { }
    }
}
