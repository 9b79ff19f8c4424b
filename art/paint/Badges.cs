using Art.Ink;
using static Art.Ink.Finish;
using static Art.Ink.Form;

namespace Art.Paint;

/// <summary>Icons of skills, medals, leagues, guilds and tattoos: a sign on a plate of their kind.</summary>
static class Badges
{
    const string Fire = "#b83a2e", Ice = "#2f6fc0", Leaf = "#3f8f4f", Light = "#c98a24", Dark = "#6a3fa8", Earth = "#8a5a3a",
        Air = "#3f9aa0", Blood = "#9a2f4f";

    /// <summary>Skills in the order of their table: the colour of their element, and their sign.</summary>
    static readonly (Hue Field, string Sign)[] Skills =
    [
        (Light, "dove"), (Air, "wing_boot"), (Fire, "courage"), (Leaf, "bread"), (Fire, "match"), (Dark, "scold"),
        (Light, "arrow"), (Dark, "wobble"), (Ice, "icicles"), (Earth, "shell"), (Ice, "big_sword"), (Leaf, "berries"),
        (Ice, "bucket"), (Leaf, "tea"), (Air, "breeze"), (Earth, "stamp"), (Fire, "chimney"), (Dark, "knob"),
        (Ice, "paper_dragon"), (Air, "pond"), (Leaf, "sparrow"), (Air, "hiccup"), (Ice, "giant_fist"), (Blood, "bill"),
        (Ice, "doves"), (Dark, "echo"), (Air, "tailwind"), (Light, "windmill"), (Leaf, "dew"), (Fire, "kiln_heart"),
        (Blood, "rust"), (Dark, "comet"), (Ice, "winter_bottle"), (Light, "eggshell"), (Earth, "swords3"), (Dark, "moonshade"),
        (Air, "truth"), (Blood, "pillow"), (Earth, "honey"), (Leaf, "mountain"), (Blood, "yawn"), (Light, "thunder_hand"),
        (Ice, "drake"), (Dark, "mirrors"), (Dark, "phoenix"), (Air, "again"), (Fire, "big_bell"), (Dark, "last_bill"),
    ];

    static readonly (string Name, Hue Metal, Hue Ribbon)[] Ranks =
        [("bronze", "#cf8450", "#8f5a3a"), ("silver", "#c3cede", "#45a3e8"), ("gold", "#f7bd3a", "#d8453e")];

    static readonly string[] Honours = ["oak", "sword", "needle", "bell", "wall", "swallow", "star"];
    static readonly string[] Advanced = ["oak", "sword", "needle", "bell"];

    /// <summary>Leagues from the first to the last: metal, field and sign.</summary>
    static readonly (Hue Metal, Hue Field, string Sign)[] Leagues =
    [
        ("#8d96a3", "#5f8f4a", "clover"), ("#cf8450", "#a8572e", "wheat"),
        ("#c3cede", "#4f8f98", "anchor"), ("#f7bd3a", "#3f78c0", "peak"),
        ("#b9e0dc", "#b5683a", "wing_boot"), ("#3fc08a", "#a83a34", "hammer"),
        ("#7fd0fa", "#34468f", "moon"), ("#a878f0", "#4a2f80", "star"),
        ("#f2705a", "#5a90d0", "dove"), ("#ffd95a", "#7a2f5f", "bell"),
    ];

    static readonly string[] Emblems =
    [
        "sword", "oak", "star", "bell", "dove", "crown", "moon", "fire", "anchor", "wheat", "drake", "flake",
        "peak", "heart", "shield", "sun", "leaf", "skull", "energy", "hammer", "key", "clover", "horn", "phoenix",
    ];

    static readonly Hue[] Cloths = ["#3f6fd0", "#c8453e", "#3f8f5a", "#7a4ac0", "#d8902e", "#3a4468"];

    static readonly string[] Banners =
    [
        "0,-42 20,-42 38,-42 38,8 24,32 0,47!",
        "0,-44! 18,-34 40,-36! 40,6 24,30 0,46!",
        "0,-40 22,-40 36,-44! 36,40! 18,30! 0,44!",
        "0,-45 32,-32 45,0 32,32 0,45",
    ];

    /// <summary>Runes of a tattoo as strokes of one pen.</summary>
    static readonly (string Ability, string[] Strokes)[] Runes =
    [
        ("DAMAGE", ["0,28! 0,-28!", "-16,-8! 0,-28! 16,-8!", "-12,14! 12,14!"]),
        ("HP", ["-18,-22! -18,24!", "18,-22! 18,24!", "-18,4! 0,-12! 18,4!"]),
        ("DEFENSE", ["0,-22! 20,-18! 20,4! 0,28!", "0,-22! -20,-18! -20,4! 0,28!", "0,-6! 0,8!"]),
        ("CRITICAL_DAMAGE", ["-20,-24! 20,24!", "20,-24! -20,24!", "0,-8! 0,8!"]),
        ("SKILL_DAMAGE", ["0,-28! 12,-6! -12,6! 0,28!", "-22,-6! -22,10!", "22,-10! 22,6!"]),
        ("GOLD", ["0,-26! 20,0! 0,26!", "0,-26! -20,0! 0,26!", "0,-5! 0,5!"]),
        ("EXP", ["-18,-24! 0,-6! 18,-24!", "-18,-2! 0,16! 18,-2!", "0,18! 0,28!"]),
    ];

