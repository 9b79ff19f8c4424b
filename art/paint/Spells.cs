using Art.Ink;
using SkiaSharp;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>
/// The objects that skills throw, drop or leave on a fighter, up to 200 units high and named like the skill's effect. The game moves, scales and
/// fades them among the sparks and rings of <see cref="Effects"/>. Bursts are animated: their frames end in _1 to _5.
/// </summary>
static class Spells
{
    static readonly Hue White = "#fffdf4";

    static readonly (string Name, Func<Sketch> Draw)[] Things =
    [
        ("smite", () => Beam("#ffe27a").Lay(Signs.Of("dove"), 0, 20, .8f)),
        ("speed_up", () => Rising("#5ad0f2", "wing_boot")),
        ("attack_up", () => Rising("#ff7a4a", "sword")),
        ("heal", () => Rising("#6ce08a", "heart")),
        ("ignite", () => Fire(1, 1)),
        ("attack_down", () => Sinking("#a86ae0", "sword")),
        ("divine_arrow", () => Trail("#ffe9a0").Lay(Signs.Of("arrow"), 30, 0, 1, 45)),
        ("distortion", () => Swirl("#a86af0")),
        ("glacier", Glacier),
        ("damage_bounce", () => Dome("#f2b04a")),
        ("greatsword", () => Beam("#8fc8ff").Lay(Signs.Of("big_sword"), 0, 10, 1.7f)),
        ("poison_bomb", () => Cloud("#8a5ad0", "#b8f06a")),
        ("buff_cancel", () => Swirl("#6fb8f2")),
        ("treatment", () => Rising("#a8e86a", "leaf")),
        ("purification", () => Beam("#d8f8ff").Put(Twinkles("#ffffff"))),
        ("ground_shockwave", Quake),
        ("flame", () => New().Put(Fire(.8f, 1), -44, 12).Put(Fire(.8f, 1), 44, 12).Put(Fire(1.1f, 1))),
        ("eletric_shock", () => Bolts("#ffe84a")),
        ("ice_dragon", () => Trail("#9fe0ff").Lay(Turned(Signs.Of("drake")), 26, 0, 1.5f)),
        ("reflect", () => Dome("#8fe0f2")),
        ("fire_sword", () => Trail("#ff8a3a").Lay(Signs.Of("sword"), 24, 0, 1.3f, 45)),
        ("shock", () => Bolts("#b88aff")),
        ("giants_strike", () => New().Flat(Oval(0, 0, 74), ((Hue)"#bfe0ff").Fade(.35f), 14).Lay(Signs.Of("giant_fist"), 0, 0, 1.8f)),
        ("blood_magic_cast", () => Circle("#ff4a5a")),
        ("invincible", () => Dome("#ffe27a")),
        ("vertigo", Dizzy),
        ("poison_hit", () => Cloud("#6a9a3a", "#d8ff8a")),
        ("teleport", () => Circle("#7fc8ff")),
        ("magic_circle", () => Circle("#ffd95a")),
        ("magic_pillar", () => Beam("#fff0c0")),
        ("firework", () => Firework()),
        ("feather", () => Signs.Of("feather")),
        ("smash", Smash),
        ("speed_line", () => New().Flat(Loop("-110,0! 0,-2.5 110,0! 0,2.5"), White.Fade(.9f), .6f)),
    ];

    static readonly (string Name, Hue Hue, Hue Heart)[] Bursts =
    [
        ("splatter_red", "#f2483f", "#ffb09a"), ("hit_blue", "#3fa8ff", "#d8f4ff"), ("hit_yellow", "#ffb52e", "#fff4b0"),
        ("hit_red", "#ff5a3a", "#ffe0a0"), ("puff", "#d8cfc4", "#fffaf0"),
    ];

    public static IEnumerable<Piece> All() =>
    [
        .. Things.Select(thing => new Piece("Effect", thing.Name, thing.Draw) { Scale = 1.5f }),
        .. from burst in Bursts
           from moment in Enumerable.Range(1, 5)
           select new Piece("Effect", $"{burst.Name}_{moment}", () => Burst(moment, burst.Hue, burst.Heart)) { Scale = 1.25f },
        .. Enumerable.Range(1, 4).Select(moment => new Piece("Effect", $"fire_{moment}", () => Fire(1, moment)) { Scale = 1.5f }),
        new("UI_Effect", "fx_levelup_label", LevelUp),
    ];

    static Sketch New() => new() { Outline = 0 };

