using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The colours of a piece of equipment. Better grades reuse the drawing with another kit.</summary>
sealed record Kit(Hue Metal, Hue Trim, Hue Grip, Hue Gem);

/// <summary>Weapons, held at 0,0 and pointing up, and icons, filling a box of 100 units round 0,0.</summary>
static class Gear
{
    static readonly Hue White = "#fffaf0", Gold = "#f4b93a", Wood = "#a2683c", Hide = "#7d4f34", Paper = "#f3e2b8", Red = "#d8453e";

    public static readonly Kit Iron = new("#a9bccf", Gold, Hide, "#4cc9e8");

    static Finish Plain(Hue metal) => Finish.Metal(metal) with { Mirror = false, Shadow = 0 };

    public static Sketch Sword(Kit k) => new Sketch()
        .Fill(Block(2, "-7,-10 -9,-62 0,-80! 9,-62 7,-10"), Plain(k.Metal))
        .Mark(Block(0, "0,-90! 20,-90! 20,0! 0,0!"), k.Metal.Shade.Fade(.8f))
        .Fill(Loop("-19,-17! 0,-11 19,-17! 18,-6! 0,-3 -18,-6!"), Finish.Metal(k.Trim))
        .Fill(Box(-4, -5, 8, 17, 3), Finish.Leather(k.Grip))
        .Fill(Oval(0, 14, 6), Finish.Metal(k.Trim))
        .Fill(Oval(0, -11, 4.5f), Finish.Gem(k.Gem));

    public static Sketch Dagger(Kit k) => new Sketch()
        .Fill(Loop("-7,-8! -9,-30 -2,-58! 9,-34 7,-8!"), Plain(k.Metal))
        .Mark(Loop("-1,0! -1,-58! 20,-40 20,0!"), k.Metal.Shade.Fade(.8f))
        .Fill(Brush("-16,-14 0,-8 16,-2", 5, 9, 5), Finish.Metal(k.Trim))
        .Fill(Box(-4, -3, 8, 20, 3), Finish.Leather(k.Grip)).Fill(Oval(0, 18, 6), Finish.Metal(k.Trim));

    public static Sketch Axe(Kit k) => new Sketch()
        .Fill(Box(-4, -78, 8, 98, 3), Finish.Leather(Wood))
        .Fill(Loop("-2,-70! 14,-76 30,-88! 38,-62 30,-34! 14,-46 -2,-50!"), Finish.Metal(k.Metal))
        .Mark(Loop("28,-96! 33,-62 28,-28! 60,-28! 60,-96!"), k.Metal.Glint.Fade(.85f))
        .Fill(Block(2, "-8,-73 8,-73 8,-47 -8,-47"), Finish.Metal(k.Trim));

    public static Sketch Hammer(Kit k) => new Sketch()
        .Fill(Box(-4.5f, -62, 9, 82, 3), Finish.Leather(Wood))
        .Fill(Block(5, "-30,-82 30,-82 30,-48 -30,-48"), Finish.Metal(k.Metal))
        .Fill(Block(3, "-36,-86 -22,-86 -22,-44 -36,-44"), Finish.Metal(k.Trim))
        .Fill(Block(3, "36,-86 22,-86 22,-44 36,-44"), Finish.Metal(k.Trim))
        .Fill(Oval(0, -65, 8), Finish.Gem(k.Gem));

    public static Sketch Bow(Kit k) => new Sketch()
        .Line(Curve("-14,-54 -14,54"), 1.8f, "#f5ead2")
        .Fill(Brush("-16,-58 6,-44 13,-16 7,0 13,16 6,44 -16,58", 3, 10, 3), Finish.Leather(Wood))
        .Fill(Box(1, -9, 11, 18, 3), Finish.Leather(Red))
        .Fill(Block(2, "-4,-51 8,-41 13,-28 4,-32"), Finish.Metal(k.Trim))
        .Fill(Block(2, "-4,51 8,41 13,28 4,32"), Finish.Metal(k.Trim));

    public static Sketch Staff(Kit k) => new Sketch()
        .Fill(Brush("0,46 2,10 -2,-30 0,-62", 7, 9, 8), Finish.Leather(Wood))
        .Fill(Brush("-2,-54 -20,-68 -16,-94 6,-100", 8, 10, 2), Finish.Leather(Wood))
        .Fill(Brush("0,-54 18,-60 22,-74", 6, 7, 2), Finish.Leather(Wood))
        .Fill(Oval(3, -78, 12), Finish.Gem(k.Gem))
        .Fill(Block(2, "-7,-58 7,-58 7,-49 -7,-49"), Finish.Metal(k.Trim));

