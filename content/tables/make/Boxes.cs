namespace Make;

/// <summary>Random boxes: the contents of draws, summons and wins, and the probability of each grade.</summary>
static class Boxes
{
    const int Whole = 1000000, GroupWhole = 10000;

    public const int DrawLevels = 10;

    /// <summary>
    /// The best grade in a chest by chest level, both counted from 0. Players who draw only one kind reach its last levels within weeks, so weapons,
    /// armour and skills must fit the stages of that time; shields and daggers give only percentages and can come earlier.
    /// </summary>
    static readonly int[]
        Reach = [3, 5, 6, 8, 10, 13, 14, 16, 18, 19],
        SecondaryReach = [4, 8, 10, 12, 14, 15, 16, 17, 18, 19],
        SkillReach = [3, 3, 4, 4, 5, 6, 7, 9, 12, 23];

    /// <summary>The weight of a grade falls by one of the first three factors per grade above the likeliest one, and by Lesser below it.</summary>
    const double FirstBetter = 0.36, Better = 0.32, SkillBetter = 0.4, Lesser = 0.6;

    public const int Tattoo = 501, FineTattoo = 502, RichTattoo = 503, Bagua = 511, Fate = 521, Follower = 531, Artifact = 601, Ring = 611,
        MagicWeapon = 701, Ladder = 1001, Event = 5001, EventDungeon = 5101;

    public static readonly (DrawType Type, string Idea)[] Draws =
    [
        (DrawType.DRAW_WEAPON, "weapons"), (DrawType.DRAW_SECONDARY, "shields and daggers"),
        (DrawType.DRAW_ARMOR, "armour"), (DrawType.DRAW_SKILL, "skills"),
    ];

    /// <summary>Boxes of a kind of draw, by its level: 101 to 110 hold weapons.</summary>
    public static int Draw(int kind, int level) => kind * 100 + level + 1;

    public static void Write(Sheets sheets)
    {
        sheets.Write("random_box", "data_id random_reward_group_id name_alias desc_alias icon draw_type grade_{24}",
        [
            .. from draw in Draws.Select(static (draw, i) => (draw.Type, draw.Idea, Kind: i + 1))
               from level in Enumerable.Range(0, DrawLevels)
               select Grades(Draw(draw.Kind, level), $"chest of {draw.Idea}, level {level}", "box_" + draw.Kind, draw.Type, Chest(draw.Type, level)),
            Grades(Tattoo, "tattoo ink", "box_tattoo", DrawType.DRAW_NONE, ByClass(450, 300, 160, 62, 20, 8)),
            Grades(FineTattoo, "golden tattoo ink", "box_tattoo", DrawType.DRAW_NONE, ByClass(400, 320, 180, 72, 20, 8)),
            Grades(RichTattoo, "ink that never gives a common tattoo", "box_tattoo", DrawType.DRAW_NONE, ByClass(0, 545, 291, 113, 36, 15)),
            Grades(Bagua, "a look through the telescope", "box_bagua", DrawType.DRAW_NONE, ByClass(300, 240, 180, 130, 85, 65)),
            Grades(Fate, "a turn of fate", "box_fate", DrawType.DRAW_NONE, ByClass(440, 300, 160, 60, 25, 15)),
            Grades(Follower, "an evening at the inn", "box_follower", DrawType.DRAW_NONE,
                Enumerable.Range(0, 24).Select(static grade => grade % 4 == 0 ? new[] { 600, 250, 100, 40, 8, 2 }[grade / 4] * 1000 : 0)),
            Grades(MagicWeapon, "one weapon of the third class, picked by the smith", "box_1", DrawType.DRAW_WEAPON,
                [.. new int[8], 600_000, 250_000, 110_000, 40_000, .. new int[12]]),
            Group(Artifact, "a dig in the old cellar", "box_artifact"),
            Group(Ring, "the ring maker's tray", "box_ring"),
            .. Make.Ladder.Leagues.Select((_, i) => Group(Ladder + i, $"what opponents of league {i + 1} leave behind", "box_league")),
            Group(Event, "the feather tombola", "box_event"),
            Group(EventDungeon, "the fair's prizes", "box_event"),
        ]);

        sheets.Write("random_reward", "group_id reward_type id value_min value_max prob",
        [
            .. Shared(Artifact, Enumerable.Range(1, 7).Select(static id => (ItemType.ARTIFACT, id, 1, 1, 1))),
            .. Shared(Ring, Enumerable.Range(1, 12).Select(static id => (ItemType.RING, id, 1, 1, 13 - id))),
            .. Make.Ladder.Leagues.SelectMany((_, i) => Shared(Ladder + i, Spoils(i))),
            .. Shared(Event,
            [
                (ItemType.DIAMOND, 0, 50, 50, 400), (ItemType.DIAMOND, 0, 200, 200, 120), (ItemType.DIAMOND, 0, 3000, 3000, 5),
                (ItemType.GROCERY, Rules.Ether, 100, 100, 200), (ItemType.GROCERY, Rules.Soul, 100, 100, 200),
                (ItemType.GROCERY, Rules.Ticket, 3, 3, 75),
            ]),
            .. Shared(EventDungeon,
            [
                (ItemType.GROCERY, Rules.Feather, 15, 15, 500), (ItemType.DIAMOND, 0, 30, 30, 300),
                (ItemType.GROCERY, Rules.Scroll, 2, 2, 200),
            ]),
        ]);

        object?[] Grades(int id, string idea, string icon, DrawType type, IEnumerable<int> weights) =>
            Row(id, 0, sheets.Name($"BOX_NAME_{id}", idea), "", icon, type, weights);

        object?[] Group(int id, string idea, string icon) =>
            Row(id, id, sheets.Name($"BOX_NAME_{id}", idea), "", icon, DrawType.DRAW_NONE, Enumerable.Repeat(0, 24));
    }

