using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Hats, which tell the figures of a family apart. They fit a head 60 wide whose top is at 0,0.</summary>
static class Hats
{
    static readonly Hue Bone = "#f0e6cf", Gold = "#f4b93a", Leaf = "#6cbf4a", Straw = "#ecc766", Steel = "#a9bccf", Night = "#3d3450",
        White = "#fffaf0", Wood = "#a2683c";

    static readonly Dictionary<string, Func<Hue, Sketch>> Makers = new()
    {
        ["sprout"] = _ => new Sketch().Fill(Lock(0, -6, -28, -24, 17, 6), Finish.Leather(Leaf))
            .Fill(Lock(2, -8, 28, -30, 19, -7), Finish.Leather(Leaf)).Fill(Limb(0, 6, 4, 1, -8, 3), Finish.Leather(Leaf.Shade)),
        ["horns"] = _ => new Sketch().Fill(Lock(-20, 8, -34, -24, 17, 7), Finish.Leather(Bone))
            .Fill(Lock(20, 8, 34, -24, 17, -7), Finish.Leather(Bone)),
        ["crown"] = gem => new Sketch().Fill(Loop("-20,4! -24,-22! -11,-10! 0,-30! 11,-10! 24,-22! 20,4! 0,9"), Finish.Metal(Gold))
            .Fill(Oval(0, -6, 5), Finish.Gem(gem)),
        ["tiara"] = gem => new Sketch()
            .Fill(Loop("-34,12! -44,-24! -24,-8! -16,-40! 0,-16! 16,-40! 24,-8! 44,-24! 34,12! 0,20"), Finish.Metal(Gold))
            .Fill(Oval(0, 2, 8), Finish.Gem(gem)).Fill(Oval(-22, 2, 5), Finish.Gem("#e8434f")).Fill(Oval(22, 2, 5), Finish.Gem("#e8434f")),
        ["flames"] = _ => new Sketch()
            .Fill(All(Lock(-14, 6, -26, -26, 20, 5), Lock(0, 4, 4, -46, 26, -5), Lock(15, 6, 28, -22, 18, -4)), Finish.Gel("#ff7a2e"))
            .Mark(All(Lock(-12, 10, -18, -12, 12, 3), Lock(1, 10, 3, -24, 14, -3), Lock(14, 10, 20, -8, 10, -3)), "#ffe27a"),
        ["tophat"] = band => new Sketch().Fill(Loop("-24,2! -28,-46! 0,-51 28,-46! 24,2! 0,7"), Finish.Cloth(Night))
            .Mark(Brush("-30,-8 0,-2 30,-8", 11, 11, 11), band).Fill(Loop("-44,-4 -24,0 0,3 24,0 44,-4 36,8 0,13 -36,8"), Finish.Cloth(Night)),
        ["helm"] = plume => new Sketch().Fill(Brush("2,-30 18,-56 48,-40", 8, 20, 3), Finish.Cloth(plume))
            .Fill(Loop("-36,12! -34,-16 -16,-34 2,-37 20,-34 36,-16 38,12! 0,2"), Finish.Metal(Steel))
            .Fill(Loop("-39,4! 0,-7 41,4! 40,15! 0,5 -39,15!"), Finish.Metal(Gold)),
        ["wreath"] = berry => new Sketch()
            .Fill(All(Lock(-28, 6, -48, -12, 18), Lock(-18, 0, -26, -24, 18), Lock(-2, -4, -4, -28, 18), Lock(14, -2, 22, -24, 18),
                Lock(28, 6, 48, -10, 18)), Finish.Leather(Leaf))
            .Fill(Brush("-34,10 0,0 34,10", 8, 11, 8), Finish.Leather(Leaf.Shade))
            .Fill(Oval(-20, 4, 7), Finish.Gem(berry)).Fill(Oval(2, 0, 8), Finish.Gem(berry)).Fill(Oval(22, 5, 7), Finish.Gem(berry)),
        ["veil"] = _ => new Sketch().Fill(Loop("-30,6! -26,-18 0,-28 28,-20 50,8 58,56! 46,48 38,60! 30,34 22,8! 0,0"), Finish.Cloth("#f2ecff"))
            .Fill(Oval(-18, -8, 8), Finish.Cloth("#ffb0c4")).Fill(Oval(0, -16, 9), Finish.Cloth(White))
            .Fill(Oval(17, -10, 8), Finish.Cloth("#ffb0c4")),
        ["straw"] = band => new Sketch().Fill(Loop("-26,2! -22,-28 0,-36 22,-28 26,2! 0,8"), Finish.Cloth(Straw))
            .Mark(Brush("-30,-6 0,0 30,-6", 10, 10, 10), band)
            .Fill(Loop("-58,2 -26,0 0,4 26,0 58,2 44,15 0,19 -44,15"), Finish.Cloth(Straw)).Line(Curve("-44,8 0,12 44,8"), 1.6f),
        ["ice"] = _ => new Sketch().Fill(Block(1, "-22,8 -32,-22 -12,-2"), Finish.Gem("#9fe4ff"))
            .Fill(Block(1, "22,8 34,-24 12,-2"), Finish.Gem("#9fe4ff")).Fill(Block(1, "-14,8 -8,-32 3,-48 12,-30 14,8"), Finish.Gem("#9fe4ff")),
        ["bell"] = _ => new Sketch().Fill(Oval(0, -42, 7), Finish.Metal(Gold)).Fill(Oval(0, 8, 8), Finish.Metal(Gold.Shade))
            .Fill(Twin("0,-38! 16,-34 20,-12 32,4! 0,9"), Finish.Metal(Gold)).Line(Curve("-22,-6 0,-2 22,-6"), 2.4f),
        ["paper"] = _ => new Sketch().Fill(Loop("-26,4! -36,-24 -22,-44 -4,-38 10,-50 32,-38 36,-18 28,4! 0,10"), Finish.Cloth(White))
            .Line(Curve("-10,-6 -12,-26"), 2).Line(Curve("10,-6 13,-28"), 2)
            .Fill(Loop("-28,-4! 0,2 29,-4! 28,10! 0,15 -27,10!"), Finish.Cloth(White)),
        ["hood"] = cloth => new Sketch()
            .Fill(Loop("-34,64! -48,34 -42,-2 -20,-20 8,-23 36,-10 46,14 42,32! 28,12 6,4 -14,14 -22,38 -18,66!"), Finish.Cloth(cloth))
            .Line(Curve("-36,2 -20,-8 0,-11"), 2),
        ["fur"] = cloth => new Sketch().Fill(Loop("-34,8! -30,-20 0,-34 30,-20 38,8! 0,14"), Finish.Leather(cloth))
            .Fill(All(Oval(-32, 8, 13), Oval(-14, 4, 14), Oval(6, 3, 14), Oval(26, 5, 14), Oval(38, 10, 10)), Finish.Cloth(White)),
        ["wizard"] = cloth => new Sketch().Fill(Loop("-28,4! -18,-30 -24,-62 -50,-74! -6,-78 14,-44 28,4! 0,10"), Finish.Cloth(cloth))
            .Mark(Star(5, 10, 4, 1).Move(2, -20), "#ffe27a")
            .Fill(Loop("-54,4 -26,0 0,4 26,0 54,2 42,15 0,19 -42,15"), Finish.Cloth(cloth)),
        ["cap"] = cloth => new Sketch().Fill(Loop("-34,8! -36,-14 -10,-28 22,-24 38,-6 36,6! 0,4"), Finish.Cloth(cloth))
            .Fill(Loop("4,2! 36,0! 58,10 50,15 24,12"), Finish.Leather(cloth.Shade)).Fill(Oval(0, -26, 5), Finish.Cloth(cloth.Light)),
        ["kettle"] = _ => new Sketch().Fill(Brush("28,-8 46,-16 54,-32", 14, 9, 8), Finish.Metal("#d98a5b"))
            .Fill(Twin("0,-34 26,-28 37,10! 0,18"), Finish.Metal("#d98a5b")).Fill(Oval(0, -37, 7), Finish.Leather(Wood)),
        ["goggles"] = strap => new Sketch().Fill(Brush("-42,20 0,8 44,16", 8, 9, 8), Finish.Leather(strap))
            .Fill(Oval(4, 8, 12), Finish.Metal(Gold)).Fill(Oval(4, 8, 7), Finish.Gem("#8fe0ff"))
            .Fill(Oval(30, 11, 11), Finish.Metal(Gold)).Fill(Oval(30, 11, 6.5f), Finish.Gem("#8fe0ff")),
        ["mask"] = eyes => new Sketch().Lay(Goods.Mask(), -6, 31).Flat(Oval(-28, 33, 5), eyes).Flat(Oval(14, 33, 5), eyes),
    };

    public static Sketch Make(string name, Hue accent) =>
        Makers.TryGetValue(name, out var maker) ? maker(accent) : throw new ArgumentException($"There is no hat '{name}'");

    /// <summary>Adds the hat of a look to a head, if it has one.</summary>
    public static Sketch Wear(this Sketch head, Look look, float x, float y, float size = 1, float lean = 0)
    {
        if (look.Trait == "")
            return head;
        var turned = SKMatrix.CreateRotationDegrees(lean).PostConcat(SKMatrix.CreateScale(size, size));
        return head.Put(Make(look.Trait, look.Accent), turned.PostConcat(SKMatrix.CreateTranslation(x, y)));
    }
}
