using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Icons of menus and counters, filling a box of 100 units round 0,0.</summary>
static class Icons
{
    static readonly Hue White = "#fffaf0", Gold = "#f4b93a", Wood = "#a2683c", Paper = "#f3e2b8", Red = "#e2483f", Steel = "#a9bccf",
        Stone = "#b9aeca", Blue = "#45a3e8", Green = "#6cc04a", Dark = Sketch.Ink;

    /// <summary>Icons that reuse the drawings of equipment and loot.</summary>
    static readonly string[] Shared =
    [
        "sword", "axe", "bow", "staff", "shield", "helmet", "armour", "gloves", "boots", "ring",
        "amulet", "potion", "scroll", "book", "key", "chest", "heart", "crown", "egg", "feather",
    ];

    static readonly Dictionary<string, Func<Sketch>> Own = new()
    {
        ["gold"] = Gear.Coin,
        ["chest_open"] = OpenChest,
        ["diamond"] = () => Gear.Gem("#4fb8ff"),
        ["ruby"] = () => Gear.Gem("#ef4f6a"),
        ["hand"] = () => Signs.Of("scold"),
        ["menu"] = () => New().Fill(Box(-36, -31, 72, 16, 7), Finish.Leather(White))
            .Fill(Box(-36, -8, 72, 16, 7), Finish.Leather(White))
            .Fill(Box(-36, 15, 72, 16, 7), Finish.Leather(White)),
        ["shop"] = Shop,
        ["mail"] = Mail,
        ["settings"] = Settings,
        ["guild"] = Guild,
        ["chat"] = Chat,
        ["skull"] = Skull,
        ["trophy"] = Trophy,
        ["calendar"] = Calendar,
        ["clock"] = Clock,
        ["gift"] = Gift,
        ["bag"] = Bag,
        ["map"] = Map,
        ["bell"] = Bell,
        ["speaker_on"] = () => Speaker(true),
        ["speaker_off"] = () => Speaker(false),
        ["music"] = Music,
        ["language"] = Globe,
        ["info"] = () => Button(Blue, "i"),
        ["question"] = () => Button(Gold, "?"),
        ["warning"] = Warning,
        ["plus"] = () => New().Fill(Cross(), Finish.Leather(Green)),
        ["cross"] = () => New().Fill(Cross().Turn(45), Finish.Leather(Red)),
        ["star"] = () => New().Fill(Star(5, 44, 23, 8).Move(0, 4), Finish.Metal(Gold) with { Mirror = false, Gloss = .8f }),
        ["search"] = () => New().Fill(Limb(14, 14, 7, 36, 36, 9), Finish.Leather(Wood))
            .Fill(Oval(-8, -8, 30), Finish.Metal(Steel))
            .Fill(Oval(-8, -8, 20), Finish.Gem("#a8dcf4")),
        ["energy"] = () => New().Fill(Block(3, "8,-44! -26,8 -4,8 -10,44! 28,-12 6,-12 20,-44"), Finish.Gem("#ffd23a")),
        ["fire"] = () => New()
            .Fill(Loop("4,-46! 12,-26 32,-8 30,22 12,42 -12,42 -30,22 -26,-2 -16,-16! -10,-4 -2,-20"), Finish.Gel("#f2683a"))
            .Mark(Loop("2,-10! 14,10 14,28 0,40 -14,28 -12,12"), "#ffd95a"),
        ["drop"] = () => New().Fill(Loop("0,-44! 18,-14 30,8 26,32 0,44 -26,32 -30,8 -18,-14"), Finish.Gel("#4aa8e8")),
        ["leaf"] = () => New().Fill(Loop("-34,36! -36,-4 -8,-34 38,-38! 36,6 8,34"), Finish.Leather(Green))
            .Line(Curve("-38,40 -8,8 24,-24"), 3),
        ["moon"] = () => New().Fill(Oval(0, 0, 40).Less(Oval(20, -12, 34)), Finish.Metal("#ffe27a") with { Mirror = false }),
        ["sun"] = () => New().Fill(Star(10, 46, 32, 3), Finish.Leather("#f2942e")).Fill(Oval(0, 0, 26), Finish.Gel("#ffd23a")),
        ["friends"] = Friends,
        ["user"] = () => New().Put(Person(Blue)),
        ["home"] = Home,
        ["flag"] = Flag,
        ["tower"] = Tower,
        ["rift"] = Rift,
        ["anvil"] = Anvil,
        ["die"] = Die,
        ["dizzy"] = () => New()
            .Fill(Curve("2,2 8,-6 -4,-12 -15,0 -4,17 18,14 26,-8 10,-29 -18,-28 -36,-2 -26,30 4,41 34,28").Stroke(9), Finish.Leather("#ffd23a"))
            .Fill(Star(4, 13, 5, 1).Move(34, -34), Finish.Leather(White)),
        ["target"] = Target,
        ["hammer"] = () => Gear.Icons.First(i => i.Name == "hammer").Draw(Gear.Iron),
        ["refresh"] = Refresh,
        ["trash"] = Trash,
        ["pet"] = Paw,
        ["video"] = Video,
        ["medal"] = Medal,
        ["swords"] = Swords,
        ["ticket"] = Ticket,
        ["pause"] = () => New().Fill(Box(-30, -36, 22, 72, 7), Finish.Leather(White))
            .Fill(Box(8, -36, 22, 72, 7), Finish.Leather(White)),
        ["play"] = () => New().Fill(Block(6, "-26,-38 38,0 -26,38"), Finish.Leather(White)),
        ["fast"] = () => New().Fill(Block(5, "-42,-30 4,0 -42,30"), Finish.Leather(White))
            .Fill(Block(5, "-4,-30 42,0 -4,30"), Finish.Leather(White)),
    };

