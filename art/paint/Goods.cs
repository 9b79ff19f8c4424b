using Art.Ink;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Icons of the shop's products and of the chests for draws.</summary>
static class Goods
{
    static readonly Hue Gold = "#f4b93a", White = "#fffaf0", Wood = "#a2683c", Red = "#e2483f";

    static readonly Dictionary<int, Func<Sketch>> Single = new()
    {
        [1] = () => Pair("video", "gift"),
        [2] = () => Pair("video", "feather"),
        [11] = () => Gems(1),
        [12] = () => Gems(3),
        [13] = () => Heaped(3, Purse),
        [14] = () => Heaped(3, Kettle),
        [15] = () => Heaped(5, Crate),
        [16] = () => Heaped(6, Cart),
        [101] = () => Pair("home", "dove"),
        [111] = () => Signs.Rays(14, "#ffe27a", 50, 36).Lay(Signs.Of("bell"), 0, 0, .78f),
        [201] = () => Signs.New().Lay(Signs.Of("video"), 0, -4).Lay(Signs.Of("calendar"), 26, 24, .46f)
            .Lay(Signs.Of("cross"), -4, -4, .62f),
        [202] = () => Signs.Rays(14, "#ffe27a", 50, 38).Lay(Signs.Of("video"), 0, 0, .78f).Lay(Signs.Of("cross"), 0, 0, .66f),
        [301] = () => Basket("#e2685a", "bread", "potion", "leaf"),
        [311] = () => Basket("#8f5fd8", "feather", "star", "ticket"),
        [401] = () => Pair("wing_boot", "fast"),
        [402] = () => Pair("boots", "sprout"),
        [601] = () => Signs.New().Lay(Signs.Of("feather"), -16, -22, .54f, -20).Lay(Signs.Of("feather"), 12, -24, .56f).Put(Purse()),
        [602] = () => Signs.Pillow("#fbf4ea", "#8fb8e8"),
        [603] = Bed,
        [701] = () => Hamper("#6cae5a", "7"),
        [702] = () => Hamper("#4f78c8", "30"),
        [501] = () => Pass("#f2943a", "sun", ""),
        [522] = () => Pass("#c8453e", "sword", ""),
        [523] = () => Pass("#3f78c0", "shield", ""),
        [524] = () => Pass("#7a8aa0", "armour", ""),
        [525] = () => Pass("#8f55e0", "star", ""),
        [611] = () => Pass("#d8902e", "trophy", ""),
        [612] = () => Pass("#3f9a90", "clock", ""),
    };

    static readonly (string Name, string Wood, string Sign)[] Chests =
    [
        ("box_1", "#b5533f", "sword"), ("box_2", "#3f78b8", "shield"), ("box_3", "#8a8f9c", "armour"),
        ("box_4", "#8450b8", "star"), ("box_tattoo", "", "ink"), ("box_bagua", "", "telescope"),
        ("box_fate", "", "wheel"), ("box_follower", "", "mug"), ("box_artifact", "#7a5a3f", "spade"),
        ("box_ring", "#b8508a", "ring"), ("box_league", "#4f9058", "trophy"), ("box_event", "#e08a3a", "feather"),
    ];

    public static IEnumerable<Piece> All() =>
    [
        .. Single.Select(item => Product(item.Key, item.Value)),
        .. Enumerable.Range(0, 10).SelectMany(Steps),
        .. Chests.Select(chest => new Piece("UI_CommonIcon", chest.Name, () => Signed(chest.Wood, Signs.Of(chest.Sign)))),
        new("UI_TreasurePlate", "event_dungeon_1", () => Signs.Rays(12, "#ffd95a", 50, 40).Lay(Mask(), 0, 0, .9f)),
        new("UI_Dungeon", "event_dungeon_frame_1", Carnival) { Scale = 1, Frame = new(-461, -290, 461, 320) },
    ];

    static Piece Product(int id, Func<Sketch> draw) => new("UI_CommonIcon", $"product_{id}", draw);

