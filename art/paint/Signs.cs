using Art.Ink;
using SkiaSharp;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The signs that icons of skills, medals, emblems and chests share, each filling a box of 100 units round 0,0.</summary>
static class Signs
{
    public static readonly Hue White = "#fffaf0", Gold = "#f4b93a", Wood = "#a2683c", Red = "#e2483f", Steel = "#a9bccf",
        Blue = "#45a3e8", Green = "#6cc04a", Violet = "#9a55d8", Bronze = "#d08a4a", Cloud = "#eef2fb",
        Flesh = "#f6c39a", Rock = "#a59c92", Paper = "#f3e2b8";

    static readonly Dictionary<string, Func<Sketch>> Own = new()
    {
        ["dove"] = () => Beasts.Bird(White, "#f4b93a"),
        ["sparrow"] = () => Beasts.Bird("#b8794a", "#e8c79a"),
        ["swallow"] = () => Beasts.Bird("#4a6fd0", "#f4b93a"),
        ["phoenix"] = Beasts.Phoenix,
        ["doves"] = () => New().Lay(Of("dove"), -20, -22, .56f).Lay(Of("dove"), 24, -4, .6f).Lay(Of("dove"), -14, 26, .64f),
        ["drake"] = () => Beasts.Drake("#4f9fe8", "#ffe9b0", "#f4b93a"),
        ["yawn"] = () => New().Lay(Beasts.Drake("#d8503a", "#ffd9a0", "#7a3040"), -10, -6, .86f)
            .Lay(Flame("#f2683a", "#ffe27a"), 30, 26, .5f, 130),
        ["paper_dragon"] = PaperDragon,
        ["wing_boot"] = () => New().Fill(Loop("-14,-2! -30,-36 -46,-42! -44,-28! -48,-20! -42,-12! -42,-4! -30,4 -14,12!"), Cloth(White))
            .Line(Curve("-42,-28 -28,-18"), 2).Line(Curve("-42,-12 -28,-6"), 2)
            .Fill(Loop("-16,-34! 12,-34! 11,-4 22,8 40,14 43,32! -17,32! -13,4"), Leather("#b06f3b"))
            .Fill(Block(2, "-19,30 44,30 44,39 -19,39"), Leather("#5d4038"))
            .Fill(Loop("-20,-42! -2,-38 17,-42! 16,-26! -2,-22 -19,-26!"), Metal(Gold)),
        ["courage"] = () => New().Lay(Flame("#f2683a", "#ffd95a"), 0, -4, 1.04f).Lay(Gear.Heart(), 0, 16, .56f),
        ["bread"] = () => New()
            .Fill(Loop("-44,12 -36,-12 -10,-20 16,-20 38,-10 45,12 34,28 0,32 -34,28"), Leather("#d8904a") with { Gloss = .4f })
            .Fill(Brush("-24,-12 -18,0 -22,14", 3, 9, 3), Cloth("#f7dca0"), false)
            .Fill(Brush("0,-14 6,0 2,16", 3, 9, 3), Cloth("#f7dca0"), false)
            .Fill(Brush("24,-10 28,2 24,14", 3, 8, 3), Cloth("#f7dca0"), false).Put(Steam(-14, -28)).Put(Steam(12, -30)),
        ["match"] = () => New().Fill(Limb(-34, 42, 4, 6, 0, 5), Leather("#e6c08a")).Lay(Flame("#f2683a", "#ffe27a"), 12, -14, .74f, 12),
        ["scold"] = () => Hand(true),
        ["fist"] = () => Hand(false),
        ["giant_fist"] = () => New().Lay(Hand(false, "#8fb8f0"), -2, 12, .84f, 180).Put(Puff(Cloud, .7f), 0, -32),
        ["arrow"] = () => Arrow("#fff0a8", "#f4b93a"),
        ["comet"] = () => New().Lay(Flame("#f2683a", "#ffd95a"), -14, 14, .9f, -135).Lay(Arrow("#ffe9b0", Red), 8, -8, .78f),
        ["wobble"] = () => New().Fill(Oval(0, 0, 44, 38), Gel("#9a6fe0"))
            .Line(Curve("-2,0 8,-4 8,8 -8,12 -18,0 -8,-16 14,-16 28,-2 20,20 -6,27 -30,14 -32,-8 -18,-26"), 6, "#e9d8ff"),
        ["icicles"] = () => New().Fill(Block(2, "-40,40! -28,-12! -12,40!"), Gem("#8fd4f8"))
            .Fill(Block(2, "40,40! 30,-18! 10,40!"), Gem("#8fd4f8"))
            .Fill(Block(2, "-18,42! -16,-6 0,-46! 15,-4 18,42!"), Gem("#bdeaff"))
            .Mark(Block(0, "0,-60! 30,-10! 30,60! 2,60!"), ((Hue)"#5fb4ea").Fade(.7f)),
        ["shell"] = () => New().Fill(Loop("-46,34! -30,20 20,22 46,10 46,28 30,38!"), Gel("#e8c79a"))
            .Fill(Oval(-2, -4, 36), Leather("#c07a4a") with { Gloss = .6f })
            .Line(Curve("0,-2 8,-8 8,6 -8,10 -18,-4 -6,-20 16,-18 24,2 12,22 -12,24"), 4.5f, "#6d3a34"),
        ["big_sword"] = () => New().Put(Dash(-34, -22)).Put(Dash(34, -10))
            .Fill(Block(3, "-17,-18 17,-18 17,26 0,49! -17,26"), Metal("#cfe4f6")).Mark(Box(0, -40, 40, 100), ((Hue)"#8fb0d0").Fade(.7f))
            .Fill(Loop("-34,-28! 0,-22 34,-28! 30,-14! 0,-10 -30,-14!"), Metal(Gold)).Fill(Box(-6, -44, 12, 20, 4), Leather("#7d4f34"))
            .Fill(Oval(0, -43, 7), Metal(Gold)).Fill(Oval(0, -18, 6), Gem(Red)),
        ["swords3"] = () => New().Lay(Blade("#9fd0f0"), -8, 0, .86f, -75).Lay(Blade("#f2b04a"), 8, 0, .86f, -15)
            .Lay(Blade("#e2685a"), 0, 0, .94f, -45),
        ["berries"] = () => New().Fill(Loop("0,-26! -20,-46 -42,-36! -30,-18"), Leather(Green))
            .Fill(Loop("2,-26! 22,-46 42,-34! 28,-18"), Leather(Green))
            .Fill(Oval(-20, 0, 19), Gel("#8a4ad0")).Fill(Oval(20, 2, 19), Gel("#7a3fc0")).Fill(Oval(0, 24, 20), Gel("#a85cf0")),
        ["bucket"] = Bucket,
        ["tea"] = () => New().Fill(Ring(28, 10, 17, 9), Cloth(White)).Fill(Loop("-36,-8! 30,-8! 26,24 10,36 -16,36 -32,24"), Cloth(White))
            .Mark(Box(-50, 8, 100, 7), "#6cae8a")
            .Fill(Oval(-3, -8, 33, 8), Gel("#8ccb4a")).Fill(Box(-40, 36, 74, 7, 3), Cloth(White)).Put(Steam(-14, -26)).Put(Steam(8, -28)),
        ["breeze"] = () => New().Fill(Curve("-44,-8! 8,-8 26,-16 22,-34 4,-32 6,-20").Stroke(9), Gel("#cdeffa"))
            .Fill(Curve("-34,10! 26,10 44,20 34,38 18,32 22,22").Stroke(9), Gel("#cdeffa"))
            .Fill(Curve("-44,28! -8,28").Stroke(8), Gel("#cdeffa")).Lay(Of("leaf"), -22, -28, .4f),
        ["stamp"] = () => New().Put(Rays(9, "#f2c04a", 48, 26)).Lay(Of("boots"), 0, -6, .78f),
        ["chimney"] = () => New().Lay(Flame("#f2683a", "#ffd95a"), 0, -18, .78f)
            .Fill(Block(3, "-24,6 24,6 28,44 -28,44"), Leather("#b5604a") with { Gloss = 0 })
            .Line(Curve("-26,26 26,26"), 2).Line(Curve("-6,14 -6,26"), 2).Line(Curve("10,26 10,44"), 2)
            .Fill(Box(-31, 0, 62, 11, 3), Leather("#8f4a42")),
        ["knob"] = () => New().Fill(Box(-36, -44, 52, 88, 7), Leather(Wood)).Line(Curve("-18,-44 -18,44"), 2)
            .Fill(Box(-22, -22, 28, 52, 9), Metal(Steel)).Fill(Oval(-8, -4, 17), Metal(Gold) with { Gloss = 1 })
            .Mark(Oval(-8, 22, 4), Sketch.Ink).Lay(Of("energy"), 24, -14, .66f),
        ["pond"] = () => New().Fill(Oval(0, 6, 46, 34), Stone(Rock)).Fill(Oval(0, 6, 38, 26), Gel("#6fc4f2"))
            .Mark(Oval(6, 4, 13), "#fffbe0")
            .Mark(Oval(-12, 20, 18, 3), White.Fade(.7f)).Mark(Oval(-22, -4, 8, 2), White.Fade(.7f)),
        ["hiccup"] = () => New().Fill(Oval(-14, 14, 28), Gel("#7fd8c8")).Fill(Oval(22, -10, 18), Gel("#a8e8dc"))
            .Fill(Oval(-4, -34, 12), Gel("#c8f4ec")).Fill(Oval(34, 28, 9), Gel("#c8f4ec")),
        ["bill"] = () => Bill(false),
        ["last_bill"] = () => Bill(true),
        ["echo"] = () => New().Put(Person("#9fc8f0", "#cfe4fa", "#b0cdf0"), SKMatrix.CreateTranslation(14, -4))
            .Lay(Person("#2e8c9a", Flesh, "#7a4a34"), -12, 4, .94f),
        ["tailwind"] = () => New().Put(Puff(Cloud, 1), -4, -10).Flat(Oval(4, -10, 4), Sketch.Ink).Flat(Oval(22, -10, 4), Sketch.Ink)
            .Fill(Curve("4,28! 40,28").Stroke(7), Gel("#bfe8fa"))
            .Fill(Curve("-34,28! -14,28").Stroke(7), Gel("#bfe8fa")).Fill(Curve("-18,42! 24,42").Stroke(7), Gel("#bfe8fa")),
        ["windmill"] = Windmill,
        ["dew"] = () => New().Lay(Of("leaf"), 0, 6, .96f).Fill(Loop("10,-36! 22,-16 20,-4 8,0 -4,-6 -2,-18"), Gel("#7fd0fa"))
            .Fill(Oval(-16, 18, 9), Gel("#a8e4ff")),
        ["kiln_heart"] = () => New().Lay(Flame("#ffb03a", "#fff2c0"), 0, -6, 1.06f)
            .Lay(New().Fill(Twin("0,-22! 14,-38 36,-32 42,-10 30,14 0,42!"), Gel("#fff3d0")), 0, 16, .52f),
        ["rust"] = () => New().Lay(Gear.Shield(new("#b88a6a", "#a85a34", Wood, "#c0703c")), 0, 0, 1)
            .Line(Curve("4,-38! -8,-14! 8,0! -6,18! 4,38!"), 5, "#4a2420"),
        ["winter_bottle"] = () => New().Put(Gear.Potion("#9fdcf8")).Lay(Flake("#ffffff"), 0, 16, .44f),
        ["flake"] = () => Flake("#d8f2ff"),
        ["eggshell"] = () => New().Put(Rays(10, "#ffe9a0", 50, 30))
            .Fill(Twin("0,-40 18,-28 29,4 22,30 0,38"), Cloth("#fff6e2") with { Gloss = .9f })
            .Line(Curve("-28,2! -14,-8! -4,6! 8,-6! 18,6! 28,0!"), 3),
        ["moonshade"] = () => New().Lay(Of("moon"), -10, -10, .9f).Fill(Curve("30,-14 38,10 24,44").Stroke(5), Leather(Green))
            .Fill(Loop("16,-24 30,-30 42,-20 46,4! 36,-2! 28,6! 20,-2! 8,0!"), Gel("#a06ae8")),
        ["truth"] = () => New().Put(Rays(8, "#fff0c0", 48, 34)).Fill(Loop("-42,2! -20,-22 20,-22 42,2! 20,24 -20,24"), Cloth(White))
            .Mark(Oval(0, 0, 18), "#3f8fd0").Mark(Oval(0, 0, 9), Sketch.Ink).Mark(Oval(-6, -7, 5), White),
        ["feather"] = () => Gear.Icons.First(icon => icon.Name == "feather").Draw(Gear.Iron with { Gem = "#fbf6ee" }),
        ["pillow"] = () => Pillow(White, "#f0b8c8"),
        ["honey"] = () => New().Fill(Loop("-28,-22! 28,-22! 38,10 28,40 -28,40 -38,10"), Gel("#f2a52e"))
            .Fill(Loop("-32,-30! 32,-30! 32,-12! 24,-8 18,10 10,8 6,-8 -8,-8 -14,2 -20,0 -22,-10 -32,-12!"), Gel("#ffd95a"))
            .Fill(Box(-34, -40, 68, 13, 5), Leather(Wood)),
        ["mountain"] = () => Mountain(true),
        ["peak"] = () => Mountain(false),
        ["thunder_hand"] = () => New().Lay(Hand(false), -8, 10, .8f).Lay(Of("energy"), 26, -14, .62f).Lay(Of("energy"), -34, -24, .44f),
        ["mirrors"] = () => New().Put(Glass(), -24, -6, .72f).Put(Glass(), 24, -6, .72f).Lay(Glass(), 0, 4, .9f),
        ["again"] = () => New().Lay(Of("refresh"), 0, 0, 1.1f).Lay(Of("bell"), 0, 0, .5f),
        ["big_bell"] = () => New().Fill(Oval(0, 36, 11), Metal(Bronze)).Fill(Twin("0,-44 26,-34 32,-6 37,18! 48,32! 0,37"), Metal(Bronze))
            .Line(Curve("-36,18 0,23 36,18"), 3).Lay(Of("star"), 0, -6, .3f),
        ["oak"] = () => New().Fill(Block(3, "-8,10 8,10 13,44 -13,44"), Leather(Wood))
            .Fill(All(Oval(-20, -2, 21), Oval(20, -2, 21), Oval(0, -20, 25)), Leather(Green)),
        ["needle"] = () => New().Fill(Block(1, "-40,42! -28,18 26,-44 42,-42 42,-28").Less(Oval(30, -31, 5)), Metal(Steel))
            .Line(Curve("30,-31 44,-8 24,6 38,24 16,40"), 4, Red),
        ["wall"] = () => New()
            .Fill(Block(2, "-42,-32 -24,-32 -24,-20! -10,-20! -10,-32 10,-32 10,-20! 24,-20! 24,-32 42,-32 42,38 -42,38"), Stone(Rock))
            .Line(Curve("-42,0 42,0"), 2.6f).Line(Curve("-42,20 42,20"), 2.6f).Line(Curve("-14,0 -14,20"), 2.6f)
            .Line(Curve("16,0 16,20"), 2.6f).Line(Curve("0,20 0,38"), 2.6f).Line(Curve("0,-20 0,0"), 2.6f),
        ["clover"] = () => New().Fill(Brush("0,8 4,28 -6,46", 5, 6, 5), Leather("#4f9f5a"))
            .Fill(Twin("0,-4! 10,-30 26,-38 38,-26 34,-10! 44,4 38,20 20,22 0,4!"), Leather(Green)),
        ["acorn"] = () => New().Fill(Loop("-24,-8! 24,-8! 22,22 0,46! -22,22"), Leather("#d8964a") with { Gloss = .6f })
            .Fill(Loop("-32,-8 -22,-28 0,-34 22,-28 32,-8 0,-2"), Leather("#8a5a34")).Fill(Box(-4, -46, 8, 15, 3), Leather("#6d4330")),
        ["cloud"] = () => New().Put(Puff(Cloud, 1)),
        ["wheat"] = () => New().Put(Ear(), SKMatrix.CreateRotationDegrees(-24)).Put(Ear(), SKMatrix.CreateRotationDegrees(24)).Put(Ear()),
        ["anchor"] = () => New().Fill(All(Ring(0, -34, 12, 6), Box(-5, -24, 10, 62, 3), Box(-22, -18, 44, 9, 4),
            Curve("-36,10 -24,34 0,40 24,34 36,10").Stroke(10)), Metal(Steel)),
        ["telescope"] = () => New().Fill(Limb(-30, 24, 10, 2, -2, 13), Metal(Gold)).Fill(Limb(8, -6, 16, 32, -24, 18), Leather("#5a4a92"))
            .Lay(Of("star"), -22, -28, .4f),
        ["mug"] = () => New().Fill(Ring(26, 8, 20, 11), Leather(Wood)).Fill(Block(4, "-32,-18 24,-18 24,42 -32,42"), Leather(Wood))
            .Line(Curve("-14,-14 -14,42"), 2).Line(Curve("6,-14 6,42"), 2)
            .Fill(All(Oval(-24, -22, 13), Oval(-4, -28, 16), Oval(16, -22, 13)), Cloth(White)),
        ["spade"] = () => Gear.Held(New().Fill(Box(-5, -52, 10, 64, 3), Leather(Wood)).Fill(Box(-16, -62, 32, 12, 5), Leather(Wood))
            .Fill(Loop("-22,8! 22,8! 20,36 0,58! -20,36"), Metal(Steel)), 40),
        ["wheel"] = Fortune,
        ["ink"] = () => New().Fill(Box(-14, -40, 28, 16, 4), Leather(Wood))
            .Fill(Loop("-12,-26! 12,-26! 14,-12 38,2 38,40! -38,40! -38,2 -14,-12"), Gel("#4a3a78"))
            .Fill(Box(-24, 8, 48, 20, 3), Cloth(Paper)).Lay(Of("drop"), 0, 18, .2f),
        ["sprout"] = () => New().Fill(Brush("0,44 -2,10 2,-6", 7, 7, 6), Leather("#5fa54a"))
            .Fill(Loop("0,0! -14,-30 -44,-34! -38,-8 -18,4"), Leather(Green))
            .Fill(Loop("2,-6! 12,-38 42,-44! 40,-16 20,-4"), Leather("#8cd85c")),
        ["horn"] = () => New().Fill(Loop("-44,-24! -26,-2 2,8 24,-14! 44,10! 34,36 -4,38 -32,16 -48,-16!"), Leather("#e8cfa0"))
            .Fill(Loop("20,-18! 32,-16 48,6 46,16! 30,4"), Metal(Gold)).Fill(Brush("-20,4 -28,14 -30,18", 6, 8, 6), Metal(Gold)),
        ["lantern"] = () => New().Fill(Ring(0, -36, 11, 6), Metal(Steel)).Fill(Box(-22, -24, 44, 60, 8), Gel("#ffd95a"))
            .Fill(Block(3, "-16,-34 16,-34 28,-18 -28,-18"), Leather("#7a4a5a")).Fill(Box(-28, 32, 56, 11, 4), Leather("#7a4a5a")),
    };

