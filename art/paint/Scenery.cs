using Art.Ink;
using SkiaSharp;
using static System.FormattableString;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The colours and growth of a land.</summary>
/// <param name="Range">What stands on the horizon: peaks, hills, mesas, isles or clouds.</param>
sealed record Land(
    Hue Sky, Hue Haze, Hue Far, Hue Leaf, Hue Grass, Hue Path, Hue Flower, int Seed,
    string Range = "peaks", string Growth = "tree", string Landmark = "ruin", bool Night = false, bool Snow = false);

/// <summary>A battleground in three layers that scroll at different speeds and repeat seamlessly. Unlike figures, they have no outline.</summary>
sealed class Scenery(Land land, float width = 1080, float height = 460)
{
    readonly Random dice = new(land.Seed);
    readonly Landmarks marks = new(land);
    readonly float floor = height * .72f;

    static Sketch New() => new() { Outline = 0, Light = new(0, -1) };
    float Roll(float from, float to) => from + dice.NextSingle() * (to - from);

    /// <summary>Adds a picture, and repeats it at the other end of the layer where it crosses the seam.</summary>
    void Place(Sketch layer, Sketch thing, float x, float y)
    {
        layer.Put(thing, x, y);
        var box = thing.Bounds;
        if (x + box.Left < 0)
            layer.Put(thing, x + width, y);
        if (x + box.Right > width)
            layer.Put(thing, x - width, y);
    }

    /// <summary>Rolling ground from a few waves that fit the width.</summary>
    SKPath Ridge(float top, float swing, int waves, float sharp = 0)
    {
        float a = Roll(0, 6), b = Roll(0, 6), c = Roll(0, 6);
        var points = new List<string> { $"{-40},{height + 20}!" };
        for (float x = -40; x <= width + 40; x += 20)
        {
            var t = x / width * MathF.Tau;
            var h = MathF.Sin(t * waves + a) * .55f + MathF.Sin(t * (waves * 2 + 1) + b) * .3f + MathF.Sin(t * (waves * 3 + 2) + c) * .15f;
            if (sharp > 0)
                h = 1 - 2 * MathF.Abs(h) * sharp;
            points.Add(Invariant($"{x},{top - h * swing}{(x == -40 || x > width + 20 ? "!" : "")}"));
        }
        points.Add(Invariant($"{width + 40},{height + 20}!"));
        return Loop(string.Join(' ', points));
    }

    /// <summary>The cloud that drifts between the far and the middle layer.</summary>
    public Sketch Drifting() => Cloud(1);

    public Sketch Sky() => New().Fill(Box(0, 0, width, height), Finish.Flat(land.Sky), contact: false);

    public (string Name, Sketch Picture)[] Layers() => [("far", Far()), ("mid", Middle()), ("near", Near())];

    Sketch Far()
    {
        // The sun, or the moon with its craters.
        var (x, y) = (width * .7f, height * .24f);
        var k = Sky()
            .Mark(Box(-80, height * .3f, width + 160, height), land.Haze, 50)
            .Mark(Oval(x, y, 70), ((Hue)"#fff3c4").Fade(.5f), 26)
            .Mark(Oval(x, y, 30), "#fff8dc", 1);
        if (land.Night)
        {
            k.Mark(Form.All(Oval(x - 10, y - 6, 8), Oval(x + 9, y + 9, 6), Oval(x + 11, y - 11, 4)), "#e4dcc4", 1);
            for (var i = 0; i < 70; i++)
            {
                var star = i % 9 == 0 ? Star(4, 7, 1.6f).Move(Roll(8, width - 8), Roll(8, height * .4f))
                    : Oval(Roll(4, width - 4), Roll(4, height * .42f), Roll(.8f, 1.9f));
                k.Mark(star, ((Hue)"#fff8dc").Fade(Roll(.5f, 1)));
            }
        }

        Hue far = land.Far.Mix(land.Haze, .5f), nearer = land.Far.Mix(land.Haze, .22f);
        return Horizon(k, far).Fill(Ridge(height * .56f, 10, 3), Finish.Flat(far), contact: false)
            .Mark(Box(-80, height * .58f, width + 160, height), land.Haze.Fade(.8f), 30)
            .Fill(Ridge(height * .6f, 34, 2), Finish.Flat(nearer), contact: false)
            .Mark(Box(-80, height * .68f, width + 160, height), land.Haze.Fade(.7f), 24);
    }

