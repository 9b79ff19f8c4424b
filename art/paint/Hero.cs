using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The pictures of the hero's body, each with its joint at 0,0.</summary>
static class Hero
{
    static readonly Hue Fair = "#f6c39a", Gold = "#f4b93a", Wood = "#a2683c", Dark = Sketch.Ink;

    /// <summary>All heads, hair and basic clothes, named as the rig's slots expect.</summary>
    public static IEnumerable<(string Name, Sketch Picture)> Parts()
    {
        foreach (var (name, skin, iris, mood) in Heads)
        {
            yield return ($"HEAD/{name}", Head(skin).Put(Face(iris, mood, name[4] == 'B')));
            yield return ($"HEAD/{name}.scarf", Mark.Scarf());
            yield return ($"HEAD/{name}.tails", Mark.Tails());
            yield return ($"HEAD/{name}.dove", Mark.Bird());
        }

        yield return ("HEAD/blank", Head("#f4efe8"));

        foreach (var (name, cut, hue) in Hairs)
        {
            yield return ($"HAIR/{name}", cut(hue));
            if (cut == Fringe || name.StartsWith("hairE", StringComparison.Ordinal))
                yield return ($"HAIR/{name}.back", FringeBack(hue));
        }

        foreach (var part in Suited("base", Clothes))
            yield return (part.Name, part.Draw());
    }

    /// <summary>The parts of a suit, one for each limb.</summary>
    public static IEnumerable<Piece> Suited(string name, Suit suit)
    {
        yield return new("Hero", $"BODY/{name}.torso", () => Torso(suit));
        yield return new("Hero", $"BODY/{name}.arm", () => Arm(suit));
        yield return new("Hero", $"BODY/{name}.fore", () => Fore(suit));
        yield return new("Hero", $"BODY/{name}.leg", () => Leg(suit));
        if (suit.Cape is { } cape)
            yield return new("Hero", $"BODY/{name}.cape", () => suit.Cut == "wings" ? Wings(cape) : Cloak(cape));
        if (suit.Hat != "")
            yield return new("Hero", $"HAT/{name}", () => Hat(suit.Hat, suit.Hat == "hood" ? suit.Main.Hue : suit.Trim.Hue));
    }

    /// <summary>Icons of heads and hair.</summary>
    public static IEnumerable<(string Name, Func<Sketch> Draw)> Icons() =>
    [
        .. Heads.Select(h => (h.Name, (Func<Sketch>)(() => Gear.Held(Head(h.Skin).Put(Face(h.Iris, h.Mood, h.Name[4] == 'B')), 0)))),
        .. Hairs.Select(h => (h.Name, (Func<Sketch>)(() => Gear.Held(h.Cut(h.Hue), 0)))),
    ];

    /// <summary>Heads by name: skin, eyes and mood (0 calm, 1 fierce). The boys' come first, the girls' have lashes.</summary>
    static readonly (string Name, Hue Skin, Hue Iris, int Mood)[] Heads =
    [
        ("headA1", Fair, "#3b7dd8", 0), ("headA2", Fair, "#c4572f", 1), ("headA3", "#d99a6c", "#4c8f4a", 0),
        ("headA4", "#a86b48", "#7a4a2a", 1), ("headA5", "#fbd9b8", "#7a5ad0", 0), ("headA6", "#8a5238", "#3f8fa8", 0),
        ("headA7", "#e9b184", "#5a5a68", 1),
        ("headB1", "#fbd3ac", "#3fa06a", 0), ("headB2", Fair, "#b0487a", 1), ("headB3", "#d99a6c", "#3b7dd8", 0),
        ("headB4", "#a86b48", "#c98a2a", 0), ("headB5", "#fde0c6", "#4aa8c8", 1), ("headB6", "#8a5238", "#8a5ad0", 0),
        ("headB7", "#e9b184", "#b5523a", 0),
    ];

