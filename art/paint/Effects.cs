using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Sprites of light and air, 128 units wide: no outline, a white core, colour at the rim. The game turns, scales and fades them.</summary>
static class Effects
{
    static readonly Hue White = "#fffdf4";
    public static readonly (string Name, Hue Hue)[] Colours =
    [
        ("ice", "#4fb8ff"), ("fire", "#ffb13a"), ("dark", "#c86bff"), ("nature", "#6fd05a"), ("blood", "#ff5a4a"), ("light", "#fff0c0"),
    ];

    static Sketch New() => new() { Outline = 0 };

    public static IEnumerable<(string Name, Sketch Picture)> All(Hue hue)
    {
        yield return ("slash", Slash(hue));
        yield return ("glow", New()
            .Flat(Oval(0, 0, 40), hue.Fade(.55f), 12).Flat(Oval(0, 0, 24), hue.Light.Fade(.8f), 9).Flat(Oval(0, 0, 10), White, 5));
        yield return ("ring", New()
            .Flat(Ring(0, 0, 52, 40), hue.Fade(.8f), 5).Flat(Ring(0, 0, 51, 44), hue.Light, 1.5f).Flat(Ring(0, 0, 50, 47), White, .6f));
        yield return ("spark", New()
            .Flat(Star(4, 56, 9, 2), hue.Fade(.7f), 5).Flat(Star(4, 52, 7, 1), hue.Light, 1)
            .Flat(Star(4, 30, 5, 1).Turn(45), hue.Light, 1).Flat(Star(4, 40, 5, 1), White, .5f));
        yield return ("smoke", Smoke("#e9dfd2"));
        yield return ("lightning", Lightning(hue, 3));
    }

    static Sketch Slash(Hue hue)
    {
        SKPath Arc(float thin) => Oval(0, 0, 56 - thin).Less(Oval(20 - thin, 14 - thin, 56 - thin * .4f)).Turn(-6);
        return New().Flat(Arc(-2), hue.Fade(.75f), 6).Flat(Arc(0), hue.Light, .6f).Flat(Arc(4), White, .8f)
            .Flat(Oval(52, -48, 2.8f), White).Flat(Oval(-60, 40, 2), White).Flat(Oval(30, -60, 1.8f), White);
    }

    static Sketch Smoke(Hue hue)
    {
        var k = New();
        foreach (var (x, y, r) in new[] { (-28f, 8f, 22f), (30, 8, 21), (-14, -14, 22), (16, -12, 24), (0, 12, 27) })
            k.Fill(Oval(x, y, r), Finish.Cloth(hue) with { Shadow = .3f, Soft = .04f, Bounce = 0, Rim = 0 })
                .Mark(Oval(x - r * .25f, y - r * .4f, r * .5f, r * .36f), hue.Light, r * .08f);
        return k;
    }

    static Sketch Lightning(Hue hue, int seed)
    {
        var dice = new Random(seed);
        var bolts = new List<SKPath>();
        void Bolt(SKPoint from, SKPoint to, float width, int depth)
        {
            var way = to - from;
            var line = new List<string>();
            const int Steps = 6;
            for (var i = 0; i <= Steps; i++)
            {
                float t = i / (float)Steps, off = i is 0 or Steps ? 0 : (dice.NextSingle() - .5f) * way.Length * .28f;
                var p = new SKPoint(from.X + way.X * t - way.Y / way.Length * off, from.Y + way.Y * t + way.X / way.Length * off);
                line.Add(FormattableString.Invariant($"{p.X},{p.Y}!"));
                if (depth > 0 && i is 2 or 4)
                    Bolt(p, new(p.X + (dice.NextSingle() - .5f) * 80, p.Y + 26 + dice.NextSingle() * 16), width * .5f, depth - 1);
            }
            bolts.Add(Curve(string.Join(' ', line)).Stroke(width, SKStrokeCap.Butt));
        }
        Bolt(new(6, -62), new(-6, 60), 7, 1);
        var all = Form.All([.. bolts]);
        return New().Flat(all, hue, 8).Flat(all.Stroke(4).With(all), hue.Light.Fade(.9f), 1.4f).Flat(all, White, .4f);
    }
}
