using Art.Ink;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>
/// What tells the hero from everyone, in any armour: a coral scarf whose two long tails fly like a swallow's, and a white dove's
/// feather with a coral tip in the hair.
/// </summary>
static class Mark
{
    static readonly Hue Coral = "#f0663f", Dove = "#fbf4ea";

    public static Sketch Scarf() => new Sketch()
        .Fill(Loop("-22,-50 -8,-43 8,-42 21,-49! 25,-41 16,-32 2,-29 -14,-32 -26,-41!"), Finish.Cloth(Coral))
        .Mark(Brush("-24,-42 -8,-36 8,-35 24,-43", 2, 3, 2), Dove)
        .Line(Curve("-12,-45 -10,-40 -13,-34"), 1.6f);

    /// <summary>Hangs down from 0,0 and is lifted by turning.</summary>
    public static Sketch Tails() => new Sketch()
        .Put(Tail("0,0 -12,18 -8,38 -24,62", 0)).Put(Tail("2,-1 2,18 -6,36 -2,56", 1));

    static Sketch Tail(string line, int turn) => new Sketch()
        .Fill(Brush(line, 11, 17, 15), Finish.Cloth(turn == 0 ? Coral.Shade : Coral))
        .Mark(Loop(turn == 0 ? "-36,50! -10,56! -12,50! -34,44!" : "-16,46! 12,48! 12,42! -16,40!"), Dove);

    /// <summary>Stuck in the hair above the ear.</summary>
    public static Sketch Feather() => new Sketch()
        .Fill(Loop("-26,-54! -38,-60 -52,-76 -56,-98 -54,-112! -42,-104 -30,-88 -24,-70!"), Finish.Cloth(Dove))
        .Mark(Loop("-70,-94! -40,-108! -40,-130! -80,-130!"), Coral)
        .Mark(Brush("-25,-54 -40,-80 -54,-110", 2.6f, 2, .6f), ((Hue)"#b9a9b8").Fade(.9f))
        .Fill(Oval(-26, -56, 5), Finish.Metal("#f4b93a"));
}