    static Sketch Turned(Sketch sign) => new Sketch { Outline = 3 }.Put(sign, SKMatrix.CreateScale(-1, 1));

    static Sketch Beam(Hue hue) => New().Flat(Loop("-40,-120! 40,-120! 56,70 0,88 -56,70"), hue.Fade(.3f), 9)
        .Flat(Loop("-24,-120! 24,-120! 34,72 0,82 -34,72"), hue.Light.Fade(.5f), 5)
        .Flat(Loop("-8,-120! 8,-120! 12,76 0,80 -12,76"), White.Fade(.7f), 3).Flat(Oval(0, 76, 66, 14), hue.Fade(.7f), 4)
        .Flat(Oval(0, 76, 44, 8), White.Fade(.8f), 2);

    static Sketch Twinkles(Hue hue)
    {
        var k = New();
        foreach (var (x, y, size) in new[] { (-46f, -40f, 12f), (38, -64, 10), (50, 6, 14), (-34, 24, 9), (-8, -88, 8), (12, -20, 13) })
            k.Flat(Star(4, size, size * .22f, 1).Move(x, y), hue, .4f);
        return k;
    }

    static Sketch Arrows(Hue hue, int way)
    {
        var k = New();
        foreach (var (x, y, size) in new[] { (-52f, 10f, .8f), (52, -14, .8f), (-40, -50, .55f), (44, 44, .55f) })
            k.Flat(Block(2, "0,-20 16,0 6,0 6,20 -6,20 -6,0 -16,0").Size(size, size * way).Move(x, y), hue.Light, 1)
                .Flat(Block(1, "0,-13 8,-2 -8,-2").Size(size, size * way).Move(x, y), White, .5f);
        return k;
    }

    static Sketch Rising(Hue hue, string sign) => New().Flat(Oval(0, 0, 58), hue.Fade(.45f), 14)
        .Flat(Ring(0, 0, 56, 50), hue.Light.Fade(.8f), 2).Put(Arrows(hue, 1)).Lay(Signs.Of(sign), 0, 0, .84f);

    static Sketch Sinking(Hue hue, string sign) => New().Flat(Oval(0, 0, 58), hue.Deep.Fade(.6f), 14)
        .Flat(Ring(0, 0, 56, 50), hue.Fade(.8f), 2).Put(Arrows(hue, -1)).Lay(Signs.Of(sign), 0, 0, .84f, 90);

    static Sketch Trail(Hue hue) => New().Flat(Loop("-110,0! -30,-30 40,-34 70,0! 40,34 -30,30"), hue.Fade(.5f), 8)
        .Flat(Loop("-90,0! -20,-16 50,-18 64,0! 50,18 -20,16"), hue.Light.Fade(.8f), 3)
        .Flat(Loop("-100,-24! -40,-28 -10,-26! -40,-22"), White.Fade(.8f), 1)
        .Flat(Loop("-104,22! -50,18 -16,22! -50,27"), White.Fade(.8f), 1);

    static Sketch Swirl(Hue hue)
    {
        var k = New().Flat(Oval(0, 0, 66), hue.Deep.Fade(.5f), 14);
        var arm = Brush("0,0 24,-8 38,-34 20,-62 -14,-68", 4, 20, 1);
        for (var i = 0; i < 4; i++)
            k.Flat(arm.Turn(i * 90), hue.Fade(.85f), 3).Flat(arm.Size(.9f).Turn(i * 90 + 6), hue.Light.Fade(.8f), 1.5f);
        return k.Flat(Oval(0, 0, 13), White, 4);
    }

    static Sketch Dome(Hue hue) => New().Flat(Oval(0, 0, 84, 92), hue.Fade(.16f), 3).Flat(Ring(0, 0, 84, 74), hue.Fade(.55f), 5)
        .Flat(Ring(0, 0, 83, 80), hue.Light, 1)
        .Flat(Brush("-62,-6 -54,-44 -20,-66", 1, 13, 1), White.Fade(.75f), 1.5f)
        .Flat(Brush("60,22 46,48 24,62", 1, 7, 1), White.Fade(.5f), 1.5f).Put(Twinkles(hue.Glint));

