using Art.Ink;
using SkiaSharp;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Icons of what players collect: materials, rings, artifacts, elixirs, pets and dimension swords.</summary>
static class Treasures
{
    static readonly Hue Gold = "#f4b93a", White = "#fffaf0", Wood = "#a2683c";

    static readonly (string Name, Func<Sketch> Draw)[] Groceries =
    [
        ("item_blood_stone", () => Signs.New().Fill(Loop("-38,10 -30,-20 -4,-34 26,-26 40,2 30,28 0,36 -28,30"), Gel("#a82440"))
            .Mark(Loop("-4,-4! 8,6 6,18 -2,22 -12,16 -12,6"), "#ff8a7a", 1)),
        ("item_karma_stone", () => Signs.New().Fill(Oval(0, 0, 34, 42).Turn(18), Cloth(White) with { Gloss = .8f })
            .Mark(Loop("8,-50! 12,-20 -2,-2 -14,18 -4,46! 60,50! 60,-50!"), "#3a3048").Mark(Oval(10, -18, 6), "#3a3048")
            .Mark(Oval(11, 18, 6), White)),
        ("item_soul_stone", () => Signs.New().Fill(Twin("0,-45 24,-26 33,6 22,34 0,44"), Gem("#b4dcf6") with { Inner = .3f })
            .Lay(Signs.Flame("#3f8ff0", "#c8f0ff"), 0, 8, .56f).Flat(Brush("-20,20 -24,-4 -10,-28", 1, 5, 1), White.Fade(.8f))),
        ("item_ether_stone", () => Signs.New().Fill(Block(2, "-30,-12 -18,-34 -6,-10 -12,30 -26,24"), Gem("#4fc98a"))
            .Fill(Block(2, "30,-4 22,-26 8,-8 12,30 24,24"), Gem("#4fc98a"))
            .Fill(Block(2, "0,-46 16,-24 12,30 0,44 -12,30 -16,-24"), Gem("#7cf0b0"))
            .Mark(Block(0, "2,-60! 30,-60! 30,60! 2,60!"), ((Hue)"#3fae7a").Fade(.7f))),
        ("item_exp_scroll", () => Gear.Held(Signs.New().Fill(Box(-46, -18, 92, 36, 9), Cloth("#f6e7c8")).Line(Curve("-34,6 34,6"), 2)
            .Fill(Oval(45, 0, 8, 19), Cloth("#e0c89a")).Line(Curve("43,-8 48,0 43,8"), 2)
            .Fill(Box(-10, -20, 20, 40, 3), Cloth("#45a3e8")).Fill(Loop("0,0! -24,-22 -28,0 -20,10"), Cloth("#45a3e8"))
            .Fill(Loop("0,0! 24,-22 28,0 20,10"), Cloth("#45a3e8")).Fill(Oval(0, 0, 7), Cloth("#7fc8ff")), -28)),
        ("item_grinding_stone", () => Wheel("#9aa0a8")), ("item_fine_grinding_stone", () => Wheel("#f4b93a")),
        ("item_soul_powder", () => Signs.New().Fill(Loop("-20,-18! 20,-18! 40,18 28,42 0,45 -28,42 -40,18"), Cloth("#7a5ac0"))
            .Fill(Loop("-26,-36! -12,-30! 0,-38! 12,-30! 26,-36! 18,-16! -18,-16!"), Cloth("#9a7ae0"))
            .Fill(Box(-21, -22, 42, 9, 4), Cloth(Gold)).Lay(Signs.Of("star"), 0, 16, .42f).Flat(Star(4, 11, 3).Move(-32, -26), "#fff6a0")
            .Flat(Star(4, 8, 2).Move(34, -14), "#c8f4ff").Flat(Star(4, 7, 2).Move(2, -44), "#ffc8f4")),
        ("item_dungeon_ticket", () => Signs.New()
            .Fill(Block(4, "-46,-27 46,-27 46,27 -46,27").Less(Oval(-46, 0, 9)).Less(Oval(46, 0, 9)).Turn(-12), Cloth("#7fb8e8"))
            .Line(Curve("-22,-20 -11,32"), 2.4f, "#35608f").Lay(Signs.Of("bell"), 10, -2, .44f)),
        ("item_event_feather", () => Signs.Of("feather")),
    ];

    /// <summary>The rings: the colour of the band, and the sign on it.</summary>
    static readonly (Hue Band, string Sign)[] Rings =
    [
        ("#c98a4a", "clover"), ("#8a5a34", "acorn"), ("#8fd6c4", "pearl"), ("#6fb2dd", "flake"), ("#a8672a", "amber"), ("#4a4458", "fire"),
        ("#8fa4e0", "moon"), ("#d9dcff", "star"), ("#9fd0f0", "cloud"), ("#6a6478", "hush"), ("#f4b93a", "bell"), ("#ffe9a0", "dove"),
    ];

