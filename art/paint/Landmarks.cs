using Art.Ink;
using static System.FormattableString;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The plants and the landmark of a land. Each stands on the ground at 0,0 and has no outline.</summary>
sealed class Landmarks(Land land)
{
    static readonly Hue White = "#fffaf0", Gold = "#f4b93a", Glow = "#ffdf7a", Wood = "#9a6a48";

    static Sketch New() => new() { Outline = 0, Light = new(0, -1) };

    /// <summary>A material mixed with the land's haze, the more the farther away it is.</summary>
    Finish Of(Hue hue, float far = .16f) => Finish.Cloth(hue.Mix(land.Haze, far)) with { Rim = .6f, Bounce = 0 };

    public Sketch Grow(Hue leaf, float size) => land.Growth switch
    {
        "tree" => Tree(leaf, size),
        "pine" => Pine(leaf, size),
        "cypress" => New().Fill(Box(-3, -12, 6, 16).Size(size), Finish.Cloth(leaf.Shade))
            .Fill(Twin("0,-118! 13,-74 17,-34 10,-6 0,-4").Size(size), Crown(leaf)),
        "reed" => Reeds(leaf, size),
        "bare" => Bare(leaf, size),
        "puff" => New()
            .Fill(Form.All(Oval(-30, -14, 26, 20), Oval(0, -28, 32, 28), Oval(32, -12, 26, 18), Box(-54, -14, 110, 20, 10)).Size(size), Crown(leaf)),
        "bush" => New().Fill(Form.All(Oval(-20, -10, 18, 14), Oval(2, -20, 22, 20), Oval(24, -8, 18, 13)).Size(size), Crown(leaf))
            .Mark(Oval(-4, -30, 14, 7).Size(size), leaf.Light.Fade(.5f)),
        "stand" => New().Fill(Block(4, "-44,4 -40,-46 40,-46 44,4").Size(size), Crown(leaf))
            .Mark(Box(-60, -34, 120, 6).Size(size), leaf.Shade).Mark(Box(-60, -18, 120, 6).Size(size), leaf.Shade)
            .Fill(Box(-2, -92, 4, 50).Size(size), Finish.Cloth(leaf.Shade))
            .Fill(Block(0, "2,-92! 34,-82! 2,-70!").Size(size), Finish.Cloth(land.Flower.Mix(land.Haze, .25f))),
        _ => throw new ArgumentException($"No '{land.Growth}' grows anywhere"),
    };

    static Finish Crown(Hue leaf) => Finish.Cloth(leaf) with { Shadow = .3f, Soft = .02f, Rim = 0, Bounce = 0 };

    Sketch Tree(Hue leaf, float size)
    {
        var crown = Form.All(Oval(0, -74, 30), Oval(-24, -54, 24), Oval(24, -54, 25), Oval(0, -44, 30, 22)).Size(size);
        var k = New()
            .Fill(Brush("0,4 -2,-20 0,-50", 15, 9, 8).Size(size), Finish.Cloth(((Hue)"#7a5040").Mix(leaf, .35f)))
            .Fill(crown, Crown(leaf));
        foreach (var (x, y, r) in new[] { (-8f, -86f, 14f), (-30, -62, 10), (16, -64, 12), (-6, -56, 9) })
            k.Mark(Form.All(Oval(x, y, r, r * .6f), Oval(x + r * .7f, y + r * .3f, r * .6f, r * .4f)).Size(size), leaf.Light.Fade(.45f));
        if (land.Landmark == "lanterns" && size > 1.1f)
            foreach (var (x, y) in new[] { (-24f, -36f), (4f, -30f), (27f, -38f) })
                k.Flat(Oval(x, y, 9).Size(size), Glow.Fade(.5f), 5)
                    .Flat(Oval(x, y, 4.6f, 5.6f).Size(size), land.Flower.Mix(Gold, .4f)).Flat(Oval(x, y, 2.2f, 3.4f).Size(size), Glow);
        return k;
    }

    Sketch Pine(Hue leaf, float size)
    {
        var k = New().Fill(Box(-5, -20, 10, 24).Size(size), Finish.Cloth(((Hue)"#6a4a48").Mix(leaf, .4f)));
        foreach (var (y, half, high) in new[] { (-8f, 32f, 46f), (-38, 25, 42), (-66, 18, 40) })
        {
            var branches = Invariant($"0,{y - high} {half},{y} {half * .4f},{y - 5} 0,{y + 3} {-half * .4f},{y - 5} {-half},{y}");
            k.Fill(Block(4, branches).Size(size), Crown(leaf));
            if (!land.Snow)
                continue;
            var snow = Invariant($"0,{y - high - 4}! {half * .62f},{y - high * .42f}! {half * .2f},{y - high * .5f}! 0,{y - high * .3f}! ")
                + Invariant($"{-half * .3f},{y - high * .5f}! {-half * .62f},{y - high * .4f}!");
            k.Mark(Block(0, snow).Size(size), White.Fade(.85f));
        }
        return k;
    }