    public static IEnumerable<(string Name, Func<Sketch> Draw)> All =>
        Own.Select(icon => ($"icon_{icon.Key}", icon.Value))
            .Concat(Gear.Icons.Where(icon => Shared.Contains(icon.Name))
                .Select(icon => ($"icon_{icon.Name}", (Func<Sketch>)(() => icon.Draw(Gear.Iron)))));

    static Sketch New() => new() { Outline = 3 };

    static SKPath Cross() => Form.All(Box(-38, -12, 76, 24, 7), Box(-12, -38, 24, 76, 7));

    static Sketch Button(Hue hue, string sign) => New().Fill(Oval(0, 0, 42), Finish.Leather(hue))
        .Flat(Letters.Write(sign, 50, .44f).Move(0, 26), White);

    static Sketch OpenChest() => New()
        .Fill(Loop("-40,-6! -44,-30 -34,-46 0,-49 34,-46 44,-30 40,-6!"), Finish.Leather(Wood) with { Gloss = 0 })
        .Flat(Loop("-34,-6! -37,-26 -28,-38 0,-41 28,-38 37,-26 34,-6!"), Sketch.Ink)
        .Fill(Oval(0, 4, 34, 20), Finish.Metal(Gold))
        .Fill(Oval(-19, -9, 10), Finish.Metal(Gold)).Fill(Oval(18, -10, 10), Finish.Metal(Gold)).Fill(Oval(0, -17, 11), Finish.Metal(Gold))
        .Fill(Block(3, "2,-8 12,-18 22,-8 12,6"), Finish.Gem(Blue)).Fill(Oval(-10, -4, 7), Finish.Gem(Red))
        .Fill(Block(4, "-41,2 41,2 37,42 -37,42"), Finish.Leather(Wood) with { Gloss = 0 })
        .Line(Curve("-38,16 38,16"), 2).Line(Curve("-37,29 37,29"), 2)
        .Fill(Block(2, "-32,2 -20,2 -20,43 -31,43"), Finish.Metal(Gold)).Fill(Block(2, "32,2 20,2 20,43 31,43"), Finish.Metal(Gold))
        .Fill(Box(-44, -2, 88, 9, 3), Finish.Metal(Gold))
        .Fill(Block(3, "-10,2 10,2 9,17 0,21 -9,17"), Finish.Metal(Steel));

