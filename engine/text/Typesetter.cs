using System.Numerics;
using System.Text;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>Breaks a text into lines, makes it smaller if it doesn't fit its box, and aligns it in the box.</summary>
sealed class Typesetter
{
    const string NeverFirst = "、。，．！？：；）」』】〉》ー…・,.!?:;)]}%";

    readonly List<Stretch> stretches = [];
    readonly List<(string Text, float X, int Line, float Size, Color? Color)> pieces = [];
    readonly List<(float Width, float Height)> lines = [];
    bool tearsWords;

    /// <param name="box">Left, bottom, width and height.</param>
    /// <param name="side">0,0 sets the text at the left top corner of the box, 1,1 at the right bottom one.</param>
    /// <param name="smallest">The smallest factor by which the text may be scaled down to fit.</param>
    public void Set(TextBlock block, string text, bool plain, float size, Vector4 box, Vector2 side, bool wrap, float smallest,
        float lineSpacing, float outline, Color outlineColor)
    {
        stretches.Clear();
        Markup.Read(text, size, plain, stretches);
        var share = 1f;
        Vector2 taken;
        while (true)
        {
            taken = Break(share, wrap ? box.Z : float.PositiveInfinity, lineSpacing);
            if (share <= smallest || (taken.X <= box.Z + 0.5f && taken.Y <= box.W + 0.5f))
                break;

            // A single line is scaled to the right size at once, wrapped text in steps.
            share = MathF.Max(smallest, wrap && taken.Y > box.W ? share * 0.94f : share * MathF.Min(0.99f, box.Z / taken.X));
        }

        if (wrap && side.X == 0.5f && HasShorter(taken.X / 2))
            taken = BreakEvenly(share, box.Z, lineSpacing);
        Place(block.Renew(pieces.Count, taken, outline * share, outlineColor), box, side, taken, lineSpacing);
    }

    // Checks all lines, because each paragraph may end with a short one.
    bool HasShorter(float width)
    {
        foreach (var line in lines)
        {
            if (line.Width < width)
                return true;
        }

        return false;
    }

    /// <summary>Breaks the text into as many lines as before, but of about equal length, so that no single word is left on the last one.</summary>
    Vector2 BreakEvenly(float share, float width, float lineSpacing)
    {
        var count = lines.Count;
        for (var step = width / 4; step > 8; step /= 2)
        {
            Break(share, width - step, lineSpacing);
            if (lines.Count == count && !tearsWords)
                width -= step;
        }

        return Break(share, width, lineSpacing);
    }

    Vector2 Break(float share, float width, float lineSpacing)
    {
        pieces.Clear();
        lines.Clear();
        tearsWords = false;
        var (x, height) = (0f, 0f);
        foreach (var stretch in stretches)
        {
            var size = stretch.Size * share;
            height = MathF.Max(height, size);
            var (start, stop, stopX, pieceX) = (0, -1, 0f, x);
            for (var i = 0; i < stretch.Text.Length;)
            {
                Rune.DecodeFromUtf16(stretch.Text.AsSpan(i), out var rune, out var length);
                if (rune.Value == '\n')
                {
                    EndLine(stretch, start, i, pieceX, x, size, ref height);
                    (start, stop, x, pieceX) = (i + 1, -1, 0, 0);
                    i++;
                    continue;
                }

                if (i > start && MayBreakBefore(stretch.Text, i, rune))
                    (stop, stopX) = (i, x);

                var advance = Game.Fonts.Width(rune) * size;
                if (x + advance > width && rune.Value != ' ' && x > 0)
                {
                    var cut = stop > start ? stop : i;
                    tearsWords |= stop <= start;
                    if (cut > start || pieceX > 0)
                    {
                        EndLine(stretch, start, cut, pieceX, stop > start ? stopX : x, size, ref height);
                        (start, i, stop, x, pieceX) = (cut, cut, -1, 0, 0);
                        continue;
                    }
                }

                x += advance;
                i += length;
            }

            if (start < stretch.Text.Length)
                pieces.Add((stretch.Text[start..], pieceX, lines.Count, size, stretch.Color));
        }

        lines.Add((x, height));
        var taken = new Vector2(0, height * (1 - lineSpacing));
        foreach (var line in lines)
            taken = new(MathF.Max(taken.X, line.Width), taken.Y + line.Height * lineSpacing);
        return taken;
    }

    void EndLine(Stretch stretch, int start, int end, float pieceX, float x, float size, ref float height)
    {
        var text = stretch.Text[start..end].TrimEnd(' ');
        for (var i = end - 1; i >= start && stretch.Text[i] == ' '; i--)
            x -= Game.Fonts.Width(new(' ')) * size;
        if (text != "")
            pieces.Add((text, pieceX, lines.Count, size, stretch.Color));
        lines.Add((MathF.Max(0, x), height));
        height = size;
    }

    // Lines break at spaces. Chinese and Japanese text may also break between
    // any two characters, except inside katakana words and before closing marks.
    static bool MayBreakBefore(string text, int at, Rune rune) =>
        text[at - 1] == ' ' || ((IsIdeographic(rune.Value) || IsIdeographic(text[at - 1])) &&
            !NeverFirst.Contains(text[at], StringComparison.Ordinal) && !(IsKatakana(text[at - 1]) && IsKatakana(text[at])));

    static bool IsKatakana(char character) => character is >= 'ァ' and <= 'ヺ' or 'ー';

    static bool IsIdeographic(int character) => character is >= 0x2e80 and < 0xac00 or >= 0xf900 and < 0xff00 or >= 0x20000;

    void Place(TextRun[] runs, Vector4 box, Vector2 side, Vector2 taken, float lineSpacing)
    {
        var top = box.Y + box.W - (box.W - taken.Y) * side.Y;
        var piece = 0;
        for (var line = 0; line < lines.Count; line++)
        {
            var (width, height) = lines[line];
            var left = box.X + (box.Z - width) * side.X;
            for (; piece < pieces.Count && pieces[piece].Line == line; piece++)
            {
                var (text, x, _, size, color) = pieces[piece];
                var baseline = top - height + (height - size) / 2 + size * (1 - Game.Fonts.Ascent);
                runs[piece] = new(text, new(left + x, baseline), size, color);
            }

            top -= height * lineSpacing;
        }
    }
}
