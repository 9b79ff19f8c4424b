using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Five more families of monsters: wolves, walking plants, ghosts, beetles and imps; and the one great dove.</summary>
static class Wilds
{
    static readonly Hue Dark = Sketch.Ink, White = "#fffaf0", Bone = "#f0e6cf", Tongue = "#e8607a", Wood = "#a2683c";

    public static IEnumerable<(string, Sketch)> Wolf(Look l)
    {
        Finish coat = Finish.Cloth(l.Main) with { Shadow = .16f }, pale = Finish.Cloth(l.Second);
        yield return ("tail", new Sketch().Fill(Loop("-8,8 4,-10 22,-26 40,-52! 54,-34 52,-10 34,8 12,16"), coat)
            .Mark(Loop("20,-60! 70,-60! 70,-22! 50,-26! 44,-18! 36,-30! 26,-24!"), l.Second));
        foreach (var leg in new[] { "back.far", "back.near", "front.far", "front.near" })
            yield return (leg, new Sketch().Fill(All(Limb(0, 0, leg[0] == 'b' ? 15 : 12, 0, 24, 8), Limb(0, 24, 8, -6, 31, 8)), coat)
                .Mark(Box(-20, 24, 40, 20), l.Second).Line(Curve("-9,33 -8,37"), 1.6f).Line(Curve("-3,33 -2,37"), 1.6f));
        yield return ("body", new Sketch()
            .Fill(Loop("-48,-16 -30,-32 -4,-28 24,-32 46,-22 52,0 40,18 12,16 -12,24 -38,20 -52,2"), coat)
            .Fill(All(Lock(-34, -22, -4, -36, 24), Lock(-30, -8, 6, -12, 26, 3), Lock(-34, 4, -4, 14, 24), Lock(-40, 12, -26, 34, 22),
                Oval(-40, -4, 20, 26)), pale));
        yield return ("head", new Sketch()
            .Fill(Lock(20, -34, 34, -76, 26, -4), coat).Mark(Lock(20, -36, 30, -66, 12, -3), l.Second)
            .Fill(All(Oval(2, -20, 38, 33), Lock(24, -18, 56, -12, 26, 3), Lock(20, -4, 46, 10, 24, 3), Lock(10, 4, 26, 24, 20, 3)), coat)
            .Fill(Lock(-4, -42, -2, -82, 26, 4), coat).Mark(Lock(-4, -42, -3, -70, 12, 3), l.Second)
            .Fill(Loop("-16,-16 -36,-18 -58,-10 -62,0 -50,10 -24,14 -4,8 0,-6"), pale)
            .Line(Curve("-54,5 -38,8 -24,1"), 2.2f, Dark).Put(Monsters.Fang(-42, 6, 7))
            .Flat(Oval(-59, -8, 7, 5.5f), Dark).Flat(Oval(-61, -10, 2, 1.4f), White)
            .Put(Monsters.Eye(11, l.Accent, .8f, true), -18, -28).Wear(l, 16, -50, .8f, 8));
    }

    public static IEnumerable<(string, Sketch)> Plant(Look l)
    {
        Finish green = Finish.Leather(((Hue)"#5f9f4a").Mix(l.Main, .3f)), petal = Finish.Leather(l.Second);
        yield return ("roots", new Sketch()
            .Fill(All(Lock(-8, -4, -36, 18, 20, 4), Lock(-4, 0, -12, 22, 16, 2), Lock(6, 0, 14, 22, 16, -2), Lock(8, -4, 38, 16, 20, -4),
                Oval(0, -6, 18, 13)), Finish.Leather(Wood)));
        yield return ("stem", new Sketch().Fill(Brush("0,8 9,-18 0,-46", 17, 12, 14), green));
        var leaf = new Sketch().Fill(Loop("4,4 -12,-18 -36,-28 -66,-14! -60,2 -42,8! -34,14 -12,14"), green)
            .Line(Curve("-4,2 -28,-8 -54,-10"), 2.2f);
        yield return ("leaf.near", leaf);
        yield return ("leaf.far", new Sketch().Put(leaf, SKMatrix.CreateScale(-1, 1)));
        var head = new Sketch();
        for (var i = 0; i < 9; i++)
            head.Fill(Lock(0, 0, 0, -62, 34).Turn(i * 40 + 10).Move(4, -30), petal);
        yield return ("head", head
            .Fill(Oval(0, -30, 42, 38), Finish.Skin(l.Main) with { Gloss = .6f })
            .Mark(Oval(26, -46, 6), l.Main.Light).Mark(Oval(32, -30, 4), l.Main.Light).Mark(Oval(24, -12, 5), l.Main.Light)
            .Fill(Loop("-38,-22! -18,-14 8,-16 26,-26! 24,-4 6,8 -16,8 -32,-4"), Finish.Flat("#6b1f3f"), contact: false)
            .Mark(Oval(-8, 8, 18, 10), Tongue)
            .Put(Monsters.Fang(-27, -18, 8)).Put(Monsters.Fang(-12, -14, 9)).Put(Monsters.Fang(4, -14, 9)).Put(Monsters.Fang(17, -20, 8))
            .Put(Monsters.Eye(10, l.Accent, -.7f), -24, -40).Put(Monsters.Eye(10, l.Accent, .7f), 4, -42).Wear(l, 2, -64, .9f));
    }