    static Sketch Shop()
    {
        var k = New().Fill(Box(-34, -12, 68, 52, 4), Finish.Cloth(Paper))
            .Fill(Box(-24, 6, 22, 34, 3), Finish.Leather(Wood)).Fill(Box(6, 6, 20, 17, 3), Finish.Gem("#8fd4f0"));
        for (var i = 0; i < 5; i++)
        {
            var at = i * 16.8f;
            var cloth = Loop($"{-42 + at},-36! {-25 + at},-36! {-25 + at},-8 {-33.6f + at},0 {-42 + at},-8");
            k.Fill(cloth, Finish.Cloth(i % 2 == 0 ? Red : White));
        }
        return k;
    }

    static Sketch Mail() => New().Fill(Block(5, "-42,-28 42,-28 42,30 -42,30"), Finish.Cloth(Paper))
        .Line(Curve("-40,28! -12,2! 12,2! 40,28!"), 2.4f).Fill(Block(4, "-42,-28 42,-28 0,10"), Finish.Cloth("#fff3d4"))
        .Fill(Oval(0, 4, 11), Finish.Leather(Red));

    static Sketch Settings()
    {
        var teeth = Enumerable.Range(0, 8).Select(i => Block(2, "-8,-44 8,-44 11,-26 -11,-26").Turn(i * 45));
        return New().Fill(Form.All([Oval(0, 0, 33), .. teeth]).Less(Oval(0, 0, 13)), Finish.Metal(Steel))
            .Fill(Ring(0, 0, 20, 13), Finish.Metal(Gold));
    }

    static Sketch Guild() => New().Fill(Box(-32, -42, 64, 9, 4), Finish.Metal(Gold))
        .Fill(Block(2, "-27,-36! 27,-36! 27,32! 0,20! -27,32!"), Finish.Cloth("#4a6fd0"))
        .Fill(Star(5, 18, 9, 3).Move(0, -8), Finish.Metal(Gold));

    static Sketch Chat() => New()
        .Fill(Form.All(Box(-42, -36, 84, 56, 20), Loop("-24,14! 0,16! -22,42!")), Finish.Leather(White))
        .Flat(Oval(-20, -8, 6.5f), Dark).Flat(Oval(0, -8, 6.5f), Dark).Flat(Oval(20, -8, 6.5f), Dark);

    static Sketch Skull() => New().Fill(Block(5, "-20,12 20,12 17,40 -17,40"), Finish.Skin("#e6d8bc"))
        .Fill(Twin("0,-42 28,-32 38,-6 30,16 14,24 0,24"), Finish.Skin("#f0e6cf"))
        .Flat(Oval(-15, -4, 10, 11), Dark).Flat(Oval(15, -4, 10, 11), Dark).Flat(Loop("0,8! 5,17! -5,17!"), Dark)
        .Line(Curve("-7,28 -7,38"), 3).Line(Curve("7,28 7,38"), 3);

    static Sketch Trophy() => New().Fill(Ring(-26, -18, 16, 9), Finish.Metal(Gold))
        .Fill(Ring(26, -18, 16, 9), Finish.Metal(Gold))
        .Fill(Box(-6, 8, 12, 22, 2), Finish.Metal(Gold))
        .Fill(Block(3, "-24,28 24,28 28,42 -28,42"), Finish.Leather(Wood))
        .Fill(Twin("0,-40 28,-40! 26,-8 10,14 0,16"), Finish.Metal(Gold))
        .Fill(Star(5, 13, 6, 2).Move(0, -16), Finish.Leather(White));

