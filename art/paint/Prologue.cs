using Art.Ink;
using SkiaSharp;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The four pictures of the opening story, 960 x 1000.</summary>
static class Prologue
{
    static readonly SKRect Edge = new(-480, -500, 480, 500);

    static readonly Land Day = new("#62bdf0", "#fff2d0", "#6f98c4", "#4f9f5a", "#8ccb5c", "#e8c890", "#f2789a", 19);
    static readonly Land Night = new("#1f1f4a", "#6a5f9a", "#35346a", "#2a4a5c", "#35505e", "#5a5a7a", "#c88aff", 23,
        Growth: "pine", Night: true);
    static readonly Land Dawn = new("#7a9ce0", "#ffd9a8", "#a87fa8", "#5f9a5a", "#a4c860", "#f0cf98", "#f2789a", 12);

    public static IEnumerable<Piece> All() => new Func<Sketch>[] { Bells, Silence, Overslept, Departure }
        .Select((draw, i) => new Piece("Prologue_Cartoon", $"tarnvale_prologue_{i + 1}", draw) { Scale = 1, Frame = Edge });

    static Sketch New() => new() { Outline = 0 };

    /// <summary>Sky and mountains of a land, with the horizon at <paramref name="y"/>.</summary>
    static Sketch Horizon(Land land, float y, float size = 1.9f, float x = 0) => New().Flat(Box(-500, -520, 1000, 1040), land.Sky)
        .Put(new Scenery(land).Layers()[0].Picture, x - 540 * size, y - 258 * size, size);

    /// <summary>A row of hills, darker below their upper edge.</summary>
    public static Sketch Hills(string line, Hue hue) => New().Flat(Loop($"-540,540! {line} 540,540!"), hue)
        .Flat(Loop($"-540,540! {line} 540,540!").Move(0, 16), hue.Mix(hue.Shade, .35f), 10);

    public static Sketch House(Hue roof) => new Sketch { Outline = 2.7f }.Fill(Box(-26, -18, 52, 40, 3), Cloth("#f6e7c8"))
        .Fill(Block(4, "-36,-14 0,-48 36,-14"), Leather(roof))
        .Fill(Box(-8, 0, 16, 22, 3), Leather("#7d4f34")).Fill(Box(12, -8, 10, 10, 2), Gel("#ffe27a"));

    /// <summary>A bell between two posts.</summary>
    public static Sketch Belfry(bool rings) => new Sketch { Outline = 2.7f }.Fill(Box(-52, -60, 10, 130, 3), Leather("#8a5a3a"))
        .Fill(Box(42, -60, 10, 130, 3), Leather("#8a5a3a"))
        .Fill(Block(4, "-66,-56 0,-92 66,-56 58,-46 0,-76 -58,-46"), Leather("#a8573a"))
        .Lay(Signs.Of("big_bell"), 0, -14, .74f, rings ? 9 : 0);

    public static Sketch Waves(float x, float y, float size)
    {
        var k = New();
        foreach (var (line, strength) in new[] { ("52,-26 64,0 52,26", .95f), ("72,-38 88,0 72,38", .6f) })
            k.Flat(Form.All(Curve(line).Stroke(5), Curve(line).Flip().Stroke(5)).Size(size).Move(x, y), ((Hue)"#fff6c8").Fade(strength));
        return k;
    }

    /// <summary>Trees along a ridge, each at x, y and its size.</summary>
    public static Sketch Wood(Land land, Hue leaf, params (float X, float Y, float Size)[] trees)
    {
        var (k, marks) = (New(), new Landmarks(land));
        foreach (var (x, y, size) in trees)
            k.Put(New().Flat(Oval(0, 3, 34 * size, 7 * size), Sketch.Ink.Fade(.22f), 3), x, y).Put(marks.Grow(leaf, size), x, y);
        return k;
    }

    /// <summary>The foreground: grass, stones and flowers.</summary>
    static Sketch Meadow(Land land, float y, float size = 1.5f) => New()
        .Put(new Scenery(land).Layers()[2].Picture, -540 * size, y - 331 * size, size);

    static Sketch Mail(float x, float y, float size, string sign = "mail") =>
        New().Lay(Signs.Of("dove"), x, y, size).Lay(Signs.Of(sign), x + 36 * size, y + 40 * size, size * .36f);

