using Art.Ink;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Costumes, which replace the look of armour and weapon: skins of the hero, and icons.</summary>
static class Costumes
{
    static readonly Hue White = "#fffaf0", Gold = "#f4b93a", Wood = "#a2683c", Steel = "#a9bccf";

    static Suit Dress(Hue main, Hue trim, Hue sleeve, Hue boot, string cut = "", string hat = "", Hue? cape = null) =>
        new(Finish.Cloth(main), Finish.Leather(trim), Finish.Cloth(sleeve), Finish.Leather(boot), false)
        {
            Cut = cut,
            Hat = hat,
            Cape = cape is { } cloth ? Finish.Cloth(cloth) : null,
        };

    /// <summary>Costumes in the order of their ids.</summary>
    static readonly Suit[] Clothes =
    [
        Dress("#2e8c9a", Wood, "#f1e3c4", "#7d4f34"),
        Dress("#f7f0e2", "#d8a86a", "#f7f0e2", "#8a5a3f", "apron", "paper"),
        Dress("#c9582f", "#6d8a3a", "#f4e4b8", "#7d4f34", "vest", "straw"),
        Dress("#eec13a", "#35566a", "#eec13a", "#35566a", "coat", "cap"),
        Dress("#6f8fb8", "#f4f6fb", "#8fa8c8", "#5d4038", "fur", "fur", "#e4ecf4"),
        Dress("#d8783a", "#7a3a2a", "#f0d8a8", "#8a5a3f", "poncho", "straw"),
        Dress("#5a5f70", "#9a5a34", "#c9b49a", "#3f3638", "apron", "goggles"),
        Dress("#4a4a8f", "#dfe4ff", "#6f6fc0", "#2f2f5a", "robe", "tophat", "#39397a"),
        Dress("#3f4fa8", Gold, "#5f74d0", "#3a3060", "robe", "wizard"),
        Dress("#a8d8f0", Gold, "#ffffff", "#7fa8d8", "robe", "tiara", "#f7fbff"),
        Dress("#8d8a98", "#5f5c6a", "#a8a4b2", "#4a4754", "coat", "hood", "#77737f"),
        Dress("#fffaf0", "#f0663f", "#f4ece0", "#d8b48a", "wings", "hood", "#ffffff"),
    ];

    /// <summary>Costume weapons, held at 0,0 and pointing up.</summary>
    static readonly Func<Sketch>[] Toys =
    [
        () => Gear.Sword(Gear.Iron),
        () => new Sketch().Fill(Box(-4, -58, 8, 78, 4), Finish.Leather("#c99258"))
            .Fill(Oval(0, -72, 15, 20), Finish.Leather("#c99258")).Mark(Oval(1, -70, 9, 13), ((Hue)"#c99258").Shade),
        () => new Sketch().Fill(Box(-4.5f, -92, 9, 112, 4), Finish.Leather("#8a5a34")).Fill(Box(-14, -78, 28, 66, 9), Finish.Leather("#e0b070")),
        () => new Sketch().Fill(Loop("-6,-16! -22,-40 -10,-76 30,-86! 8,-62 2,-42 8,-20!"), Finish.Metal(Steel))
            .Fill(Box(-5, -20, 10, 38, 4), Finish.Leather(Wood)),
        () => new Sketch().Fill(Box(-4, -80, 8, 104, 3), Finish.Leather(Wood))
            .Fill(Form.All(Lock(0, -70, 2, -108, 13), Brush("0,-74 24,-78 24,-58", 9, 8, 2)), Finish.Metal(Steel)),
        () => new Sketch().Fill(Block(2, "-10,-8 -15,-44 -5,-70 2,-98 9,-66 15,-38 9,-8"), Finish.Gem("#9fe0fb"))
            .Fill(Box(-5, -10, 10, 28, 3), Finish.Leather("#4a6f9a")),
        () => new Sketch()
            .Fill(Form.All(Lock(4, -24, 26, -36, 14), Lock(4, -42, 24, -56, 14), Lock(2, -60, 20, -74, 13), Lock(0, -70, -2, -96, 15)),
                Finish.Leather("#f0e6cf"))
            .Fill(Brush("0,0 -4,-40 0,-78", 14, 16, 9), Finish.Leather("#6a9a4a")).Fill(Box(-5, -4, 10, 22, 3), Finish.Leather("#7d4f34")),
        () => new Sketch().Fill(Brush("0,10 0,-40 -2,-86", 7, 7, 6), Finish.Metal("#6a6474"))
            .Fill(Form.All(Lock(0, -52, -2, -96, 15), Lock(0, -70, 17, -82, 10)), Finish.Gel("#ff6a2e"))
            .Fill(Oval(0, 16, 8), Finish.Metal("#6a6474")),
        () => new Sketch().Fill(Loop("-8,-10! -28,-44 -14,-84 20,-98! 0,-70 -4,-40 10,-12!"), Finish.Gel("#fff0a8"))
            .Fill(Box(-5, -14, 10, 32, 3), Finish.Leather("#5a5aa8")),
        () => new Sketch().Fill(Box(-3.5f, -66, 7, 86, 3), Finish.Leather(Wood))
            .Fill(Form.All(Lock(-6, -76, -40, -48, 18, 5), Lock(-6, -70, -30, -28, 16, 5)), Finish.Gel("#7fd0ff"))
            .Fill(Star(5, 25, 12, 3).Move(4, -80), Finish.Gel("#ffe05a")),
        () => new Sketch().Fill(Brush("0,-84 0,4 -2,18 -14,16", 5, 6, 6), Finish.Leather(Wood))
            .Fill(Loop("0,-102! 10,-62 19,-18! 9,-13 0,-18! -9,-13 -19,-18! -10,-62"), Finish.Cloth("#e0546a"))
            .Line(Curve("0,-96 0,-20"), 2),
        () => new Sketch().Fill(Loop("-2,-8! -20,-32 -22,-56! -15,-54! -16,-80 4,-106! 20,-78 18,-52! 12,-54! 16,-30 4,-8!"), Finish.Gel("#fff6dc"))
            .Line(Curve("2,-96 -2,-50 0,14"), 3, "#d8a84a").Fill(Box(-4, -10, 8, 28, 3), Finish.Metal(Gold)),
    ];