    /// <summary>Products with one variant for each of ten steps: level passes, stage passes and league packages.</summary>
    static IEnumerable<Piece> Steps(int i) =>
    [
        Product(502 + i, () => Pass("#5fa54a", i < 3 ? "sprout" : i < 7 ? "clover" : "oak", $"{i + 1}")),
        Product(512 + i, () => Pass("#5a78a8", i < 5 ? "peak" : "flag", $"{i + 1}")),
        Product(801 + i, () => Signs.New().Lay(Badges.League(i), 0, -7, .9f).Lay(Signs.Of("gift"), 26, 26, .46f)),
    ];

    static Sketch Signed(string wood, Sketch sign) => wood == "" ? sign : Chest(wood).Lay(sign, 0, 12, .56f);

    static Sketch Pair(string large, string small) => Signs.New().Lay(Signs.Of(large), -5, -5, .92f).Lay(Signs.Of(small), 24, 24, .54f);

    static readonly (float X, float Y, float Size)[] Heap =
        [(0, 0, .9f), (-22, 16, .54f), (22, 16, .54f), (0, -14, .6f), (-30, -6, .4f), (30, -6, .4f)];

    static Sketch Gems(int count)
    {
        var k = Signs.New();
        if (count == 1)
            return k.Lay(Gear.Gem("#4fb8ff"), 0, 0, .72f);
        foreach (var (x, y, size) in Heap[1..(count + 1)].OrderBy(gem => gem.Y))
            k.Lay(Gear.Gem("#4fb8ff"), x, y, size);
        return k;
    }

    /// <summary>Gems behind the upper edge of a container.</summary>
    static Sketch Heaped(int count, Func<Sketch> holder)
    {
        var k = Signs.New();
        for (var i = 0; i < count; i++)
        {
            var side = i % 3 - 1;
            k.Lay(Gear.Gem(side == 1 ? "#7fd0ff" : "#4fb8ff"), side * 22, -14 - i / 3 * 14 - (side == 0 ? 10 : 0), .42f, side * 14);
        }

        return k.Lay(holder());
    }

    static Sketch Purse() => Signs.New().Fill(Loop("-26,-8! 0,-4 26,-8! 42,20 30,43 -30,43 -42,20"), Leather("#b5633f"))
        .Fill(Box(-30, -13, 60, 11, 5), Cloth(Gold));

    static Sketch Kettle() => Signs.New().Fill(Loop("-36,-8! 36,-8! 42,16 26,38 -26,38 -42,16"), Metal("#6a6a80"))
        .Fill(Box(-41, -13, 82, 11, 5), Metal("#8a8aa0")).Fill(Box(-28, 36, 9, 9, 3), Metal("#6a6a80"))
        .Fill(Box(19, 36, 9, 9, 3), Metal("#6a6a80"));

    static Sketch Crate() => Signs.New().Fill(Block(4, "-42,-8 42,-8 38,42 -38,42"), Leather(Wood) with { Gloss = 0 })
        .Line(Curve("-40,14 40,14"), 2).Line(Curve("-39,28 39,28"), 2)
        .Fill(Box(-32, -8, 12, 50, 2), Metal(Gold)).Fill(Box(20, -8, 12, 50, 2), Metal(Gold)).Fill(Box(-46, -13, 92, 10, 4), Metal(Gold))
        .Fill(Block(3, "-9,-12 9,-12 9,8 0,14 -9,8"), Metal("#a9bccf"));

    static Sketch Cart() => Signs.New().Fill(Limb(30, 10, 4, 48, -4, 3), Leather(Wood))
        .Fill(Block(3, "-46,-10 42,-10 32,24 -38,24"), Leather(Wood) with { Gloss = 0 }).Line(Curve("-42,6 37,6"), 2)
        .Fill(Oval(-22, 28, 17), Leather("#7d4f34")).Fill(Oval(-22, 28, 6), Metal(Gold)).Fill(Oval(20, 28, 17), Leather("#7d4f34"))
        .Fill(Oval(20, 28, 6), Metal(Gold));

    static Sketch Basket(Hue cloth, params string[] signs)
    {
        var front = Signs.New().Fill(Block(5, "-42,2 42,2 33,42 -33,42"), Leather("#c98a4a") with { Gloss = 0 })
            .Line(Curve("-38,18 38,18"), 2).Line(Curve("-35,30 35,30"), 2).Line(Curve("-14,4 -11,42"), 2).Line(Curve("14,4 11,42"), 2)
            .Fill(Block(2, "-46,-4 46,-4 34,10! 23,4! 11,14! 0,4! -11,14! -23,4! -34,10!"), Cloth(cloth));
        return Signs.New().Fill(Curve("-36,2 -26,-44 26,-44 36,2").Stroke(6), Leather(Wood))
            .Lay(Signs.Of(signs[0]), -18, -10, .46f).Lay(Signs.Of(signs[1]), 16, -12, .5f).Lay(Signs.Of(signs[2]), 0, -4, .36f)
            .Put(front);
    }