    static Sketch Calendar()
    {
        var k = New().Fill(Box(-38, -32, 76, 72, 8), Finish.Cloth("#fff6e2"))
            .Fill(Block(5, "-38,-34 38,-34 38,-12 -38,-12"), Finish.Leather(Red))
            .Fill(Box(-24, -44, 9, 20, 4), Finish.Metal(Steel)).Fill(Box(15, -44, 9, 20, 4), Finish.Metal(Steel));
        for (var i = 0; i < 8; i++)
            k.Flat(Box(-29 + i % 4 * 16, -2 + i / 4 * 18, 11, 11, 2.5f), i == 5 ? Gold : "#d8c39a");
        return k;
    }

    static Sketch Clock() => New().Fill(Oval(0, 0, 42), Finish.Metal(Gold))
        .Fill(Oval(0, 0, 32), Finish.Cloth("#fff6e2"))
        .Line(Curve("0,2! 0,-21!"), 5.5f, Dark).Line(Curve("0,2! 14,10!"), 5.5f, Dark).Flat(Oval(0, 2, 4.5f), Red);

    static Sketch Gift() => New()
        .Fill(Block(4, "-35,-8 35,-8 32,40 -32,40"), Finish.Leather("#a45ad0") with { Gloss = 0 })
        .Fill(Block(1, "-7,-8 7,-8 7,40 -7,40"), Finish.Cloth(Gold))
        .Fill(Block(4, "-41,-22 41,-22 41,-4 -41,-4"), Finish.Leather("#b86ae4") with { Gloss = 0 })
        .Fill(Block(1, "-8,-22 8,-22 8,-4 -8,-4"), Finish.Cloth(Gold))
        .Fill(Loop("0,-22! -14,-44 -32,-40 -26,-24"), Finish.Cloth(Gold))
        .Fill(Loop("0,-22! 14,-44 32,-40 26,-24"), Finish.Cloth(Gold)).Fill(Oval(0, -24, 7), Finish.Cloth(Gold));

    static Sketch Bag() => New().Fill(Curve("-16,-18! -16,-40 16,-40 16,-18!").Stroke(8), Finish.Leather("#7d4f34"))
        .Fill(Loop("-30,-20! 0,-24 30,-20! 38,12 34,36 0,42 -34,36 -38,12"), Finish.Leather("#b06f3b"))
        .Fill(Loop("-32,-18! 0,-22 32,-18! 30,4 0,12 -30,4"), Finish.Leather(Wood))
        .Fill(Box(-8, 2, 16, 16, 4), Finish.Metal(Gold));

    static Sketch Map() => New()
        .Fill(Block(2, "-42,-26 -14,-36 14,-26 42,-36 42,26 14,36 -14,26 -42,36"), Finish.Cloth(Paper))
        .Mark(Box(-14, -50, 28, 100), ((Hue)"#c9a877").Fade(.5f)).Line(Curve("-30,20 -18,4 0,10 14,-4"), 3.4f, Red)
        .Fill(Star(4, 12, 4, 1).Turn(45).Move(24, -12), Finish.Leather(Red));

    static Sketch Bell() => New().Fill(Oval(0, 34, 10), Finish.Metal("#c98a3a"))
        .Fill(Oval(0, -38, 7), Finish.Metal(Gold))
        .Fill(Twin("0,-38 20,-30 27,-4 32,18! 40,30! 0,34"), Finish.Metal(Gold));

    static Sketch Speaker(bool on)
    {
        var k = New().Fill(Block(3, "-40,-14 -22,-14 2,-34 2,34 -22,14 -40,14"), Finish.Leather(White));
        return on
            ? k.Fill(Curve("14,-14 20,0 14,14").Stroke(8), Finish.Leather(White))
                .Fill(Curve("28,-26 38,0 28,26").Stroke(8), Finish.Leather(White))
            : k.Fill(Form.All(Box(-18, -4.5f, 36, 9, 4), Box(-4.5f, -18, 9, 36, 4)).Turn(45).Move(27, 0), Finish.Leather(Red));
    }

