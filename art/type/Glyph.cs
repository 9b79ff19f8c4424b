using Art.Ink;
using SkiaSharp;

namespace Art.Type;

/// <summary>A letter as outlines with y up from the baseline. All parts have the same winding direction, so that they may overlap.</summary>
sealed class Glyph(IReadOnlyList<SKPath> parts)
{
    const float Pen = 15, AccentPen = 12.5f, FinePen = 9, Gap = 9, Overhang = 4, Space = 26;
    const string Tall = "hkltdbf", Fine = "¹²³ªº¼½¾™©®¶@¤§";

    public static readonly SortedDictionary<char, Glyph> All = Draw();

    public IReadOnlyList<SKPath> Parts => parts;
    public float Width => Parts.Count == 0 ? Space : Parts.Max(part => part.TightBounds.Right) + Gap;

    static SortedDictionary<char, Glyph> Draw()
    {
        var all = new SortedDictionary<char, Glyph> { [' '] = new([]), ['\u00a0'] = new([]) };
        foreach (var line in Rows(Strokes.Letters))
        {
            var pen = Fine.Contains(line[0]) ? FinePen : Pen;
            all[line[0]] = new([.. line[2..].Split(" / ").SelectMany(stroke => Outline(stroke, pen)).Select(part => part.Move(Pen / 2, 0))]);
        }

        foreach (var (marks, from, to) in Marks(Strokes.Accents))
            for (var i = 0; i < from.Length; i++)
            {
                var letter = all[from[i] == 'i' ? 'ı' : from[i] == 'j' ? 'ȷ' : from[i]];
                Join(to[i], letter, marks, char.IsUpper(from[i]) || Tall.Contains(from[i]) ? 85 : 63);
            }

        foreach (var (marks, from, to) in Marks(Strokes.Tails))
            for (var i = 0; i < from.Length; i++)
                Join(to[i], all[from[i]], marks, 0);
        return all;

        void Join(char made, Glyph letter, SKPath[] marks, float height)
        {
            var middle = (letter.Width - Gap) / 2;
            SKPath[] parts = [.. letter.Parts, .. marks.Select(mark => mark.Move(middle, height))];
            // An accent wider than its letter may overlap the letter before, but only a little.
            var shift = Math.Max(0, -parts.Min(part => part.TightBounds.Left) - Overhang);
            all[made] = new(char.ToLowerInvariant(made) == 'ĵ' ? parts : [.. parts.Select(part => part.Move(shift, 0))]);
        }
    }

    static IEnumerable<(SKPath[] Marks, string From, string To)> Marks(string table)
    {
        foreach (var line in Rows(table))
        {
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var strokes, var from, var to] || from.Length != to.Length)
                throw new FormatException($"Expected strokes, letters and as many letters made of them: {line}");
            yield return ([.. strokes.Split('/').SelectMany(s => Outline(s.Replace('_', ' '), AccentPen))], from, to);
        }
    }

    static IEnumerable<SKPath> Outline(string stroke, float pen)
    {
        var closed = stroke[0] is 'o' or 'f';
        var line = closed ? Form.Loop(stroke[1..]) : Form.Curve(stroke);
        using var round = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = pen,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        yield return round.GetFillPath(line)!.Move(0, Pen / 2);
        if (stroke[0] == 'f')
            yield return line.Move(0, Pen / 2);
    }

    static string[] Rows(string table) => table.Split('\n');
}
