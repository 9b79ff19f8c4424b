using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Equipment from common to legendary: six shapes, each in four materials. The same drawing is the skin on the hero and the icon.</summary>
static class Equipment
{
    static readonly string[] Classes = ["Common", "Uncommon", "Magic", "Rare", "Epic", "Legendary"];

    /// <summary>Colours of metal, trim, grip and gem for each grade, from the lowest to the highest.</summary>
    static readonly Kit[] Materials =
    [
        new("#c9a373", "#8a5a34", "#6d4330", "#7fb069"), new("#d98a5b", "#8f5a3a", "#6d4330", "#f0d0a0"),
        new("#a3adb8", "#7d8793", "#5d4038", "#cfe0ea"), new("#b9b2a4", "#857c6e", "#5d4038", "#e8dcc0"),
        new("#a8c46a", "#5f8f4a", "#6d4330", "#f4e27a"), new("#5fa57c", "#3d7a58", "#5d4038", "#c8f0b0"),
        new("#8fd6c4", "#4d9d90", "#35565a", "#e8fff4"), new("#d2dde6", "#8aa0b0", "#4a5a6a", "#8fe0d0"),
        new("#7fa6cf", "#4b6fa0", "#34486a", "#bfe4ff"), new("#c6e9fa", "#6fb2dd", "#3a5a80", "#ffffff"),
        new("#dfe3f7", "#7f9ae0", "#45508a", "#ffd0e4"), new("#8bc1ff", "#3f6fd8", "#2c3f80", "#e0f6ff"),
        new("#f6b445", "#a8672a", "#6d3a24", "#fff0a8"), new("#e0693d", "#7b3325", "#4a2420", "#ffd23e"),
        new("#f9d05a", "#c0802a", "#74451f", "#ff7a50"), new("#ff8a3d", "#d63f32", "#6e2430", "#fff2a0"),
        new("#a48ad8", "#5d3f96", "#3a2860", "#f0c8ff"), new("#c79df5", "#e9c347", "#4c3380", "#fff6a0"),
        new("#7d74b8", "#d9dcff", "#33305c", "#8ff0ff"), new("#e7a6f0", "#7b62e0", "#49308a", "#c8fff4"),
        new("#ffe07a", "#f08a5a", "#8a4a34", "#ff6a7a"), new("#dcae62", "#7a4a2a", "#5a3320", "#8ff0e0"),
        new("#ffffff", "#ef8f7a", "#b85a5a", "#ffe27a"), new("#fff6c8", "#ffd23e", "#c98a2a", "#7fd8ff"),
    ];

    static readonly string[] Blades =
    [
        "-7,-10! -9,-62 0,-80! 9,-62 7,-10!",
        "-6,-10! -12,-42 -10,-62 0,-85! 10,-62 12,-42 6,-10!",
        "-7,-10! -13,-27 -7,-45 -12,-64 0,-90! 10,-66 7,-46 13,-28 7,-10!",
        "-8,-10! -12,-48 -17,-74! 2,-92! 13,-68 9,-40 8,-10!",
        "-7,-10! -10,-52 -19,-64! -9,-68 0,-94! 9,-68 19,-64! 10,-52 7,-10!",
        "-8,-10! -8,-28 -18,-40! -10,-45 -12,-70 0,-101! 12,-70 10,-45 18,-40! 8,-28 8,-10!",
    ];

    static readonly string[] Guards =
    [
        "-17,-15! 0,-12 17,-15! 17,-6! 0,-3 -17,-6!",
        "-21,-19! -8,-12 0,-14 8,-12 21,-19! 17,-5! 0,-2 -17,-5!",
        "-23,-11 -14,-17 0,-13 14,-17 23,-11 14,-3 0,-2 -14,-3",
        "-24,-24! -18,-12 0,-15 18,-12 24,-24! 24,-8! 0,-1 -24,-8!",
        "-27,-16! -16,-18! 0,-12 16,-18! 27,-16! 16,-3 0,-1 -16,-3",
        "-32,-26! -20,-22! -14,-13 0,-17 14,-13 20,-22! 32,-26! 22,-5 0,0 -22,-5",
    ];

