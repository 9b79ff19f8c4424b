using System.Numerics;
using System.Text;
using Engine.Drawing;
using Engine.Text;

namespace Desktop;

/// <summary>
/// Draws texts letter by letter at the positions that the engine measured. Letters are rasterised once for each size, which keeps them
/// sharp. Outlines are separate pictures, so that they can have any colour and lie below all letters.
/// </summary>
sealed class Letters(Quads quads, Sheets sheets)
{
    /// <summary>The greatest line height, in pixels, at which letters are rasterised; larger texts are scaled up.</summary>
    const float Tallest = 320;
    const int ThickestOutline = 48;

    /// <summary>The greatest width and height of a rasterised letter.</summary>
    const int MostInk = 1024;

    /// <summary>Transparent pixels round a letter, so that its neighbours don't shine in.</summary>
    const int Border = 1;

    static readonly Rune Unknown = new('□');

    /// <param name="Shift">How far right of a whole pixel the letter stands, in pixels.</param>
    readonly record struct Look(Rune Letter, float Size, int Outline, float Shift);

    /// <param name="Piece">Null for a letter without ink.</param>
    /// <param name="Left">The distance from the pen's position to the picture; Top is the same vertically.</param>
    readonly record struct Ink(Piece? Piece, int Left, int Top);

    readonly Dictionary<Look, Ink> letters = [];
    byte[] covered = [];
    uint[] pixels = [];
    int version, remembered = 4096;

    public void Draw(TextBlock text, in Matrix3x2 place, Color color)
    {
        if (version != Engine.Game.Fonts.Version)
            letters.Clear();
        version = Engine.Game.Fonts.Version;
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
        var swelling = Math.Min((int)MathF.Ceiling(outline / stretch), ThickestOutline);
        var tint = Canvas.Tint(color, glows: false);
        var turn = MathF.Atan2(place.M12, place.M11);
        var still = MathF.Abs(turn) < 0.001f;
        var shape = still ? Matrix3x2.CreateScale(stretch) : Matrix3x2.CreateScale(stretch) * Matrix3x2.CreateRotation(turn);
        // At whole pixels, small letters would have uneven gaps. Quarters of a pixel are enough to avoid that.
        var steps = size < 40 ? 4 : 1;
        var pen = run.At;
        foreach (var letter in run.Text.EnumerateRunes())
        {
            var at = Vector2.Transform(pen, place);
            var shift = 0f;
            if (still)
            {
                var x = MathF.Round(at.X * steps) / steps;
                at = new(MathF.Floor(x), MathF.Round(at.Y));
                shift = x - at.X;
            }

            pen.X += Engine.Game.Fonts.Width(letter) * run.Size;
            if (Rune.IsWhiteSpace(letter) || Find(new(letter, size / stretch, swelling, shift)) is not { Piece: { } piece } ink)
                continue;

            (shape.M31, shape.M32) = (at.X, at.Y);
            var on = piece.Place;
            var texel = new Vector2(1f / piece.Texture.Width, 1f / piece.Texture.Height);
            quads.Add(piece.Texture, shape, new(ink.Left, ink.Top), new(ink.Left + on.Width - 2 * Border, ink.Top + on.Height - 2 * Border),
                new Vector2(on.X + Border, on.Y + Border) * texel, new Vector2(on.Right - Border, on.Bottom - Border) * texel, tint);
        }
    }

    /// <summary>Rounds a size, so that letters of a text that grows or shrinks are rasterised at few sizes.</summary>
    static float Steps(float size) => size < 40 ? MathF.Round(size * 2) / 2 : size < 80 ? MathF.Round(size) : MathF.Round(size / 4) * 4;

    Ink Find(in Look look)
    {
        if (letters.TryGetValue(look, out var ink) && ink.Piece is not { IsGone: true })
        {
            if (ink.Piece != null)
                sheets.See(ink.Piece);
            return ink;
        }

        if (letters.Count == remembered)
        {
            foreach (var (old, gone) in letters)
            {
                if (gone.Piece is { IsGone: true })
                    letters.Remove(old);
            }

            remembered = Math.Max(remembered, letters.Count * 2);
        }

        return letters[look] = Paint(look);
    }

    /// <summary>Rasterises a letter in white with its coverage as alpha; for an outline, thickened by the outline's width.</summary>
    Ink Paint(in Look look)
    {
        var letter = Engine.Game.Fonts.Owner(look.Letter) != null ? look.Letter : Unknown;
        if (Engine.Game.Fonts.Owner(letter) is not { } face)
            return default;

        var glyph = face.Glyph(letter.Value);
        var (left, top, right, bottom) = face.Ink(glyph, look.Size, look.Shift);
        var (width, height) = (Math.Min(right - left, MostInk), Math.Min(bottom - top, MostInk));
        if (width <= 0 || height <= 0)
            return default;

        var reach = look.Outline;
        var edge = reach + Border;
        var piece = sheets.Take(width + 2 * edge, height + 2 * edge);
        var place = piece.Place;
        var (inked, area) = (width * height, place.Width * place.Height);
        if (covered.Length < inked)
            covered = new byte[inked];
        if (pixels.Length < area)
            pixels = new uint[area];
        covered.AsSpan(0, inked).Clear();
        face.Paint(glyph, look.Size, look.Shift, covered, width, height, width);
        for (var y = 0; y < place.Height; y++)
        {
            for (var x = 0; x < place.Width; x++)
                pixels[y * place.Width + x] = Darkest(width, height, x - edge, y - edge, reach) * 0x01010101u;
        }

        piece.Texture.SetData(0, place, pixels, 0, area);
        return new(piece, left - reach, top - reach);
    }

    byte Darkest(int width, int height, int x, int y, int reach)
    {
        byte most = 0;
        for (var dy = Math.Max(-reach, -y); dy <= reach && y + dy < height; dy++)
        {
            var half = (int)MathF.Sqrt(reach * reach - dy * dy + 0.5f);
            for (var near = Math.Max(x - half, 0); near <= x + half && near < width; near++)
                most = Math.Max(most, covered[(y + dy) * width + near]);
            if (most == byte.MaxValue)
                break;
        }

        return most;
    }
}