    static Sketch Reeds(Hue leaf, float size)
    {
        var k = New();
        foreach (var (x, lean, high) in new[] { (-18f, -12f, 62f), (-9, -3, 84), (2, 6, 72), (12, 12, 92), (20, 24, 58) })
        {
            k.Flat(Lock(x, 4, x + lean, -high, 6, 3).Size(size), leaf);
            if (high > 70)
                k.Flat(Limb(x + lean * .8f, -high * .74f, 4, x + lean * .95f, -high * .94f, 4).Size(size), ((Hue)"#8a5a44").Mix(leaf, .3f));
        }
        return k;
    }

    static Sketch Bare(Hue bark, float size)
    {
        var wood = Form.All(Brush("0,4 -3,-30 2,-62", 14, 9, 5), Brush("-1,-34 -18,-56 -22,-84", 7, 4, 1),
            Brush("1,-44 22,-62 26,-92", 7, 4, 1), Brush("2,-58 -4,-82 4,-104", 6, 4, 1), Brush("-16,-56 -32,-62 -40,-76", 4, 2, 1));
        return New().Fill(wood.Size(size), Crown(bark));
    }

    public Sketch Landmark() => land.Landmark switch
    {
        "lanterns" => Garland("#f0663f", Gold),
        "ruin" => Ruin(false),
        "gate" => Ruin(true),
        "mill" => Mill(),
        "jetty" => New().Flat(Oval(10, 2, 130, 12), land.Sky.Mix(White, .35f)).Flat(Oval(-20, 0, 70, 4), White.Fade(.4f))
            .Fill(Form.All(Box(-96, -22, 7, 30), Box(-56, -22, 7, 30), Box(-16, -22, 7, 30)), Of(Wood)).Fill(Box(-112, -28, 112, 9, 3), Of(Wood))
            .Fill(Loop("14,-20! 108,-24! 92,2 30,4!"), Of("#c9583f"))
            .Fill(Box(58, -92, 5, 72), Of(Wood)).Fill(Loop("64,-90! 100,-52 64,-34!"), Of(White)),
        "flags" => Garland("#e8564a", "#4fa0e8"),
        "dovecote" => Dovecote(),
        "chimneys" => Chimneys(),
        "pond" => New().Flat(Oval(0, -14, 132, 19), land.Haze.Light.Fade(.5f), 8).Flat(Oval(0, -12, 118, 14), "#a8d0f8")
            .Flat(Oval(10, -13, 86, 8), "#dff0ff").Flat(Oval(20, -14, 34, 4), White)
            .Flat(Oval(0, -50, 90, 60), ((Hue)"#bfe0ff").Fade(.16f), 20),
        "bell" => New().Fill(Form.All(Box(-92, -176, 13, 180, 3), Box(79, -176, 13, 180, 3), Box(-108, -186, 216, 16, 4)), Of(Wood))
            .Fill(Oval(0, -34, 13), Of(Gold.Shade)).Fill(Twin("0,-170 30,-162 38,-108 62,-52! 0,-42"), Of(Gold, .08f))
            .Mark(Brush("-60,-66 0,-56 60,-66", 7, 7, 7), Gold.Shade)
            .Mark(Loop("18,-40! 26,-76! 16,-88! 30,-118! 28,-86! 38,-74! 32,-40!"), land.Haze.Deep),
        "steps" => Steps(),
        "towers" => New().Put(Tower(150), -66, 0).Put(Tower(196), 0, 0).Put(Tower(126), 62, 0),
        _ => throw new ArgumentException($"There is no '{land.Landmark}' anywhere"),
    };

    /// <summary>A line between two poles, hung with cloth or paper.</summary>
    Sketch Garland(Hue one, Hue other)
    {
        var k = New().Fill(Form.All(Box(-122, -128, 7, 132, 3), Box(115, -128, 7, 132, 3)), Of(Wood))
            .Line(Curve("-118,-122 0,-92 118,-122"), 2.4f, land.Far.Deep);
        for (var i = 0; i < 9; i++)
        {
            float x = -100 + i * 25, y = -93 - x * x / 480;
            var hue = (i % 3) switch { 0 => one, 1 => other, _ => White };
            k.Flat(land.Landmark == "flags" ? Block(1, "-9,0 9,0 8,22 0,17 -8,22").Move(x, y) : Oval(x, y + 12, 8, 10), hue.Mix(land.Haze, .1f));
            if (land.Landmark == "lanterns")
                k.Flat(Oval(x, y + 12, 4, 6), Glow);
        }
        return k;
    }

