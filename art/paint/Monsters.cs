using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The colours and the hat that tell the variants of a family apart.</summary>
sealed record Look(Hue Main, Hue Second, Hue Accent, string Trait = "");

static class Monsters
{
    static readonly Hue Dark = Sketch.Ink, White = "#fffaf0", Bone = "#f0e6cf", Tongue = "#e8607a";

    /// <summary>Paints the pictures of each family in a given look, by the slots of its rig.</summary>
    public static readonly Dictionary<string, Func<Look, IEnumerable<(string Slot, Sketch Picture)>>> Families = new()
    {
        ["slime"] = Slime,
        ["bat"] = Bat,
        ["golem"] = Golem,
        ["skeleton"] = Skeleton,
        ["dragon"] = Dragon,
        ["wolf"] = Wilds.Wolf,
        ["plant"] = Wilds.Plant,
        ["ghost"] = Wilds.Ghost,
        ["beetle"] = Wilds.Beetle,
        ["imp"] = Wilds.Imp,
        ["dove"] = static look => Wilds.Dove(look, .7f),
    };

    /// <summary>The looks of the six variants that every family has: sprout, puddle, rosy, golden, dusk and cinder.</summary>
    static readonly Look[] Kinds =
    [
        new("#74bf4a", "#cfe07a", "#f2a03a", "sprout"), new("#4aa6e6", "#a8e0f4", "#4a6ff0"), new("#ee7fa6", "#ffc4d4", "#a04ad0", "horns"),
        new("#f2b632", "#f7d98a", "#e8503a", "crown"), new("#7d5ac4", "#c48ae0", "#6affd8"), new("#4a4450", "#b0403a", "#ff4a3a", "flames"),
    ];

    /// <summary>The named bosses, three of each family.</summary>
    static readonly (string Name, Look Look)[] Bosses =
    [
        ("slime_boss_1", new("#9ccf5a", "#4b8f3a", "#c4672f", "straw")), ("slime_boss_2", new("#f08c2a", "#a8481a", "#8a4ad0", "tiara")),
        ("slime_boss_3", new("#3f3a48", "#2a2430", "#e0485a", "tophat")),
        ("bat_boss_1", new("#8a2f62", "#d06a9a", "#ffcf3f", "tophat")), ("bat_boss_2", new("#9d9aac", "#c9c2d4", "#7fc0ff", "veil")),
        ("bat_boss_3", new("#c0382f", "#f08a3a", "#ffe05a", "flames")),
        ("golem_boss_1", new("#d9ae55", "#7a7a8a", "#ffe27a", "tiara")), ("golem_boss_2", new("#8d9a80", "#7a7a8a", "#e8434f", "wreath")),
        ("golem_boss_3", new("#574048", "#7a7a8a", "#ff7a2a", "flames")),
        ("skeleton_boss_1", new("#f4ead4", "#3f6fb0", "#e0485a", "helm")), ("skeleton_boss_2", new("#c9dcd0", "#2f6a6a", "#3f8a86", "hood")),
        ("skeleton_boss_3", new("#e8d4b8", "#b8322f", "#8a2f3a", "fur")),
        ("dragon_boss_1", new("#e0a032", "#fbe08a", "#8a4a2a", "wreath")), ("dragon_boss_2", new("#8fc8ea", "#e4f6ff", "#5a8ff0", "ice")),
        ("dragon_boss_3", new("#8a2f34", "#f07a3a", "#ffb13a", "flames")), ("dragon_boss_raid", new("#3a3446", "#6a4a90", "#b06aff", "bell")),
        ("wolf_boss_1", new("#8d8f9c", "#e4e0dc", "#e0a03a", "wreath")), ("wolf_boss_2", new("#5a78b8", "#dfe8fb", "#ffe27a", "ice")),
        ("wolf_boss_3", new("#5a5258", "#d8683a", "#ffb13a", "flames")),
        ("plant_boss_1", new("#8a4a9a", "#5f9f4a", "#c23a6a", "wreath")), ("plant_boss_2", new("#c9583a", "#f2c04a", "#4a9a5a", "tiara")),
        ("plant_boss_3", new("#39408a", "#f0ecff", "#8ad8ff")),
        ("ghost_boss_1", new("#f2dc9a", "#c9a040", "#f0a02a", "tophat")), ("ghost_boss_2", new("#c4dcea", "#8fb8d0", "#6ab0ff", "veil")),
        ("ghost_boss_3", new("#a8a4b4", "#7a7488", "#6d6880", "hood")),
        ("beetle_boss_1", new("#cf7a44", "#f0b080", "#5ac8b0", "kettle")), ("beetle_boss_2", new("#6f7f96", "#b0c0d0", "#e0483a", "helm")),
        ("beetle_boss_3", new("#2fa878", "#a8f0c0", "#f2c03a", "veil")),
        ("imp_boss_1", new("#d8703a", "#6a4a9a", "#ffe05a", "tiara")), ("imp_boss_2", new("#e0483a", "#f7a83a", "#ffd23e", "flames")),
        ("imp_boss_3", new("#8f8aa0", "#4a4458", "#c8f0ff", "tophat")),
        ("imp_fair", new("#3fa89a", "#d8483f", "#ffe27a", "mask")), ("dove_boss_1", new("#a5a2b2", "#77738a", "#e0707a")),
    ];