    public static IEnumerable<(string, Sketch)> Ghost(Look l)
    {
        var veil = Finish.Gel(l.Main) with { Gloss = .5f, Inner = .5f };
        yield return ("body", new Sketch()
            .Fill(Loop("0,-58 30,-50 45,-22 46,12 58,42 70,50! 50,60 34,48! 26,62 10,50! -2,64 -16,50! -28,58 -42,44! -44,14 -44,-22 -30,-50"), veil)
            .Mark(Loop("20,-60! 60,-60! 80,70! 20,70! 30,30 32,0"), l.Main.Shade.Fade(.35f), 6).Wear(l, 0, -54, 1.05f));
        yield return ("face", new Sketch()
            .Flat(Oval(-17, -2, 10, 14), Dark).Flat(Oval(13, -2, 10, 14), Dark)
            .Flat(Oval(-18, 1, 6, 8), l.Accent.Fade(.7f), 2).Flat(Oval(12, 1, 6, 8), l.Accent.Fade(.7f), 2)
            .Flat(Oval(-19, -4, 3.4f, 4.4f), l.Accent.Glint).Flat(Oval(11, -4, 3.4f, 4.4f), l.Accent.Glint)
            .Flat(Oval(-32, 13, 6, 3.5f), Tongue.Fade(.5f), 1).Flat(Oval(27, 13, 6, 3.5f), Tongue.Fade(.5f), 1)
            .Flat(Loop("-10,15! -3,13 5,15! 4,27 -3,31 -9,26"), Dark).Flat(Oval(-3, 27, 4, 3), Tongue));
        var arm = new Sketch().Fill(All(Limb(0, 0, 9, -20, 4, 10), Lock(-20, 0, -33, 10, 10, 2), Lock(-20, 5, -26, 19, 10, 2)), veil);
        yield return ("arm.near", arm);
        yield return ("arm.far", new Sketch().Put(arm, SKMatrix.CreateScale(-1, 1)));
    }

    public static IEnumerable<(string, Sketch)> Beetle(Look l)
    {
        Finish shell = Finish.Metal(l.Main) with { Mirror = false, Gloss = .7f, Shadow = .2f }, skin = Finish.Leather(l.Second.Shade);
        foreach (var side in new[] { "legs.near", "legs.far" })
            yield return (side, new Sketch()
                .Fill(Brush("-28,-6 -42,6 -40,22", 12, 9, 5), skin)
                .Fill(Brush("2,-4 -6,8 -2,24", 12, 9, 5), skin).Fill(Brush("30,-6 44,6 40,22", 12, 9, 5), skin));
        yield return ("body", new Sketch()
            .Fill(Loop("-44,16! -46,-4 0,4 56,-2 54,16! 30,26 -26,26"), skin)
            .Fill(Loop("-48,8! -48,-22 -26,-52 8,-60 40,-46 60,-16 60,6! 34,14 -22,16"), shell)
            .Mark(Oval(-14, -30, 11, 9), l.Second).Mark(Oval(20, -34, 10, 9), l.Second)
            .Mark(Oval(42, -12, 9, 8), l.Second).Mark(Oval(4, -6, 10, 8), l.Second)
            .Line(Curve("-34,-40 -2,-26 20,-6 32,13"), 2.6f));
        yield return ("head", new Sketch()
            .Fill(Lock(-6, -18, -42, -58, 22, 14), Finish.Leather(Bone)).Line(Curve("-20,-30! -9,-34!"), 1.6f)
            .Fill(Brush("8,-20 14,-42 4,-54", 4, 4, 4), skin).Fill(Oval(2, -56, 6), Finish.Gem(l.Accent))
            .Fill(Lock(-22, 10, -42, 16, 12, -5), Finish.Leather(Bone))
            .Fill(Loop("-30,-4 -20,-22 4,-26 22,-14 24,8 10,20 -14,20 -28,12"), skin)
            .Put(Monsters.Eye(11, l.Accent, .8f), -12, -4).Line(Curve("-24,13 -14,15 -6,11"), 2, Dark)
            .Wear(l, 6, -20, .7f, 10));
    }

