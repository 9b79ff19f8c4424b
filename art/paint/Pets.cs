using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Pets, which face right like the hero: four wisps and eight young drakes; and the dove of the blessings.</summary>
static class Pets
{
    static readonly Hue White = "#fffaf0", Bone = "#f0e6cf";

    static readonly (string Name, Look Look)[] Drakes =
    [
        ("DragonGreen", new("#79bf52", "#d8e88a", "#4a9a5a", "sprout")), ("DragonBronze", new("#c97f4a", "#f0c090", "#8a4f34", "kettle")),
        ("DragonBlue", new("#4f9be0", "#b8e6f8", "#ffe27a")), ("DragonRed", new("#e0583f", "#f7b04a", "#ffd23e", "flames")),
        ("DragonSilver", new("#c8d0de", "#f4f6fb", "#6f8fe0", "cap")), ("DragonNight", new("#5a4f9a", "#a890e0", "#ffe27a", "wizard")),
        ("DragonBlack", new("#4a4450", "#c0504a", "#ff7a3a", "horns")), ("DragonGold", new("#f2bb3a", "#fff0b0", "#e0703a", "crown")),
    ];

    static readonly (string Name, SKPath Body, Finish Stuff, string Hat)[] Wisps =
    [
        ("WispFire", Loop("0,30 -25,22 -32,0 -24,-20 -28,-42! -12,-34 -2,-62! 12,-36 26,-46! 24,-18 32,0 25,22"), Finish.Gel("#ff8a3a"), ""),
        ("WispWater", Loop("0,30 -24,23 -32,3 -20,-20 -2,-56! 20,-20 32,3 24,23"), Finish.Gel("#4ab4f0"), ""),
        ("WispWind", Loop("4,28 -24,24 -34,4 -26,-20 -4,-32 22,-24 33,-2 26,16 46,26! 24,32"), Finish.Gel("#bff0dc"), "sprout"),
        ("WispEarth", Block(10, "-22,28 -34,8 -28,-18 -6,-32 20,-28 34,-6 30,18 14,29"), Finish.Stone("#b8a48c"), "wreath"),
    ];

    /// <summary>The parts of all pets, by figure and slot. Figures whose names begin alike share a rig.</summary>
    public static IEnumerable<Piece> All() =>
    [
        .. Wisps.SelectMany(wisp => Wisp(wisp.Body, wisp.Stuff, wisp.Hat).Select(part => Part(wisp.Name, part))),
        .. Drakes.SelectMany(drake => Drake(drake.Look).Select(part => Part(drake.Name, part))),
        .. Wilds.Dove(new("#fffaf0", "#dde4f2", "#4a90d0"), 0).Select(static part => Part("Dove", part)),
    ];

    static Piece Part(string name, (string Slot, Sketch Picture) part) => new("Pet", $"{name}.{part.Slot}", () => part.Picture);

    static IEnumerable<(string Slot, Sketch Picture)> Wisp(SKPath body, Finish stuff, string hat)
    {
        var picture = new Sketch().Fill(body, stuff).Mark(Oval(0, 10, 18, 14), stuff.Hue.Light.Fade(.6f), 4);
        yield return ("body", hat == "" ? picture : picture.Put(Hats.Make(hat, "#e8434f"), -2, -28, .7f));
        yield return ("face", new Sketch()
            .Flat(Oval(-8, 0, 5, 8), Sketch.Ink).Flat(Oval(13, 0, 5, 8), Sketch.Ink)
            .Flat(Oval(-9.5f, -3, 2, 2.8f), White).Flat(Oval(11.5f, -3, 2, 2.8f), White)
            .Flat(Oval(-15, 8, 4.5f, 2.6f), ((Hue)"#e8705a").Fade(.6f), 1).Flat(Oval(20, 8, 4, 2.6f), ((Hue)"#e8705a").Fade(.6f), 1)
            .Fill(Loop("-2,6! 3,7.5 8,6! 6,12 3,13 0,12"), Finish.Flat("#6b1f3f"), contact: false));
    }

    /// <summary>A head as large as the rest, stubby wings and a tail that ends in a leaf of its colour.</summary>
    static IEnumerable<(string Slot, Sketch Picture)> Drake(Look l)
    {
        Finish hide = Finish.Skin(l.Main) with { Gloss = .35f }, web = Finish.Leather(l.Second);
        yield return ("tail", new Sketch()
            .Fill(Loop("-34,-24! -48,-16 -46,-2 -30,-8!"), Finish.Leather(l.Accent)).Fill(Brush("2,0 -16,4 -34,-12", 15, 11, 5), hide));
        var wing = new Sketch().Fill(Loop("4,6! 0,-18 -14,-34! -32,-30 -40,-14! -28,-14 -24,-2! -14,-4 -8,8!"), web)
            .Line(Curve("0,0 -14,-16 -26,-8"), 1.8f);
        yield return ("wing.near", wing);
        yield return ("wing.far", new Sketch().Put(wing, SKMatrix.CreateRotationDegrees(30)));
        yield return ("body", new Sketch().Fill(Loop("0,-22 16,-14 21,4 14,18 -8,20 -20,8 -18,-12"), hide).Mark(Oval(13, 4, 12, 18), l.Second));
        foreach (var leg in new[] { "leg.near", "leg.far" })
            yield return (leg, new Sketch().Fill(Loop("-8,-4 5,-5 7,4 15,7 15,13! -8,13!"), hide));
        yield return ("head", new Sketch()
            .Fill(Lock(-14, -38, -30, -62, 13, 4), Finish.Leather(Bone)).Fill(Lock(-24, -14, -44, -22, 16, -2), web)
            .Fill(Loop("-4,-54 22,-48 34,-28 46,-18 46,-4 30,4 2,4 -22,-2 -32,-20 -26,-44"), hide)
            .Mark(Loop("20,-8 60,-18! 60,20! 0,20! 4,0"), l.Second.Mix(l.Main, .25f)).Fill(Lock(4, -44, -2, -70, 13, 4), Finish.Leather(Bone))
            .Flat(Oval(41, -15, 2, 1.6f), Sketch.Ink).Line(Curve("40,-4 30,-1 20,-4"), 2, Sketch.Ink)
            .Flat(Oval(-2, -10, 6, 3.6f), ((Hue)"#e8607a").Fade(.45f), 1)
            .Flat(Oval(8, -24, 8, 11), Sketch.Ink).Flat(Oval(9, -20, 5.6f, 6), l.Accent).Flat(Oval(9, -24, 3.4f, 5), Sketch.Ink)
            .Flat(Oval(5.5f, -29, 3, 3.6f), White).Flat(Oval(11, -18, 1.4f), White).Wear(l, 3, -50, .62f));
    }
}