    /// <summary>A sign by name; menu icons and gear are signs too.</summary>
    public static Sketch Of(string name) =>
        Own.GetValueOrDefault(name)?.Invoke() ?? Icons.All.First(icon => icon.Name == "icon_" + name).Draw();

    public static Sketch New() => new() { Outline = 3 };

    public static Sketch Flame(Hue hue, Hue heart) => New()
        .Fill(Loop("4,-46! 12,-26 32,-8 30,22 12,42 -12,42 -30,22 -26,-2 -16,-16! -10,-4 -2,-20"), Gel(hue))
        .Mark(Loop("2,-10! 14,10 14,28 0,40 -14,28 -12,12"), heart);

    public static Sketch Flake(Hue hue)
    {
        var arm = All(Box(-4.5f, -46, 9, 46, 3), Curve("-15,-36! 0,-22! 15,-36!").Stroke(7));
        return New().Fill(All([.. Enumerable.Range(0, 6).Select(i => arm.Turn(i * 60))]), Gem(hue) with { Inner = .3f });
    }

    public static Sketch Rays(int count, Hue hue, float outer, float inner) => New().Fill(Star(count, outer, inner, 2), Leather(hue));

    public static Sketch Pillow(Hue hue, Hue stripe) => New()
        .Fill(Loop("-44,-26! -20,-20 20,-20 44,-26! 38,4 44,34! 18,28 -18,28 -44,34! -38,4"), Cloth(hue))
        .Mark(Box(-26, -40, 7, 90), stripe).Mark(Box(19, -40, 7, 90), stripe).Lay(Of("feather"), 4, -22, .5f);