    /// <summary>Every monster: its name, its family and its look.</summary>
    public static readonly (string Name, string Family, Look Look)[] Variants =
    [
        .. Families.Keys.Where(family => family != "dove")
            .SelectMany(family => Kinds.Select((kind, i) => ($"{family}_{i + 1}", family, Suited(family, kind)))),
        .. Bosses.Select(boss => (boss.Name, boss.Name[..boss.Name.IndexOf('_')], boss.Look)),
    ];

    /// <summary>Golems, skeletons and ghosts take only a tint of the variant's colour.</summary>
    static Look Suited(string family, Look kind) => family switch
    {
        "golem" => kind with { Main = kind.Main.Mix("#8f8fa0", .35f) },
        "skeleton" => kind with { Main = Bone.Mix(kind.Main, kind.Trait == "flames" ? .7f : .2f), Second = kind.Main.Mix(kind.Main.Shade, .5f) },
        "ghost" => kind with { Main = kind.Main.Mix(White, kind.Trait == "flames" ? .1f : .35f) },
        _ => kind,
    };

    /// <summary>A round, bright eye with a heavy lid; <paramref name="anger"/> tilts the lid.</summary>
    public static Sketch Eye(float size, Hue iris, float anger = 0, bool slit = false)
    {
        var k = new Sketch { Outline = 1.6f }
            .Fill(Oval(0, 0, size, size * 1.12f), Finish.Flat(White), contact: false)
            .Mark(Oval(-size * .22f, size * .1f, size * .68f, size * .82f), iris)
            .Mark(Oval(-size * .22f, size * .45f, size * .42f, size * .34f), iris.Light)
            .Mark(Oval(-size * .26f, size * .08f, size * (slit ? .17f : .36f), size * (slit ? .66f : .46f)), Dark)
            .Mark(Oval(-size * .5f, -size * .3f, size * .24f), White);
        if (anger == 0)
            return k;

        var (left, right) = (-size * (.8f - anger * .5f), -size * (.8f + anger * .5f));
        var lid = FormattableString.Invariant($"{-size * 1.15f},{left} 0,{-size * 1.05f} {size * 1.15f},{right}");
        var brow = Brush(lid, 1, size * .5f, 1);
        return k.Line(brow, size * .16f, Dark).Flat(brow, Dark);
    }

    public static Sketch Fang(float x, float y, float size) => new Sketch { Outline = 1.4f }
        .Fill(Loop($"{-size / 2},0! {size / 2},0! {size * .1f},{size * 1.5f}!").Move(x, y), Finish.Flat(White), contact: false);

