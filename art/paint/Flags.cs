using System.Globalization;
using Art.Ink;
using SkiaSharp;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>
/// The flags that players choose from, 90 x 60 and simplified. A line lists shapes from back to front: <c>h:</c> and <c>v:</c> are stripes, the
/// others a colour, a position and sizes. <c>plus</c> is a cross through x, <c>tri</c> a triangle at the pole.
/// </summary>
static class Flags
{
    static readonly Dictionary<char, Hue> Colours = new()
    {
        ['r'] = "#d8383a",
        ['w'] = "#fffdf6",
        ['b'] = "#2f62c0",
        ['g'] = "#2f9a58",
        ['y'] = "#fbcf3a",
        ['k'] = "#2c2633",
        ['o'] = "#f28a34",
        ['n'] = "#28407f",
        ['s'] = "#7cc0ee",
        ['m'] = "#8a5a3a",
    };

    /// <summary>The crosses in the corner of two flags.</summary>
    const string Jack = "box:w,-45,-17,44,5 box:w,-26,-30,6,30 box:r,-45,-16,44,3 box:r,-24.5,-30,3,30";

    const string All48 = $"""
        us h:rwrwrwrwrwrwr box:n,-45,-30,40,32 star:w,-36,-22,5 star:w,-25,-22,5 star:w,-14,-22,5 star:w,-36,-7,5 star:w,-25,-7,5 star:w,-14,-7,5
        kr h:w disc:r,0,0,15 half:b,0,0,15 bar:k,-31,-17,-35 bar:k,31,17,-35 bar:k,31,-17,35 bar:k,-31,17,35
        jp h:w disc:r,0,0,17
        tw h:r box:n,-45,-30,45,30 star:w,-22,-15,12,12
        hk h:r star:w,0,0,18
        cn h:r star:y,-28,-13,11 star:y,-12,-23,4 star:y,-7,-14,4 star:y,-7,-5,4 star:y,-12,3,4
        de h:kry
        fr v:bwr
        gb h:n x:w,12,0,0 x:r,4,0,0 plus:w,19,0,0 plus:r,11,0,0
        es h:ryyr disc:m,-18,0,6
        it v:gwr
        pt v:ggrrr disc:y,-9,0,12 disc:r,-9,0,8 disc:w,-9,0,4
        nl h:rwb
        be v:kyr
        ch h:r box:w,-5,-18,10,36 box:w,-18,-5,36,10
        at h:rwr
        pl h:wr
        cz h:wr tri:b,42
        se h:b plus:y,11,-14,0
        no h:r plus:w,17,-14,0 plus:n,8,-14,0
        dk h:r plus:w,10,-14,0
        fi h:w plus:b,14,-14,0
        ie v:gwo
        gr h:bwbwbwbwb box:b,-45,-30,33,33 box:w,-32,-30,7,33 box:w,-45,-17,33,7
        tr h:r disc:w,-10,0,16 disc:r,-5,0,13 star:w,12,0,9
        ua h:by
        ro v:byr
        hu h:rwg
        br h:g dia:y,38,24 disc:n,0,0,13 box:w,-12,-3,24,4
        ar h:sws star:y,0,0,9,12
        cl h:wr box:b,-45,-30,30,30 star:w,-30,-15,10
        mx v:gwr disc:m,0,0,9 disc:g,0,4,5
        ca v:rwwr star:r,0,-2,18,7 box:r,-1.5,6,3,14
        au h:n {Jack} star:w,-22,16,9,7 star:w,24,-18,6,7 star:w,12,-2,6,7 star:w,36,-4,6,7 star:w,24,18,6,7
        nz h:n {Jack} star:r,24,-18,7 star:r,12,-2,7 star:r,36,-4,7 star:r,24,18,7
        in h:owg disc:n,0,0,9 disc:w,0,0,6.5 star:n,0,0,6,8
        id h:rw
        my h:rwrwrwrwrwrwrw box:n,-45,-30,46,34 disc:y,-28,-13,12 disc:n,-24,-13,10 star:y,-12,-13,9,11
        ph h:br tri:w,46 star:y,-30,0,9,8
        sg h:rw disc:w,-28,-14,11 disc:r,-23,-14,10 star:w,-15,-14,7
        th h:rwnnwr
        vn h:r star:y,0,0,19
        za h:rrrwggwbbb tri:w,50 tri:g,44 tri:y,32 tri:k,26
        eg h:rwk disc:y,0,0,7
        ma h:r star:g,0,0,18 star:r,0,0,9
        il h:wbwwwwbw star:b,0,0,12,6 disc:w,0,0,4
        ae h:gwk box:r,-45,-30,24,60
        sa h:g box:w,-24,-12,48,10 box:w,-24,8,44,3.5 box:w,14,5,3,10
        """;