    static Sketch Glacier()
    {
        var k = new Sketch { Outline = 2.7f };
        (float X, float Height, float Width, float Lean)[] spikes =
            [(-58, 60, 17, -20), (58, 66, 17, 20), (-32, 104, 21, -9), (34, 96, 21, 10), (0, 140, 26, 0)];
        foreach (var (x, height, width, lean) in spikes)
        {
            var outline = FormattableString.Invariant(
                $"{-width},0! {-width * .8f},{-height * .6f} 0,{-height}! {width * .8f},{-height * .55f} {width},0!");
            var spike = Block(2, outline).Turn(lean).Move(x, 70);
            k.Fill(spike, Gem("#9fdcf8")).Mark(Box(0, -200, 60, 260).Turn(lean).Move(x, 70), ((Hue)"#5fb4ea").Fade(.6f));
        }

        return k.Put(Twinkles(White), 0, 10);
    }

    static Sketch Cloud(Hue hue, Hue spark)
    {
        var k = New();
        foreach (var (x, y, r) in new[] { (-40f, 10f, 32f), (42, 12, 30), (-18, -22, 34), (24, -18, 34), (0, 18, 38) })
            k.Fill(Oval(x, y, r), Finish.Cloth(hue) with { Shadow = .3f, Bounce = 0, Rim = 0 })
                .Mark(Oval(x - r * .25f, y - r * .4f, r * .5f, r * .36f), hue.Light, 3);
        foreach (var (x, y, r) in new[] { (-34f, -44f, 7f), (10, -58, 9), (48, -36, 6), (-10, -10, 8), (24, 14, 6), (-42, 12, 5) })
            k.Flat(Ring(x, y, r, r * .62f), spark).Flat(Oval(x - r * .3f, y - r * .3f, r * .25f), White);
        return k;
    }

    static Sketch Quake()
    {
        var k = new Sketch { Outline = 2.7f };
        (float X, float Y, float Size, float Turn)[] rocks =
            [(-70, 0, .8f, -30), (72, -4, .8f, 30), (-38, -16, 1.1f, -14), (40, -18, 1.1f, 16), (0, -22, 1.4f, 3)];
        foreach (var (x, y, size, turn) in rocks)
            k.Fill(Block(3, "-16,26 -20,-4 -4,-34! 14,-16 20,26").Size(size).Turn(turn).Move(x, y), Stone("#a07a58"))
                .Mark(Block(0, "-30,-60! 30,-60! 4,0! -30,0!").Size(size).Move(x, y - 8), ((Hue)"#c8a078").Fade(.6f));
        return New().Flat(Oval(0, 16, 104, 22), ((Hue)"#ffcf8a").Fade(.6f), 8).Put(k);
    }

    static Sketch Bolts(Hue hue)
    {
        var k = New().Flat(Oval(0, 0, 46), hue.Fade(.4f), 14);
        var bolt = Block(1, "0,-8! 14,-30! 5,-32! 16,-74! -9,-26! 1,-24!");
        for (var i = 0; i < 6; i++)
            k.Flat(bolt.Size(i % 2 == 0 ? 1 : .72f).Turn(i * 60 + 10), hue, 5)
                .Flat(bolt.Size(i % 2 == 0 ? 1 : .72f).Turn(i * 60 + 10), White, .6f);
        return k.Flat(Oval(0, 0, 14), White, 5);
    }

    /// <summary>A circle of signs on the ground, seen from above; the game flattens and turns it.</summary>
    static Sketch Circle(Hue hue)
    {
        var star = Star(3, 68, 34).Less(Star(3, 62, 31));
        var lines = Form.All(Ring(0, 0, 92, 87), Ring(0, 0, 68, 65), star, star.Turn(180), Ring(0, 0, 24, 21));
        var k = New().Flat(Oval(0, 0, 88), hue.Fade(.2f), 8).Flat(lines, hue, 5).Flat(lines, hue.Glint, .5f);
        for (var i = 0; i < 12; i++)
            k.Flat(Box(-2, -82, 4, i % 3 == 0 ? 13 : 8, 1).Turn(i * 30 + 15), hue.Glint, .5f);
        return k;
    }

    static Sketch Dizzy()
    {
        var k = New().Flat(Oval(0, 0, 60, 18).Less(Oval(0, 0, 54, 13)), ((Hue)"#ffe27a").Fade(.7f), 1.5f);
        foreach (var (x, y, size) in new[] { (-54f, -4f, .3f), (-14, 15, .36f), (40, 11, .34f), (30, -15, .24f) })
            k.Lay(Signs.Of("star"), x, y, size);
        return k;
    }

