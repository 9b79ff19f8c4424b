using System.Globalization;
using SkiaSharp;

namespace Art.Ink;

/// <summary>Short ways to write a shape. Points are "x,y x,y ..."; a point ending in ! is a sharp corner of an otherwise smooth line.</summary>
public static class Form
{
    public static SKPath Loop(string points) => Smooth(Read(points), closed: true);
    public static SKPath Curve(string points) => Smooth(Read(points), closed: false);

    /// <summary>A closed shape symmetric about x = 0, of which only the right half is given, top to bottom.</summary>
    public static SKPath Twin(string rightHalf)
    {
        var half = Read(rightHalf);
        var left = half.Where(p => MathF.Abs(p.At.X) > .01f).Reverse()
            .Select(p => p with { At = new(-p.At.X, p.At.Y) });
        return Smooth([.. half, .. left], closed: true);
    }

    /// <summary>Straight edges with corners rounded by <paramref name="round"/>.</summary>
    public static SKPath Block(float round, string points)
    {
        var p = Read(points);
        using var b = new SKPathBuilder();
        var first = Mid(p[^1].At, p[0].At);
        b.MoveTo(first);
        for (var i = 0; i < p.Length; i++)
        {
            var (at, next) = (p[i].At, p[(i + 1) % p.Length].At);
            if (p[i].Sharp)
                b.LineTo(at);
            else
                b.ArcTo(at, Mid(at, next), round);
            b.LineTo(Mid(at, next));
        }
        b.Close();
        return b.Detach();
    }

    public static SKPath Oval(float x, float y, float rx, float ry = 0)
    {
        using var b = new SKPathBuilder();
        b.AddOval(new(x - rx, y - (ry = ry > 0 ? ry : rx), x + rx, y + ry));
        return b.Detach();
    }

    public static SKPath Box(float x, float y, float w, float h, float round = 0)
    {
        using var b = new SKPathBuilder();
        b.AddRoundRect(SKRect.Create(x, y, w, h), round, round);
        return b.Detach();
    }

    /// <summary>Two circles and the area between their outer tangents, as for an arm or a leg.</summary>
    public static SKPath Limb(float x0, float y0, float r0, float x1, float y1, float r1)
    {
        var d = new SKPoint(x1 - x0, y1 - y0);
        float length = d.Length, turn = MathF.Atan2(d.Y, d.X);
        var spread = MathF.Acos(Math.Clamp((r0 - r1) / length, -1, 1));
        using var b = new SKPathBuilder();
        Arc(x0, y0, r0, turn + spread, 2 * (MathF.PI - spread), first: true);
        Arc(x1, y1, r1, turn - spread, 2 * spread, first: false);
        b.Close();
        return b.Detach();

        void Arc(float x, float y, float r, float from, float sweep, bool first) =>
            b.ArcTo(new SKRect(x - r, y - r, x + r, y + r), from * 180 / MathF.PI, sweep * 180 / MathF.PI, first);
    }

    public static SKPath Star(int points, float outer, float inner, float round = 0, float turn = -90)
    {
        var corners = Enumerable.Range(0, points * 2).Select(i =>
        {
            var (sin, cos) = MathF.SinCos((turn + i * 180f / points) * MathF.PI / 180);
            var r = i % 2 == 0 ? outer : inner;
            return FormattableString.Invariant($"{cos * r},{sin * r}{(round == 0 ? "!" : "")}");
        });
        return Block(round, string.Join(' ', corners));
    }

    public static SKPath Ring(float x, float y, float outer, float inner) => Oval(x, y, outer).Less(Oval(x, y, inner));