    static Sketch Monster(string name)
    {
        var (_, family, look) = Monsters.Variants.First(monster => monster.Name == name);
        var parts = Monsters.Families[family](look).ToDictionary(part => part.Slot, part => part.Picture);
        return Figures.Stand(family, "Idle", slot => parts.GetValueOrDefault(slot.Piece));
    }

    static Sketch Bells()
    {
        var k = Horizon(Day, -110, x: -250);
        k.Put(Hills("-540,-60! -400,-150 -210,-60 -40,-140 150,-50 340,-130 540,-40!", Day.Grass.Mix(Day.Haze, .5f)));
        foreach (var (x, y) in new[] { (-392f, -176f), (-36, -166), (336, -158) })
            k.Lay(Belfry(true), x, y, .52f).Put(Waves(x, y - 6, .7f));
        k.Put(Wood(Day, Day.Leaf.Mix(Day.Haze, .3f),
            (-270, -76, .7f), (-220, -66, .8f), (90, -66, .8f), (140, -58, .9f), (210, -62, .7f), (440, -72, .8f)));
        k.Put(Hills("-540,80! -320,-10 -80,70 180,0 400,60 540,10!", Day.Grass.Mix(Day.Haze, .22f)))
            .Flat(Brush("-30,300 60,220 -90,150 -10,100 30,44", 60, 34, 10), Day.Path);
        foreach (var (x, y) in new[] { (-330f, -44f), (236, -34) })
            k.Lay(Belfry(true), x, y, .86f).Put(Waves(x, y - 10, 1.1f));
        k.Put(Wood(Day, Day.Leaf.Mix(Day.Haze, .12f), (-440, 66, 1.1f), (-212, 60, .9f), (360, 66, 1), (440, 56, 1.2f)));
        (float X, float Y, float Size, Hue Roof)[] houses =
            [(-120, 84, 1.1f, "#d8653e"), (68, 82, 1, "#4f78b8"), (128, 108, 1.2f, "#d8902e"), (-176, 122, 1.25f, "#8a5ac0")];
        foreach (var (x, y, size, roof) in houses)
            k.Lay(House(roof), x, y, size);
        k.Put(Hills("-540,230! -260,170 20,236 280,170 540,220!", Day.Grass)).Flat(Brush("-60,640 -30,440 96,330 44,228", 210, 100, 46), Day.Path)
            .Put(Wood(Day, Day.Leaf, (-190, 236, 1.3f), (214, 220, 1.2f)));
        foreach (var (x, y) in new[] { (-356f, 200f), (374, 192) })
            k.Lay(Belfry(true), x, y, 1.7f).Put(Waves(x, y - 22, 1.9f));
        foreach (var (x, y, size) in new[] { (-70f, 330f, .9f), (4, 352, 1), (86, 380, 1.1f) })
            k.Lay(Goose(), x, y, size);
        var blanket = new Sketch { Outline = 2.7f }.Fill(Block(8, "-120,-34 104,-40 136,40 -146,44"), Cloth("#e8604a"))
            .Mark(Form.All(Box(-90, -60, 22, 120), Box(-20, -60, 22, 120), Box(50, -60, 22, 120), Box(-160, -8, 320, 16)),
                ((Hue)"#fff6e0").Fade(.7f));
        return k.Lay(blanket, -256, 426).Lay(Signs.Of("bread"), -290, 404, 1.2f).Lay(Signs.Of("berries"), -190, 408, .7f)
            .Put(Mail(-190, -290, 1.2f, "heart")).Put(Mail(60, -350, 1, "mail")).Put(Mail(300, -300, 1.3f, "star"));
    }

    public static Sketch Goose() => new Sketch { Outline = 2.7f }
        .Fill(Form.All(Box(-6, 18, 4, 16, 2), Box(6, 18, 4, 16, 2)), Leather("#f4a03a"))
        .Fill(Form.All(Loop("-34,-6! -14,-12 14,-8 24,6 14,22 -10,24 -24,12"), Brush("14,4 28,-12 24,-36", 16, 11, 12), Oval(26, -40, 10, 9)),
            Cloth("#fffaf0"))
        .Fill(Loop("34,-44! 50,-38! 34,-34!"), Leather("#f4a03a")).Flat(Oval(28, -42, 2.4f, 3), Sketch.Ink).Line(Curve("-16,2 -2,10 10,4"), 2);