    static readonly string[] Shields =
    [
        "0,-36 26,-26 36,0 26,26 0,36",
        "0,-44! 24,-30 35,0 20,28 0,46!",
        "0,-43 18,-39 37,-34! 38,-4 24,26 0,45!",
        "0,-40 32,-42! 35,0 31,34! 0,47",
        "0,-30 20,-46! 41,-36! 35,0 22,30 0,49!",
        "0,-48! 15,-33 46,-42! 39,-4 27,24 0,51!",
    ];

    public static IEnumerable<Piece> Skins() =>
    [
        .. Held.SelectMany(kind => Each(kind.Name)
            .Select(item => new Piece("Hero", $"{kind.Hand}/{item.Name}", () => kind.Draw(item.Kit, item.Class, item.Step)))),
        .. Each("Armor").SelectMany(item => Hero.Suited(item.Name, SuitOf(item.Kit, item.Class))),
    ];

    public static IEnumerable<Piece> Icons() =>
    [
        .. Held.SelectMany(kind => Each(kind.Name)
            .Select(item => new Piece("UI_Equipment", item.Name, () => Gear.Held(kind.Draw(item.Kit, item.Class, item.Step), kind.Lean)))),
        .. Each("Armor").Select(item => new Piece("UI_Equipment", item.Name, () => ArmourIcon(item.Kit, item.Class))),
        .. Hero.Icons().Select(icon => new Piece("UI_Equipment", icon.Name, icon.Draw)),
    ];

    static readonly (string Hand, string Name, float Lean, Func<Kit, int, int, Sketch> Draw)[] Held =
    [
        ("RIGHTHAND", "Sword_OneHand", 45, Sword), ("RIGHTHAND", "Sword_TwoHand", -45, Greatsword),
        ("LEFTHAND", "Dagger", 45, Dagger), ("LEFTHAND", "Shield", 0, Shield),
    ];

    static IEnumerable<(string Name, Kit Kit, int Class, int Step)> Each(string kind) => Materials.Select((kit, i) =>
        ($"{kind}_{Classes[i / 4]}{i % 4 + 1}", kit, i / 4, i % 4));

    static Sketch Blade(Kit k, int shape, int step)
    {
        var edge = Loop(Blades[shape]);
        var blade = new Sketch()
            .Fill(edge, Finish.Metal(k.Metal) with { Mirror = false, Shadow = 0 })
            .Mark(Block(0, "0,-110! 24,-110! 24,0! 0,0!"), k.Metal.Shade.Fade(.75f));
        for (var notch = 0; notch < step; notch++)
            blade.Mark(Oval(0, -30 - notch * 13, 2.6f), k.Gem);
        return blade;
    }

    static Sketch Hilt(Kit k, int shape, float grip) => new Sketch()
        .Fill(Box(-4, -5, 8, grip, 3), Finish.Leather(k.Grip))
        .Fill(Loop(Guards[shape]), Finish.Metal(k.Trim))
        .Fill(Oval(0, grip - 3, 6), Finish.Metal(k.Trim))
        .Fill(Oval(0, -10, 3.6f + shape * .3f), Finish.Gem(k.Gem));

    static Sketch Sword(Kit k, int shape, int step) => new Sketch().Put(Blade(k, shape, step)).Put(Hilt(k, shape, 17))
        .Put(Glints(k, shape, 9, -70));