    static readonly Func<Sketch>[] Artifacts =
    [
        () => Signs.New().Lay(Gear.Coin(), -14, -26, .42f).Lay(Gear.Coin(), 12, -30, .46f)
            .Fill(Loop("-30,-12! 0,-8 30,-12! 44,20 30,43 -30,43 -44,20"), Leather("#a8573a"))
            .Fill(Box(-33, -18, 66, 11, 5), Leather("#7d4034")).Fill(Oval(0, 14, 9), Metal(Gold)),
        () => Signs.New().Fill(Block(3, "-48,-20 0,-12 48,-20 48,34 0,42 -48,34"), Leather("#3f78c0"))
            .Fill(Loop("0,-14! -20,-26 -43,-22! -43,26! -20,24 0,34!"), Cloth(White))
            .Fill(Loop("0,-14! 20,-26 43,-22! 43,26! 20,24 0,34!"), Cloth(White))
            .Flat(Oval(-20, -8, 5, 7), Sketch.Ink).Flat(Oval(20, -8, 5, 7), Sketch.Ink).Flat(Loop("-12,6! 12,6! 8,20 -8,20"), "#a8324a")
            .Put(new Sketch { Outline = 0 }.Flat(Star(4, 9, 3).Move(-8, -38), "#ffe27a").Flat(Star(4, 7, 2).Move(14, -36), "#ffe27a")),
        () => Signs.New().Fill(Twin("0,-22! 14,-38 36,-32 42,-10 30,14 0,42!"), Stone("#9aa6b4"))
            .Lay(Gear.Held(Gear.Dagger(Gear.Iron), 60), 4, -2, .74f),
        () => Signs.Rays(12, "#ffd95a", 50, 38).Lay(Signs.Of("bread"), 0, 4, .86f),
        () => Signs.Of("needle"),
        () => Signs.New().Fill(Loop("-22,-34 0,-44 22,-34 32,30! -32,30!"), Metal("#c8d0dc")).Fill(Box(-38, 26, 76, 14, 6), Metal(Gold))
            .Put(new Sketch { Outline = 0 }.Flat(Dots(), ((Hue)"#6a7488").Fade(.9f))),
        TuningFork,
    ];

    static readonly (int Id, Hue Liquid)[] Potions =
    [
        (1, "#e8a03a"), (2, "#fff6e6"), (3, "#6d4028"), (4, "#e9e05a"), (5, "#c8603a"),
        (11, "#e8a03a"), (12, "#fff6e6"), (13, "#6d4028"), (14, "#e9e05a"),
    ];

    static readonly (Hue Metal, Hue Trim, string Blade)[] Worlds =
    [
        ("#f2683a", "#7a3038", "-9,-10! -15,-26 -6,-42 -14,-60 2,-94! 3,-74 14,-58 7,-42 15,-26 9,-10!"),
        ("#a8e0fa", "#3f78c0", "-9,-10! -14,-40! -8,-46! -14,-66! 0,-96! 14,-62! 8,-54! 15,-32! 9,-10!"),
        ("#7a5ab8", "#33285a", "-8,-10! -4,-40 -14,-70 -28,-88! 4,-86 18,-58 14,-28 8,-10!"),
        ("#b09a7c", "#6a5a48", "-12,-10! -16,-80! 0,-90! 16,-80! 12,-10!"),
        ("#f0e6cf", "#8a6a5a", "-7,-10! -7,-26! -16,-32! -7,-40! -7,-52! -15,-58! -6,-66! 0,-94! 9,-60 9,-10!"),
        ("#7cc84a", "#3f7a3a", "-5,-10! -20,-40 -12,-72 0,-96! 12,-72 20,-40 5,-10!"),
        ("#e8c8ff", "#8f8ae8", "-4,-10! -8,-50 0,-98! 8,-50 4,-10!"),
    ];

    /// <summary>The guard and the gem of a dimension sword by its ability: damage, health or critical damage.</summary>
    static readonly (string Guard, Hue Gem)[] Gifts =
    [
        ("-20,-16! 0,-12 20,-16! 20,-5! 0,-2 -20,-5!", "#ff4a4a"),
        ("-26,-26 -12,-12 0,-15 12,-12 26,-26 26,-10 12,0 -12,0 -26,-10", "#5af07a"),
        ("-32,-12! -14,-20! 0,-14 14,-20! 32,-12! 14,0! -14,0!", "#ffe23a"),
    ];

    public static IEnumerable<Piece> All() =>
    [
        .. Groceries.Select(item => new Piece("UI_Item", item.Name, item.Draw)),
        .. Rings.Select((ring, i) => new Piece("UI_Ring", $"ring_{i + 1}", () => Band(ring.Band).Lay(Setting(ring.Sign), 0, -18, .6f))),
        .. Artifacts.Select((draw, i) => new Piece("UI_Artifact", $"artifact_{i + 1}", draw)),
        .. Potions.Select(potion => new Piece("UI_Potion", $"potion_{potion.Id}",
            () => potion.Id < 11 ? Gear.Potion(potion.Liquid) : Flask(potion.Liquid))),
        new("UI_Potion", "potion_shelf", () => Shelf(Wood, "#7a4a4a")),
        new("UI_Potion", "potion_shelf_moon", () => Shelf("#7f8fd0", "#3a3a78")),
        .. Beasts.Pets.Select((draw, i) => new Piece("UI_Pet", $"pet_{i + 1}", draw)),
        .. from world in Worlds.Index()
           from gift in Gifts.Index()
           select new Piece("UI_DimensionSword", $"sword_{world.Index + 1}_{gift.Index + 1}", () => Sword(world.Item, gift.Item)),
    ];