    /// <summary>Five cuts, each in four colours.</summary>
    static readonly (string Name, Func<Hue, Sketch> Cut, Hue Hue)[] Hairs =
    [
        .. Coloured("hairA", Swept, "#5b4a78", "#3a3440", "#c9893e", "#e9d9a8"),
        .. Coloured("hairB", Tousled, "#a5522e", "#4a3a34", "#e0b040", "#3f6a9a"),
        .. Coloured("hairC", Fringe, "#a33a4e", "#5a4030", "#f0c98a", "#6a4a9a"),
        .. Coloured("hairD", Crest, "#c99a52", "#4a4450", "#d8603a", "#e8e4ee"),
        .. Coloured("hairE", Swept, "#7a4630", "#2f2a3a", "#d890a8", "#5aa090"),
    ];

    static IEnumerable<(string, Func<Hue, Sketch>, Hue)> Coloured(string name, Func<Hue, Sketch> cut, params Hue[] hues) =>
        hues.Select((hue, i) => ($"{name}_a{i + 1}", cut, hue));

    static readonly Suit Clothes =
        new(Finish.Cloth("#2e8c9a"), Finish.Leather(Wood), Finish.Cloth("#f1e3c4"), Finish.Leather("#7d4f34"), false);

    static Sketch Head(Hue skin) => new Sketch()
        .Fill(Loop("2,-80 30,-72 43,-48 42,-26 27,-7 6,-1 -18,-6 -36,-24 -41,-50 -27,-72"), Finish.Skin(skin))
        .Mark(Oval(6, -66, 44, 16), skin.Shade.Fade(.5f), 5)
        .Fill(Loop("-24,-42 -13,-40 -12,-28 -19,-20 -27,-28"), Finish.Skin(skin))
        .Line(Curve("-22,-36 -17,-34 -18,-28"), 1.6f);

    static Sketch Face(Hue iris, int mood, bool lashes)
    {
        var face = new Sketch();
        if (lashes)
            face.Line(Curve("-2,-41 2,-45 8,-45"), 3.2f, Dark).Line(Curve("27,-45 33,-45 39,-42"), 3.2f, Dark);
        return face
            .Flat(Oval(-2, -20, 7, 4), ((Hue)"#e8705a").Fade(.45f), 1.5f)
            .Flat(Oval(37, -20, 4, 4), ((Hue)"#e8705a").Fade(.45f), 1.5f)
            .Put(Eye(iris, 1), 8, -33)
            .Put(Eye(iris, .86f), 32, -33)
            .Line(Curve(mood == 0 ? "1,-51 8,-54 15,-51" : "0,-54 9,-52 17,-46"), 3.4f, Dark)
            .Line(Curve(mood == 0 ? "27,-51 33,-53 38,-50" : "26,-46 33,-51 39,-54"), 3.4f, Dark)
            .Line(Curve("22,-23 25,-21 23,-19"), 1.8f, "#b5654a")
            .Line(Curve(mood == 0 ? "15,-14 21,-11 27,-14" : "16,-12 22,-14 28,-12"), 2.4f, "#7a2f2f");
    }

    static Sketch Eye(Hue iris, float wide) => new Sketch()
        .Flat(Oval(0, 0, 7 * wide, 11), Dark)
        .Flat(Oval(.6f, 3, 5 * wide, 6.5f), iris)
        .Flat(Oval(.6f, 6, 3.4f * wide, 3), iris.Light)
        .Flat(Oval(.8f, 0, 3 * wide, 4.5f), Dark)
        .Flat(Oval(-2 * wide, -5, 2.6f * wide, 3.2f), "#ffffff")
        .Flat(Oval(3 * wide, 4, 1.3f, 1.5f), "#ffffff");

    /// <summary>Hair as one silhouette: a cap and the locks that stand out of it, with a band of shine and a few strands.</summary>
    static Sketch Hair(Hue hue, SKPath cap, SKPath[] locks, params string[] strands)
    {
        var k = new Sketch()
            .Fill(All([cap, .. locks]), Finish.Cloth(hue) with { Shadow = .11f, Soft = .06f })
            .Mark(Brush("-42,-60 -20,-79 12,-81 42,-64", 1, 10, 1), hue.Light.Fade(.8f), .7f)
            .Mark(Brush("-36,-54 -18,-69 8,-71 30,-62", 0, 2.4f, 0), hue.Light.Fade(.7f), .3f);
        foreach (var s in strands)
            k.Mark(Brush(s, .6f, 2.6f, .4f), hue.Line.Fade(.8f));
        return k;
    }