    /// <summary>Hats that go with any clothes.</summary>
    static readonly string[] Caps =
    [
        "bell", "cap", "crown", "goggles", "helm", "hood", "horns", "ice", "kettle", "sprout", "straw", "tiara", "tophat", "veil", "wreath",
    ];

    public static IEnumerable<Piece> All() =>
    [
        .. Clothes.SelectMany((suit, i) => Hero.Suited($"costume_{i + 1}", suit)),
        .. Toys.Select((toy, i) => new Piece("Hero", $"RIGHTHAND/weapon_{i + 1001}", toy)),
        .. Caps.Select(hat => new Piece("Hero", $"HAT/{hat}", () => Hero.Hat(hat, "#c8503f"))),
    ];

    public static IEnumerable<Piece> Icons() =>
    [
        .. Clothes.SelectMany((_, i) => new Piece[]
        {
            new("UI_Costume", $"costume_{i + 1}", () => Gear.Held(Figures.Dressed(false, Worn(i + 1)), 0)),
            new("UI_Costume", $"costume_{i + 1}_face", () => Figures.Bust(Worn(i + 1))) { Frame = new(-50, -50, 50, 50) },
        }),
        .. Toys.Select((toy, i) =>
            new Piece("UI_Costume", $"costume_{i + 1001}", () => Gear.Held(toy(), 40)) { Also = [$"costume_{i + 1001}_face"] }),
    ];

    static string[] Worn(int costume) => [$"BODY/costume_{costume}", $"HAT/costume_{costume}", "HEAD/headA1", "HAIR/hairA_a1"];

    /// <summary>Adds the details of the suit's cut to its plain torso.</summary>
    public static Sketch Tailor(this Sketch torso, Suit suit) => suit.Cut switch
    {
        "" => torso,
        "apron" => torso.Fill(Loop("-10,-38! 4,-34 17,-38! 19,-12 22,20! 4,26 -16,20! -14,-10"), suit.Trim).Line(Curve("-10,4 4,8 18,4"), 1.8f),
        "vest" => torso.Fill(Loop("0,-44! 10,-44! 14,-14! -2,-14!"), suit.Sleeve)
            .Mark(Oval(6, -34, 1.8f), suit.Boot.Hue).Mark(Oval(6, -24, 1.8f), suit.Boot.Hue),
        "coat" => torso.Fill(Loop("-25,-7! 0,-3 24,-7! 30,24! 8,28! 4,8! 0,29! -30,24!"), suit.Main)
            .Fill(Oval(4, -34, 3), Finish.Metal(Gold)).Fill(Oval(6, -22, 3), Finish.Metal(Gold)),
        "robe" => torso.Fill(Loop("-25,-6! 0,-2 24,-6! 33,35! 4,42 -33,35!"), suit.Main).Mark(Brush("-36,34 4,41 36,34", 9, 9, 9), suit.Trim.Hue)
            .Line(Curve("-8,2 -12,32"), 1.8f).Line(Curve("10,2 15,32"), 1.8f),
        "poncho" => torso.Fill(Loop("-20,-46! 2,-40 19,-46! 38,-6! 26,0! 14,10! 2,2! -10,12! -24,0! -38,-6!"), suit.Main)
            .Mark(Brush("-38,-18 2,-8 38,-18", 6, 6, 6), suit.Trim.Hue).Mark(Brush("-30,-30 2,-20 30,-30", 3, 3, 3), suit.Sleeve.Hue),
        "fur" or "wings" => torso.Fill(Form.All(Oval(-22, -40, 11), Oval(-8, -36, 11), Oval(8, -36, 11), Oval(22, -41, 10)), Finish.Cloth(White)),
        _ => throw new ArgumentException($"No coat is cut like '{suit.Cut}'"),
    };
}
