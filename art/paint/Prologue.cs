using Art.Ink;
using SkiaSharp;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The four pictures that tell how the bells fell silent, 960 x 720.</summary>
static class Prologue
{
    static readonly SKRect Edge = new(-480, -360, 480, 360);

    public static IEnumerable<Piece> All() => new Func<Sketch>[] { Bells, Wishes, Silence, Morning }
        .Select((draw, i) => new Piece("Prologue_Cartoon", $"tarnvale_prologue_{i + 1}", draw) { Scale = 1, Frame = Edge });

    static Sketch New() => new() { Outline = 0 };

    static Sketch Sky(Hue top, Hue low) => New().Flat(Box(-500, -380, 1000, 760), top).Flat(Oval(0, 160, 760, 330), low, 110);

    /// <summary>A row of hills; what is far is mixed with the haze.</summary>
    public static Sketch Hills(string line, Hue hue) => New().Flat(Loop($"-520,420! {line} 520,420!"), hue)
        .Flat(Loop($"-520,420! {line} 520,420!").Move(0, 16), hue.Mix(hue.Shade, .35f), 10);

    public static Sketch House(Hue roof) => new Sketch { Outline = 2.7f }.Fill(Box(-26, -18, 52, 40, 3), Cloth("#f6e7c8"))
        .Fill(Block(4, "-36,-14 0,-48 36,-14"), Leather(roof))
        .Fill(Box(-8, 0, 16, 22, 3), Leather("#7d4f34")).Fill(Box(12, -8, 10, 10, 2), Gel("#ffe27a"));

    /// <summary>A bell between two posts.</summary>
    public static Sketch Belfry(bool rings) => new Sketch { Outline = 2.7f }.Fill(Box(-52, -60, 10, 130, 3), Leather("#8a5a3a"))
        .Fill(Box(42, -60, 10, 130, 3), Leather("#8a5a3a"))
        .Fill(Block(4, "-66,-56 0,-92 66,-56 58,-46 0,-76 -58,-46"), Leather("#a8573a"))
        .Lay(Signs.Of("big_bell"), 0, -14, .74f, rings ? 9 : 0);

    static Sketch Waves(float x, float y, float size) => New()
        .Flat(Curve("52,-26 64,0 52,26").Stroke(4).Size(size).Move(x, y), ((Hue)"#fff6c8").Fade(.9f))
        .Flat(Curve("70,-36 86,0 70,36").Stroke(4).Size(size).Move(x, y), ((Hue)"#fff6c8").Fade(.6f))
        .Flat(Curve("-52,-26 -64,0 -52,26").Stroke(4).Size(size).Move(x, y), ((Hue)"#fff6c8").Fade(.9f))
        .Flat(Curve("-70,-36 -86,0 -70,36").Stroke(4).Size(size).Move(x, y), ((Hue)"#fff6c8").Fade(.6f));

    static Sketch Bells()
    {
        var k = Sky("#6fc3ee", "#fdf0c8").Flat(Oval(250, -210, 64), "#fff6c8", 16).Put(Signs.Puff("#ffffff", 1.5f), -300, -250)
            .Put(Signs.Puff("#ffffff", 1.1f), 60, -290)
            .Put(Hills("-520,-40! -360,-130 -200,-20 -40,-120 160,-10 330,-110 520,-20!", "#9cc8c8"));
        foreach (var (x, y, size) in new[] { (-345f, -130f, .5f), (-50, -116, .5f), (335, -104, .5f) }) k.Lay(Belfry(true), x, y, size)
            .Put(Waves(x, y, .7f));
        k.Put(Hills("-520,90! -300,10 -60,90 180,10 400,80 520,50!", "#8ccb7c"));
        foreach (var (x, y, size) in new[] { (-290f, 20f, .84f), (190, 18, .84f) }) k.Lay(Belfry(true), x, y, size)
            .Put(Waves(x, y - 10, 1));
        k.Lay(House("#d8653e"), -110, 86, 1.1f).Lay(House("#4f78b8"), -30, 104, 1.2f).Lay(House("#d8902e"), 370, 84, 1.2f)
            .Put(Hills("-520,220! -260,170 0,230 260,160 520,220!", "#6fb85c"));
        foreach (var (x, y) in new[] { (-350f, 190f), (330, 182) }) k.Lay(Belfry(true), x, y, 1.4f).Put(Waves(x, y - 20, 1.5f));
        return k.Lay(Signs.Of("bread"), -40, 268, 1.3f).Lay(Signs.Of("wheat"), 110, 262, 1.2f).Lay(Signs.Of("dove"), 30, -90, .8f);
    }

    static Sketch Wishes()
    {
        var k = Sky("#f2a08a", "#ffeec0").Put(Hills("-520,170! -250,90 0,170 260,80 520,160!", "#c88a9a"))
            .Put(Hills("-520,270! -200,230 200,290 520,240!", "#8f6a9a"))
            .Flat(Oval(0, -20, 260), ((Hue)"#fff6c8").Fade(.7f), 50).Lay(Signs.Of("big_bell"), 0, -30, 4.4f).Put(Waves(0, -20, 3.8f));
        foreach (var (x, y, size, sign) in new[] { (-330f, -190f, 1.3f, "heart"), (300, -220, 1.2f, "star"), (-250, 150, 1.5f, "mail"),
            (340, 90, 1.5f, "heart"), (-400, 0, 1, "star") })
            k.Lay(Signs.Of("dove"), x, y, size).Lay(Signs.Of(sign), x + 34 * size, y + 38 * size, size * .34f);
        return k.Lay(Signs.Of("dove"), -50, 196, 1.2f).Lay(Signs.Of("dove"), 60, 218, 1.1f);
    }