    static Sketch Blade(Hue hue) => Gear.Held(Gear.Sword(new(hue, Gold, "#7d4f34", hue)), 45);

    static Sketch Arrow(Hue hue, Hue vane) => New().Fill(Limb(-30, 30, 4, 24, -24, 4), Metal(hue))
        .Fill(Block(2, "46,-46! 36,-8 20,-20 8,-36"), Metal(hue))
        .Fill(Block(2, "-24,12 -42,28 -44,44! -28,42 -12,24 -24,24!"), Cloth(vane));

    static Sketch Steam(float x, float y) =>
        new Sketch { Outline = 0 }.Flat(Brush($"{x},{y + 10} {x + 5},{y + 2} {x - 3},{y - 8} {x + 3},{y - 17}", 3, 6, 1), White.Fade(.85f));

    static Sketch Dash(float x, float y) => New().Fill(Limb(x, y, 3, x, y - 16, 2), Gel("#cfe8ff"));

    public static Sketch Puff(Hue hue, float size) => New()
        .Fill(All(Oval(-24, 8, 20), Oval(0, -8, 25), Oval(25, 4, 20), Box(-26, 6, 54, 20, 10)).Size(size), Cloth(hue));

    static Sketch Person(Hue coat, Hue skin, Hue hair) => New().Fill(Loop("-32,44! -30,14 0,2 30,14 32,44!"), Cloth(coat))
        .Fill(Oval(0, -16, 23), Skin(skin)).Fill(Loop("-24,-12! -25,-34 0,-45 25,-34 24,-12! 13,-26 -8,-28"), Cloth(hair));