    static Sketch Wheel(Hue hue) => Signs.New().Fill(Oval(8, 5, 40), Stone(hue.Shade))
        .Fill(Loop("-4,-43 24,-36 37,-12 36,14 20,34! 8,30! -4,40 -30,30 -43,6 -38,-22 -24,-37"), Stone(hue)).Line(Oval(-4, -2, 24), 2)
        .Fill(Box(-13, -11, 18, 18, 3), Leather(Wood));

    static Sketch Band(Hue hue) => Signs.New().Fill(Ring(0, 18, 30, 19), Metal(hue))
        .Fill(Block(3, "-15,-18 15,-18 10,-4 -10,-4"), Metal(hue));

    static Sketch Setting(string sign) => sign switch
    {
        "pearl" => Signs.New().Fill(Loop("-42,10! -30,-26 0,-36 30,-26 42,10! 20,24 -20,24"), Metal("#8fd6c4"))
            .Fill(Oval(0, 2, 21), Gel("#fff4f8")),
        "amber" => Signs.New().Fill(Loop("-34,4 -24,-28 6,-38 32,-20 36,12 14,34 -20,30"), Gel("#f29a1e"))
            .Line(Curve("-8,-10 4,2 -4,14"), 3, "#7a3f1a").Line(Curve("-14,0 12,4"), 2.4f, "#7a3f1a"),
        "hush" => Signs.New().Fill(Oval(0, 0, 36), Stone("#8a8498")).Fill(Oval(0, 0, 23), Flat("#241c30"), false)
            .Mark(Oval(4, 6, 8), "#5a5070", 5),
        _ => Signs.Of(sign),
    };

    static SKPath Dots() => Form.All(
    [
        .. from y in Enumerable.Range(0, 4)
           from x in Enumerable.Range(0, 4 + y % 2)
           select Oval((x - 1.5f - y % 2 * .5f) * 12, -24 + y * 12, 2.6f),
    ]);

    static Sketch TuningFork()
    {
        var fork = Signs.New().Fill(Form.All(Box(-20, -60, 10, 62, 4), Box(10, -60, 10, 62, 4), Curve("-15,0 0,18 15,0").Stroke(10),
            Box(-5, 10, 10, 40, 4), Oval(0, 52, 8)), Metal(Gold));
        return Gear.Held(fork, 30).Put(new Sketch { Outline = 0 }
            .Flat(Curve("-4,-44 -14,-34 -18,-22").Stroke(4), "#bfe8ff").Flat(Curve("40,-6 44,8 38,20").Stroke(4), "#bfe8ff"));
    }

    static Sketch Flask(Hue liquid) => Signs.New().Lay(Signs.Of("moon"), 0, -36, .3f)
        .Fill(Block(5, "-11,-26 11,-26 15,-4 24,40 -24,40 -15,-4"), Flat("#d6ecf2")).Mark(Box(-40, -6, 80, 60), liquid)
        .Mark(Box(2, -6, 40, 60), liquid.Shade.Fade(.5f), 5)
        .Mark(Box(-40, -8, 80, 4), liquid.Light).Mark(Brush("-14,32 -9,4 -6,-18", 1, 5, 1), White.Fade(.85f))
        .Fill(Block(3, "-15,-30 15,-30 15,-21 -15,-21"), Metal("#8fa4e0")).Flat(Star(4, 11, 3).Move(0, 18), White);

    /// <summary>The shelf behind an elixir, 300 x 120.</summary>
    static Sketch Shelf(Hue board, Hue wall) => Signs.New().Fill(Box(-150, -60, 300, 120, 10), Flat(wall))
        .Mark(Oval(0, -10, 110, 34), wall.Light.Fade(.4f), 18).Fill(Box(-150, 38, 300, 22, 6), Leather(board) with { Gloss = 0 })
        .Line(Curve("-140,50 140,50"), 2);

    static Sketch Sword((Hue Metal, Hue Trim, string Blade) world, (string Guard, Hue Gem) gift)
    {
        var sword = new Sketch().Fill(Loop(world.Blade), Metal(world.Metal) with { Mirror = false, Gloss = .4f })
            .Mark(Box(0, -110, 40, 110), world.Metal.Shade.Fade(.7f)).Fill(Loop(gift.Guard), Metal(world.Trim))
            .Fill(Box(-4, -4, 8, 18, 3), Leather(world.Trim.Shade)).Fill(Oval(0, 17, 6.5f), Metal(world.Trim))
            .Fill(Oval(0, -9, 8), Gem(gift.Gem));
        return Gear.Held(sword, 45);
    }
}