    static IEnumerable<(string, Sketch)> Slime(Look l)
    {
        yield return ("body", new Sketch()
            .Fill(Loop("0,-80 32,-73 52,-50 60,-20 53,1 28,-1 8,5 -14,0 -34,5 -55,1 -61,-20 -52,-50 -32,-73"), Finish.Gel(l.Main))
            .Mark(Oval(26, -26, 7), l.Main.Light.Fade(.6f)).Mark(Oval(34, -44, 4), l.Main.Light.Fade(.55f))
            .Mark(Oval(14, -14, 4), l.Main.Light.Fade(.5f)).Mark(Oval(24, -28, 2.4f), White.Fade(.8f)));
        yield return ("face", new Sketch()
            .Put(Eye(11, l.Accent), -24, 0).Put(Eye(11, l.Accent), 10, 0)
            .Flat(Oval(-39, 13, 6, 3.5f), Tongue.Fade(.5f), 1).Flat(Oval(25, 13, 6, 3.5f), Tongue.Fade(.5f), 1)
            .Fill(Loop("-18,10! -7,13 4,10! 2,22 -7,26 -16,22"), Finish.Flat("#6b1f3f"), contact: false)
            .Mark(Oval(-7, 25, 7, 6), Tongue));
        if (l.Trait is not "")
            yield return ("crown", Hats.Make(l.Trait, l.Accent));
    }

    static IEnumerable<(string, Sketch)> Bat(Look l)
    {
        var wing = new Sketch()
            .Fill(Loop("-8,4! 10,-30 44,-50! 66,-40 84,-4! 70,-10 58,6! 46,-4 32,14! 22,6 6,18!"), Finish.Leather(l.Second) with { Gloss = 0 })
            .Mark(Brush("0,4 26,-20 58,6", 3, 2, 1), l.Second.Line.Fade(.8f))
            .Mark(Brush("0,4 16,-4 32,14", 3, 2, 1), l.Second.Line.Fade(.8f))
            .Fill(Brush("-4,6 12,-26 44,-50 66,-36 84,-4", 9, 7, 2), Finish.Cloth(l.Main));
        yield return ("wing.near", wing);
        yield return ("wing.far", new Sketch().Put(wing, SKMatrix.CreateScale(-1, 1)));

        SKPath ear = Loop("-30,-14! -46,-66! -22,-52 -4,-28"), inner = Loop("-28,-20! -40,-54! -22,-44 -12,-28");
        yield return ("body", new Sketch()
            .Fill(Lock(-12, 28, -16, 48, 10), Finish.Leather(l.Second))
            .Fill(Lock(10, 28, 14, 48, 10), Finish.Leather(l.Second))
            .Fill(ear.Flip(), Finish.Cloth(l.Main)).Mark(inner.Flip(), l.Second.Light)
            .Fill(ear, Finish.Cloth(l.Main)).Mark(inner, l.Second.Light)
            .Fill(All(Oval(0, 0, 37, 35), Lock(-28, 4, -50, 14, 22, 3), Lock(28, 4, 50, 14, 22, -3),
                Lock(-2, -28, -10, -48, 18, 3)), Finish.Cloth(l.Main) with { Shadow = .16f })
            .Mark(All(Lock(-14, 22, -16, 8, 26), Lock(4, 24, 4, 4, 28), Lock(18, 24, 20, 10, 24), Oval(2, 38, 30, 16)), l.Main.Light)
            .Put(Eye(11, l.Accent, -.8f, true), -20, -4).Put(Eye(11, l.Accent, .8f, true), 10, -4)
            .Fill(Loop("-18,11! -5,15 10,11! 4,22 -5,24 -13,21"), Finish.Flat("#6b1f3f"), contact: false)
            .Put(Fang(-12, 12, 6)).Put(Fang(4, 12, 6)).Wear(l, 0, -32, .85f));
    }

