using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>The interface: pictures that stretch between their corners. Lit from straight above, so that a stretched middle fits its ends.</summary>
static class Ui
{
    static readonly Hue Paper = "#f6e7c8", Wood = "#a8683f", Gold = "#f4b93a", Night = "#4a3560", White = "#fffaf0", Red = "#e2483f";

    /// <summary>The colour of unselected tabs; grey text must be legible on it, too.</summary>
    static readonly Hue Shade = "#9a6a45";

    static readonly Finish Chosen = new("#2f5fb8") { Shadow = 0, Bounce = 0, Rim = .6f };

    static Sketch New(float outline = 3) => new() { Light = new(0, -1), Outline = outline };

    static readonly (string Name, Hue Hue)[] Colours =
        [("green", "#6cc04a"), ("gold", "#f7b52f"), ("blue", "#45a3e8"), ("red", "#e8564a"), ("grey", "#b5aeb8")];

    static readonly (string Name, Hue Hue)[] BarColours = [.. Colours, ("purple", "#a468e0"), ("orange", "#f28a3a")];

    static readonly (string Name, float Turn)[] Ways = [("right", 0), ("down", 90), ("left", 180), ("up", 270)];

    /// <summary>Every picture, with the size of the corners that do not stretch (0: it does not stretch at all).</summary>
    public static IEnumerable<(string Name, Sketch Picture, float Corner)> All() =>
        Panels().Concat(Buttons()).Concat(Bars()).Concat(Grades()).Concat(Signs());

    static IEnumerable<(string Name, Sketch Picture, float Corner)> Panels()
    {
        yield return ("panel_frame", Panel(Paper, Wood), 26);
        yield return ("panel_popup", Panel("#fbefd6", "#c98a4a"), 26);
        yield return ("panel_night", Panel(Night, "#7d6a9c"), 26);
        yield return ("panel_inset", Inset("#e3cba0", "#8a6040", .6f), 14);
        yield return ("panel_inset_dark", Inset("#38284a", Sketch.Ink, .12f), 14);
        yield return ("panel_card", New(2.2f).Fill(Box(-24, -24, 48, 48, 11), new Finish("#fff6e2") { Shadow = 0, Bounce = 0, Rim = 1 })
            .Mark(Box(-24, 19, 48, 8), ((Hue)"#d9b988").Fade(.8f), 1.5f), 16);
        yield return ("panel_plain", New(0).Flat(Box(-20, -20, 40, 40, 12), "#ffffff"), 14);
        yield return ("picture_rim", New().Fill(Box(-36, -36, 72, 72, 17).Less(Box(-29, -29, 58, 58, 11)),
            Finish.Leather(Wood) with { Gloss = 0, Shadow = .06f, Rim = .9f }), 26);
        yield return ("title_ribbon", Ribbon(Red), 34);
        yield return ("title_ribbon_blue", Ribbon("#3f7fd0"), 34);
        yield return ("title_ribbon_purple", Ribbon("#8a52c8"), 34);
        // Selected tabs are deep blue with a golden rim, so that their yellow text stands out.
        yield return ("tab_on", Tab(Gold, 0).Fill(Block(9, "-25.5,-17.5 25.5,-17.5 25.5,24! -25.5,24!"), Chosen, contact: false), 16);
        yield return ("tab_off", Tab(Shade, 5), 16);
        yield return ("tab_side_on", SideTab(Gold, 0).Fill(Block(9, "-25.5,-19.5 30,-19.5! 30,19.5! -25.5,19.5"), Chosen, contact: false), 16);
        yield return ("tab_side_off", SideTab(Shade, 5), 16);
        yield return ("finish_line", Cheques(3, 54, 10), 0);
        yield return ("finish_flag", FinishFlag(), 0);
        yield return ("input_field", New(2.4f).Fill(Box(-24, -20, 48, 40, 10), Finish.Flat("#fffaf0"))
            .Mark(Box(-24, -24, 48, 10), ((Hue)"#8a6040").Fade(.45f), 2.5f), 14);
        // The tail belongs to the corner, which keeps its shape however wide the bubble is.
        yield return ("bubble", New(2.4f).Fill(Form.All(Box(-36, -36, 72, 58, 15), Loop("-25,18! -6,18! -26,40!")), Finish.Flat(White)), 34);
        yield return ("scroll_track", New(0).Fill(Box(-6, -16, 12, 32, 6), Finish.Flat(Sketch.Ink.Fade(.3f))), 6);
        yield return ("scroll_bar", New(1.6f).Fill(Box(-6, -16, 12, 32, 6), new Finish("#c99a66") { Bounce = 0 }), 7);
        yield return ("line", New(0).Flat(Loop("-40,0! 0,-1.5 40,0! 0,1.5"), ((Hue)"#8a6040").Fade(.7f)), 0);
        yield return ("shadow", New(0).Flat(Oval(0, 0, 50, 12), Sketch.Ink.Fade(.35f), 3), 0);
        yield return ("panel_shadow", New(0).Flat(Box(-30, -30, 60, 60, 18), Sketch.Ink.Fade(.45f), 7), 38);
        yield return ("dim", New(0).Flat(Box(-4, -4, 8, 8), Sketch.Ink.Fade(.72f)), 1.5f);
        yield return ("white", New(0).Flat(Box(-4, -4, 8, 8), "#ffffff"), 1.5f);
        yield return ("white_round", New(0).Flat(Oval(0, 0, 32), "#ffffff"), 0);
        yield return ("white_ring", New(0).Flat(Ring(0, 0, 32, 26), "#ffffff"), 0);
        yield return ("glow", New(0).Flat(Oval(0, 0, 34), ((Hue)"#ffffff").Fade(.5f), 14).Flat(Oval(0, 0, 18), ((Hue)"#ffffff").Fade(.7f), 9), 0);
        yield return ("rays", Rays(), 0);
        yield return ("select", New(0).Flat(Box(-34, -34, 68, 68, 18).Less(Box(-28, -28, 56, 56, 13)), Gold.Light, 3)
            .Flat(Box(-33, -33, 66, 66, 17).Less(Box(-28, -28, 56, 56, 13)), "#fff3b0"), 26);
    }

