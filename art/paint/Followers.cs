using Art.Ink;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Faces of the followers: numbers 0 to 499 are experienced, 500 to 699 are beginners. Several numbers share a picture.</summary>
static class Followers
{
    const int Seasoned = 60, Beginners = 25;

    static readonly Hue[] Skins = ["#f6c39a", "#e8a878", "#c98a5e", "#8f5f44", "#fbd9b8"],
        Hairs = ["#5d3a2e", "#e8b04a", "#3a3048", "#c8593a", "#d8dce8", "#8f6ad0", "#4f8f8a"],
        Coats = ["#3f78c0", "#c8453e", "#4f9058", "#8450b8", "#d8902e", "#5a6478", "#2e8c9a", "#b8508a"];

    public static IEnumerable<Piece> All() =>
    [
        .. Enumerable.Range(0, Seasoned).Select(i => Piece(i, 500, Seasoned)),
        .. Enumerable.Range(500, Beginners).Select(i => Piece(i, 700, Beginners)),
    ];

    static Piece Piece(int first, int end, int step) => new("UI_Follower", $"follower_{first}", () => Face(first))
    {
        Scale = 1.25f,
        Also = [.. Enumerable.Range(1, (end - first - 1) / step).Select(i => $"follower_{first + i * step}")],
    };

    static Sketch Face(int i)
    {
        Hue skin = Skins[i * 3 % 5], hair = Hairs[i * 5 % 7], coat = Coats[i * 3 % 8];
        var k = Signs.New();
        if (i % 3 == 1)
            k.Fill(Loop("-34,-20 0,-44 34,-20 38,20 30,38! -30,38! -38,20"), Cloth(hair.Shade));
        k.Fill(Loop("-36,48! -32,26 0,18 32,26 36,48!"), Cloth(coat)).Fill(Oval(0, -2, 31, 29), Skin(skin));
        foreach (var x in new[] { -11f, 13 })
            k.Flat(Oval(x, 4, 5.5f, 8), Sketch.Ink).Flat(Oval(x, 8, 3.4f, 3), hair.Light).Flat(Oval(x - 1.8f, .5f, 2.3f), "#ffffff")
                .Flat(Oval(x * 1.8f, 14, 5, 3), ((Hue)"#e8705a").Fade(.45f), 1);
        k.Line(Curve(i % 2 == 0 ? "-4,17 1,20 6,17" : "-3,18 1,18 6,17"), 2.2f, Sketch.Ink);
        k.Fill(Loop((i % 4) switch
        {
            0 => "-33,2! -35,-24 -14,-40 14,-40 35,-22 33,2! 24,-14 4,-18 -10,-12! -22,-12",
            1 => "-33,4! -36,-20 -20,-38 6,-42 32,-28 34,4! 26,-8! 18,-18! 8,-8! -2,-18! -12,-8! -22,-18!",
            2 => "-33,0! -40,-26! -24,-30! -20,-47! -4,-36! 12,-48! 18,-32! 38,-32! 33,0! 18,-16 -14,-16",
            _ => "-33,6! -36,-22 0,-42 36,-22 33,6! 30,-10 0,-22 -24,-12",
        }), Cloth(hair));
        return i < 500 ? Adorn(k, i, coat) : k;
    }

    /// <summary>Adds the headgear of experienced followers.</summary>
    static Sketch Adorn(Sketch k, int i, Hue coat) => (i / 4 % 5) switch
    {
        0 => k.Fill(Loop("-36,-10! -36,-30 0,-46 36,-30 36,-10! 0,-18"), Metal("#a9bccf"))
            .Fill(Loop("-38,-8! 0,-17 38,-8! 38,-16! 0,-25 -38,-16!"), Metal("#f4b93a")),
        1 => k.Fill(Loop("-36,-12! 0,-22 36,-12! 36,-20! 0,-30 -36,-20!"), Cloth(coat.Light)).Fill(Oval(0, -25, 6), Gem("#ff5a5a")),
        2 => k.Fill(Loop("-46,-14 0,-28 46,-14 30,-20 12,-47! -8,-44 -26,-22"), Leather(coat.Shade))
            .Fill(Loop("-28,-19! 0,-26 28,-19! 27,-25! 0,-32 -27,-25!"), Cloth("#f4b93a")),
        3 => k.Lay(Signs.Of("crown"), 0, -34, .52f),
        _ => k.Lay(Signs.Of("feather"), 24, -26, .5f).Fill(Loop("-35,-14! 0,-24 35,-14! 35,-20! 0,-30 -35,-20!"), Leather("#8a5a34")),
    };
}