    /// <summary>Turns a picture by <paramref name="lean"/> degrees and scales it to fill an icon.</summary>
    public static Sketch Held(Sketch thing, float lean)
    {
        var box = new Sketch().Put(thing, SKMatrix.CreateRotationDegrees(lean)).Bounds;
        var size = 98 / Math.Max(box.Width, box.Height);
        var turned = SKMatrix.CreateRotationDegrees(lean).PostConcat(SKMatrix.CreateTranslation(-box.MidX, -box.MidY));
        return new Sketch().Put(thing, turned.PostConcat(SKMatrix.CreateScale(size, size)));
    }

    public static IEnumerable<(string Name, Func<Kit, Sketch> Draw)> Icons =>
    [
        ("sword", k => Held(Sword(k), 45)), ("axe", k => Held(Axe(k), 30)), ("bow", k => Held(Bow(k), 35)), ("staff", k => Held(Staff(k), 40)),
        ("dagger", k => Held(Dagger(k), 45)), ("hammer", k => Held(Hammer(k), 38)), ("shield", Shield), ("helmet", Helmet),
        ("armour", Armour), ("gloves", Glove), ("boots", Boots), ("ring", RingIcon),
        ("amulet", Amulet), ("potion", k => Potion(k.Gem)), ("scroll", _ => Scroll()), ("book", Book),
        ("gem", k => Gem(k.Gem)), ("coin", _ => Coin()), ("key", Key), ("chest", Chest),
        ("heart", _ => Heart()), ("crown", Crown), ("egg", k => Egg(k.Gem)), ("feather", k => Feather(k.Gem)),
    ];

    public static Sketch Shield(Kit k)
    {
        var plate = Twin("0,-43 18,-39 37,-34! 38,-4 24,26 0,44!");
        return new Sketch()
            .Fill(plate, Finish.Metal(k.Trim)).Fill(plate.Size(.78f), Finish.Leather(k.Gem) with { Gloss = .5f })
            .Mark(Box(0, -60, 60, 120), k.Gem.Shade.Fade(.6f))
            .Fill(Star(4, 20, 8, 2), Finish.Metal(k.Metal));
    }

    static Sketch Helmet(Kit k) => new Sketch()
        .Fill(Brush("0,-30 -8,-52 -34,-46", 8, 17, 3), Finish.Cloth(Red))
        .Fill(Twin("0,-38 24,-30 36,-6 36,32! 24,40 14,36! 10,12! 0,8"), Finish.Metal(k.Metal))
        .Flat(Twin("0,10! 11,11! 30,6! 28,14! 14,20! 12,36! 0,40!"), Sketch.Ink)
        .Fill(Twin("0,-1! 18,-1 37,-8! 37,3! 18,10 5,11! 4,30! 0,33!"), Finish.Metal(k.Trim))
        .Fill(Oval(0, -8, 7), Finish.Gem(k.Gem));

    public static Sketch Armour(Kit k) => new Sketch()
        .Fill(Twin("0,-26 12,-34! 30,-36 34,-10 30,10 33,36! 16,42 0,44"), Finish.Metal(k.Metal))
        .Line(Curve("0,-24 0,14"), 2.2f).Line(Curve("-28,4 -12,12 0,8 12,12 28,4"), 2.2f)
        .Fill(Twin("0,16! 32,13! 33,24! 0,28!"), Finish.Leather(k.Grip))
        .Fill(Block(3, "-8,13 8,13 8,30 -8,30"), Finish.Metal(k.Trim))
        .Fill(Loop("-22,-40! -42,-34 -48,-12! -36,-8 -24,-14!"), Finish.Metal(k.Trim))
        .Fill(Loop("22,-40! 42,-34 48,-12! 36,-8 24,-14!"), Finish.Metal(k.Trim))
        .Fill(Oval(0, -10, 7), Finish.Gem(k.Gem));