    static IEnumerable<(string Name, Sketch Picture, float Corner)> Buttons()
    {
        yield return ("button_on", New().Fill(Box(-30, -24, 60, 48, 13), new Finish(Gold) { Shadow = 0, Bounce = 0, Rim = 1 })
            .Fill(Box(-25.5f, -19.5f, 51, 39, 9), Chosen, contact: false), 16);
        foreach (var (name, hue) in Colours)
        {
            yield return ($"button_{name}", Button(hue, false), 16);
            yield return ($"button_{name}_down", Button(hue, true), 16);
            yield return ($"round_{name}", Round(hue), 0);
            yield return ($"round_{name}_down", Round(hue, down: true), 0);
        }

        yield return ("close", Round(Red, Cross(45)), 0);
        yield return ("plus", Round("#6cc04a", Cross(0)), 0);
        yield return ("minus", Round("#e8564a", Box(-10, -3, 20, 6, 2)), 0);
        foreach (var (name, turn) in Ways)
        {
            yield return ($"arrow_{name}", Round("#45a3e8", Arrow(turn)), 0);
            yield return ($"chevron_{name}", New(2.4f).Fill(Arrow(turn), Finish.Flat(White)), 0);
        }
        yield return ("toggle_on", Toggle("#6cc04a", 15), 0);
        yield return ("toggle_off", Toggle("#9a8fa5", -15), 0);
        yield return ("check_on", Check(true), 0);
        yield return ("check_off", Check(false), 0);
        yield return ("check_mark", New().Fill(Curve("-12,0! -3,10! 15,-14!").Stroke(9), Finish.Leather("#6cc04a")), 0);
        yield return ("slider_knob", New().Fill(Oval(0, 0, 17), Finish.Skin(Paper) with { Rim = 1 }).Fill(Oval(0, 0, 7), Finish.Metal(Gold)), 0);
    }

    static IEnumerable<(string Name, Sketch Picture, float Corner)> Bars()
    {
        yield return ("bar_trough", Trough(11), 14);
        yield return ("bar_trough_small", Trough(7), 10);
        foreach (var (name, hue) in BarColours)
            yield return ($"bar_{name}", Fill(hue), 9);
        yield return ("counter", New().Fill(Box(-30, -15, 60, 30, 15), new Finish("#3a2848") { Shadow = 0, Bounce = .4f, Rim = 0 })
            .Mark(Box(-30, -17, 60, 8), Sketch.Ink.Fade(.6f), 2), 18);
        yield return ("badge", New(2.4f).Fill(Box(-14, -12, 28, 24, 12), Finish.Leather(Red)), 14);
    }

    static IEnumerable<(string Name, Sketch Picture, float Corner)> Grades()
    {
        for (var grade = 0; grade < Gear.Grades.Length; grade++)
        {
            var hue = Gear.Grades[grade].Hue;
            var rim = Box(-36, -36, 72, 72, 17).Less(Box(-30, -30, 60, 60, 12));
            yield return ($"grade_{grade + 1}", Gear.Tile(grade), 0);
            yield return ($"grade_{grade + 1}_line", New(2.2f).Fill(rim, Finish.Metal(hue) with { Gloss = 0, Mirror = false }), 26);
        }
        yield return ("grade_0", New().Fill(Box(-57, -57, 114, 114, 19), Finish.Flat("#c9ad80"))
            .Fill(Box(-50, -50, 100, 100, 13), Finish.Flat("#d9bf92"), false).Mark(Box(-50, -54, 100, 12), ((Hue)"#8a6040").Fade(.5f), 4), 0);
    }

