using Art.Ink;
using SkiaSharp;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The village at dusk, 1012 x 470, that the main screen looks down on; and the dove that flies over it.</summary>
static class Home
{
    static readonly SKRect Edge = new(-506, -235, 506, 235);

    public static IEnumerable<Piece> All() =>
    [
        new("Home", "village", Village) { Scale = 1, Frame = Edge },
        new("Home", "dove", static () => new Sketch { Outline = 2.7f }.Lay(Signs.Of("dove"), 0, 0, 1)),
    ];

    static Sketch New() => new() { Outline = 0 };

    static Sketch Village()
    {
        var k = New().Flat(Box(-520, -250, 1040, 500), "#4d3f86").Flat(Oval(120, 40, 620, 190), "#f0a284", 90)
            .Flat(Oval(250, -30, 46), "#fff0c4", 5).Flat(Oval(250, -30, 120), ((Hue)"#fff0c4").Fade(.3f), 40);
        foreach (var (x, y, r) in new[] { (-440f, -190f, 3f), (-330, -140, 2), (-250, -205, 2.4f), (-130, -170, 2), (-30, -212, 3), (70, -150, 2),
            (160, -200, 2.4f), (330, -180, 2), (420, -212, 3), (470, -130, 2), (-480, -90, 2) })
            k.Flat(Oval(x, y, r), "#fff6dc", .8f);
        k.Put(Prologue.Hills("-530,40! -420,-60 -270,20 -110,-70 60,30 240,-20 400,40 530,-30!", "#8a6a9e"));
        foreach (var (x, y, size) in new[] { (-412f, -66f, .42f), (-112, -74, .42f) })
            k.Lay(Prologue.Belfry(false), x, y, size);
        k.Put(Prologue.Hills("-530,90! -330,50 -120,110 130,50 360,100 530,60!", "#5f6f92"));
        foreach (var (x, y, size) in new[] { (-360f, 40f, .6f), (-316, 50, .5f), (-250, 62, .66f), (96, 40, .56f), (160, 44, .66f), (420, 74, .6f) })
            k.Lay(Tree(), x, y, size);
        foreach (var (x, y, size, roof) in new[] { (-196f, 86f, .8f, "#c8573e"), (-60, 92, .9f, "#4f78b8"), (230, 66, .85f, "#d8902e"), (330, 82, .8f, "#8a5ac0") })
            k.Put(Light(x + 14 * size, y, 46 * size)).Lay(Prologue.House(roof), x, y, size);
        k.Put(Prologue.Hills("-530,150! -260,120 20,170 270,130 530,170!", "#46627c"));
        k.Put(Light(-395, 150, 120)).Lay(Prologue.Belfry(false), -400, 110, 1.15f);
        foreach (var (x, y, size, roof) in new[] { (-262f, 150f, 1.25f, "#d8903e"), (92, 158, 1.35f, "#c8573e"), (214, 150, 1.15f, "#3f9a8a"), (418, 152, 1.4f, "#4f78b8") })
            k.Put(Light(x + 16 * size, y + 4, 70 * size)).Lay(Prologue.House(roof), x, y, size);
        foreach (var (x, y, size) in new[] { (-176f, 140f, 1f), (-486, 150, 1.1f), (310, 146, 1.05f), (4, 156, .85f), (500, 160, 1) })
            k.Lay(Tree(), x, y, size);
        return k.Put(Prologue.Hills("-530,214! -200,190 120,216 530,196!", "#38506a"));
    }

    static Sketch Tree() => new Sketch { Outline = 2.7f }.Fill(Box(-6, 20, 12, 34, 3), Leather("#6d4a58"))
        .Fill(Loop("-34,16 -26,-14 0,-40 26,-14 34,16 0,28"), Cloth("#3f7f7a"));

    static Sketch Light(float x, float y, float size) => New().Flat(Oval(x, y, size), ((Hue)"#ffd98a").Fade(.5f), size * .4f);
}