    static Sketch Hand(bool points, Hue? colour = null)
    {
        var skin = Skin(colour ?? Flesh);
        var k = New().Fill(Block(4, "-20,24 22,24 24,46 -22,46"), Cloth(points ? Violet : Blue));
        if (points)
            k.Fill(Limb(-14, -4, 9, -16, -38, 8), skin);
        k.Fill(Loop("-27,-10 -20,-20 20,-20 30,-8 28,16 18,30 -16,30 -27,14"), skin);
        for (var i = points ? 1 : 0; i < 4; i++)
            k.Fill(Limb(-18 + i * 13, -16, 8, -18 + i * 13, 2, 7.5f), skin);
        return k.Fill(Limb(-26, 14, 8.5f, 4, 14, 8), skin);
    }

    static Sketch Bucket()
    {
        var bucket = New().Fill(Curve("-26,-20 0,-52 26,-20").Stroke(4), Metal(Steel))
            .Fill(Block(3, "-28,-22 28,-22 21,28 -21,28"), Leather(Wood))
            .Fill(Box(-29, -14, 58, 8, 3), Metal(Steel)).Fill(Box(-25, 10, 50, 8, 3), Metal(Steel));
        return New().Fill(Loop("-40,44 -44,20 -28,2! 4,22! -6,44! -22,38"), Gel("#5ab8f2"))
            .Put(bucket, SKMatrix.CreateRotationDegrees(-130).PostConcat(SKMatrix.CreateTranslation(12, -6)));
    }