    static IEnumerable<(string Name, Sketch Picture, float Corner)> Signs()
    {
        yield return ("dot_red", New(2.4f).Fill(Oval(0, 0, 10), Finish.Gel(Red) with { Inner = .2f }), 0);
        yield return ("dot_blue", New(2.4f).Fill(Oval(0, 0, 10), Finish.Gel("#3f9be8") with { Inner = .2f }), 0);
        yield return ("badge_new", New(2.4f).Fill(Star(12, 19, 15.5f, 2), Finish.Leather(Red))
            .Flat(Box(-2.4f, -10, 4.8f, 12, 2), White).Flat(Oval(0, 7, 2.8f), White), 0);
        yield return ("lock", Lock(), 0);
        yield return ("star_on", New(2.6f).Fill(Star(5, 19, 10, 4), Finish.Metal(Gold) with { Mirror = false, Gloss = .8f }), 0);
        yield return ("star_off", New(2.6f).Fill(Star(5, 19, 10, 4), Finish.Flat("#6a5878")), 0);
    }

    static Sketch Inset(Hue field, Hue shade, float light) => New(0).Fill(Box(-24, -24, 48, 48, 10), Finish.Flat(field))
        .Mark(Box(-24, -30, 48, 9), shade.Fade(.55f), 2.5f).Mark(Box(-24, 22, 48, 4), White.Fade(light), 1);

    static Sketch Trough(float half) => New()
        .Fill(Box(-24, -half, 48, half * 2, half), Finish.Flat("#3a2848"))
        .Mark(Box(-24, -half - 1, 48, 6), Sketch.Ink.Fade(.6f), 2);

    static SKPath Arrow(float turn) => Block(2, "-4,-10 9,0 -4,10 -9,6 -2,0 -9,-6").Turn(turn);

    // Each beam is laid on four times, ever shorter, so that it fades outwards.
    static readonly (float Half, float Long)[] Beams = [(17, 122), (14.5f, 104), (12, 86), (9.6f, 68)];

    /// <summary>Rays of light behind a reward.</summary>
    static Sketch Rays()
    {
        var k = New(0).Flat(Oval(0, 0, 60), ((Hue)"#fff3b0").Fade(.5f), 26);
        for (var i = 0; i < 12; i++)
            foreach (var (half, reach) in Beams)
            {
                var beam = Block(0, FormattableString.Invariant($"-3,0! 3,0! {half},{-reach}! {-half},{-reach}!"));
                k.Flat(beam.Turn(i * 30), ((Hue)"#fff6c8").Fade(.085f), 3);
            }

        return k;
    }

    static Sketch Panel(Hue field, Hue frame) => New()
        .Fill(Box(-36, -36, 72, 72, 18), Finish.Leather(frame) with { Gloss = 0, Shadow = .06f, Rim = .9f })
        .Fill(Box(-28, -28, 56, 56, 11), Finish.Flat(field))
        .Mark(Box(-40, -32, 80, 10), frame.Shade.Fade(.45f), 3)
        .Mark(Box(-28, 24.5f, 56, 6), field.Light.Fade(.7f), 1.5f)
        .Put(Rivet(), -28, -28).Put(Rivet(), 28, -28).Put(Rivet(), -28, 28).Put(Rivet(), 28, 28);

    static Sketch Rivet() => New().Fill(Oval(0, 0, 4), Finish.Metal(Gold));

    static Sketch Ribbon(Hue hue) => New()
        .Fill(Loop("-62,-10! -36,-10! -36,22! -62,22! -52,6!"), Finish.Cloth(hue.Shade))
        .Fill(Loop("62,-10! 36,-10! 36,22! 62,22! 52,6!"), Finish.Cloth(hue.Shade))
        .Fill(Block(5, "-46,-19 46,-19 46,15 -46,15"), Finish.Cloth(hue) with { Shadow = .12f })
        .Mark(Box(-60, -14, 120, 2), hue.Light.Fade(.8f)).Mark(Box(-60, 8, 120, 2), hue.Light.Fade(.8f));

    /// <summary>A raised button on a thick base; when pressed, it sinks onto the base.</summary>
    static Sketch Button(Hue hue, bool down)
    {
        float sink = down ? 5 : 0;
        var face = Box(-30, -24 + sink, 60, 42, 13);
        return New()
            .Fill(Box(-30, -18, 60, 42, 13), Finish.Flat(hue.Deep.Mix(hue.Shade, .4f)))
            .Fill(face, new Finish(down ? hue.Mix(hue.Shade, .35f) : hue) { Shadow = .1f, Rim = 1, Bounce = 0 }, contact: false)
            .Mark(Box(-26, -21 + sink, 52, 17, 9), White.Fade(down ? .1f : .26f))
            .Mark(Box(-22, -19.5f + sink, 9, 4, 2), White.Fade(down ? .2f : .8f));
    }