    static readonly (string Name, Hue Glow)[] Inks =
    [
        ("Grey", "#d0d4e4"), ("Green", "#7cf07a"), ("Blue", "#5ac8ff"), ("Orange", "#ffa03a"), ("Purple", "#d07aff"), ("Yellow", "#ffe84a"),
    ];

    public static IEnumerable<Piece> All() =>
    [
        .. Skills.Select((skill, i) => new Piece("UI_SkillIcon", $"skill_{i + 1}", () => Skill(skill.Field, skill.Sign))),
        .. Medals(Honours, 1, star: false),
        .. Medals(Advanced, 11, star: true),
        .. Leagues.Select((league, i) => new Piece("UI_LeagueIcon", $"league_{i + 1}", () => League(i))),
        .. Emblems.Select((sign, i) => new Piece("UI_GuildMark", $"emblem_{i + 1}", () => Emblem(i, sign))),
        .. from ink in Inks
           from rune in Runes
           select new Piece("UI_Tattoo", $"BlackRune{ink.Name}_{rune.Ability}", () => Tattoo(ink.Glow, rune.Strokes)),
    ];

    static IEnumerable<Piece> Medals(string[] signs, int first, bool star) =>
        from rank in Ranks
        from medal in signs.Index()
        select new Piece("UI_Medal", $"medal_{first + medal.Index}_{rank.Name}", () => Medal(rank.Metal, rank.Ribbon, medal.Item, star));

    static Sketch Skill(Hue field, string sign) => Signs.New()
        .Fill(Oval(0, 0, 47), Metal(field.Light) with { Gloss = 0 }).Fill(Oval(0, 0, 41), Flat(field.Shade), false)
        .Mark(Oval(0, -4, 30), field.Light.Fade(.85f), 12).Lay(Signs.Of(sign), 0, 0, .84f);

    static Sketch Medal(Hue metal, Hue ribbon, string sign, bool star) => Signs.New()
        .Fill(Block(1, "-30,-48 -6,-48 8,-8 -12,2"), Cloth(ribbon)).Fill(Block(1, "30,-48 6,-48 -8,-8 12,2"), Cloth(ribbon.Shade))
        .Fill(star ? Star(8, 38, 29, 3).Move(0, 11) : Oval(0, 12, 36), Metal(metal))
        .Fill(Oval(0, star ? 11 : 12, star ? 24 : 28), Flat(metal.Deep.Mix(metal.Shade, .3f)), false)
        .Lay(Signs.Of(sign), 0, star ? 11 : 12, star ? .4f : .48f);

    /// <summary>The higher the league, the more its shield carries: studs, wings, a crown.</summary>
    public static Sketch League(int rank)
    {
        var (metal, field, sign) = Leagues[rank];
        var k = Signs.New();
        if (rank >= 3)
            for (var i = 0; i < Math.Min(3, rank / 2); i++)
            {
                var feather = Loop($"20,{10 - i * 12}! 36,{-2 - i * 13} 50,{-26 - i * 8}! 52,{-6 - i * 8} 40,{14 - i * 10} 22,{22 - i * 8}!");
                k.Fill(feather, Metal(metal.Light)).Fill(feather.Flip(), Metal(metal.Light));
            }
        var plate = Twin("0,-38 18,-35 34,-34! 35,0 22,26 0,44!");
        k.Fill(plate, Metal(metal)).Fill(plate.Size(.78f), Flat(field), false).Mark(Oval(0, -6, 20), field.Light.Fade(.7f), 9)
            .Lay(Signs.Of(sign), 0, -1, .48f);
        if (rank >= 6)
            k.Lay(Signs.Of("crown"), 0, -37, .34f + rank * .01f);
        return k;
    }

    static Sketch Emblem(int i, string sign)
    {
        var (plate, cloth) = (Twin(Banners[i % 4]), Cloths[i % 6]);
        var half = (i / 4 % 3) switch
        {
            0 => Box(0, -60, 60, 120),
            1 => Box(-60, -60, 120, 60),
            _ => Block(0, "-60,-60! 60,-60! -60,60!"),
        };
        return Signs.New().Fill(plate, Metal(i % 3 == 0 ? "#f4b93a" : i % 3 == 1 ? "#c3cede" : "#cf8450"))
            .Fill(plate.Size(.85f), Cloth(cloth), false).Mark(half, cloth.Mix(cloth.Light, .5f)).Lay(Signs.Of(sign), 0, -2, .58f);
    }

    static Sketch Tattoo(Hue glow, string[] strokes)
    {
        var rune = Form.All([.. strokes.Select(line => Curve(line).Stroke(6))]);
        return Signs.New().Fill(Block(7, "-22,-46 24,-44 42,-18 40,24 18,46 -26,44 -43,16 -40,-22"), Stone("#4a4458"))
            .Mark(Oval(0, 0, 30), glow.Fade(.35f), 10)
            .Flat(rune, glow, 4).Flat(rune, glow.Light).Flat(Form.All([.. strokes.Select(line => Curve(line).Stroke(2.4f))]), "#ffffff");
    }
}
