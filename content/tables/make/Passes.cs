using static GameStruct.AchievementType;

namespace Make;

/// <summary>Passes, each with a free and a paid row of rewards; and the event quests.</summary>
static class Passes
{
    const int Steps = 20, FreeDiamonds = 20, PaidDiamonds = 80, Feathers = 10;

    /// <summary>The hero levels and the stages at which passes begin; each pass ends where the next one begins.</summary>
    static readonly int[] Levels = [0, 100, 250, 500, 800, 1200, 1700, 2400, 3300, 4500, 6000];
    static readonly int[] StageNumbers = [0, 24, 54, 90, 130, 170, 215, 260, 305, 350, 399];

    /// <summary>The first products that unlock a paid row; the ids of the others follow.</summary>
    public const int FirstProduct = 501, FirstEventProduct = 611;

    /// <summary>A pass: the ids of its free row and of the pass before it, and the count that each step requires.</summary>
    public sealed record Pass(PassType Type, int Free, int After, string Idea, string Step, int[] Goals);

    public static readonly Pass[] All =
    [
        new(PassType.PASS_NORMAL, 1001, 0, "the day's pass", "@0 wins", Even(0, 400)),
        .. Row(PassType.PASS_LEVEL, 1021, Levels, "growing up", "level @0"),
        .. Row(PassType.PASS_STAGE, 1041, StageNumbers, "climbing", "stage @0"),
        new(PassType.PASS_DRAW, 1061, 0, "weapons", "@0 drawn", Even(0, 4000)),
        new(PassType.PASS_DRAW, 1071, 0, "shields and daggers", "@0 drawn", Even(0, 4000)),
        new(PassType.PASS_DRAW, 1081, 0, "armour", "@0 drawn", Even(0, 4000)),
        new(PassType.PASS_DRAW, 1091, 0, "skills", "@0 drawn", Even(0, 4000)),
    ];

    public static readonly Pass[] Events =
    [
        new(PassType.PASS_EVENT, 2101, 0, "the fair's champion", "@0 wins", Even(0, 2000)),
        new(PassType.PASS_EVENT, 2111, 0, "the fair's regular", "@0 minutes", Even(0, 72000)),
    ];

    public static void Write(Sheets sheets)
    {
        sheets.Write("pass", "pass_type iap_id free_id paid_id preceding_achievement_id name_alias desc_alias current_alias",
            [.. All.Select((pass, i) => Entry(pass, FirstProduct + i)), .. Events.Select((pass, i) => Entry(pass, FirstEventProduct + i))]);
        sheets.Write("achievement_pass", Quests.Columns,
            All.SelectMany(static pass => Ladder(pass, ACHIEVEMENT_PASS, ItemType.DIAMOND, 0, FreeDiamonds, PaidDiamonds)));

        (string Idea, int Goal)[] quests =
        [
            ("play at the fair's time", 1800), ("draw weapons", 20), ("draw shields or daggers", 20),
            ("draw armour", 20), ("draw skills", 20), ("enhance equipment", 20),
        ];
        sheets.Write("achievement_event", Quests.Columns,
        [
            .. from series in Enumerable.Range(0, 3)
               from quest in quests.Select((quest, i) =>
                   (quest.Goal, Id: i, Alias: sheets.Name($"QUEST_NAME_{2001 + i}", $"festival: {quest.Idea}")))
               let goal = quest.Goal * (int)Math.Pow(4, series)
               select Reward(2001 + 20 * series + quest.Id, 0, ACHIEVEMENT_EVENT, goal, quest.Alias, ItemType.GROCERY, Rules.Feather,
                   20 + 20 * series),
            .. Events.SelectMany(static pass =>
                Ladder(pass, ACHIEVEMENT_EVENT_PASS, ItemType.GROCERY, Rules.Feather, Feathers, 4 * Feathers)),
        ]);

        object?[] Entry(Pass pass, int product) => Sheets.Row(
            pass.Type, product, pass.Free, pass.Free + 1, pass.After,
            sheets.Name($"PASS_NAME_{pass.Free}", $"{pass.Idea}, {pass.Goals[0]} to {pass.Goals[^1]}"),
            sheets.Name($"PASS_STEP_{pass.Type}_{Kind(pass)}", $"a step of the pass: {pass.Step}"),
            sheets.Name($"PASS_CURRENT_{pass.Type}_{Kind(pass)}", $"how far you are: {pass.Step}"));
    }

    /// <summary>Selects the texts: the second event pass counts minutes instead of wins.</summary>
    static int Kind(Pass pass) => pass.Free == 2111 ? 2 : 1;

    static IEnumerable<object?[]> Ladder(Pass pass, AchievementType type, ItemType item, int id, int free, int paid) =>
        from track in new[] { (Id: pass.Free, Value: free), (Id: pass.Free + 1, Value: paid) }
        from step in Enumerable.Range(1, pass.Goals.Length)
        select Reward(track.Id, step, type, pass.Goals[step - 1], $"PASS_NAME_{pass.Free}", item, id, track.Value);

    static object?[] Reward(int id, int step, AchievementType type, int goal, string alias, ItemType item, int itemId, double value) =>
        Sheets.Row(id, step, 0, true, type, goal, 0, type == ACHIEVEMENT_EVENT ? 24 : 0, "", alias, item, itemId, value);

    static IEnumerable<Pass> Row(PassType type, int first, int[] borders, string idea, string step) =>
        Enumerable.Range(0, 10).Select(i =>
            new Pass(type, first + 2 * i, i == 0 ? 0 : first + 2 * (i - 1), idea, step, Even(borders[i], borders[i + 1])));

    static int[] Even(int from, int to) =>
        [.. Enumerable.Range(1, Math.Min(Steps, to - from)).Select(step => from + (to - from) * step / Math.Min(Steps, to - from))];
}