    static Sketch Glove(Kit k) => new Sketch()
        .Fill(Loop("-18,2! -26,40! 0,46 26,40! 20,2!"), Finish.Metal(k.Metal))
        .Fill(Limb(-20, -4, 8, -30, -18, 7), Finish.Leather(k.Grip))
        .Fill(Loop("-20,6 -23,-16 -16,-28 4,-32 24,-26 28,-8 20,8 0,11"), Finish.Leather(k.Grip))
        .Fill(Limb(-12, -22, 7, -12, -38, 6.5f), Finish.Leather(k.Grip))
        .Fill(Limb(3, -24, 7, 3, -42, 6.5f), Finish.Leather(k.Grip))
        .Fill(Limb(18, -20, 7, 19, -36, 6.5f), Finish.Leather(k.Grip))
        .Fill(Block(4, "-17,-22 24,-22 22,0 -15,0"), Finish.Metal(k.Metal))
        .Fill(Twin("0,8! 24,4! 27,15! 0,20!"), Finish.Metal(k.Trim)).Fill(Oval(2, -11, 6), Finish.Gem(k.Gem));

    static Sketch Boots(Kit k)
    {
        Sketch Boot() => new Sketch()
            .Fill(Loop("-15,-36! 12,-36! 11,-4 20,8 36,14 39,30! -16,30! -13,4"), Finish.Leather(k.Grip))
            .Fill(Loop("17,5! 36,13 39,30! 20,30 14,18"), Finish.Metal(k.Metal))
            .Fill(Block(2, "-18,28 40,28 40,36 -18,36"), Finish.Leather("#5d4038"))
            .Fill(Loop("-19,-42! -2,-38 16,-42! 16,-28! -2,-24 -18,-28!"), Finish.Metal(k.Trim));
        return new Sketch().Put(Boot(), -2, -6).Put(Boot(), -18, 8);
    }

    static Sketch Jewel(Hue hue, float size)
    {
        var stone = Block(1.5f, "-11,-13 11,-13 18,-3 0,17 -18,-3").Size(size);
        return new Sketch().Fill(stone, Finish.Gem(hue) with { Gloss = 0, Inner = 0 })
            .Mark(Block(0, "-20,-3! -7,-3! 0,18! -20,18!").Size(size), hue.Mix(hue.Shade, .5f))
            .Mark(Block(0, "7,-3! 20,-3! 20,18! 0,18!").Size(size), hue.Shade)
            .Mark(Block(0, "-7,-3! 7,-3! 0,17!").Size(size), hue.Light)
            .Mark(Block(0, "-11,-13! 0,-13! -7,-3! -18,-3!").Size(size), hue.Glint)
            .Mark(Block(0, "0,-13! 7,-3! -7,-3!").Size(size), hue.Light.Mix(hue.Glint, .5f));
    }

    static Sketch RingIcon(Kit k) => new Sketch()
        .Fill(Ring(0, 14, 29, 18), Finish.Metal(k.Trim))
        .Fill(Block(3, "-13,-18 13,-18 9,-6 -9,-6"), Finish.Metal(k.Trim)).Put(Jewel(k.Gem, 1.25f), 0, -25);

    static Sketch Amulet(Kit k) => new Sketch()
        .Fill(Curve("-30,-42 -26,-14 0,6 26,-14 30,-42").Stroke(6), Finish.Metal(k.Trim))
        .Fill(Oval(0, 18, 23), Finish.Metal(k.Trim)).Fill(Oval(0, 18, 15), Finish.Gem(k.Gem))
        .Fill(Oval(0, -5, 5), Finish.Metal(k.Trim));

    public static Sketch Potion(Hue liquid)
    {
        Hue glass = "#d6ecf2";
        return new Sketch()
            .Fill(Box(-9, -44, 18, 16, 4), Finish.Leather(Wood))
            .Fill(Loop("-10,-30! 10,-30! 10,-14 32,6 32,30 16,42 -16,42 -32,30 -32,6 -10,-14"), Finish.Flat(glass))
            .Mark(Loop("-60,6! -16,9 16,3 60,6! 60,60! -60,60!"), liquid)
            .Mark(Loop("-60,22! 0,30 60,16! 60,60! -60,60!"), liquid.Shade.Fade(.7f), 2)
            .Mark(Oval(0, 6, 30, 4.5f), liquid.Light)
            .Mark(Oval(10, 22, 4.5f), liquid.Light).Mark(Oval(-2, 31, 3), liquid.Light)
            .Mark(Oval(14, 12, 2.4f), liquid.Light)
            .Mark(Brush("-26,26 -26,8 -8,-10", 1, 6.5f, 1), White.Fade(.85f))
            .Fill(Block(3, "-14,-32 14,-32 14,-24 -14,-24"), Finish.Metal(Gold));
    }