    static Sketch Bill(bool last) => New()
        .Fill(Loop("-28,-42! 28,-42! 28,38! 18,32! 9,40! 0,32! -9,40! -18,32! -28,38!"), Cloth(last ? "#4a3a58" : Paper))
        .Line(Curve("-16,-28 16,-28"), 3.4f, last ? "#c86a7a" : "#a5835a").Line(Curve("-16,-16 8,-16"), 3.4f, last ? "#c86a7a" : "#a5835a")
        .Lay(Of(last ? "skull" : "drop"), last ? 0 : 10, 10, last ? .48f : .4f);

    static Sketch Fortune()
    {
        Hue[] fields = [Red, Gold, Green, Blue, Violet, White];
        var k = New().Fill(Oval(0, 0, 44), Metal(Gold)).Fill(Oval(0, 0, 36), Cloth(White));
        for (var i = 0; i < fields.Length; i++)
            k.Mark(Block(0, "0,0! 30,-52! -30,-52!").Turn(i * 60), fields[i]);
        return k.Fill(Oval(0, 0, 9), Metal(Gold));
    }

    static Sketch Windmill()
    {
        var k = New().Fill(Block(3, "-14,-14 14,-14 24,44 -24,44"), Cloth(Paper)).Fill(Block(3, "-18,-12 0,-32 18,-12"), Leather(Red))
            .Fill(Box(-7, 24, 14, 20, 4), Leather(Wood));
        for (var i = 0; i < 4; i++)
            k.Fill(Block(1, "-3,0 -3,-38 12,-38 12,-12 3,-8").Turn(i * 90 + 20).Move(0, -10), Cloth("#fff3d4"));
        return k.Fill(Oval(0, -10, 6), Metal(Gold));
    }