    static Sketch Music() => New()
        .Fill(Form.All(Box(-18, -34, 9, 60, 3), Box(25, -42, 9, 58, 3), Block(2, "-18,-34 34,-44 34,-26 -18,-16"),
            Oval(-22, 28, 14, 11), Oval(21, 18, 14, 11)), Finish.Leather(White));

    static Sketch Globe() => New().Fill(Oval(0, 0, 42), Finish.Gel("#4aa8e8") with { Inner = .3f })
        .Mark(Loop("-40,-20 -14,-38 2,-26 -8,-8 -22,4 -12,24 -24,34 -46,10"), Green)
        .Mark(Loop("14,-30 36,-28 46,0 30,24 14,12 20,-4 8,-14"), Green);

    static Sketch Warning() => New().Fill(Block(9, "0,-44 46,38 -46,38"), Finish.Leather(Gold))
        .Flat(Block(3, "-6,-18 6,-18 3.5,12 -3.5,12"), Dark).Flat(Oval(0, 23, 5.5f), Dark);

    static Sketch Person(Hue coat) => New().Fill(Loop("-34,42! -32,14 0,2 32,14 34,42!"), Finish.Cloth(coat))
        .Fill(Oval(0, -16, 24), Finish.Skin("#f6c39a"))
        .Fill(Loop("-25,-12! -26,-34 0,-46 26,-34 25,-12! 14,-26 -8,-28"), Finish.Cloth("#7a4a34"));

    static Sketch Friends() => New().Put(Person(Green), 16, -8, .78f).Put(Person(Blue), -12, 6, .86f);

    static Sketch Home() => New().Fill(Box(-28, -8, 56, 48, 3), Finish.Cloth(Paper))
        .Fill(Block(5, "0,-44 46,0 34,8 0,-22 -34,8 -46,0"), Finish.Leather(Red))
        .Fill(Box(-10, 12, 20, 28, 4), Finish.Leather(Wood));

    static Sketch Flag() => New().Fill(Box(-34, -42, 8, 84, 4), Finish.Leather(Wood))
        .Fill(Loop("-26,-38! 0,-42 18,-32 40,-36! 34,-18 40,0! 18,4 0,-6 -26,-2!"), Finish.Cloth(Red));

    static Sketch Tower() => New().Fill(Box(-3, -48, 6, 24, 2), Finish.Leather(Wood))
        .Fill(Block(1, "3,-47 29,-40 3,-32"), Finish.Cloth(Red))
        .Fill(Block(3, "-20,-10 20,-10 26,43 -26,43"), Finish.Leather(Stone) with { Gloss = 0 })
        .Fill(Block(2, "-31,-27 -19,-27 -19,-19 -7,-19 -7,-27 7,-27 7,-19 19,-19 19,-27 31,-27 27,-2 -27,-2"),
            Finish.Leather(Stone) with { Gloss = 0 })
        .Fill(Loop("0,3 6,8 6,16! -6,16! -6,8"), Finish.Flat("#ffd97a"))
        .Fill(Loop("0,23 9,29 9,43! -9,43! -9,29"), Finish.Leather(Wood));

    static Sketch Rift() => New()
        .Fill(Loop("8,-47! 20,-24 17,-10! 33,2 10,24 -6,47! -19,24 -15,10! -33,-3 -9,-25"), Finish.Gel("#8a4fe0"))
        .Mark(Loop("5,-31! 10,-15 9,-4! 19,4 5,17 -4,31! -9,17 -8,5! -19,-3 -4,-16"), "#f6dcff")
        .Fill(Star(4, 12, 4, 1).Move(33, -30), Finish.Metal(Gold)).Fill(Star(4, 10, 4, 1).Move(-33, 30), Finish.Metal(Gold));

    static Sketch Anvil() => New().Fill(Block(4, "-13,8 13,8 17,26 30,41 -30,41 -17,26"), Finish.Metal(Steel))
        .Fill(Loop("-24,-13! 38,-13! 38,6! 14,13 -12,13! -30,4 -45,-10!"), Finish.Metal(Steel))
        .Fill(Star(8, 22, 9, 2).Move(6, -27), Finish.Metal(Gold) with { Mirror = false });

