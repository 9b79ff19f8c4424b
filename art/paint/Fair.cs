using Art.Ink;
using SkiaSharp;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Pictures of the event: its background and awnings, the prize wheel, and the balls of the lottery.</summary>
static class Fair
{
    static readonly Hue White = "#fffaf0", Gold = "#f4b93a", Wood = "#a2683c", Red = "#e2483f", Glow = "#ffd98a";

    public static IEnumerable<Piece> All() =>
    [
        new("Fair", "square", Square) { Scale = 1, Frame = new(-560, -320, 560, 320) },
        new("Fair", "awning", () => Awning(13, 84, Red)) { Scale = 1.2f },
        new("Fair", "stand", Stand) { Scale = 1 },
        new("Fair", "wheel", Wheel) { Scale = 1.2f },
        new("Fair", "pointer", Pointer),
        new("Fair", "ball", () => Ball("#f3e2c0", "#c9ad80")),
        new("Fair", "ball_on", () => Ball("#ffd75a", "#f2943a")),
    ];

    static Sketch New(float outline = 0) => new() { Outline = outline, Light = new(0, -1) };

    /// <summary>A striped roof of <paramref name="count"/> cloths, hanging from a beam.</summary>
    static Sketch Awning(int count, float wide, Hue hue)
    {
        var k = New(4);
        for (var i = 0; i < count; i++)
        {
            var x = (i - count / 2f) * wide;
            k.Fill(Form.All(Box(x, 0, wide, 74), Oval(x + wide / 2, 74, wide / 2, 40)), Cloth(i % 2 == 0 ? hue : White) with { Shadow = .1f });
        }

        var half = count * wide / 2;
        return k.Mark(Box(-half, 0, half * 2, 20), Sketch.Ink.Fade(.25f), 6)
            .Fill(Box(-half - 8, -18, half * 2 + 16, 26, 10), Leather(Wood) with { Gloss = 0 });
    }

    /// <summary>An old mill wheel with eight fields; the first stands at the top, the others follow clockwise.</summary>
    static Sketch Wheel()
    {
        Hue[] fields = ["#ffe9b4", "#9ad2f4", "#ffc46a", "#c6e59a"];
        var k = New(5);
        for (var i = 0; i < 16; i++)
            k.Fill(Box(-34, -432, 68, 46, 8).Turn(i * 22.5f + 11.25f), Leather("#8a5a3a") with { Gloss = 0 });
        k.Fill(Oval(0, 0, 404), Leather(Wood) with { Gloss = 0, Shadow = .06f }).Fill(Oval(0, 0, 352), Flat("#6d4434"), false);
        for (var i = 0; i < 8; i++)
        {
            using var b = new SKPathBuilder();
            b.MoveTo(new SKPoint(0, 0));
            b.ArcTo(new SKRect(-346, -346, 346, 346), i * 45 - 112.5f, 45, false);
            b.Close();
            var field = b.Detach();
            k.Fill(field, Flat(fields[i % 4]), false).Mark(Ring(0, 0, 360, 318), fields[i % 4].Shade.Fade(.5f), 10);
        }

        for (var i = 0; i < 8; i++)
            k.Fill(Box(-7, -352, 14, 352, 3).Turn(i * 45 + 22.5f), Leather(Wood) with { Gloss = 0 }, false)
                .Fill(Oval(0, -378, 13).Turn(i * 45 + 22.5f), Metal(Gold), false).Fill(Oval(0, -378, 9).Turn(i * 45), Gel("#ffe27a"), false);
        return k.Fill(Oval(0, 0, 92), Leather(Wood) with { Gloss = 0 }).Fill(Oval(0, 0, 72), Metal(Gold)).Fill(Star(5, 44, 21, 6), Leather(White));
    }

    static Sketch Stand() => New(5)
        .Fill(Block(10, "-30,-380 30,-380 -340,380 -430,380"), Leather("#8a5a3a") with { Gloss = 0 })
        .Fill(Block(10, "-30,-380 30,-380 430,380 340,380"), Leather("#8a5a3a") with { Gloss = 0 })
        .Fill(Box(-350, 250, 700, 60, 12), Leather(Wood) with { Gloss = 0 });

    static Sketch Pointer() => new Sketch { Light = new(0, -1) }
        .Fill(Block(7, "-40,-34 40,-34 0,46"), Metal(Gold)).Fill(Oval(0, -12, 13), Gem(Red)).Lay(Signs.Of("dove"), 0, -74, 1.1f);

    static Sketch Ball(Hue hue, Hue edge) => New(3.5f).Fill(Oval(0, 0, 64), new(hue) { Shadow = .12f, Rim = .8f, Bounce = .3f })
        .Mark(Ring(0, 0, 64, 55), edge.Fade(.55f), 3).Fill(Oval(0, 0, 45), Flat(White), false).Mark(Oval(0, 52, 50, 20), edge.Fade(.25f), 6)
        .Flat(Oval(-30, -42, 12, 6).Turn(-34, -30, -42), White.Fade(.9f));