    static Sketch Silence()
    {
        var k = Horizon(Night, -60, x: -260);
        foreach (var (x, y, wide) in new[] { (-340f, -60f, 230f), (-60, -100, 260), (250, -50, 250), (450, -110, 170), (-460, -150, 150) })
            k.Flat(Oval(x, y, wide, wide * .3f), ((Hue)"#c4c0d8").Fade(.5f), 34);
        k.Put(Hills("-540,60! -340,0 -100,80 160,10 380,70 540,20!", "#3d3a68"))
            .Put(Wood(Night, "#2f3f5c", (-460, 60, 1.2f), (-390, 50, 1.4f), (-320, 44, 1.1f), (300, 56, 1.2f), (370, 66, 1.5f), (450, 58, 1.3f)));
        foreach (var (x, y, roof) in new[] { (-190f, 76f, "#5a3a5c"), (196, 66, "#3a4a78") })
            k.Lay(House(roof), x, y, 1.2f).Flat(Box(x - 50, y - 66, 100, 100), ((Hue)"#1f1f4a").Fade(.45f), 12);
        k.Put(Hills("-540,250! -260,200 20,240 280,196 540,240!", "#2f2c56"))
            .Lay(Monster("wolf_5"), -330, 330, 1.5f).Lay(Monster("slime_5"), 300, 330, 1.5f)
            .Lay(Monster("bat_5"), 330, 80, 1.1f).Lay(Monster("ghost_5"), -360, 90, 1)
            .Flat(Oval(0, 470, 620, 150), ((Hue)"#b8b4d4").Fade(.35f), 50).Lay(Belfry(false), 0, 180, 3.1f)
            .Flat(Oval(-90, 420, 330, 46), ((Hue)"#c4c0d8").Fade(.5f), 24).Flat(Oval(240, 440, 300, 40), ((Hue)"#c4c0d8").Fade(.5f), 24);
        (float X, float Y, float Size, float Turn)[] doves =
            [(-390, -260, 1.2f, -30), (-190, -390, .9f, -46), (60, -330, .8f, -20), (250, -400, 1, 10), (400, -270, 1.3f, 24)];
        foreach (var (x, y, size, turn) in doves)
            k.Lay(Signs.Of("dove"), x, y, size, turn).Flat(Block(1, "-11,-7! 10,-10! 12,6! -5,11!").Turn(turn * 3).Move(x - 66, y + 70), "#f6f0e0")
                .Flat(Block(1, "-8,-6! 8,-5! 6,8! -9,5!").Turn(turn * 5).Move(x + 46, y + 100), "#f6f0e0");
        return k;
    }

    static Sketch Asleep(float x, float y, float width = 1) => New().Flat(Oval(x, y, 19 * width, 25), "#f6c39a", 1)
        .Flat(Curve(FormattableString.Invariant($"{x - 16 * width},{y + 4} {x},{y + 14} {x + 16 * width},{y + 4}")).Stroke(5), Sketch.Ink);