    Sketch Horizon(Sketch k, Hue rock)
    {
        if (land.Range == "peaks")
            return Peaks(k, rock);
        for (var i = 0; i < 8; i++)
        {
            var size = Roll(.8f, 1.35f);
            Place(k, land.Range switch
            {
                "hills" => New().Fill(Oval(0, 20, 150 * size, 84 * size), Finish.Flat(rock), contact: false)
                    .Mark(Oval(-30 * size, 2, 120 * size, 62 * size), rock.Light.Fade(.3f), 12),
                "mesas" => New().Fill(Block(6, "-74,20 -62,-84 -48,-98 42,-98 58,-80 74,20").Size(size), Finish.Flat(rock), contact: false)
                    .Mark(Box(-90, -74, 180, 9).Size(size), rock.Light.Fade(.6f)).Mark(Box(-90, -44, 180, 13).Size(size), rock.Shade.Fade(.4f))
                    .Mark(Box(24, -120, 80, 160).Size(size), rock.Shade.Fade(.45f)),
                "isles" => New().Fill(Block(6, "-64,-86 60,-90 36,-58 8,-22 -30,-54").Size(size), Finish.Flat(rock), contact: false)
                    .Mark(Box(-80, -100, 160, 20).Size(size), rock.Light.Fade(.5f)),
                "clouds" => Cloud(size * 2.1f),
                _ => throw new ArgumentException($"No horizon is made of {land.Range}"),
            }, (i + Roll(.2f, .8f)) * width / 8, height * (land.Range == "isles" ? Roll(.42f, .6f) : .56f));
        }
        return k;
    }

    /// <summary>A range of mountains, each with a sunny and a shady side and snow on top.</summary>
    Sketch Peaks(Sketch k, Hue rock)
    {
        for (var i = 0; i < 11; i++)
        {
            float high = Roll(90, 185), half = high * Roll(.6f, .8f), lean = Roll(-12, 12);
            var peak = Block(9, Invariant($"{lean},{-high} {half},10! {-half},10!"));
            var shade = Invariant($"{lean},{-high - 9}! {half},{-high}! {half},20! {lean + half * .1f},20! ")
                + Invariant($"{lean - half * .12f},{-high * .45f}! {lean + half * .1f},{-high * .7f}!");
            var snow = high * .62f;
            var cap = Invariant($"{-half},{-high - 9}! {half},{-high - 9}! {half},{-snow}! {lean + 16},{-snow - 8}! {lean + 8},{-snow + 10}! ")
                + Invariant($"{lean - 2},{-snow - 6}! {lean - 12},{-snow + 8}! {lean - 20},{-snow - 8}! {-half},{-snow}!");
            var mountain = New().Fill(peak, Finish.Flat(rock), contact: false)
                .Mark(Block(0, cap), land.Haze.Mix("#ffffff", .6f)).Mark(Block(0, shade), rock.Shade.Fade(.45f));
            Place(k, mountain, (i + Roll(.2f, .8f)) * width / 11, height * .56f);
        }
        return k;
    }

    Sketch Cloud(float size)
    {
        var puffs = Form.All(Oval(-34, 4, 20, 14), Oval(-12, -8, 24, 20), Oval(16, -4, 22, 18), Oval(38, 6, 18, 11),
            Box(-50, 4, 102, 14, 7)).Size(size);
        var shade = puffs.Move(0, 15 * size).Less(puffs.Move(0, -7 * size)).With(Box(-60 * size, 7 * size, 120 * size, 20));
        return New().Fill(puffs, Finish.Flat(land.Haze.Mix("#ffffff", .75f)), contact: false)
            .Mark(shade, land.Sky.Mix(land.Haze.Mix("#ffffff", .4f), .6f).Fade(.8f), 1.5f);
    }