    static IEnumerable<(string, Sketch)> Golem(Look l)
    {
        var stone = Finish.Stone(l.Main);
        Hue lit = l.Main.Light.Fade(.7f), glow = l.Accent;
        var leg = new Sketch().Fill(Block(5, "-17,-8 16,-8 20,22 22,42 -22,42 -20,20"), stone)
            .Mark(Block(0, "-20,-10! 10,-10! -2,10! -20,16!"), lit);
        yield return ("leg.near", leg);
        yield return ("leg.far", leg);
        var arm = new Sketch()
            .Fill(Block(6, "-14,-10 12,-14 18,26 -12,28"), stone).Mark(Block(0, "-16,-14! 4,-14! -4,8! -16,16!"), lit)
            .Fill(Block(8, "-24,20 8,16 26,28 26,56 6,68 -22,62 -28,40"), stone)
            .Mark(Block(0, "-30,20! 6,14! -2,34! -30,42!"), lit)
            .Line(Curve("-12,66 -12,54"), 2.4f).Line(Curve("2,68 2,54"), 2.4f)
            .Fill(Block(6, "-18,-20 12,-24 24,-6 16,8 -16,8 -24,-6"), stone)
            .Mark(Block(0, "-26,-24! 8,-26! -4,-6! -26,0!"), lit);
        yield return ("arm.near", arm);
        yield return ("arm.far", arm);
        var torso = new Sketch()
            .Fill(Block(9, "-44,-62 -18,-80 30,-78 52,-56 44,-16 24,8 -22,8 -40,-14"), stone)
            .Mark(Block(0, "-50,-64! -18,-84! 24,-82! 6,-58! -26,-50! -44,-24!"), lit)
            .Line(Curve("30,-40! 22,-30! 30,-18!"), 2.4f).Line(Curve("-34,-30! -26,-20!"), 2.4f)
            .Flat(Star(4, 20, 8, 2).Move(-8, -26), glow.Fade(.7f), 5).Flat(Star(4, 16, 6, 2).Move(-8, -26), glow)
            .Flat(Star(4, 9, 4, 1).Move(-8, -26), glow.Glint);
        if (l.Trait is "sprout" or "wreath")
            torso.Fill(Loop("-34,-66! -20,-82 6,-86 34,-82 50,-62! 38,-62 32,-52! 22,-64 12,-56! 0,-66 -14,-54! -22,-66"),
                Finish.Cloth("#6cab46"));
        if (l.Trait is "")
            torso = new Sketch().Fill(Block(1, "10,-60 2,-96 12,-112! 24,-96 28,-60"), Finish.Gem(glow))
                .Fill(Block(1, "26,-56 34,-88 46,-98! 52,-82 46,-50"), Finish.Gem(glow)).Put(torso);
        yield return ("torso", torso);
        yield return ("head", new Sketch()
            .Fill(Block(7, "-26,-26 -10,-38 18,-36 28,-16 22,12 -18,14 -28,-4"), stone)
            .Mark(Block(0, "-30,-28! -10,-42! 16,-40! 4,-24! -20,-16! -30,0!"), lit)
            .Fill(Block(4, "-30,-16 10,-18 12,-8 -30,-6"), stone)
            .Flat(Oval(-16, -1, 8, 6), glow.Fade(.7f), 3).Flat(Oval(4, -1, 8, 6), glow.Fade(.7f), 3)
            .Flat(Block(2, "-22,-4 -11,-3 -11,3 -22,3"), glow.Glint).Flat(Block(2, "-2,-3 9,-4 9,3 -2,3"), glow.Glint)
            .Wear(l, 1, -34, .85f));
    }

    static SKPath Shank(float x0, float y0, float x1, float y1, float r)
    {
        SKPoint way = new(x1 - x0, y1 - y0);
        float nx = -way.Y / way.Length * r * .9f, ny = way.X / way.Length * r * .9f;
        return All(Limb(x0, y0, r * .8f, x1, y1, r * .8f), Oval(x0 + nx, y0 + ny, r), Oval(x0 - nx, y0 - ny, r),
            Oval(x1 + nx, y1 + ny, r), Oval(x1 - nx, y1 - ny, r));
    }