    static Sketch Overslept()
    {
        var k = New().Flat(Box(-500, -520, 1000, 1040), "#b98a6c").Flat(Oval(-150, -120, 460, 420), ((Hue)"#ffe9b0").Fade(.75f), 90);
        for (var i = 0; i < 9; i++)
            k.Flat(Box(-480 + i * 120, -520, 4, 800), ((Hue)"#7d4f44").Fade(.4f));
        var window = new Sketch { Outline = 4 }.Fill(Box(-400, -380, 290, 290, 14), Leather("#8a5a3a"))
            .Fill(Box(-380, -360, 250, 250, 6), Flat("#9fdcf4"))
            .Mark(Loop("-420,-150! -310,-196 -230,-150 -100,-210! -100,-60! -420,-60!"), "#8ccb7c").Mark(Oval(-194, -304, 32), "#fff6c8", 4)
            .Fill(Box(-260, -370, 10, 270, 2), Leather("#8a5a3a")).Fill(Box(-390, -242, 270, 10, 2), Leather("#8a5a3a"));
        k.Put(window).Flat(Box(-500, 260, 1000, 280), "#8a5a4a").Flat(Box(-500, 260, 1000, 9), "#6d4338");
        for (var i = 0; i < 3; i++)
            k.Flat(Box(-500, 330 + i * 70, 1000, 4), ((Hue)"#6d4338").Fade(.7f));
        k.Flat(Oval(0, 392, 400, 62), "#c8573e").Flat(Oval(0, 390, 350, 48), "#e8a05a").Flat(Oval(0, 388, 300, 36), "#c8573e")
            .Put(new Sketch { Outline = 4 }.Fill(Box(-520, -520, 1040, 52), Leather("#7d4f34")))
            .Lay(Signs.Of("big_bell"), 330, -390, 2.1f).Flat(Box(326, -296, 9, 330), "#e8cfa0")
            .Put(new Sketch { Outline = 4 }.Fill(Limb(330, 34, 13, 330, 84, 18), Cloth("#d8453e")));
        var parts = Hero.Parts().ToDictionary(part => part.Name, part => part.Picture);
        var head = new Sketch { Outline = 2.7f }.Put(parts["HEAD/headA1"]).Put(parts["HAIR/hairA_a1"]);
        var box = head.Bounds;
        var bed = new Sketch { Outline = 4 }.Fill(Box(-300, -20, 34, 330, 10), Leather("#a2683c"))
            .Fill(Box(290, 80, 30, 230, 10), Leather("#a2683c")).Fill(Box(-280, 160, 590, 80, 10), Leather("#a2683c"));
        var blanket = new Sketch { Outline = 4 }.Fill(Loop("-130,200! -120,110 -60,74 60,60 200,72 300,110 310,200!"), Cloth("#2e8c9a"))
            .Mark(Loop("-140,130! -60,90 60,78 320,110! 320,80! 60,40 -140,80!"), "#f1e3c4")
            .Line(Curve("40,90 60,130 50,180"), 4).Line(Curve("180,96 190,140 176,184"), 4);
        k.Lay(bed).Lay(Signs.Pillow("#fffaf0", "#8fb8e8"), -190, 92, 2.1f).Lay(head, -170 - box.MidX * 2, 60 - box.MidY * 2, 2)
            .Put(Asleep(-153, 96)).Put(Asleep(-104, 92, .7f)).Lay(blanket)
            .Lay(Mark.Bird(), -160, -32, 2.1f).Lay(Signs.Of("bread"), 120, 366, 1.1f);
        foreach (var (size, x, y) in new[] { (84f, -10f, -70f), (64, 62, -140), (46, 112, -196) })
            k.Flat(Letters.Write(size > 80 ? "Z" : "z", size, .5f).Move(x, y), "#fffaf0");
        return k;
    }

    static Sketch Departure()
    {
        var k = Horizon(Dawn, -130, x: -300).Flat(Oval(250, -270, 330), ((Hue)"#fff0b8").Fade(.55f), 80);
        for (var i = 0; i < 12; i++)
            k.Flat(Block(0, "-7,-90! 7,-90! 30,-420! -30,-420!").Turn(i * 30 + 8).Move(250, -262), ((Hue)"#fff6d0").Fade(.28f), 5);
        k.Put(Hills("-540,-20! -330,-70 -90,0 90,-110 250,-196 400,-110 540,-60!", Dawn.Grass.Mix(Dawn.Haze, .5f)))
            .Flat(Brush("110,40 270,-40 180,-110 256,-190", 30, 14, 5), Dawn.Path).Lay(Belfry(false), 252, -240, .9f)
            .Put(Wood(Dawn, Dawn.Leaf.Mix(Dawn.Haze, .34f), (-440, -34, .9f), (-380, -46, 1), (-300, -50, .8f), (420, -70, .9f), (470, -50, 1)))
            .Put(Hills("-540,110! -300,40 -20,110 240,40 540,100!", Dawn.Grass.Mix(Dawn.Haze, .2f)))
            .Flat(Brush("-60,260 150,170 20,110 130,44", 90, 48, 24), Dawn.Path)
            .Put(Wood(Dawn, Dawn.Leaf.Mix(Dawn.Haze, .12f), (-420, 96, 1.5f), (-290, 74, 1.2f), (360, 82, 1.4f), (450, 92, 1.6f)))
            .Lay(House("#d8653e"), -180, 84, 1.5f)
            .Put(Meadow(Dawn, 258, 1.9f));
        var hero = Figures.Dressed("Run3", true, ["HEAD/headA1", "HAIR/hairA_a1", "BODY/base", "RIGHTHAND/Sword_OneHand_Common1"]);
        k.Flat(Oval(-60, 408, 150, 22), Sketch.Ink.Fade(.3f), 8).Lay(hero, -60, 402, 2.5f);
        return k.Flat(Oval(350, 434, 90, 14), Sketch.Ink.Fade(.3f), 6).Lay(Monster("slime_1"), 350, 430, 1.4f);
    }
}