    public static IEnumerable<Piece> All() => All48.Split('\n').Select(line => line.Split(' '))
        .Select(words => new Piece("UI_NationFlag", "flag_" + words[0], () => Flag(words[1..])))
        .Append(new("UI_NationFlag", "NONE", () => Flag(["h:w"]).Flat(Letters.Write("?", 46, .44f).Move(0, 17), "#8f86a0")));

    static Sketch Flag(string[] patches)
    {
        var flag = Signs.New().Fill(Box(-45, -30, 90, 60, 6), Finish.Flat("#fffdf6"));
        foreach (var patch in patches)
        {
            var (kind, rest) = (patch[..patch.IndexOf(':')], patch[(patch.IndexOf(':') + 1)..]);
            if (kind is "h" or "v")
                foreach (var (i, colour) in rest.Index())
                    flag.Mark(kind == "h" ? Box(-46, -30 + i * 60f / rest.Length, 92, 60f / rest.Length + .2f) :
                        Box(-45 + i * 90f / rest.Length, -31, 90f / rest.Length + .2f, 62), Colours[colour]);
            else
                flag.Mark(Shape(kind, [.. rest.Split(',').Skip(1).Select(word => float.Parse(word, CultureInfo.InvariantCulture))]),
                    Colours[rest[0]]);
        }

        return flag.Mark(Loop("-50,-34! 50,-34! 50,-22! 20,-17 -14,-26 -50,-19!"), ((Hue)"#ffffff").Fade(.22f))
            .Mark(Loop("-50,34! 50,34! 50,20! 18,26 -16,17 -50,23!"), Sketch.Ink.Fade(.14f));
    }

    static SKPath Shape(string kind, float[] n) => kind switch
    {
        "box" => Box(n[0], n[1], n[2], n[3]),
        "disc" => Oval(n[0], n[1], n[2]),
        "half" => Oval(n[0], n[1], n[2]).Within(Loop("-45,4! -14,0! -7,6 0,0 7,-6 14,0! 45,4! 45,40! -45,40!")),
        "bar" => Form.All(Box(-8, -6, 16, 3), Box(-8, -1.5f, 16, 3), Box(-8, 3, 16, 3)).Turn(n[2] + 90).Move(n[0], n[1]),
        "star" => Star(n.Length > 3 ? (int)n[3] : 5, n[2], n[2] * (n.Length > 3 ? .58f : .4f)).Move(n[0], n[1]),
        "plus" => Form.All(Box(-100, -n[0] / 2, 200, n[0]), Box(-n[0] / 2, -100, n[0], 200)).Move(n[1], n[2]),
        "x" => Form.All(Box(-100, -n[0] / 2, 200, n[0]).Turn(33.7f), Box(-100, -n[0] / 2, 200, n[0]).Turn(-33.7f)).Move(n[1], n[2]),
        "tri" => Block(0, FormattableString.Invariant($"-46,-31! {n[0] - 45},0! -46,31!")),
        "dia" => Block(0, FormattableString.Invariant($"{-n[0]},0! 0,{-n[1]}! {n[0]},0! 0,{n[1]}!")),
        _ => throw new ArgumentException($"A flag has the unknown patch {kind}"),
    };
}