    static IEnumerable<(string, Sketch)> Skeleton(Look l)
    {
        Finish bone = Finish.Skin(l.Main) with { Rim = .9f }, cloth = Finish.Cloth(l.Second);
        yield return ("head", new Sketch()
            .Fill(Loop("-4,-10! 24,-12! 32,-8 30,4 14,8 -2,4"), bone)
            .Fill(Loop("2,-82 32,-74 46,-48 42,-28 34,-22! 33,-12! 4,-9! -8,-18! -30,-24 -42,-50 -28,-74"), bone)
            .Line(Curve("8,-11 8,-17"), 1.8f).Line(Curve("16,-12 16,-18"), 1.8f).Line(Curve("24,-12 24,-18"), 1.8f)
            .Line(Curve("-26,-74! -18,-64! -22,-56! -12,-48!"), 1.8f)
            .Flat(Oval(6, -40, 11.5f, 13), Dark).Flat(Oval(33, -40, 9, 12), Dark)
            .Flat(Oval(8, -39, 7), l.Accent.Fade(.6f), 3).Flat(Oval(34, -39, 6), l.Accent.Fade(.6f), 3)
            .Flat(Oval(8, -39, 3.6f), l.Accent.Glint).Flat(Oval(34, -39, 3.2f), l.Accent.Glint)
            .Flat(Loop("20,-30! 25,-30! 27,-22! 18,-22!"), Dark).Wear(l, 3, -76, 1.25f));
        yield return ("torso", new Sketch()
            .Fill(Limb(1, -42, 4.5f, 1, 0, 4.5f), bone)
            .Fill(Brush("-17,-36 0,-40 18,-36", 5, 9, 5), bone).Fill(Brush("-18,-26 0,-29 19,-26", 5, 9, 5), bone)
            .Fill(Brush("-14,-16 0,-19 16,-16", 5, 8, 5), bone)
            .Fill(Loop("-20,-8! 0,-4 22,-8! 24,8 18,22! 12,12 6,22! -2,12 -8,22! -14,12 -22,18! -23,4"), cloth));
        var arm = new Sketch().Fill(Shank(0, 0, -1, 15, 4.6f), bone);
        yield return ("arm.near", arm);
        yield return ("arm.far", arm);
        var fore = new Sketch().Fill(Shank(0, 1, 2, 11, 4), bone).Fill(Oval(3, 17, 7.5f), bone)
            .Line(Curve("1,20 5,19"), 1.6f);
        yield return ("fore.near", fore);
        yield return ("fore.far", fore);
        var leg = new Sketch().Fill(Shank(0, 4, 0, 34, 5), bone).Fill(Loop("-8,36! 6,34 18,40 20,46! -9,46!"), bone);
        yield return ("leg.near", leg);
        yield return ("leg.far", leg);
        yield return ("weapon", new Sketch()
            .Fill(Loop("-6,-8! -7,-44! -4,-46! -8,-58! 2,-76! 9,-56! 5,-50! 8,-40! 6,-8!"), Finish.Stone("#a9947c"))
            .Mark(Block(0, "0,-90! 20,-90! 20,0! 0,0!"), ((Hue)"#a9947c").Shade)
            .Fill(Loop("-15,-13! 0,-10 15,-13! 15,-5! 0,-3 -15,-5!"), Finish.Leather("#7d5a44"))
            .Fill(Box(-3.5f, -5, 7, 17, 3), Finish.Leather("#5d4038")));
    }