    static Sketch Tousled(Hue hue) => Hair(hue,
        Loop("-36,-22 -46,-50 -34,-80 0,-93 34,-84 49,-58 44,-50! 20,-62 -8,-56 -20,-40 -24,-26!"),
        [
            Lock(-30, -40, -64, -38, 26, -5), Lock(-30, -58, -68, -66, 28, -6), Lock(-18, -72, -52, -98, 30, -6),
            Lock(0, -76, -20, -110, 30, -7), Lock(20, -74, 16, -106, 28, -6), Lock(30, -66, 50, -90, 24, 5),
            Lock(-18, -64, -16, -34, 22, 5), Lock(2, -70, 4, -42, 24, 5), Lock(22, -72, 24, -46, 22, 4),
            Lock(40, -66, 48, -40, 16, -4), Lock(-32, -40, -26, -12, 16, 3),
        ],
        "-12,-94 -14,-84 -26,-72", "14,-94 12,-82 16,-72", "-50,-68 -42,-64 -34,-54");

    /// <summary>Combed to one side in soft waves.</summary>
    static Sketch Swept(Hue hue) => Hair(hue,
        Loop("-38,-16! -48,-36 -47,-64 -30,-88 2,-97 34,-88 51,-64 50,-46! 42,-56 26,-59 6,-55 -12,-48 -20,-34 -24,-22!"),
        [
            Lock(-34, -30, -58, -10, 26, -7), Lock(-34, -50, -66, -40, 28, -8), Lock(-2, -72, 26, -47, 30, 8),
            Lock(22, -78, 61, -64, 30, -8), Lock(10, -84, 46, -102, 26, 8),
        ],
        "30,-90 10,-80 -8,-58", "46,-76 28,-70 14,-54", "-46,-60 -42,-46 -40,-32");

    static Sketch Fringe(Hue hue) => Hair(hue,
        Loop("-34,-10! -47,-32 -47,-62 -30,-87 2,-95 32,-86 49,-62 49,-40! 42,-50 38,-63! 28,-51 8,-44 -12,-47! -20,-38 -22,-22!"),
        [Lock(-36, -30, -40, 4, 18, -3), Lock(44, -56, 47, -28, 12, 3)],
        "4,-94 10,-78 36,-66", "-4,-92 -14,-78 -13,-52");

    static Sketch FringeBack(Hue hue) => new Sketch()
        .Fill(All(Loop("-10,-80 -44,-60 -54,-26 -48,2 -20,6 4,-10 10,-60"),
            Lock(-40, -10, -58, 24, 26, 4), Lock(-26, -8, -36, 32, 24, 4), Lock(-8, -10, -14, 26, 22, 3)), Finish.Cloth(hue.Mix(hue.Shade, .6f)));

    static Sketch Crest(Hue hue) => Hair(hue,
        Loop("-38,-20! -48,-46 -40,-78 -6,-94 30,-86 48,-62 45,-50! 34,-68 10,-74 -10,-62 -18,-44 -26,-24!"),
        [
            Lock(-24, -34, -60, -22, 24, -6), Lock(-26, -52, -72, -50, 28, -7), Lock(-20, -66, -70, -80, 30, -9),
            Lock(-6, -76, -48, -106, 32, -10), Lock(14, -78, -12, -116, 32, -10), Lock(32, -72, 26, -108, 26, -8),
        ],
        "26,-88 18,-78 -2,-72", "0,-96 -6,-82 -22,-68", "-46,-78 -38,-66 -32,-50");

