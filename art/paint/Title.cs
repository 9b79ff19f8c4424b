using Art.Ink;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The title screen: the valley with its seven bells, 1080 x 1920, and the game's name.</summary>
static class Title
{
    static readonly Land Valley = new("#58b9f2", "#fff0cc", "#7c9fd0", "#4f9f5a", "#8ccb5c", "#ecd09a", "#f2789a", 19);

    public static IEnumerable<Piece> All() =>
    [
        new("Title", "valley", Ground) { Scale = 1, Frame = new(-540, -960, 540, 960) },
        new("Title", "name", Name) { Scale = 1.5f },
    ];

    static Sketch New() => new() { Outline = 0 };

    /// <summary>A row of hills down to the foot of the page.</summary>
    static Sketch Hills(string line, Hue hue) => New().Flat(Loop($"-580,1000! {line} 580,1000!"), hue)
        .Flat(Loop($"-580,1000! {line} 580,1000!").Move(0, 20), hue.Mix(hue.Shade, .3f), 14);

    static Sketch Bell(float size) => New().Lay(Prologue.Belfry(true), 0, 0, size).Put(Prologue.Waves(0, -10 * size, 1.22f * size));

    static Sketch Ground()
    {
        var layers = new Scenery(Valley).Layers();
        Hue far = Valley.Grass.Mix(Valley.Haze, .5f), middle = Valley.Grass.Mix(Valley.Haze, .24f);
        var k = New().Flat(Box(-580, -1000, 1160, 2000), Valley.Sky.Mix(Valley.Sky.Light, .45f)).Flat(Box(-640, -1100, 1280, 260), Valley.Sky, 60)
            .Put(layers[0].Picture, -820, -150 - 258 * 2, 2)
            .Flat(Oval(0, -590, 520, 360), ((Hue)"#fff6d0").Fade(.5f), 90);
        for (var i = 0; i < 16; i++)
            k.Flat(Block(0, "-12,-150! 12,-150! 62,-900! -62,-900!").Turn(i * 22.5f + 6).Move(0, -590), ((Hue)"#fffbe0").Fade(.2f), 6);

        k.Put(Hills("-580,-70! -420,-170 -220,-80 -30,-190 170,-70 350,-170 580,-60!", far));
        foreach (var (x, y) in new[] { (-410f, -202f), (-34, -224), (350, -202) })
            k.Put(Bell(.66f), x, y);
        k.Put(Prologue.Wood(Valley, Valley.Leaf.Mix(Valley.Haze, .34f),
            (-300, -92, .9f), (-240, -78, 1.1f), (-180, -82, .9f), (120, -92, .9f), (180, -72, 1.1f), (250, -90, 1), (470, -92, 1),
            (530, -72, 1.1f), (-530, -94, 1.1f)));
        k.Put(Hills("-580,110! -350,10 -90,96 190,16 420,84 580,30!", middle))
            .Flat(Brush("-30,380 80,290 -110,200 -10,130 34,66", 80, 44, 14), Valley.Path);
        foreach (var (x, y) in new[] { (-352f, -42f), (252, -34) })
            k.Put(Bell(1.08f), x, y);
        k.Put(Prologue.Wood(Valley, Valley.Leaf.Mix(Valley.Haze, .14f),
            (-500, 84, 1.5f), (-430, 66, 1.2f), (-226, 84, 1.1f), (386, 92, 1.3f), (460, 84, 1.5f), (530, 70, 1.3f)));
        (float X, float Y, float Size, Hue Roof)[] houses =
            [(-150, 118, 1.3f, "#d8653e"), (88, 112, 1.25f, "#4f78b8"), (170, 146, 1.5f, "#d8902e"), (-228, 166, 1.55f, "#8a5ac0")];
        foreach (var (x, y, size, roof) in houses)
            k.Lay(Prologue.House(roof), x, y, size);

        k.Put(Hills("-580,300! -290,216 10,300 300,226 580,290!", Valley.Grass))
            .Flat(Brush("-60,900 -20,600 150,440 74,292", 330, 150, 56), Valley.Path)
            .Put(Prologue.Wood(Valley, Valley.Leaf, (-300, 286, 1.7f), (-236, 304, 1.4f), (256, 290, 1.7f), (530, 330, 1.9f), (-540, 340, 1.9f)));
        foreach (var (x, y) in new[] { (-420f, 250f), (412, 244) })
            k.Put(Bell(2.05f), x, y);
        foreach (var (x, y, size) in new[] { (130f, 470f, 1f), (56, 500, 1.15f) })
            k.Lay(Prologue.Goose(), x, y, size);

        // The foreground, on which the hero stands.
        return k.Put(layers[2].Picture, -1500, 560 - 331 * 2.5f, 2.5f)
            .Flat(Box(-580, 850, 1160, 160), Valley.Grass.Shade.Fade(.9f), 30);
    }

    /// <summary>The game's name on a bent ribbon, with a bell as its o and the dove on top of its d.</summary>
    static Sketch Name()
    {
        const float High = 176;
        Hue red = "#e2463c";
        var cream = new Finish("#fff0c4") { Shadow = .16f, Soft = .02f, Rim = 1, Bounce = .6f };
        var k = new Sketch { Outline = 9, Inner = .5f };
        foreach (var side in new[] { -1, 1 })
            k.Fill(Block(8, "392,28 560,2 516,82 566,150 392,170").Size(side, 1), Cloth(red.Shade));
        k.Fill(Brush("-440,86 0,14 440,86", 150, 150, 150), Cloth(red))
            .Line(Curve("-430,30 0,-42 430,30"), 5, red.Light).Line(Curve("-430,144 0,72 430,144"), 5, red.Light);

        var letters = new Sketch { Outline = 11, Inner = .3f };
        var x = -Width("Sardove") / 2;
        foreach (var letter in "Sardove")
        {
            var wide = Width($"{letter}");
            var (middle, turn) = (x + wide / 2, (x + wide / 2) * .018f);
            var y = 92 + middle * middle * .00036f;
            if (letter == 'o')
                k.Lay(Bell(), middle, y - High * .36f, 1, turn);
            else
                letters.Fill(Letters.Write($"{letter}", High, .5f).Simplify()!.Turn(turn).Move(middle, y), cream);
            x += wide;
        }

        k.Lay(letters);
        var perch = -Width("Sardove") / 2 + Width("Sar") + Width("d") * .74f;
        return k.Lay(Mark.Bird(), perch, 96 - High * 1.08f, 2.5f);

        static float Width(string text) => text.Sum(letter => Type.Glyph.All[letter].Width) * High / 85;

        static Sketch Bell()
        {
            var bell = Signs.Of("big_bell");
            var box = bell.Bounds;
            var size = High * .98f / box.Height;
            return new Sketch { Outline = 0 }.Lay(bell, -box.MidX * size, -box.MidY * size, size);
        }
    }
}