    static Sketch Silence()
    {
        var k = Sky("#2c2a54", "#6a5f8f").Flat(Oval(-290, -230, 54), "#d8dcf4", 5)
            .Put(Hills("-520,20! -420,-150! -300,-20! -160,-230! 20,-10! 170,-180! 330,0! 430,-110! 520,0!", "#4a4674"));
        foreach (var (x, y, r) in new[] { (-380f, 60f, 130f), (-160, 20, 150), (120, 50, 150), (380, 30, 140), (0, 130, 170),
            (-300, 160, 150), (320, 150, 160) }) k.Flat(Oval(x, y, r, r * .5f), ((Hue)"#b8b4c8").Fade(.5f), 26);
        k.Put(Hills("-520,240! -220,180 80,240 300,190 520,230!", "#3a3560")).Lay(Belfry(false), -10, 130, 2.2f);
        foreach (var (x, y) in new[] { (-46f, 60f), (54, 60) }) k.Flat(Oval(x * 6, y * 3, 11, 7), "#ff6a5a", 2)
            .Flat(Oval(x * 6 + 34, y * 3, 11, 7), "#ff6a5a", 2);
        foreach (var (x, y, size, turn) in new[] { (-380f, -90f, 1f, -30f), (-200, -250, .8f, -50), (40, -270, .7f, -20),
            (250, -240, .9f, 10), (400, -120, 1.1f, 24), (210, -70, .8f, -12) })
            k.Lay(Signs.Of("dove"), x, y, size, turn).Put(New()
                .Flat(Block(1, "-9,-6! 8,-8! 10,5! -4,9!").Turn(turn * 3).Move(x - 50, y + 60), "#f6f0e0")
                .Flat(Block(1, "-6,-5! 6,-4! 5,6! -7,4!").Turn(turn * 5).Move(x + 40, y + 84), "#f6f0e0"));
        return k;
    }

    static Sketch Asleep(float x, float y, float width = 1) => New().Flat(Oval(x, y, 19 * width, 25), "#f6c39a", 1)
        .Flat(Curve(FormattableString.Invariant($"{x - 16 * width},{y + 4} {x},{y + 14} {x + 16 * width},{y + 4}")).Stroke(5), Sketch.Ink);

    static Sketch Morning()
    {
        var k = New().Flat(Box(-500, -380, 1000, 760), "#c99a74").Flat(Oval(-150, -80, 420, 300), ((Hue)"#ffe9b0").Fade(.7f), 80);
        for (var i = 0; i < 9; i++) k.Flat(Box(-480 + i * 120, -380, 4, 620), ((Hue)"#8a5a4a").Fade(.4f));
        k.Put(new Sketch { Outline = 4 }.Fill(Box(-390, -290, 270, 260, 14), Leather("#8a5a3a"))
            .Fill(Box(-372, -272, 234, 224, 6), Flat("#9fdcf4"))
            .Mark(Loop("-400,-90! -300,-130 -220,-90 -100,-140! -100,0! -400,0!"), "#8ccb7c")
            .Mark(Oval(-190, -220, 30), "#fff6c8", 4).Fill(Box(-260, -280, 10, 240, 2), Leather("#8a5a3a"))
            .Fill(Box(-380, -166, 250, 10, 2), Leather("#8a5a3a")));
        k.Flat(Box(-500, 230, 1000, 160), "#8a5a4a").Flat(Box(-500, 230, 1000, 8), "#6d4338").Flat(Box(330, -380, 9, 420), "#e8cfa0")
            .Put(new Sketch { Outline = 4 }.Fill(Limb(334, 30, 12, 334, 74, 16), Cloth("#d8453e")));
        var parts = Hero.Parts().ToDictionary(part => part.Name, part => part.Picture);
        var head = new Sketch { Outline = 2.7f }.Put(parts["HEAD/headA1"]).Put(parts["HAIR/hairA_a1"]);
        var box = head.Bounds;
        return k.Lay(new Sketch { Outline = 4 }.Fill(Box(-300, -20, 34, 300, 10), Leather("#a2683c"))
            .Fill(Box(290, 70, 30, 210, 10), Leather("#a2683c")).Fill(Box(-280, 150, 590, 70, 10), Leather("#a2683c")))
            .Lay(Signs.Pillow("#fffaf0", "#8fb8e8"), -190, 92, 2.1f).Lay(head, -170 - box.MidX * 2, 60 - box.MidY * 2, 2)
            .Put(Asleep(-153, 96)).Put(Asleep(-104, 92, .7f))
            .Lay(new Sketch { Outline = 4 }.Fill(Loop("-130,190! -120,110 -60,74 60,60 200,72 300,110 310,190!"), Cloth("#2e8c9a"))
            .Mark(Loop("-140,130! -60,90 60,78 320,110! 320,80! 60,40 -140,80!"), "#f1e3c4")
                .Line(Curve("40,90 60,130 50,180"), 4).Line(Curve("180,96 190,140 176,184"), 4))
            .Lay(Mark.Bird(), -160, -32, 2.1f)
            .Flat(Letters.Write("Z", 60, .5f).Move(-30, -60), "#fffaf0")
            .Flat(Letters.Write("z", 50, .5f).Move(20, -110), "#fffaf0").Flat(Letters.Write("z", 36, .5f).Move(56, -150), "#fffaf0");
    }
}