    /// <summary>A tilted die with a star in its middle.</summary>
    static Sketch Die() => New().Fill(Box(-34, -34, 68, 68, 15).Turn(-14), Finish.Leather(White))
        .Fill(Star(5, 17, 8, 3), Finish.Leather(Red))
        .Flat(Form.All(Oval(-20, -20, 5.5f), Oval(20, -20, 5.5f), Oval(-20, 20, 5.5f), Oval(20, 20, 5.5f)).Turn(-14), Dark);

    static Sketch Target() => New().Fill(Oval(0, 0, 42), Finish.Leather(Red) with { Gloss = 0 })
        .Mark(Ring(0, 0, 32, 21), White).Mark(Oval(0, 0, 10), White)
        .Fill(Limb(2, -2, 3, 36, -36, 3), Finish.Leather(Wood))
        .Fill(Block(1, "28,-40 40,-44 38,-32 46,-30 34,-22 26,-30"), Finish.Cloth(Blue));

    static Sketch Refresh()
    {
        var half = Form.All(Ring(0, 0, 38, 25).Less(Box(-50, 0, 100, 50)).Less(Box(14, -50, 50, 60)), Block(2, "8,-52 36,-26 8,-8"));
        return New().Fill(half, Finish.Leather(White)).Fill(half.Turn(180), Finish.Leather(White));
    }

    static Sketch Trash() => New().Fill(Block(4, "-28,-20 28,-20 23,42 -23,42"), Finish.Metal(Steel))
        .Line(Curve("-9,-8 -7,30"), 3).Line(Curve("9,-8 7,30"), 3)
        .Fill(Box(-12, -44, 24, 14, 5), Finish.Metal(Steel)).Fill(Box(-36, -34, 72, 13, 5), Finish.Metal(Steel));

    static Sketch Paw()
    {
        // Lighter than the wooden background of the icon.
        var fur = Finish.Leather("#dca46c");
        return New().Fill(Oval(-29, -6, 11, 14).Turn(-20, -29, -6), fur).Fill(Oval(29, -6, 11, 14).Turn(20, 29, -6), fur)
            .Fill(Oval(-12, -27, 12, 15), fur).Fill(Oval(12, -27, 12, 15), fur)
            .Fill(Loop("0,-6 18,4 28,24 16,38 0,33 -16,38 -28,24 -18,4"), fur);
    }

    static Sketch Video() => New().Fill(Box(-42, -30, 84, 60, 10), Finish.Leather("#5a4a72"))
        .Fill(Box(-33, -21, 66, 42, 5), Finish.Flat("#8fd4f0"))
        .Fill(Block(3, "-10,-15 17,0 -10,15"), Finish.Leather(White));

    static Sketch Medal() => New().Fill(Block(1, "-28,-44 -6,-44 8,-4 -10,2"), Finish.Cloth(Red))
        .Fill(Block(1, "28,-44 6,-44 -8,-4 10,2"), Finish.Cloth(Blue))
        .Fill(Oval(0, 17, 27), Finish.Metal(Gold)).Fill(Star(5, 16, 8, 2).Move(0, 17), Finish.Leather(White));

    static Sketch Swords()
    {
        var blade = Gear.Icons.First(icon => icon.Name == "sword").Draw(Gear.Iron);
        return new Sketch { Outline = 3 }.Put(blade, SKMatrix.CreateScale(-.96f, .96f)).Put(blade, SKMatrix.CreateScale(.96f, .96f));
    }

    static Sketch Ticket() => New()
        .Fill(Block(4, "-42,-24 42,-24 42,24 -42,24").Less(Oval(-42, 0, 9)).Less(Oval(42, 0, 9)).Turn(-14), Finish.Leather("#f2b04a"))
        .Fill(Star(5, 16, 8, 2), Finish.Leather(White));
}