    static Sketch Tab(Hue hue, float low) => New()
        .Fill(Block(13, $"-30,{-22 + low} 30,{-22 + low} 30,24! -30,24!"), new Finish(hue) { Shadow = 0, Bounce = 0, Rim = 1 });

    /// <summary>A tab at the left edge of a panel, open towards it.</summary>
    static Sketch SideTab(Hue hue, float back) => New()
        .Fill(Block(13, $"{-30 + back},-24 30,-24! 30,24! {-30 + back},24"), new Finish(hue) { Shadow = 0, Bounce = 0, Rim = 1 });

    /// <summary>A chequered pattern, for finish lines.</summary>
    static Sketch Cheques(int columns, int rows, float size)
    {
        var (left, top) = (-columns * size / 2, -rows * size / 2);
        var cloth = New(0).Flat(Box(left, top, columns * size, rows * size), "#fffaf0");
        for (var i = 0; i < columns * rows; i++)
        {
            if ((i % columns + i / columns) % 2 == 0)
                cloth.Flat(Box(left + i % columns * size, top + i / columns * size, size, size), Sketch.Ink);
        }

        return cloth;
    }

    static Sketch FinishFlag()
    {
        var flag = New().Fill(Curve("-34,-46! -34,52!").Stroke(8), Finish.Metal(Gold))
            .Fill(Loop("-30,-44! -8,-50 14,-38 40,-46! 40,0! 14,8 -8,-4 -30,2!"), Finish.Flat("#fffaf0"));
        for (var i = 0; i < 20; i++)
        {
            var (column, row) = (i % 5, i / 5);
            var drop = new[] { -3f, -5, 0, 4, 0 }[column];
            if ((column + row) % 2 == 0)
                flag.Mark(Box(-30 + column * 14, -44 + drop + row * 12, 14, 12), Sketch.Ink);
        }

        return flag;
    }

    static Sketch Fill(Hue hue) => New(0)
        .Fill(Box(-20, -8, 40, 16, 8), new Finish(hue) { Shadow = .25f, Soft = .02f, Rim = 0, Bounce = 0 })
        .Mark(Box(-15, -5.5f, 30, 4.5f, 2.2f), White.Fade(.5f));

    static Sketch Toggle(Hue hue, float x) => New()
        .Fill(Box(-32, -16, 64, 32, 16), Finish.Flat(hue)).Mark(Box(-32, -19, 64, 10, 5), hue.Deep.Fade(.5f), 2.5f)
        .Fill(Oval(x, 0, 14), Finish.Skin(Paper) with { Rim = 1 });

    static Sketch Check(bool on)
    {
        var k = New().Fill(Box(-16, -16, 32, 32, 8), Finish.Flat("#fbf1da"))
            .Mark(Box(-16, -19, 32, 7), ((Hue)"#8a6040").Fade(.5f), 2);
        return on ? k.Fill(Curve("-9,0! -2,8! 12,-12!").Stroke(7), Finish.Leather("#6cc04a")) : k;
    }

    static Sketch Lock() => New()
        .Fill(Curve("-11,0! -11,-14 0,-25 11,-14 11,0!").Stroke(7), Finish.Metal("#a9bccf"))
        .Fill(Block(6, "-20,-5 20,-5 18,24 -18,24"), Finish.Metal(Gold))
        .Mark(Oval(0, 6, 4.6f), Sketch.Ink).Mark(Block(0, "-2,7! 2,7! 3.6,17! -3.6,17!"), Sketch.Ink);

    static Sketch Round(Hue hue, SKPath? sign = null, bool down = false)
    {
        var sink = down ? 3 : 0;
        var k = New()
            .Fill(Oval(0, 3, 20), Finish.Flat(hue.Deep.Mix(hue.Shade, .4f)))
            .Fill(Oval(0, sink, 20), new Finish(down ? hue.Mix(hue.Shade, .5f) : hue) { Shadow = .1f, Rim = 1 }, contact: false)
            .Mark(Oval(0, -9 + sink, 15, 8), White.Fade(down ? .08f : .25f));
        return sign == null ? k : k.Flat(sign.Move(0, 1.6f), hue.Deep).Flat(sign, White);
    }

    static SKPath Cross(float turn) => Form.All(Box(-10, -3, 20, 6, 2), Box(-3, -10, 6, 20, 2)).Turn(turn);
}