    /// <summary>The drops of a league's opponents. A box is opened for every win and every offline minute, so most of them are empty.</summary>
    static IEnumerable<(ItemType Type, int Id, int Min, int Max, int Weight)> Spoils(int league)
    {
        var grade = GradeOf(league);
        return
        [
            (ItemType.NONE, 0, 0, 0, 747),
            (ItemType.GROCERY, Rules.Ether, 1, 1 + league, 50), (ItemType.GROCERY, Rules.Soul, 1, 1 + league, 50),
            (ItemType.GROCERY, Rules.Scroll, 1, 1, 30), (ItemType.GROCERY, Rules.Grinding, 1, 1 + league, 20),
            (ItemType.GROCERY, Rules.Blood, 1, 1, 1), (ItemType.GROCERY, Rules.Ticket, 1, 1, 2),
            .. from kind in new[] { 1001, 2001, 3001, 4001 }
               from better in new[] { 0, 1 }
               select (ItemType.EQUIPMENT, kind + grade + better, 1, 1, better == 0 ? 20 : 5),
        ];
    }

    /// <summary>The equipment grade that opponents of a league drop, both counted from 0.</summary>
    static int GradeOf(int league) => Math.Min(Gear.DrawnGrades - 2, Gear.GradeAt(Make.Ladder.FirstStage(league + 1)));

    static IEnumerable<object?[]> Shared(int group, IEnumerable<(ItemType Type, int Id, int Min, int Max, int Weight)> rewards)
    {
        var rows = rewards.ToArray();
        var probabilities = Scale([.. rows.Select(static row => row.Weight)], GroupWhole);
        return rows.Select((row, i) => Row(group, row.Type, row.Id, row.Min, row.Max, probabilities[i]));
    }

    static int[] Chest(DrawType type, int level)
    {
        var (best, better) = type switch
        {
            DrawType.DRAW_SECONDARY => (SecondaryReach[level], Better),
            DrawType.DRAW_SKILL => (SkillReach[level], SkillBetter),
            _ => (Reach[level], Better),
        };
        return level == 0 ? Falling(best + 1, 0, FirstBetter) : Falling(best + 1, best - 2, better);
    }

    static int[] Falling(int grades, int likeliest, double better) => Scale(
        [.. Enumerable.Range(0, 24).Select(grade => grade < grades
            ? (int)(Whole * Math.Pow(better, Math.Max(0, grade - likeliest)) * Math.Pow(Lesser, Math.Max(0, likeliest - grade))) : 0)], Whole);

    static int[] ByClass(params int[] perMille) => [.. Enumerable.Range(0, 24).Select(grade => perMille[grade / 4] * 250)];

    /// <summary>Scales weights so that they add up to exactly the whole; the first takes the rounding difference.</summary>
    static int[] Scale(int[] weights, int whole)
    {
        var sum = weights.Sum(static weight => (long)weight);
        var scaled = weights.Select(weight => (int)(weight * (long)whole / sum)).ToArray();
        scaled[0] += whole - scaled.Sum();
        return scaled;
    }
}