    static IEnumerable<(string, Sketch)> Dragon(Look l)
    {
        Finish hide = Finish.Leather(l.Main) with { Gloss = 0, Bounce = .5f }, horn = Finish.Leather(Bone),
            web = Finish.Leather(l.Second) with { Gloss = 0 };
        Sketch Plates(Sketch on, string line, float size, int count)
        {
            using var path = new SKPathMeasure(Curve(line));
            for (var i = 0; i < count; i++)
            {
                path.GetPositionAndTangent((i + .5f) / count * path.Length, out var at, out var way);
                var tip = new SKPoint(at.X + way.Y * size + way.X * size * .3f, at.Y - way.X * size);
                on.Fill(Lock(at.X - way.Y * -size * .2f, at.Y, tip.X, tip.Y, size * .9f), Finish.Leather(l.Accent));
            }
            return on;
        }

        yield return ("tail", Plates(new Sketch(), "0,-12 30,-4 56,-16 66,-36", 12, 4)
            .Fill(Block(2, "66,-56 84,-66! 82,-40 70,-26 54,-42! 60,-52"), Finish.Leather(l.Accent))
            .Fill(Brush("-14,2 24,12 58,-6 70,-44", 34, 24, 5), hide));
        var wing = new Sketch()
            .Fill(Loop("-6,6! 4,-36 24,-76! 52,-74 82,-50! 68,-46 66,-26! 54,-30 46,-8! 34,-10 20,8!"), web)
            .Mark(Brush("0,4 30,-34 66,-26", 3, 3, 1), l.Second.Line.Fade(.7f))
            .Mark(Brush("0,4 20,-14 46,-8", 3, 3, 1), l.Second.Line.Fade(.7f))
            .Fill(Brush("0,8 4,-36 24,-76 52,-72 82,-50", 13, 8, 2), hide).Fill(Lock(22, -72, 14, -92, 9, -2), horn);
        yield return ("wing.near", wing);
        yield return ("wing.far", new Sketch().Put(wing, SKMatrix.CreateRotationDegrees(-34)));
        yield return ("body", Plates(new Sketch(), "4,-46 32,-30 40,8", 13, 3)
            .Fill(Loop("-6,-52 18,-46 37,-18 38,12 22,36 -8,40 -32,30 -38,4 -28,-28"), hide)
            .Mark(Loop("-22,-50 -4,-30 4,4 -6,40 -34,46 -60,10 -44,-40"), l.Second.Light.Mix(Bone, .5f))
            .Mark(Brush("-40,-20 -18,-14 -4,-20", 2, 2.6f, 1), l.Main.Line.Fade(.55f))
            .Mark(Brush("-44,-2 -18,4 2,-3", 2, 2.6f, 1), l.Main.Line.Fade(.55f))
            .Mark(Brush("-44,16 -18,22 2,14", 2, 2.6f, 1), l.Main.Line.Fade(.55f)));
        Sketch Leg() => new Sketch()
            .Fill(Lock(-16, 18, -27, 21, 8), horn).Fill(Lock(-6, 20, -17, 24, 8), horn)
            .Fill(Loop("0,-18 18,-8 19,10 14,20 -4,22 -18,20 -18,10 -10,4 -17,-8"), hide);
        yield return ("leg.near", Leg());
        yield return ("leg.far", Leg());
        yield return ("arm", new Sketch()
            .Fill(Lock(-20, 10, -29, 16, 7), horn).Fill(Lock(-16, 13, -22, 22, 7), horn).Fill(Limb(0, 0, 9, -14, 10, 7), hide));
        yield return ("head", Plates(new Sketch(), "-2,-60 26,-48 32,-18", 14, 3)
            .Fill(Lock(16, -46, 50, -74, 17, -9), horn)
            .Fill(Loop("-8,0! -44,2! -48,10 -30,18 -4,16 10,8"), hide)
            .Fill(Loop("-2,-62 22,-54 34,-30 28,-6 10,10 -8,6! -26,6 -50,4 -62,-8 -58,-24 -40,-30 -30,-34! -22,-54"), hide)
            .Mark(Brush("-62,-4 -34,8 4,4", 5, 9, 2), l.Main.Shade.Fade(.6f), 1)
            .Fill(Lock(0, -52, 22, -92, 18, -10), horn)
            .Flat(Oval(-52, -20, 3, 2.2f), Dark)
            .Put(Fang(-46, 3, 7)).Put(Fang(-32, 5, 5)).Put(Fang(-20, 5, 5))
            .Put(Eye(12.5f, l.Accent, .8f, true), -8, -30)
            .Flat(Oval(8, -10, 7, 4), Tongue.Fade(.35f), 1.4f).Wear(l, -10, -56, .8f, -8));
    }
}
