namespace Make;

/// <summary>The opponent of every stage: a name, a face, a country, and equipment and skills that fit the league.</summary>
static class Opponents
{
    const int Seed = 7, MostSkills = 5;
    const double MostBite = 0.08;

    static readonly string[] First =
    [
        "Al", "Bri", "Cor", "Dai", "El", "Fen", "Gal", "Hol", "Is", "Jo", "Kai", "Lor",
        "Mir", "Nor", "Or", "Pel", "Ro", "Sil", "Tam", "Ul", "Vel", "Wen", "Yar", "Zan",
    ];

    static readonly string[] Last =
        ["da", "rin", "vik", "lo", "mea", "ny", "ra", "sel", "tor", "wyn", "bo", "dra", "fi", "gan", "ka", "lys", "mo", "nec", "pa", "rux"];

    static readonly (string Code, string Name)[] Nations =
    [
        ("US", "United States"), ("KR", "South Korea"), ("JP", "Japan"), ("TW", "Taiwan"),
        ("HK", "Hong Kong"), ("CN", "China"), ("DE", "Germany"), ("FR", "France"),
        ("GB", "United Kingdom"), ("ES", "Spain"), ("IT", "Italy"), ("PT", "Portugal"),
        ("NL", "Netherlands"), ("BE", "Belgium"), ("CH", "Switzerland"), ("AT", "Austria"),
        ("PL", "Poland"), ("CZ", "Czechia"), ("SE", "Sweden"), ("NO", "Norway"),
        ("DK", "Denmark"), ("FI", "Finland"), ("IE", "Ireland"), ("GR", "Greece"),
        ("TR", "Türkiye"), ("UA", "Ukraine"), ("RO", "Romania"), ("HU", "Hungary"),
        ("BR", "Brazil"), ("AR", "Argentina"), ("CL", "Chile"), ("MX", "Mexico"),
        ("CA", "Canada"), ("AU", "Australia"), ("NZ", "New Zealand"), ("IN", "India"),
        ("ID", "Indonesia"), ("MY", "Malaysia"), ("PH", "Philippines"), ("SG", "Singapore"),
        ("TH", "Thailand"), ("VN", "Vietnam"), ("ZA", "South Africa"), ("EG", "Egypt"),
        ("MA", "Morocco"), ("IL", "Israel"), ("AE", "United Arab Emirates"), ("SA", "Saudi Arabia"),
    ];

    /// <summary>The first seven heads speak with a boy's voice, the others with a girl's.</summary>
    static readonly string[] Heads = [.. "AB".SelectMany(static kind => Enumerable.Range(1, 7).Select(n => $"head{kind}{n}"))];

    static readonly string[] Hairs = [.. "ABCDE".SelectMany(static cut => Enumerable.Range(1, 4).Select(colour => $"hair{cut}_a{colour}"))];

    public static void Write(Sheets sheets)
    {
        var chance = new Random(Seed);
        var names = First.SelectMany(static first => Last.Select(last => first + last)).ToArray();
        chance.Shuffle(names);

        sheets.Write("nation_flag", "code icon_img en",
            Nations.Select(static nation => Row(nation.Code, $"flag_{nation.Code.ToLowerInvariant()}", nation.Name)));
        sheets.Write("appearance", "head hair", Hairs.Select(static (hair, i) => Row(Heads.ElementAtOrDefault(i), hair)));
        sheets.Write("dummy_name", "name code",
            names.Take(Ladder.Stages).Select(name => Row(name, Nations[chance.Next(Nations.Length)].Code)));
        sheets.Write("dummy_info", "head hair e_w e_s e_s_w e_a s_{5} pet",
            Enumerable.Range(1, Ladder.Stages).Select(stage => Opponent(stage, chance)));
    }

    static object?[] Opponent(int stage, Random chance)
    {
        var grade = Math.Clamp(Gear.GradeAt(stage) + chance.Next(-1, 2), 0, Gear.DrawnGrades - 1);
        var manner = Manner.Of(stage);
        var (twoHanded, shield) = (manner == Manner.Greatsword, manner == Manner.Shield);
        return Row(
            chance.Next(Heads.Length), chance.Next(Hairs.Length), (twoHanded ? 1101 : 1001) + grade, shield ? 2001 + grade : 0,
            twoHanded || shield ? 0 : 3001 + grade, 4001 + grade, Deck(stage, chance),
            stage < 15 || chance.Next(3) == 0 ? 0 : chance.Next(1, 13));
    }

    /// <summary>Chooses an opponent's skills, which together may take only a small share of the hero's health (MostBite).</summary>
    static IEnumerable<int> Deck(int stage, Random chance)
    {
        var (slots, level) = (Math.Clamp((stage - 10) / 20, 0, MostSkills), 10 * Ladder.LeagueOf(stage));
        var left = MostBite / (1 + Manner.Of(stage).SkillDamage);
        var known = Skills.All.Where(skill => skill.IsFair && Gear.StageOf((int)skill.Grade) <= stage).TakeLast(12).ToArray();
        chance.Shuffle(known);
        var deck = new List<int>();
        foreach (var skill in known.Where(_ => deck.Count < slots))
        {
            if (skill.Bite(stage, level) > left)
                continue;
            left -= skill.Bite(stage, level);
            deck.Add(skill.Id);
        }

        return deck.Concat(Enumerable.Repeat(0, MostSkills)).Take(MostSkills);
    }
}