    /// <summary>A hit in five frames: a flash, and sparks that fly out and fade.</summary>
    static Sketch Burst(int moment, Hue hue, Hue heart)
    {
        var k = New();
        float reach = 26 + moment * 12, left = moment < 3 ? 1 : 1.5f - moment * .22f;
        if (moment <= 3)
            k.Flat(Star(9, reach, reach * .5f, 3), hue.Fade(left * .9f), 4)
                .Flat(Star(9, reach * .8f, reach * .36f, 2).Turn(14), heart, 1.5f).Flat(Oval(0, 0, reach * .34f), White.Fade(left), 4);
        else
            k.Flat(Ring(0, 0, reach, reach - 14 + moment * 2), hue.Fade(left * .6f), 4);
        var dice = new Random(7);
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * .571f + dice.NextSingle() * .3f);
            var far = reach * (.8f + dice.NextSingle() * .45f);
            var size = (6 - moment * .7f) * (.7f + dice.NextSingle() * .6f);
            k.Flat(Limb(cos * far, sin * far, size, cos * (far - size * 3), sin * (far - size * 3), size * .3f), hue.Fade(left), .8f)
                .Flat(Oval(cos * far, sin * far, size * .5f), heart.Fade(left), .5f);
        }

        return k;
    }

    /// <summary>The background of a critical hit's damage number.</summary>
    static Sketch Smash()
    {
        const string Edge = "-104,8! -66,-10 -88,-46! -44,-32 -40,-70! -12,-38 8,-82! 24,-38 58,-66! 56,-28 98,-36! 72,-6 108,14! "
            + "68,18 84,52! 44,34 34,70! 10,38 -14,74! -24,36 -60,58! -54,24";
        SKPath Splash(float size) => Block(2, Edge).Size(size);
        return new Sketch { Outline = 4 }.Fill(Splash(1), Finish.Flat("#f2483f")).Flat(Splash(.8f), "#ff8a2e").Flat(Splash(.58f), "#ffc93a", 2);
    }

    static Sketch Firework()
    {
        var k = New().Flat(Oval(0, 0, 18), White, 7);
        for (var i = 0; i < 16; i++)
        {
            var (streak, far) = (Limb(0, -26, 1.5f, 0, i % 2 == 0 ? -86 : -62, 4.5f).Turn(i * 22.5f), i % 2 == 0 ? -86 : -62);
            k.Flat(streak, i % 2 == 0 ? "#ff7ac0" : "#ffc83a", 3).Flat(streak, i % 2 == 0 ? "#ffd0ea" : "#fff4b0", .6f)
                .Flat(Oval(0, far, 5).Turn(i * 22.5f), White, 1);
        }

        return k;
    }

    /// <summary>A flame in four frames that loop.</summary>
    static Sketch Fire(float size, int moment)
    {
        float a = MathF.Sin(moment * MathF.PI / 2) * 9, b = MathF.Cos(moment * MathF.PI / 2) * 8;
        var outline = Loop(FormattableString.Invariant($"{4 + a},{-70 + b}! {18 + b},-34 {40 - a * .5f},{-14 - b}! 36,24 16,46 ")
            + FormattableString.Invariant($"-16,46 -36,22 {-38 + a * .4f},{-22 + b}! -18,-14 {-8 + a},{-34 - b}"));
        SKPath Tongue(float share) => outline.Size(share).Move(0, 46 * (1 - share)).Size(size);
        return New().Flat(Tongue(1.12f), ((Hue)"#ff5a2a").Fade(.5f), 9).Flat(Tongue(1), "#ff7a2e", 1.5f).Flat(Tongue(.72f), "#ffb53a", 1.5f)
            .Flat(Tongue(.44f), "#fff2b0", 2);
    }

    static Sketch LevelUp()
    {
        var letters = Letters.Write("LEVEL UP", 50, .47f).Move(0, 16);
        return Signs.New().Fill(Loop("-190,-14! -150,-26! -150,34! -190,40! -174,12!"), Cloth("#c8453e"))
            .Fill(Loop("190,-14! 150,-26! 150,34! 190,40! 174,12!"), Cloth("#c8453e"))
            .Fill(Loop("-164,-36! 0,-46 164,-36! 164,28! 0,38 -164,28!"), Cloth("#f2683a"))
            .Line(Curve("-158,-28 0,-38 158,-28"), 2.4f, "#ffd95a").Line(Curve("-158,20 0,30 158,20"), 2.4f, "#ffd95a")
            .Flat(letters.Stroke(10), Sketch.Ink).Flat(letters, "#fff2b0").Lay(Signs.Of("star"), -152, -8, .4f, -14)
            .Lay(Signs.Of("star"), 152, -8, .4f, 14);
    }
}