    static Sketch Scroll() => new Sketch()
        .Fill(Loop("-26,-30! 28,-30! 24,0 28,32! -26,32! -22,0"), Finish.Cloth(Paper))
        .Line(Curve("-14,-14 0,-16 14,-14"), 2.4f, "#a5835a").Line(Curve("-14,-4 0,-6 16,-4"), 2.4f, "#a5835a")
        .Line(Curve("-14,6 -4,4 6,6"), 2.4f, "#a5835a")
        .Fill(Box(-34, -42, 68, 15, 7), Finish.Cloth(Paper)).Fill(Oval(34, -34, 6, 7.5f), Finish.Leather(Wood))
        .Fill(Oval(-34, -34, 6, 7.5f), Finish.Leather(Wood))
        .Fill(Box(-34, 27, 68, 15, 7), Finish.Cloth(Paper)).Fill(Oval(34, 35, 6, 7.5f), Finish.Leather(Wood))
        .Fill(Oval(-34, 35, 6, 7.5f), Finish.Leather(Wood))
        .Fill(Star(9, 12, 9.5f, 2).Move(14, 18), Finish.Leather(Red))
        .Mark(Star(5, 6, 3, .5f).Move(14, 18), ((Hue)Red).Light);

    static Sketch Book(Kit k) => new Sketch()
        .Fill(Block(4, "-30,-36 34,-36 34,42 -30,42"), Finish.Leather(k.Gem.Shade))
        .Fill(Block(2, "-26,30 32,30 32,39 -26,39"), Finish.Cloth(Paper)).Line(Curve("-24,34 30,34"), 1.2f, "#c9a877")
        .Fill(Block(4, "-32,-42 32,-42 32,31 -32,31"), Finish.Leather(k.Gem) with { Shadow = .08f })
        .Mark(Box(-40, -50, 20, 100), k.Gem.Shade.Fade(.7f))
        .Fill(Block(1, "18,-42 32,-42 32,-28!"), Finish.Metal(k.Trim))
        .Fill(Block(1, "18,31 32,31 32,17!"), Finish.Metal(k.Trim))
        .Fill(Star(5, 16, 8, 2).Move(6, -6), Finish.Metal(k.Trim));

    public static Sketch Gem(Hue hue) => Jewel(hue, 2.35f);

    public static Sketch Coin() => new Sketch()
        .Fill(Oval(3, 3, 38), Finish.Metal(((Hue)Gold).Shade)).Fill(Oval(-1, -1, 38), Finish.Metal(Gold))
        .Fill(Oval(-1, -1, 28), Finish.Metal(Gold) with { Mirror = false, Gloss = 0 })
        .Fill(Star(5, 19, 9, 2.5f).Move(-1, 0), Finish.Metal(Gold) with { Mirror = false });

    static Sketch Key(Kit k)
    {
        var bow = All(Oval(-13, -30, 14), Oval(13, -30, 14), Oval(0, -44, 14))
            .Less(Oval(-13, -30, 5.5f)).Less(Oval(13, -30, 5.5f)).Less(Oval(0, -44, 5.5f));
        return Held(new Sketch()
            .Fill(Block(2, "2,18 18,18 18,26 12,26 12,32 18,32 18,40 2,40"), Finish.Metal(k.Trim))
            .Fill(Box(-5, -20, 10, 64, 4), Finish.Metal(k.Trim))
            .Fill(bow, Finish.Metal(k.Trim))
            .Fill(Box(-9, -20, 18, 8, 3), Finish.Metal(k.Trim)).Fill(Oval(0, -34, 6), Finish.Gem(k.Gem)), 40);
    }

    public static Sketch Chest(Kit k) => new Sketch()
        .Fill(Block(4, "-40,-6 40,-6 37,36 -37,36"), Finish.Leather(Wood) with { Gloss = 0 })
        .Line(Curve("-37,8 37,8"), 2).Line(Curve("-36,22 36,22"), 2)
        .Fill(Loop("-42,-4! -42,-20 -30,-36 0,-39 30,-36 42,-20 42,-4!"), Finish.Leather(Wood) with { Gloss = 0 })
        .Line(Curve("-39,-20 0,-23 39,-20"), 2)
        .Fill(Loop("-32,-37! -20,-40! -20,37! -32,37!"), Finish.Metal(k.Trim))
        .Fill(Loop("32,-37! 20,-40! 20,37! 32,37!"), Finish.Metal(k.Trim))
        .Fill(Box(-44, -8, 88, 9, 3), Finish.Metal(k.Trim))
        .Fill(Block(4, "-11,-12 11,-12 11,9 0,15 -11,9"), Finish.Metal(k.Metal)).Mark(Oval(0, -3, 3.6f), Sketch.Ink)
        .Mark(Block(0, "-1.6,-2! 1.6,-2! 3,7! -3,7!"), Sketch.Ink);