    static Sketch Tent(Hue hue, bool tall)
    {
        var k = new Sketch { Outline = 2.7f };
        var top = tall ? -120 : -84;
        for (var i = -2; i <= 2; i++)
            k.Fill(Box(i * 24 - 12, -30, 24, 62), Cloth(i % 2 == 0 ? hue : White) with { Shadow = .06f });
        k.Fill(Loop($"0,{top}! 26,-60 74,-30! -74,-30! -26,-60"), Cloth(hue))
            .Mark(Loop($"0,{top}! 10,-60 22,-28! -22,-28! -10,-60"), White.Fade(.9f));
        for (var i = -3; i <= 2; i++)
            k.Fill(Oval(i * 24 + 12, -30, 12, 9), Cloth(i % 2 == 0 ? White : hue));
        return k.Fill(Block(0, $"-2,{top - 26}! 24,{top - 18}! -2,{top - 8}!"), Cloth(Gold))
            .Fill(Loop("-12,32! -10,-4 0,-16 10,-4 12,32!"), Flat("#5a3a58"));
    }

    static Sketch Lamps(float x0, float x1, float y, float sag)
    {
        var k = New();
        k.Flat(Curve($"{x0},{y}! {(x0 + x1) / 2},{y + sag} {x1},{y}!").Stroke(4), "#3a2a50");
        Hue[] hues = [Red, Gold, "#6cc04a", "#45a3e8", "#f2789a"];
        for (var i = 1; i < 9; i++)
        {
            var t = i / 9f;
            float x = x0 + (x1 - x0) * t, at = y + sag * 4 * t * (1 - t) * .96f + 14;
            k.Flat(Oval(x, at, 30), Glow.Fade(.45f), 12).Flat(Oval(x, at, 11, 13), hues[i % 5]).Flat(Oval(x, at + 1, 5, 7), "#fff2c0");
        }

        return k;
    }

    /// <summary>The village green at dusk, full of tents.</summary>
    public static Sketch Square()
    {
        var k = New().Flat(Box(-580, -340, 1160, 680), "#3f3880")
            .Flat(Oval(40, 120, 700, 260), "#e88a84", 110).Flat(Oval(40, 190, 560, 140), "#ffc48a", 70);
        var chance = new Random(7);
        for (var i = 0; i < 34; i++)
        {
            var (x, y) = (chance.Next(-550, 550), chance.Next(-312, -90));
            // No stars where text is shown: they would look like punctuation.
            if (x > 60 || y is < -260 or > -130)
                k.Flat(Oval(x, y, 1.4f + i % 3 * .9f), "#fff6dc", .7f);
        }

        k.Flat(Oval(350, -190, 110), ((Hue)"#fff0c4").Fade(.25f), 36).Flat(Oval(350, -190, 46), "#fff0c4", 2)
            .Put(Prologue.Hills("-560,60! -420,-30 -250,50 -80,-40 90,50 270,-10 420,50 560,0!", "#7a5f9a"));
        foreach (var (x, y, size) in new[] { (-410f, -40f, .5f), (-84, -52, .5f), (276, -24, .44f) })
            k.Lay(Prologue.Belfry(false), x, y, size);
        k.Put(Prologue.Hills("-560,130! -330,80 -100,130 130,80 360,130 560,90!", "#565a90"));
        (float X, float Y, float Size, Hue Roof)[] houses =
        [
            (-500, 96, .9f, "#c8573e"), (-392, 104, .8f, "#4f78b8"), (-6, 92, .8f, "#d8902e"), (420, 96, .9f, "#8a5ac0"),
            (516, 110, .8f, "#3f9a8a"),
        ];
        foreach (var (x, y, size, roof) in houses)
            k.Flat(Oval(x + 14, y, 50), Glow.Fade(.5f), 20).Lay(Prologue.House(roof), x, y, size);
        k.Lay(Wheel(), 214, 40, .3f).Put(Prologue.Hills("-560,180! -260,150 20,190 270,156 560,190!", "#3f5a78"));
        (float X, float Y, float Size, Hue Hue, bool Tall)[] tents =
        [
            (-448, 190, 1.2f, "#45a3e8", false), (-252, 176, 1.35f, "#e2483f", true),
            (-66, 196, 1.15f, "#8f5fd8", false), (404, 186, 1.4f, "#e2483f", true),
        ];
        foreach (var (x, y, size, hue, tall) in tents)
            k.Flat(Oval(x, y + 20, 110, 60), Glow.Fade(.5f), 30).Lay(Tent(hue, tall), x, y, size);
        return k.Put(Prologue.Hills("-560,262! -200,236 120,262 560,240!", "#2f4a66"))
            .Put(Lamps(-570, -190, -120, 90)).Put(Lamps(-190, 190, -120, 100)).Put(Lamps(190, 570, -120, 90));
    }
}