    static Sketch Hamper(Hue cloth, string days) => Chest("#c08a52").Fill(Block(2, "-8,-42 8,-42 8,40 -8,40"), Cloth(cloth))
        .Fill(Oval(0, 12, 21), Cloth(White)).Flat(Letters.Write(days, 28, .47f).Move(0, 22), cloth.Deep);

    static Sketch Bed() => Signs.New().Fill(Box(-46, -34, 10, 74, 4), Leather(Wood)).Fill(Box(36, -10, 10, 50, 4), Leather(Wood))
        .Fill(Box(-40, 14, 80, 16, 4), Leather(Wood))
        .Fill(Oval(-22, -6, 17, 12), Cloth(White)).Fill(Loop("-38,16! -30,0 -4,-10 24,-8 38,4 38,18!"), Cloth("#8fb8e8"))
        .Lay(Signs.Of("feather"), 14, -24, .44f);

    static Sketch Chest(Hue wood) => Signs.New().Fill(Block(4, "-42,-8 42,-8 39,42 -39,42"), Leather(wood) with { Gloss = 0 })
        .Fill(Loop("-44,-6! -44,-24 -32,-41 0,-44 32,-41 44,-24 44,-6!"), Leather(wood.Light.Mix(wood, .5f)) with { Gloss = 0 })
        .Fill(Loop("-36,-39! -26,-43! -26,42! -36,42!"), Metal(Gold)).Fill(Loop("36,-39! 26,-43! 26,42! 36,42!"), Metal(Gold))
        .Fill(Box(-46, -11, 92, 9, 3), Metal(Gold));

    /// <summary>A pass: a card with a sign, and its number or, without one, three stars.</summary>
    static Sketch Pass(Hue hue, string sign, string number)
    {
        var k = Signs.New().Fill(Box(-34, -46, 68, 92, 9), Metal(Gold)).Fill(Box(-28, -40, 56, 80, 6), Flat(hue), false)
            .Mark(Oval(0, -8, 24), hue.Light.Fade(.8f), 10).Mark(Box(-40, 24, 80, 30), hue.Deep)
            .Lay(Signs.Of(sign), 0, -8, .56f);
        if (number != "")
            return k.Flat(Letters.Write(number, 20, .47f).Move(0, 39), White);
        return k.Fill(Star(5, 8, 4, 1).Move(-15, 32), Metal(Gold)).Fill(Star(5, 8, 4, 1).Move(0, 32), Metal(Gold))
            .Fill(Star(5, 8, 4, 1).Move(15, 32), Metal(Gold));
    }

    public static Sketch Mask() => Signs.New().Fill(Lock(-18, -14, -34, -46, 14), Cloth(Red)).Fill(Lock(0, -16, 0, -50, 14), Cloth(Gold))
        .Fill(Lock(18, -14, 34, -46, 14), Cloth("#45a3e8"))
        .Fill(Loop("-46,-14! -22,-20 0,-12 22,-20 46,-14! 44,12 24,26 8,14 0,10 -8,14 -24,26 -44,12"), Leather("#9a55d8"))
        .Flat(Oval(-21, 2, 11, 7), Sketch.Ink).Flat(Oval(21, 2, 11, 7), Sketch.Ink).Fill(Oval(0, -6, 5), Gem(Gold));

    /// <summary>The village green, decked with flags for the monsters' carnival.</summary>
    static Sketch Carnival()
    {
        var k = Fair.Square();
        Hue[] flags = [Red, Gold, "#6cc04a", "#45a3e8", "#f2789a"];
        for (var i = 0; i < 17; i++)
            k.Fill(Block(1, "-24,0! 24,0! 0,46!").Move(-432 + i * 54, -262 + 34 * MathF.Sin(i * MathF.PI / 16)), Cloth(flags[i % 5]));
        return k;
    }
}
