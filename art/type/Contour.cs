using SkiaSharp;

namespace Art.Type;

/// <summary>A point of an outline: on the line, or the control point of a quadratic curve.</summary>
readonly record struct Knot(short X, short Y, bool OnLine);

/// <summary>Turns paths into closed outlines of quadratic curves, clockwise round what they fill.</summary>
static class Contour
{
    public static IEnumerable<Knot[]> Of(SKPath path, float scale)
    {
        var all = Read(path, scale).Where(contour => contour.Length > 2).ToList();
        return all.Sum(Area) > 0 ? all.Select(contour => contour.Reverse().ToArray()) : all;
    }

    static IEnumerable<Knot[]> Read(SKPath path, float scale)
    {
        var contour = new List<Knot>();
        var points = new SKPoint[4];
        using var iterator = path.CreateRawIterator();
        for (var verb = iterator.Next(points); verb != SKPathVerb.Done; verb = iterator.Next(points))
        {
            switch (verb)
            {
                case SKPathVerb.Move:
                    if (contour.Count > 0)
                        yield return Closed(contour);
                    contour = [At(points[0], true)];
                    break;
                case SKPathVerb.Line:
                    contour.Add(At(points[1], true));
                    break;
                case SKPathVerb.Quad:
                    contour.AddRange([At(points[1], false), At(points[2], true)]);
                    break;
                case SKPathVerb.Conic:
                    var quads = SKPath.ConvertConicToQuads(points[0], points[1], points[2], iterator.ConicWeight(), 1);
                    contour.AddRange(quads.Skip(1).Select((p, i) => At(p, i % 2 == 1)));
                    break;
                case SKPathVerb.Cubic:
                    contour.AddRange(Halves(points).Select((p, i) => At(p, i % 2 == 1)));
                    break;
                default:
                    break;
            }
        }

        if (contour.Count > 0)
            yield return Closed(contour);

        Knot At(SKPoint p, bool onLine) => new((short)MathF.Round(p.X * scale), (short)MathF.Round(p.Y * scale), onLine);
    }

    /// <summary>A cubic curve as four quadratic ones: close enough for letters.</summary>
    static IEnumerable<SKPoint> Halves(SKPoint[] p)
    {
        var (p0, p1, p2, p3) = (p[0], p[1], p[2], p[3]);
        const int Pieces = 4;
        for (var i = 0; i < Pieces; i++)
        {
            float from = i / (float)Pieces, to = (i + 1) / (float)Pieces;
            var (a, b, reach) = (Place(from), Place(to), (to - from) / 4);
            var (wa, wb) = (Way(from), Way(to));
            yield return new((a.X + b.X) / 2 + (wa.X - wb.X) * reach, (a.Y + b.Y) / 2 + (wa.Y - wb.Y) * reach);
            yield return b;
        }

        SKPoint Place(float t) => Mix((1 - t) * (1 - t) * (1 - t), 3 * (1 - t) * (1 - t) * t, 3 * (1 - t) * t * t, t * t * t);
        SKPoint Way(float t) => Mix(-3 * (1 - t) * (1 - t), 3 * (1 - t) * (1 - 3 * t), 3 * t * (2 - 3 * t), 3 * t * t);
        SKPoint Mix(float a, float b, float c, float d) =>
            new(p0.X * a + p1.X * b + p2.X * c + p3.X * d, p0.Y * a + p1.Y * b + p2.Y * c + p3.Y * d);
    }

    static Knot[] Closed(List<Knot> contour)
    {
        if (contour.Count > 1 && contour[0] == contour[^1])
            contour.RemoveAt(contour.Count - 1);
        return [.. contour];
    }

    static float Area(Knot[] contour)
    {
        var area = 0f;
        for (var i = 0; i < contour.Length; i++)
        {
            var (a, b) = (contour[i], contour[(i + 1) % contour.Length]);
            area += (float)a.X * b.Y - (float)b.X * a.Y;
        }
        return area;
    }
}