    /// <summary>Broad, with a groove down the middle and room for both hands.</summary>
    static Sketch Greatsword(Kit k, int shape, int step)
    {
        var sword = new Sketch().Put(Blade(k, shape, 0), SKMatrix.CreateScale(1.5f, 1.38f))
            .Flat(Brush("0,-24 0,-60 0,-92", 5, 4, 1), k.Metal.Deep.Fade(.7f))
            .Fill(Box(-5, -8, 10, 50, 3), Finish.Leather(k.Grip));
        for (var wrap = 0; wrap <= step; wrap++)
            sword.Fill(Box(-6.5f, 5 + wrap * 8, 13, 4, 1.5f), Finish.Metal(k.Trim));
        return sword.Fill(Loop(Guards[shape]).Size(1.12f, 1.05f), Finish.Metal(k.Trim))
            .Fill(Block(2, "0,32 10,42 0,52 -10,42"), Finish.Metal(k.Trim))
            .Fill(Oval(0, -12, 5.5f + shape * .4f), Finish.Gem(k.Gem)).Put(Glints(k, shape, 17, -76));
    }

    /// <summary>Sparks for the two best classes.</summary>
    static Sketch Glints(Kit k, int shape, float x, float y)
    {
        var sparks = new Sketch();
        for (var i = 3; i < shape; i++)
        {
            var at = (X: i == 3 ? x : -x * 1.1f, Y: i == 3 ? y : y * .55f);
            sparks.Flat(Star(4, 13, 2).Move(at.X, at.Y), k.Gem.Light.Fade(.7f), 2).Flat(Star(4, 10, 2).Move(at.X, at.Y), k.Gem.Glint);
        }
        return sparks;
    }

    static Sketch Dagger(Kit k, int shape, int step) => new Sketch()
        .Put(Blade(k, shape, Math.Min(step, 1)), SKMatrix.CreateScale(.95f, .62f)).Put(Hilt(k, shape, 15), SKMatrix.CreateScale(.8f, .9f));

    static Sketch Shield(Kit k, int shape, int step)
    {
        var plate = Twin(Shields[shape]);
        var shield = new Sketch()
            .Fill(plate, Finish.Metal(k.Trim))
            .Fill(plate.Size(.8f), shape == 0 ? Finish.Leather(k.Metal) : Finish.Metal(k.Metal) with { Mirror = false })
            .Mark(Box(0, -60, 60, 120), k.Metal.Shade.Fade(.45f));
        if (shape == 0 && step == 0)
            return shield.Fill(Oval(0, 0, 9), Finish.Metal(k.Trim));
        return shield.Fill(Star(3 + step + shape / 2, 18 + shape, 8 + shape * .5f, 2), Finish.Metal(k.Trim))
            .Fill(Oval(0, 0, 4.5f), Finish.Gem(k.Gem)).Put(Glints(k, shape, 24, -24));
    }

    static Suit SuitOf(Kit k, int shape) => new(
        shape == 0 ? Finish.Leather(k.Metal) : Finish.Metal(k.Metal), Finish.Metal(k.Trim),
        shape < 2 ? Finish.Cloth(k.Grip.Light) : Finish.Metal(k.Metal), Finish.Leather(k.Grip), Plates: shape >= 1)
    {
        Cape = shape >= 3 ? Finish.Cloth(shape == 5 ? k.Gem : k.Trim) : null,
        Gem = shape >= 2 ? (Hue?)k.Gem : null,
    };

    static Sketch ArmourIcon(Kit k, int shape)
    {
        var icon = new Sketch();
        if (shape >= 3)
            icon.Fill(Twin("0,-34 24,-36 40,-10 44,40! 20,46 0,42"), Finish.Cloth(shape == 5 ? k.Gem : k.Trim));
        if (shape >= 4)
            foreach (var side in new[] { -1, 1 })
                icon.Fill(Lock(side * 34, -28, side * 46, -54, 16, side * -3), Finish.Metal(k.Trim))
                    .Fill(Lock(side * 24, -32, side * 27, -56, 13, side * -2), Finish.Metal(k.Trim));
        icon.Put(Gear.Armour(new(k.Metal, k.Trim, k.Grip, k.Gem)));
        if (shape == 5)
            icon.Fill(Star(8, 16, 9, 1).Move(0, -10), Finish.Metal(k.Trim)).Fill(Oval(0, -10, 7), Finish.Gem(k.Gem));
        return icon.Put(Glints(k, shape, 25, 2));
    }
}
