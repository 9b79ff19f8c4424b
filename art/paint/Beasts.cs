using Art.Ink;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Birds, drakes and wisps as icons.</summary>
static class Beasts
{
    public static Sketch Bird(Hue body, Hue beak) => Signs.New()
        .Fill(Loop("-14,8! -44,10! -38,20! -46,30! -12,26!"), Cloth(body.Mix(body.Shade, .6f)))
        .Fill(Loop("2,4! -2,-28 16,-47! 26,-22 18,6!"), Cloth(body.Mix(body.Shade, .5f)))
        .Fill(All(Limb(-12, 18, 13, 16, 4, 15), Oval(24, -6, 14)), Cloth(body))
        .Fill(Loop("10,10! 0,-18 -26,-44! -34,-26! -32,-8! -24,4! -12,16"), Cloth(body))
        .Line(Curve("-28,-26 -10,-6"), 2).Line(Curve("-26,-8 -10,4"), 2)
        .Fill(Loop("35,-10! 49,-3! 35,3!"), Leather(beak))
        .Flat(Oval(27, -9, 3.6f, 4.2f), Sketch.Ink).Flat(Oval(26, -11, 1.4f), "#ffffff");

    public static Sketch Phoenix() => Signs.New()
        .Lay(Signs.Flame("#f2543a", "#ffb03a"), -30, 26, .6f, -120).Lay(Signs.Flame("#f2683a", "#ffd95a"), -20, 34, .5f, -160)
        .Lay(Bird("#ff9a3a", "#ffe27a")).Lay(Signs.Flame("#f2543a", "#ffd95a"), 24, -26, .26f);

    /// <summary>A drake's head in profile, looking left.</summary>
    public static Sketch Drake(Hue skin, Hue belly, Hue horn) => Signs.New()
        .Fill(Lock(14, -22, 44, -44, 15, 5), Leather(horn)).Fill(Loop("20,-6! 42,-14! 38,2! 48,10! 38,18! 42,32! 22,28"), Cloth(horn))
        .Fill(Loop("4,14 28,6 30,44! -10,44!"), Leather(skin)).Mark(Box(-20, 10, 22, 50, 6), belly)
        .Fill(Loop("-6,-32 22,-32 34,-10 28,14 4,22 -22,24 -42,14 -44,0 -30,-8 -20,-22"), Leather(skin) with { Gloss = .35f })
        .Mark(Loop("-50,8! -20,12 10,14! 0,40! -50,40!"), belly).Fill(Lock(4, -26, 22, -47, 12, 4), Leather(horn))
        .Flat(Oval(-2, -8, 9, 11.5f), Sketch.Ink).Flat(Oval(-4, -3, 5, 5), horn).Flat(Oval(-5, -12, 3.4f), "#ffffff")
        .Flat(Oval(-35, -1, 2.2f), Sketch.Ink).Line(Curve("-40,9 -24,13 -8,10"), 2.4f);

    static Sketch Face(Sketch k, float y) => k
        .Flat(Oval(-11, y, 5.5f, 8), Sketch.Ink).Flat(Oval(11, y, 5.5f, 8), Sketch.Ink)
        .Flat(Oval(-13, y - 3, 2.2f), "#ffffff").Flat(Oval(9, y - 3, 2.2f), "#ffffff")
        .Line(Curve($"-5,{y + 11} 0,{y + 14} 5,{y + 11}"), 2.6f, Sketch.Ink)
        .Flat(Oval(-19, y + 9, 4.5f, 3), ((Hue)"#e8705a").Fade(.5f), 1).Flat(Oval(19, y + 9, 4.5f, 3), ((Hue)"#e8705a").Fade(.5f), 1);

    static Sketch Wisp(string shape, Hue hue) => Face(Signs.New().Fill(Loop(shape), Gel(hue)), 8);

    /// <summary>The colours of each drake, and the sign in the corner of its icon.</summary>
    static readonly (Hue Skin, Hue Belly, Hue Horn, string Likes)[] Drakes =
    [
        ("#6cc04a", "#f2f0b0", "#c98a4a", "leaf"), ("#c98450", "#f6dcb8", "#7a4a3a", "tea"),
        ("#4fa0ea", "#d8f2ff", "#f2f6ff", "drop"), ("#e2543f", "#ffd9a0", "#f4b93a", "bread"),
        ("#c4d0de", "#f6faff", "#8fa4d0", "feather"), ("#6a4fb8", "#c8b4f4", "#ffe27a", "star"),
        ("#4a4560", "#b87a8a", "#f2683a", "fire"), ("#f7c03a", "#fff2c0", "#fffaf0", "honey"),
    ];

    /// <summary>All pets in the order of their table.</summary>
    public static readonly Func<Sketch>[] Pets =
    [
        () => Wisp("4,-46! 14,-28 36,-6 34,24 14,43 -14,43 -34,24 -30,-4 -18,-20! -10,-6 -2,-22", "#f98a3a"),
        () => Wisp("0,-46! 16,-18 36,6 32,32 0,44 -32,32 -36,6 -16,-18", "#5ab8f2"),
        () => Wisp("-40,-6 -22,-30 10,-34 36,-16 38,14 18,36! 24,44! -8,42 -34,26", "#cdeedd").Lay(Signs.Of("leaf"), 4, -34, .46f, 20),
        () => Face(Signs.New().Fill(Block(9, "-20,-36 18,-40 42,-8 34,36 -30,40 -44,4"), Finish.Stone("#b59a82")), 4)
            .Fill(Loop("-6,-38! -16,-48 2,-48! 16,-50 8,-38!"), Leather("#8ccb5c")),
        .. Drakes.Select(drake => (Func<Sketch>)(() =>
            Drake(drake.Skin, drake.Belly, drake.Horn).Lay(Signs.Of(drake.Likes), 26, 30, .44f))),
    ];
}