    Sketch Middle()
    {
        var k = New();
        var back = land.Leaf.Mix(land.Haze, .38f);
        for (var i = 0; i < 26; i++)
            Place(k, marks.Grow(back, Roll(.75f, 1.1f)), (i + Roll(0, .8f)) * width / 26, floor - 28 + Roll(-6, 6));
        k.Fill(Ridge(floor - 30, 8, 3), Finish.Flat(back.Shade.Mix(land.Haze, .15f)), contact: false);
        for (var i = 0; i < 13; i++)
            Place(k, marks.Grow(land.Leaf.Mix(land.Haze, .14f), Roll(.95f, 1.4f)), (i + Roll(0, .7f)) * width / 13, floor - 4 + Roll(-4, 4));
        Place(k, marks.Landmark(), width * .3f, floor - 6);
        return k.Fill(Ridge(floor - 8, 5, 4), Finish.Flat(land.Grass.Mix(land.Leaf, .5f)), contact: false);
    }

    Sketch Near()
    {
        var k = New().Fill(Ridge(floor, 3, 5), Finish.Flat(land.Grass), contact: false)
            .Mark(Box(-60, floor + height * .16f, width + 120, height), land.Grass.Shade.Fade(.75f), 26);
        var path = Ridge(floor + 30, 4, 3).Less(Ridge(floor + 78, 4, 2));
        k.Fill(path, Finish.Flat(land.Path), contact: false)
            .Mark(path.Move(0, 9).Less(path.Move(0, 40)).Less(path.Move(0, 4)), land.Path.Light.Fade(.0f));
        for (var i = 0; i < 60; i++)
            k.Mark(Oval(Roll(0, width), floor + Roll(36, 76), Roll(4, 13), Roll(1.5f, 3)),
                (i % 2 == 0 ? land.Path.Shade : land.Path.Light).Fade(.5f));
        for (var i = 0; i < 90; i++)
            Place(k, Tuft(Roll(.6f, 1.1f)), Roll(0, width), i % 2 == 0 ? floor + Roll(6, 32) : floor + Roll(80, 126));
        for (var i = 0; i < 16; i++)
            Place(k, Stone(Roll(.6f, 1.2f)), Roll(0, width), floor + (i % 2 == 0 ? Roll(8, 30) : Roll(84, 120)));
        for (var i = 0; i < 26; i++)
            Place(k, Flower(), Roll(0, width), floor + (i % 3 == 0 ? Roll(8, 28) : Roll(84, 122)));
        return k;
    }

    Sketch Tuft(float size)
    {
        var hue = dice.Next(2) == 0 ? land.Grass.Light : land.Grass.Shade;
        return New().Flat(Form.All(Lock(-4, 0, -12, -12, 5, 2), Lock(0, 0, 0, -18, 5), Lock(4, 0, 12, -12, 5, -2)).Size(size), hue.Fade(.8f));
    }

    Sketch Stone(float size) => New().Flat(Oval(2, 1, 13 * size, 4 * size), Sketch.Ink.Fade(.25f), 1.5f)
        .Fill(Block(3, "-11,0 -8,-9 2,-12 11,-6 12,0").Size(size), Finish.Stone(((Hue)"#b3a9a6").Mix(land.Grass, .15f)), contact: false);

    Sketch Flower()
    {
        var k = New().Line(Curve("0,0 1,-5 0,-10"), 1.6f, land.Grass.Shade);
        for (var i = 0; i < 5; i++)
            k.Flat(Oval(0, -3.2f, 2.2f, 3).Turn(i * 72).Move(0, -11), land.Flower);
        return k.Flat(Oval(0, -11, 1.8f), "#ffd95a");
    }
}