    Sketch Ruin(bool whole)
    {
        var stone = Of(whole ? "#f4ecea" : "#b8aaa0", .12f);
        Sketch Pillar(float high) => New().Fill(Box(-11, -high, 22, high + 4, 3), stone)
            .Line(Curve($"-4,{-high + 12} -4,-8"), 1.6f, stone.Hue.Shade).Line(Curve($"4,{-high + 12} 4,-8"), 1.6f, stone.Hue.Shade)
            .Fill(Box(-15, -high - 6, 30, 11, 3), stone).Fill(Box(-16, -6, 32, 12, 3), stone);
        if (!whole)
            return New().Put(Pillar(112), -40).Put(Pillar(112), 30).Put(Pillar(54), 84).Fill(Block(4, "-62,-138 52,-138 48,-116 -58,-116"), stone)
                .Mark(Loop("-70,-150! 70,-150! 60,-132 40,-126 20,-134 0,-124 -24,-134 -44,-126 -70,-134"), land.Leaf);
        return New().Put(Pillar(140), -84).Put(Pillar(140), -52).Put(Pillar(140), 52).Put(Pillar(140), 84)
            .Fill(Block(4, "-112,-168 112,-168 106,-144 -106,-144"), stone).Fill(Block(3, "0,-216 100,-168 -100,-168"), stone)
            .Flat(Form.All(Lock(-4, -178, -40, -194, 16, 4), Lock(4, -178, 40, -194, 16, -4), Oval(0, -182, 11, 9)), Gold.Mix(land.Haze, .1f));
    }

    Sketch Mill()
    {
        var k = New().Fill(Block(3, "-44,4 -40,-84 40,-84 44,4"), Of("#f0dcb8")).Fill(Block(3, "-56,-78 0,-134 56,-78"), Of("#b8523a"))
            .Fill(Box(-14, -62, 20, 24, 8), Of("#6a4a58")).Flat(Oval(76, 6, 62, 7), land.Sky.Mix("#8fd0e8", .7f));
        var wheel = Ring(72, -34, 42, 33);
        for (var i = 0; i < 8; i++)
            wheel = wheel.With(Box(-3, -44, 6, 44).Turn(i * 45).Move(72, -34));
        return k.Fill(wheel, Of(Wood, .05f)).Fill(Oval(72, -34, 8), Of(Wood));
    }

    Sketch Dovecote()
    {
        var k = New().Fill(Block(8, "-92,6 -84,-118 -50,-158 34,-150 70,-104 92,6"), Of(land.Far, .05f))
            .Mark(Box(-120, -112, 240, 10), land.Far.Light.Fade(.5f))
            .Mark(Box(-120, -64, 240, 12), land.Far.Shade.Fade(.5f)).Mark(Box(30, -170, 90, 200), land.Far.Shade.Fade(.4f));
        for (var i = 0; i < 11; i++)
            k.Flat(Block(4, "-6,8 -6,-3 0,-9 6,-3 6,8").Move(-52 + i % 4 * 30 + i / 4 * 6, -126 + i / 4 * 36), land.Far.Deep);
        return k.Flat(Oval(-20, -90, 6, 4), White).Flat(Oval(38, -54, 6, 4), White);
    }

    Sketch Chimneys()
    {
        var k = New();
        foreach (var (x, high, wide) in new[] { (-58f, 104f, 17f), (0, 148, 21), (56, 88, 16) })
        {
            for (var puff = 0; puff < 4; puff++)
                k.Flat(Oval(x + puff * 15, -high - 18 - puff * 17, 13 + puff * 5, 10 + puff * 4),
                    land.Haze.Mix("#5a4a58", .55f).Fade(.6f - puff * .12f), 3);
            var chimney = Invariant($"{x - wide},6 {x - wide * .65f},{-high} {x + wide * .65f},{-high} {x + wide},6");
            var crack = Invariant($"{x - 3},8! {x + 4},-22! {x - 4},-44! {x + 3},-70! {x + 1},-40! {x + 8},-20! {x + 4},8!");
            k.Fill(Block(2, chimney), Of("#5a3f4a", .1f)).Mark(Loop(crack), "#ffae4a").Flat(Oval(x, -high, wide * .65f, 5), "#ff9a3a");
        }
        return k;
    }

    Sketch Steps()
    {
        var k = New();
        var step = New().Fill(Block(3, "-30,-7 30,-7 22,5 0,12 -22,5"), Of(land.Path.Light, .1f)).Mark(Box(-40, -10, 80, 6), White.Fade(.6f));
        for (var i = 0; i < 7; i++)
            k.Put(step, -116 + i * 38, -14 - i * 26);
        return k.Flat(Star(4, 26, 4).Move(134, -206), Glow.Fade(.6f), 4).Flat(Star(4, 20, 4).Move(134, -206), White);
    }

    Sketch Tower(float high)
    {
        var k = New().Fill(Box(-20, -high, 40, high + 6, 3), Of(White, .1f)).Mark(Box(6, -220, 30, 240), land.Haze.Shade.Fade(.5f))
            .Fill(Block(2, Invariant($"0,{-high - 52} 30,{-high + 4} -30,{-high + 4}")), Of(land.Flower));
        for (var y = -high + 24; y < -20; y += 32)
            k.Flat(Block(3, "-5,8 -5,-4 0,-9 5,-4 5,8").Move(0, y), land.Far.Shade).Flat(Oval(0, y + 9, 10, 4), Of(Wood).Hue);
        return k;
    }
}
