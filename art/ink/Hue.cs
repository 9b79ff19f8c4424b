using SkiaSharp;

namespace Art.Ink;

/// <summary>A colour in OKLCH, from which the style derives every tone of a material: shadows lean to violet, lights to yellow.</summary>
public readonly record struct Hue(float L, float C, float H, float A = 1)
{
    const float Violet = 300, Sun = 90;

    public Hue Shade => Lean(Violet, 14) with { L = L * .78f, C = C * .98f };
    public Hue Deep => Lean(Violet, 30) with { L = L * .54f, C = C * .95f };
    public Hue Line => Lean(Violet, 40) with { L = .17f + L * .13f, C = Math.Min(C, .09f) * .8f + .02f };
    public Hue Light => Lean(Sun, 14) with { L = L + (1 - L) * .42f, C = C * .92f };
    public Hue Glint => Lean(Sun, 24) with { L = L + (1 - L) * .85f, C = C * .35f };

    public override string ToString() => ((SKColor)this).ToString();

    public Hue Fade(float alpha) => this with { A = A * alpha };

    /// <summary>Moves the hue towards <paramref name="goal"/> the short way round, by at most <paramref name="step"/> degrees.</summary>
    Hue Lean(float goal, float step)
    {
        var way = (goal - H + 540) % 360 - 180;
        return this with { H = (H + Math.Clamp(way, -step, step) + 360) % 360 };
    }

    public Hue Mix(Hue to, float t)
    {
        var (a, b) = (Lab, to.Lab);
        return FromLab(a.L + (b.L - a.L) * t, a.a + (b.a - a.a) * t, a.b + (b.b - a.b) * t, A + (to.A - A) * t);
    }

    (float L, float a, float b) Lab => (L, C * MathF.Cos(H * MathF.PI / 180), C * MathF.Sin(H * MathF.PI / 180));

    static Hue FromLab(float l, float a, float b, float alpha) =>
        new(l, MathF.Sqrt(a * a + b * b), (MathF.Atan2(b, a) * 180 / MathF.PI + 360) % 360, alpha);

    public static implicit operator Hue(string hex)
    {
        var c = SKColor.Parse(hex);
        float r = Linear(c.Red), g = Linear(c.Green), b = Linear(c.Blue);
        var l = MathF.Cbrt(.4122214708f * r + .5363325363f * g + .0514459929f * b);
        var m = MathF.Cbrt(.2119034982f * r + .6806995451f * g + .1073969566f * b);
        var s = MathF.Cbrt(.0883024619f * r + .2817188376f * g + .6299787005f * b);
        return FromLab(
            .2104542553f * l + .7936177850f * m - .0040720468f * s,
            1.9779984951f * l - 2.4285922050f * m + .4505937099f * s,
            .0259040371f * l + .7827717662f * m - .8086757660f * s, c.Alpha / 255f);

        static float Linear(byte v) => v / 255f is var x && x <= .04045f ? x / 12.92f : MathF.Pow((x + .055f) / 1.055f, 2.4f);
    }

    public static implicit operator SKColor(Hue hue)
    {
        var (L, a, b) = hue.Lab;
        var l = Cube(L + .3963377774f * a + .2158037573f * b);
        var m = Cube(L - .1055613458f * a - .0638541728f * b);
        var s = Cube(L - .0894841775f * a - 1.2914855480f * b);
        return new(
            Byte(4.0767416621f * l - 3.3077115913f * m + .2309699292f * s),
            Byte(-1.2684380046f * l + 2.6097574011f * m - .3413193965f * s),
            Byte(-.0041960863f * l - .7034186147f * m + 1.7076147010f * s),
            (byte)MathF.Round(Math.Clamp(hue.A, 0, 1) * 255));

        static float Cube(float x) => x * x * x;
        static byte Byte(float x) => (byte)MathF.Round(255 * Math.Clamp(x <= .0031308f ? 12.92f * x : 1.055f * MathF.Pow(x, 1 / 2.4f) - .055f, 0, 1));
    }
}