    /// <summary>The outline of a stroke along an open line, as a shape of its own.</summary>
    public static SKPath Stroke(this SKPath line, float width, SKStrokeCap cap = SKStrokeCap.Round)
    {
        using var paint = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = cap,
            StrokeJoin = SKStrokeJoin.Round
        };
        return paint.GetFillPath(line)!.Simplify()!;
    }

    /// <summary>
    /// A brush stroke along a smooth line, whose width runs from <paramref name="from"/> to <paramref name="to"/> and swells to
    /// <paramref name="mid"/> between.
    /// </summary>
    public static SKPath Brush(string points, float from, float mid, float to)
    {
        using var measure = new SKPathMeasure(Curve(points));
        const int Steps = 14;
        var left = new List<Knot>();
        var right = new List<Knot>();
        for (var i = 0; i <= Steps; i++)
        {
            var t = i / (float)Steps;
            measure.GetPositionAndTangent(t * measure.Length, out var at, out var way);
            var w = (t < .5f ? from + (mid - from) * MathF.Sin(t * MathF.PI) : to + (mid - to) * MathF.Sin(t * MathF.PI)) / 2;
            left.Add(new(new(at.X + way.Y * w, at.Y - way.X * w), i is 0 or Steps));
            right.Add(new(new(at.X - way.Y * w, at.Y + way.X * w), i is 0 or Steps));
        }
        right.Reverse();
        return Smooth([.. left, .. right], closed: true);
    }

    /// <summary>A lock of hair, a flame, a claw: round at its root, bent by <paramref name="bend"/> and ending in a point.</summary>
    public static SKPath Lock(float x0, float y0, float x1, float y1, float width, float bend = 0)
    {
        SKPoint root = new(x0, y0), tip = new(x1, y1), way = tip - root;
        way = new(way.X / way.Length, way.Y / way.Length);
        SKPoint side = new(-way.Y, way.X), mid = new((x0 + x1) / 2 + side.X * bend, (y0 + y1) / 2 + side.Y * bend);
        Knot At(SKPoint from, float s, float back = 0) =>
            new(new(from.X + side.X * s - way.X * back, from.Y + side.Y * s - way.Y * back), false);
        return Smooth(
        [
            At(root, -width / 2), At(mid, -width * .36f), new(tip, true),
            At(mid, width * .36f), At(root, width / 2), At(root, 0, width * .5f),
        ], closed: true);
    }

    /// <summary>The union of several shapes.</summary>
    public static SKPath All(params ReadOnlySpan<SKPath> pieces)
    {
        using var union = new SKPath.OpBuilder();
        foreach (var piece in pieces)
            union.Add(piece, SKPathOp.Union);
        var all = new SKPath();
        return union.Resolve(all) ? all : throw new InvalidOperationException("These shapes have no union");
    }

    public static SKPath Less(this SKPath a, SKPath b) => a.Op(b, SKPathOp.Difference)!;
    public static SKPath With(this SKPath a, SKPath b) => a.Op(b, SKPathOp.Union)!;
    public static SKPath Within(this SKPath a, SKPath b) => a.Op(b, SKPathOp.Intersect)!;
    public static SKPath Move(this SKPath p, float x, float y) => p.By(SKMatrix.CreateTranslation(x, y));
    public static SKPath Turn(this SKPath p, float degrees, float x = 0, float y = 0) => p.By(SKMatrix.CreateRotationDegrees(degrees, x, y));
    public static SKPath Size(this SKPath p, float sx, float sy) => p.By(SKMatrix.CreateScale(sx, sy));
    public static SKPath Size(this SKPath p, float s) => p.Size(s, s);
    public static SKPath Flip(this SKPath p) => p.Size(-1, 1);

    public static SKPath By(this SKPath p, SKMatrix m)
    {
        var moved = new SKPath();
        p.Transform(in m, moved);
        return moved;
    }

    readonly record struct Knot(SKPoint At, bool Sharp);

    static Knot[] Read(string points) =>
        [.. points.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word =>
        {
            var comma = word.IndexOf(',');
            return new Knot(new(Number(word.AsSpan(0, comma)), Number(word.AsSpan(comma + 1).TrimEnd('!'))), word[^1] == '!');
        })];

    static float Number(ReadOnlySpan<char> text) => float.Parse(text, CultureInfo.InvariantCulture);

    static SKPoint Mid(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);

    /// <summary>
    /// A line through all knots. Handles run parallel to the neighbours' chord and are as long as 3/8 of their own segment, which keeps even rough
    /// points round.
    /// </summary>
    static SKPath Smooth(Knot[] k, bool closed)
    {
        var n = k.Length;
        using var b = new SKPathBuilder();
        b.MoveTo(k[0].At);
        for (var i = 0; i < (closed ? n : n - 1); i++)
        {
            var (from, to) = (k[i], k[(i + 1) % n]);
            var reach = SKPoint.Distance(from.At, to.At) * .375f;
            b.CubicTo(from.At + Handle(i, to.At, 1, reach), to.At + Handle((i + 1) % n, from.At, -1, reach), to.At);
        }
        if (closed)
            b.Close();
        return b.Detach();

        SKPoint Handle(int i, SKPoint other, int sign, float reach)
        {
            var free = k[i].Sharp || !closed && (i == 0 || i == n - 1);
            var way = free ? other - k[i].At : k[(i + 1) % n].At - k[(i + n - 1) % n].At;
            var scale = way.Length is 0 ? 0 : reach / way.Length * (free ? 1 : sign);
            return new(way.X * scale, way.Y * scale);
        }
    }
}