    static Sketch PaperDragon() => New().Fill(Block(1, "-46,-26! 0,-8! -18,22!"), Cloth("#9fd4f2"))
        .Fill(Block(1, "-10,-44! 22,-8! -8,12!"), Cloth("#c6e9fa"))
        .Fill(Block(1, "-20,18! 22,-10! 16,28! -40,44!"), Cloth("#e4f6ff"))
        .Fill(Block(1, "12,4! 20,-30! 46,-20! 28,-10!"), Cloth("#e4f6ff")).Flat(Oval(28, -21, 2.6f), Sketch.Ink);

    static Sketch Mountain(bool cracked)
    {
        var k = New().Fill(Block(3, "20,-18 48,40 -6,40"), Stone("#8a86a8")).Fill(Block(3, "-10,-44 32,40 -48,40"), Stone("#a8a0b8"))
            .Mark(Block(0, "-10,-60! 20,-14! 2,-18! -8,-6! -18,-18! -40,-10!"), White);
        return cracked ? k.Line(Curve("-6,-8! 4,8! -10,18! 0,40!"), 5, "#f2943a") : k;
    }

    static Sketch Glass() => New().Fill(Box(-5, 26, 10, 20, 4), Metal(Gold)).Fill(Oval(0, -8, 27, 36), Metal(Gold))
        .Fill(Oval(0, -8, 19, 28), Gel("#a8dcf4"))
        .Mark(Block(0, "-20,10! 14,-40! 22,-34! -12,18!"), White.Fade(.6f));

    static Sketch Ear()
    {
        var k = New().Fill(Brush("0,46 0,10 0,-20", 4, 5, 4), Leather("#d8a03a"));
        for (var i = 0; i < 3; i++)
            k.Fill(Oval(-7, -2 - i * 13, 6, 9).Turn(-24, -7, -2 - i * 13), Leather("#f7c94a"))
                .Fill(Oval(7, -2 - i * 13, 6, 9).Turn(24, 7, -2 - i * 13), Leather("#f7c94a"));
        return k.Fill(Oval(0, -40, 6, 9), Leather("#f7c94a"));
    }
}