    public static IEnumerable<(string, Sketch)> Imp(Look l)
    {
        Finish skin = Finish.Skin(l.Main) with { Gloss = .3f }, web = Finish.Leather(l.Second);
        yield return ("tail", new Sketch().Fill(Brush("-4,0 24,14 38,-6 34,-26", 9, 7, 5), skin)
            .Fill(Loop("34,-46! 46,-28! 35,-31 22,-26!"), Finish.Leather(l.Second)));
        var wing = new Sketch().Fill(Loop("-4,8! 6,-26 34,-42! 56,-34 62,-12! 50,-16 44,-2! 34,-8 24,10! 14,4"), web)
            .Line(Curve("2,2 22,-18 44,-4"), 1.8f);
        yield return ("wing.near", wing);
        yield return ("wing.far", new Sketch().Put(wing, SKMatrix.CreateScale(-1, 1)));
        var leg = new Sketch().Fill(Limb(0, 0, 9, 0, 18, 7), skin).Fill(Loop("-16,28! -14,18 0,15 9,20 10,28!"), Finish.Leather(l.Second.Shade));
        yield return ("leg.near", leg);
        yield return ("leg.far", leg);
        yield return ("torso", new Sketch().Fill(Loop("-12,-30 12,-30 20,-10 18,8 0,13 -18,8 -20,-10"), skin)
            .Mark(Oval(-7, -4, 13, 14), l.Main.Light.Fade(.7f))
            .Fill(Loop("-20,-3! 0,2 20,-3! 20,10! 8,8 2,18! -6,8 -20,10!"), Finish.Cloth(l.Second)));
        var arm = new Sketch().Fill(Limb(0, 0, 7, -19, 13, 6), skin).Fill(Oval(-24, 16, 8.5f), skin);
        yield return ("arm.far", new Sketch().Put(arm, SKMatrix.CreateRotationDegrees(-40)));
        var fork = new Sketch().Fill(Box(-2.5f, -34, 5, 66, 2), Finish.Leather(Wood))
            .Fill(Loop("-17,-58! -12,-42 0,-40 12,-42 17,-58! 20,-36 4,-28! -4,-28! -20,-36"), Finish.Metal("#a9bccf"))
            .Fill(Lock(0, -32, 0, -64, 9), Finish.Metal("#a9bccf"));
        var held = SKMatrix.CreateRotationDegrees(-16).PostConcat(SKMatrix.CreateTranslation(-25, 18));
        yield return ("arm.near", new Sketch().Put(fork, held).Put(arm));
        yield return ("head", new Sketch()
            .Fill(Lock(26, -24, 66, -38, 24, 5), skin).Mark(Lock(30, -25, 58, -35, 11, 3), l.Second.Light)
            .Fill(Lock(-28, -24, -62, -40, 22, -5), skin).Mark(Lock(-32, -26, -55, -37, 10, -3), l.Second.Light)
            .Fill(Loop("0,-62 28,-54 40,-30 32,-8 10,2 -12,1 -34,-10 -38,-32 -26,-54"), skin)
            .Flat(Oval(-28, -13, 6, 3.5f), Tongue.Fade(.5f), 1).Flat(Oval(21, -13, 6, 3.5f), Tongue.Fade(.5f), 1)
            .Put(Monsters.Eye(11, l.Accent, -.7f, true), -20, -27).Put(Monsters.Eye(11, l.Accent, .7f, true), 9, -27)
            .Fill(Loop("-20,-10! -4,-6 14,-11! 6,0 -4,1 -14,-1"), Finish.Flat("#6b1f3f"), contact: false)
            .Put(Monsters.Fang(-12, -9, 6)).Put(Monsters.Fang(4, -9, 6))
            .Wear(l, 0, -57, .9f));
    }

    /// <summary>The great dove, a boss; without <paramref name="anger"/> it is the dove of the blessings.</summary>
    public static IEnumerable<(string Slot, Sketch Picture)> Dove(Look l, float anger)
    {
        Finish down = Finish.Cloth(l.Main), quill = Finish.Cloth(l.Second);
        var wing = new Sketch()
            .Fill(All(Lock(8, -4, 92, -28, 34, 6), Lock(8, -10, 88, -62, 34, 6), Lock(4, -14, 66, -90, 34, 6), Lock(0, -10, 34, -100, 34, 5)), quill)
            .Fill(Loop("-14,8 -8,-26 16,-58 34,-60 46,-40 42,-14 20,12"), down)
            .Line(Curve("2,-22 16,-16 32,-22"), 2).Line(Curve("0,-4 12,2 26,-3"), 2);
        yield return ("wing.near", wing);
        yield return ("wing.far", new Sketch().Put(wing, SKMatrix.CreateRotationDegrees(-30)));
        yield return ("body", new Sketch()
            .Fill(All(Lock(30, 8, 104, 20, 30, 4), Lock(30, 14, 98, 40, 30, 4)), quill)
            .Fill(Lock(-10, 36, -18, 58, 9), Finish.Leather(l.Accent)).Fill(Lock(8, 36, 4, 58, 9), Finish.Leather(l.Accent))
            .Fill(All(Oval(6, 10, 52, 34), Oval(-34, -34, 32), Limb(0, 8, 32, -28, -28, 28)), down)
            .Mark(Oval(-24, 22, 30, 24), l.Main.Light.Fade(.6f), 5)
            .Fill(Loop("-58,-42! -84,-28! -60,-22!"), Finish.Leather("#f4b93a"))
            .Put(Monsters.Eye(11, l.Accent, anger), -42, -40).Wear(l, -30, -62, .9f));
    }
}