    /// <summary>Hats sit on the hair, a little back.</summary>
    public static Sketch Hat(string name, Hue hue) => new Sketch().Put(Hats.Make(name, hue),
        SKMatrix.CreateScale(1.3f, 1.25f).PostConcat(SKMatrix.CreateTranslation(2, name == "goggles" ? -78 : -80)));

    static Sketch Wings(Finish down) => new Sketch()
        .Fill(All(Lock(0, 6, -46, 34, 20, 4), Lock(-2, 0, -60, 14, 22, 5), Lock(-2, -4, -64, -10, 22, 5), Lock(0, -6, -54, -34, 20, 5)), down)
        .Fill(Loop("4,10 -16,12 -30,-2 -28,-20 -10,-18 4,-8"), down).Line(Curve("-20,-10 -12,-4 -18,4"), 1.6f);

    static Sketch Cloak(Finish cloth) => new Sketch()
        .Fill(Loop("-8,-4 10,-4 14,20 8,52! -10,58 -30,50! -26,22"), cloth)
        .Line(Curve("-4,4 -10,28 -12,52"), 1.6f).Line(Curve("4,4 2,28 0,50"), 1.6f);

    static Sketch Torso(Suit s)
    {
        var k = new Sketch()
            .Fill(Loop("-14,-44 2,-47 16,-44 23,-30 22,-8 25,8! 6,12 -14,11 -26,7! -23,-10 -24,-30"), s.Main);
        if (s.Plates)
            k.Line(Curve("4,-44 8,-28 5,-14"), 2)
                .Fill(Loop("-24,-11! 0,-8 23,-11! 24,-3! 0,0 -25,-3!"), s.Trim)
                .Fill(Loop("-16,-45! 2,-40 17,-45! 14,-50 2,-52 -12,-50"), s.Trim);
        else
            k.Line(Curve("4,-42 7,-28 6,-12"), 2)
                .Fill(Loop("-24,-12! 0,-9 23,-12! 24,-4! 0,-1 -25,-4!"), s.Trim)
                .Fill(Box(1, -13, 11, 11, 2.5f), Finish.Metal(Gold))
                .Fill(Loop("-18,-44! 2,-38 18,-44! 13,-51 2,-53 -12,-51"), s.Sleeve);
        return s.Gem is { } gem ? k.Fill(Oval(6, -26, 4.5f), Finish.Gem(gem)) : k.Tailor(s);
    }

    static Sketch Arm(Suit s)
    {
        var k = new Sketch().Fill(Limb(0, 0, 9.5f, -1, 17, 8), s.Sleeve);
        if (s.Plates)
            k.Fill(Loop("-13,4! -14,-8 -2,-15 11,-9 13,4! 0,8"), s.Main)
                .Fill(Loop("-14,2! 0,6 14,2! 14,7! 0,11 -14,7!"), s.Trim);
        return k;
    }

    static Sketch Fore(Suit s) => new Sketch()
        .Fill(Limb(0, 0, 7.5f, 2, 11, 7), s.Plates ? s.Main : s.Sleeve)
        .Fill(Oval(3, 17, 9, 8.5f), s.Plates ? s.Main : Finish.Skin(Fair))
        .Fill(Loop("-7,7! 2,9 11,5! 12,11! 3,15 -6,13!"), s.Trim);

    static Sketch Leg(Suit s) => new Sketch()
        .Fill(Limb(0, 0, 11, 0, 26, 9), s.Plates ? s.Main : Finish.Cloth("#5a5470"))
        .Fill(Loop("-10,24! 0,26 10,24! 10,34 20,38 22,46! 6,47 -11,46! -11,36"), s.Boot)
        .Fill(Loop("-12,21! 0,24 12,21! 12,28! 0,31 -12,28!"), s.Trim);
}

/// <summary>The materials of a suit. <paramref name="Plates"/> makes it an armour instead of clothes.</summary>
sealed record Suit(Finish Main, Finish Trim, Finish Sleeve, Finish Boot, bool Plates)
{
    public Finish? Cape { get; init; }
    public Hue? Gem { get; init; }
    public string Cut { get; init; } = "";
    public string Hat { get; init; } = "";
}
