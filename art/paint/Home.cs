using Art.Ink;
using SkiaSharp;
using static System.FormattableString;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The village at dusk behind the main screen, 1016 x 802, often visible only in its lower half; and the dove above it.</summary>
static class Home
{
    static readonly SKRect Edge = new(-508, -567, 508, 235);

    public static IEnumerable<Piece> All() =>
    [
        new("Home", "village", Village) { Scale = 1, Frame = Edge },
        new("Home", "dove", static () => new Sketch { Outline = 2.7f }.Lay(Signs.Of("dove"), 0, 0, 1)),
    ];

    static readonly (float X, float Y, float Radius)[] Stars =
    [
        (-440, -190, 3), (-330, -140, 2), (-250, -205, 2.4f), (-130, -170, 2), (-30, -212, 3), (70, -150, 2), (160, -200, 2.4f), (330, -180, 2),
        (420, -212, 3), (470, -130, 2), (-480, -90, 2), (-390, -300, 2), (-210, -350, 3), (-60, -290, 2), (110, -330, 2.4f), (270, -280, 2),
        (390, -340, 3), (-460, -420, 2.4f), (-290, -470, 2), (-120, -430, 2.4f), (40, -500, 3), (200, -440, 2), (340, -490, 2.4f), (470, -410, 2),
    ];

    /// <summary>The houses in two rows.</summary>
    static readonly (float X, float Y, float Size, Hue Roof)[]
        Farther = [(-176, 80, .9f, "#c8573e"), (150, 74, .9f, "#4f78b8"), (270, 84, .85f, "#d8902e"), (-290, 92, .8f, "#8a5ac0")],
        Nearer =
        [
            (-262, 150, 1.25f, "#d8903e"), (-128, 160, 1.2f, "#3f9a8a"), (130, 158, 1.35f, "#c8573e"),
            (250, 150, 1.15f, "#8a5ac0"), (418, 152, 1.4f, "#4f78b8"), (-400, 156, 1.3f, "#c8573e"),
        ];

    static Sketch New() => new() { Outline = 0 };

    static Sketch Village()
    {
        var k = New().Flat(Box(-520, -580, 1040, 830), "#3d3476").Flat(Box(-600, -260, 1200, 420), "#5d4a90", 70)
            .Flat(Oval(60, 20, 640, 210), "#f0a284", 90)
            .Flat(Oval(250, -30, 46), "#fff0c4", 5).Flat(Oval(250, -30, 120), ((Hue)"#fff0c4").Fade(.3f), 40);
        foreach (var (x, y, radius) in Stars)
            k.Flat(Oval(x, y, radius), "#fff6dc", .8f);
        // The moon, and the mountains behind the hills.
        k.Flat(Oval(-300, -390, 52), "#f4ecd8", 1).Flat(Oval(-280, -402, 44), "#43397e", 1)
            .Flat(Oval(-300, -390, 130), ((Hue)"#f4ecd8").Fade(.16f), 40);
        foreach (var (x, high, half) in new[] { (-470f, 250f, 190f), (-250, 330, 230), (-20, 250, 180), (190, 360, 240), (430, 290, 200) })
        {
            var slope = Invariant($"{x},{60 - high} {x + half},80! {x - half},80!");
            var shade = Invariant($"{x},{60 - high}! {x + half},80! {x + half * .16f},80! {x - half * .08f},{60 - high * .5f}! ")
                + Invariant($"{x + half * .1f},{60 - high * .72f}!");
            var snow = Invariant($"{x},{60 - high} {x + half * .26f},{60 - high * .74f} {x + half * .1f},{60 - high * .68f} ")
                + Invariant($"{x},{60 - high * .76f} {x - half * .1f},{60 - high * .68f} {x - half * .26f},{60 - high * .74f}");
            k.Flat(Block(10, slope), "#74609f").Flat(Block(2, shade), ((Hue)"#4d3f86").Fade(.5f)).Flat(Block(3, snow), "#f3d3c4");
        }

        k.Flat(Oval(0, 60, 640, 120), ((Hue)"#f0a284").Fade(.55f), 50);
        foreach (var (x, y, size) in new[] { (-380f, -250f, 1.2f), (60, -330, 1.5f), (380, -400, 1.1f) })
        {
            var cloud = Form.All(Oval(x - 50 * size, y + 8 * size, 40 * size, 14 * size), Oval(x, y, 52 * size, 22 * size),
                Oval(x + 54 * size, y + 9 * size, 42 * size, 13 * size));
            k.Flat(cloud, ((Hue)"#e6a8a4").Fade(.55f), 3);
        }

        k.Put(Prologue.Hills("-530,40! -420,-60 -270,20 -110,-70 60,30 240,-20 400,40 530,-30!", "#8a6a9e"));
        foreach (var (x, y, size) in new[] { (-412f, -66f, .42f), (-112, -74, .42f), (240, -26, .42f), (420, 16, .42f) })
            k.Lay(Prologue.Belfry(false), x, y, size);
        k.Put(Prologue.Hills("-530,90! -330,50 -120,110 130,50 360,100 530,60!", "#5f6f92"));
        foreach (var (x, y, size) in new[] { (-360f, 40f, .6f), (-316, 50, .5f), (-250, 62, .66f), (176, 40, .56f), (232, 44, .66f), (420, 74, .6f) })
            k.Lay(Tree(), x, y, size);
        foreach (var (x, y, size) in new[] { (-440f, 40f, .62f), (330, 44, .62f) })
            k.Lay(Prologue.Belfry(false), x, y, size);
        foreach (var (x, y, size, roof) in Farther)
            k.Put(Light(x + 14 * size, y, 46 * size)).Lay(Prologue.House(roof), x, y, size);
        k.Put(Prologue.Hills("-530,150! -260,120 20,170 270,130 530,170!", "#46627c"));
        foreach (var (x, y, size, roof) in Nearer)
            k.Put(Light(x + 16 * size, y + 4, 70 * size)).Lay(Prologue.House(roof), x, y, size);
        // The belfry in the middle of the village.
        k.Put(Light(0, 70, 170)).Lay(Prologue.Belfry(false), 0, 70, 1.7f);
        (float X, float Y, float Size)[] trees =
            [(-196, 150, 1), (-486, 150, 1.1f), (330, 146, 1.05f), (196, 160, .85f), (500, 160, 1), (-330, 160, .9f)];
        foreach (var (x, y, size) in trees)
            k.Lay(Tree(), x, y, size);
        return k.Put(Prologue.Hills("-530,214! -200,190 120,216 530,196!", "#38506a"));
    }

    static Sketch Tree() => new Sketch { Outline = 2.7f }.Fill(Box(-6, 20, 12, 34, 3), Leather("#6d4a58"))
        .Fill(Loop("-34,16 -26,-14 0,-40 26,-14 34,16 0,28"), Cloth("#3f7f7a"));

    static Sketch Light(float x, float y, float size) => New().Flat(Oval(x, y, size), ((Hue)"#ffd98a").Fade(.5f), size * .4f);
}
