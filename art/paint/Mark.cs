using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>
/// What identifies the hero in any armour: a coral scarf with two tails, and the white dove on the hero's head, with a scarf of the same colour.
/// </summary>
static class Mark
{
    static readonly Hue Coral = "#f0663f", Dove = "#fbf4ea";

    public static Sketch Scarf() => new Sketch()
        .Fill(Loop("-22,-50 -8,-43 8,-42 21,-49! 25,-41 16,-32 2,-29 -14,-32 -26,-41!"), Finish.Cloth(Coral))
        .Mark(Brush("-24,-42 -8,-36 8,-35 24,-43", 2, 3, 2), Dove)
        .Line(Curve("-12,-45 -10,-40 -13,-34"), 1.6f);

    /// <summary>The tails of the scarf. They hang down from 0,0; the game lifts them by turning.</summary>
    public static Sketch Tails() => new Sketch()
        .Put(Tail("0,0 -12,18 -8,38 -24,62", 0)).Put(Tail("2,-1 2,18 -6,36 -2,56", 1));

    static Sketch Tail(string line, int turn) => new Sketch()
        .Fill(Brush(line, 11, 17, 15), Finish.Cloth(turn == 0 ? Coral.Shade : Coral))
        .Mark(Loop(turn == 0 ? "-36,50! -10,56! -12,50! -34,44!" : "-16,46! 12,48! 12,42! -16,40!"), Dove);

    /// <summary>The program icon for window and task bar: the dove in front of the sky.</summary>
    public static Sketch Icon() => new Sketch()
        .Fill(Oval(0, 0, 50), new Finish("#5ec4f0") { Shadow = .1f, Soft = .1f })
        .Mark(Oval(0, 46, 60, 26), "#7cc04a")
        .Put(Bird(), 8, 32, 1.5f);

    /// <summary>The dove, sitting at 0,0 and facing right.</summary>
    public static Sketch Bird() => new Sketch().Put(new Sketch()
        .Fill(Loop("-12,-14! -28,-25 -42,-24! -40,-17 -43,-11! -30,-6 -12,-4!"), Finish.Cloth(Dove.Shade))
        .Fill(All(Oval(-3, -12, 20, 13.5f), Oval(12, -27, 12.5f), Limb(0, -14, 12, 11, -24, 11)), Finish.Cloth(Dove))
        .Mark(Brush("-1,-23 9,-15 24,-17", 4, 5, 4), Coral)
        .Fill(Loop("2,-18! 4,-8 -6,-2 -20,-5 -32,-14! -22,-17 -12,-21"), Finish.Cloth(Dove))
        .Line(Curve("-20,-11 -12,-9 -5,-10"), 1.6f)
        .Fill(Loop("22,-32! 33,-26! 22,-22!"), Finish.Leather("#f4b93a"))
        .Flat(Oval(15, -29, 3, 3.6f), Sketch.Ink).Flat(Oval(14, -30.4f, 1.2f), Dove)
        .Flat(Oval(12, -22.5f, 3, 2), Coral.Fade(.4f), .8f), SKMatrix.CreateScale(.86f, .86f));
}