    public static Sketch Heart() => new Sketch()
        .Fill(Twin("0,-22! 14,-38 36,-32 42,-10 30,14 0,42!"), Finish.Gel("#e8434f") with { Inner = .35f })
        .Mark(Oval(-20, -18, 8, 6).Turn(-35, -20, -18), White.Fade(.85f));

    static Sketch Crown(Kit k) => new Sketch()
        .Fill(Loop("-34,30! -42,-18! -20,0! 0,-38! 20,0! 42,-18! 34,30! 0,37"), Finish.Metal(k.Trim))
        .Fill(Loop("-36,18! 0,25 36,18! 35,33! 0,40 -35,33!"), Finish.Metal(k.Trim))
        .Fill(Oval(0, 30, 6), Finish.Gem(k.Gem))
        .Fill(Oval(-22, 27, 4.5f), Finish.Gem(Red)).Fill(Oval(22, 27, 4.5f), Finish.Gem(Red))
        .Fill(Oval(0, -38, 6), Finish.Gem(Red))
        .Fill(Oval(-42, -19, 5), Finish.Gem(k.Gem)).Fill(Oval(42, -19, 5), Finish.Gem(k.Gem));

    static Sketch Egg(Hue spots) => new Sketch()
        .Fill(Twin("0,-44 20,-30 33,4 24,32 0,42"), Finish.Skin(Paper) with { Gloss = .7f })
        .Mark(Oval(-16, 6, 9, 11), spots).Mark(Oval(14, -14, 8, 10), spots).Mark(Oval(18, 22, 10, 9), spots)
        .Mark(Oval(-6, -30, 5, 6), spots).Mark(Oval(-8, 34, 8, 6), spots)
        .Mark(Loop("30,-30! 28,10 0,36 -20,34 0,60! 60,60! 60,-30!"), ((Hue)"#8a5a7a").Fade(.28f), 4);

    static Sketch Feather(Hue hue) => Held(new Sketch()
        .Fill(Loop("0,46! -6,34 -18,26! -16,18! -24,10! -20,0! -24,-16 -10,-42 4,-56! 16,-36 20,-10! 14,-4! 18,8 12,24 4,34"), Finish.Cloth(hue))
        .Mark(Brush("2,-44 -2,0 0,50", .5f, 3.4f, 3), hue.Light.Mix(White, .5f))
        .Line(Brush("0,28 0,44 3,58", 2, 4, 2), .8f)
        .Fill(Brush("0,36 1,46 3,58", 4, 5, 3), Finish.Cloth(Paper)), 35);

    /// <summary>The six grades, from plain to best.</summary>
    public static readonly (string Name, Hue Hue)[] Grades =
    [
        ("common", "#8b94ad"), ("uncommon", "#5fb54a"), ("magic", "#3f8fe0"), ("rare", "#f2942e"), ("epic", "#8f55e0"), ("legendary", "#f7d32e"),
    ];

    /// <summary>The background tile of an icon, 120 units wide, with more ornaments for higher grades.</summary>
    public static Sketch Tile(int grade)
    {
        var hue = Grades[grade].Hue;
        var field = Box(-50, -50, 100, 100, 13);
        var k = new Sketch()
            .Fill(Box(-57, -57, 114, 114, 19), Finish.Metal(grade == 5 ? Gold : hue) with { Gloss = 0 })
            .Fill(field, Finish.Flat(hue.Deep.Mix(hue.Shade, .35f)), contact: false)
            .Mark(Oval(0, 0, 48), hue.Mix(hue.Shade, .35f), 14);
        if (grade >= 2)
            for (var i = 0; i < 12; i++)
                k.Mark(Block(0, "-5,0! 5,0! 20,-90! -20,-90!").Turn(i * 30 + 8), hue.Light.Fade(.05f + .035f * grade));
        k.Mark(Box(-50, -50, 100, 5), Sketch.Ink.Fade(.35f), 2.5f).Mark(Oval(0, 62, 60, 16), hue.Light.Fade(.35f), 6);
        if (grade >= 3)
            foreach (var (x, y) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
                k.Fill(Block(2, "-8,0 0,-8 8,0 0,8").Move(x * 50, y * 50),
                    grade >= 4 ? Finish.Gem(grade == 5 ? Red : "#ffe27a") : Finish.Metal(hue.Light));
        return k;
    }
}
