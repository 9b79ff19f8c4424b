using static GameStruct.AchievementType;

namespace Make;

/// <summary>Daily, repeated, permanent and tutorial quests, and the rewards of draws, ranks and VIP levels.</summary>
static class Quests
{
    public const string Columns =
        "id sub_id preceding_id available repeat_type repeat_count target_count reset_hour icon name_alias reward_type reward_id reward_value";

    /// <summary>
    /// Goals of the tutorial quests by the prefix of their names. Counts are never reset, so each goal includes the ones before it. The stages of the
    /// league quests lead to the Bronze and then the Silver League.
    /// </summary>
    static readonly (string Start, string Idea, int[] Goals)[] Line =
    [
        ("LEVEL_STR", "put points into strength", [1, 3, 5, 6, 9, 13, 18, 25]),
        ("LEVEL_HP", "put points into health", [1, 3, 5, 6, 9, 13, 18, 25]),
        ("LEVEL_CRI", "put points into critical damage", [1, 2, 3, 4, 6, 8, 11, 14]),
        ("LEVEL_LUCK", "put points into luck", [1, 2, 3, 4, 6, 8, 11, 14]),
        ("GROWTH_DAMAGE", "buy damage with gold", [10, 25, 50, 65, 85, 110, 140, 175, 215]),
        ("GROWTH_HP", "buy health with gold", [10, 25, 50, 65, 85, 110, 140, 175, 215]),
        ("GROWTH_CRITICAL_PROB", "buy critical chance with gold", [2, 6, 12, 18, 24, 30, 36, 42, 50, 60, 70]),
        ("DRAW_SKILL", "draw skills", [10, 20, 30, 40, 50, 60, 70, 80, 90]),
        ("DRAW_WEAPON", "draw weapons", [10, 20, 30, 40, 50, 60, 70, 80]),
        ("DRAW_HELMET", "draw shields and daggers", [10, 20, 30, 40, 50, 60, 70, 80]),
        ("DRAW_ARMOR", "draw armour", [10, 20, 30, 40, 50, 60, 70, 80]),
        ("MEDAL_HP", "raise the medal of health", [1, 3, 6, 10]),
        ("MEDAL_DAMAGE", "raise the medal of damage", [1, 3, 6, 10]),
        ("MEDAL_CRITICAL_DAMAGE", "raise the medal of critical damage", [1, 3, 6, 10]),
        ("MEDAL_SKILL_DAMAGE", "raise the medal of skills", [1, 3, 6]),
        ("MEDAL_CRITICAL_RESIST", "raise the medal of calm", [1]),
        ("MEDAL_DEFENSE", "raise the medal of defence", [1]),
        ("MEDAL_ATTACK_SPEED", "raise the medal of speed", [1]),
        ("TRAINING_COMPLETE", "finish trainings", [1, 3, 5, 8, 12]),
        ("TRAINING_INSTANT_COMPLETE", "finish a training at once", [1]),
        ("ADS_BUFF_ITEM", "switch on a blessing", [1]),
        ("EQUIP_SKILL", "equip a skill", [1]),
        ("SKILL_TRANSCENDENCE", "give a skill its second star", [1]),
        ("EQUIP_WEAPON", "equip a weapon", [1]),
        ("WEAPON_ENHANCEMENT", "enhance a weapon", [2]),
        ("EQUIP_HELMET", "equip a shield", [1]),
        ("HELMET_ENHANCEMENT", "enhance a shield", [2]),
        ("EQUIP_ARMOR", "wear armour", [1]),
        ("ARMOR_ENHANCEMENT", "enhance armour", [2]),
        ("CHECK_LEAGUE_SCORE", "look at your league", [1]),
        ("CHANGE_USER_NAME", "choose a name", [1]),
        ("BUY_PET", "bring home a pet", [1]),
        ("LEAGUE_WIN", "win your way to stage",
            [2, 3, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 23, 24, 27, 29, 31, 33, 35, 37, 39, 41, 43, 45, 47, 49, 51, 53, 54]),
        ("ACHIEVE_BRONZE", "reach the Bronze League at stage", [25]),
        ("ACHIEVE_SILVER", "reach the Silver League at stage", [55]),
    ];

    static readonly string[] Stages = ["LEAGUE_WIN", "ACHIEVE_BRONZE", "ACHIEVE_SILVER"];

    static readonly int[] DrawGoals = [30, 80, 160, 400, 900, 2000, 6000, 15000, 35000];

    public const int RankerChallenges = 260, VipLevels = 30;

    /// <summary>The VIP points that a level requires.</summary>
    public static int VipPoints(int level) => (int)Sheets.Round(10 * Math.Pow(level, 2.6));

    public static void Write(Sheets sheets)
    {
        sheets.Write("achievement", Columns,
        [
            .. Simple(1, ACHIEVEMENT_DAILY, 24,
                ("do all daily quests", 1, 200), ("play for half an hour", 1800, 50), ("draw weapons", 10, 50),
                ("draw shields or daggers", 10, 50), ("draw armour", 10, 50), ("buy something with gold", 30, 30),
                ("win league fights", 30, 50), ("switch on a blessing", 1, 30)),
            .. Simple(21, ACHIEVEMENT_REPEAT, 0,
                ("win league fights", 50, 5), ("buy growth with gold", 100, 5), ("draw weapons", 100, 30),
                ("draw shields or daggers", 100, 30), ("draw armour", 100, 30), ("draw skills", 100, 30),
                ("summon artifacts", 30, 30), ("enhance weapons", 50, 10), ("enhance shields", 50, 10), ("enhance armour", 50, 10)),
            .. Lasting("reach hero levels", 20, 1.8, 41), .. Lasting("buy growth with gold", 100, 2, 42),
            .. Lasting("finish trainings", 3, 1.7, 43), .. Lasting("complete sets of equipment", 1, 1.35, 44),
            .. Lasting("enhance equipment", 20, 2, 45), .. Lasting("give skills more stars", 2, 1.7, 46),
            .. Lasting("try to raise artifacts", 10, 1.8, 47), .. Lasting("raise medals", 10, 1.7, 48),
            .. Lasting("raise elixirs", 10, 1.7, 49), .. Lasting("play, in seconds", 3600, 2.2, 50),
            .. Enumerable.Range(0, Gear.DrawnGrades)
                .Select(i => Quest(101 + i, 0, ACHIEVEMENT_EQUIPMENT_COLLECTION, 1, 0, $"EQUIPMENT_COLLECTION_NAME_{i + 1}", 50 + 25 * i)),
            .. Enumerable.Range(1, Ladder.Ranks)
                .Select(rank => Quest(200 + rank, 0, ACHIEVEMENT_RANK_PROMOTION, 1, 0, $"RANK_NAME_{rank}", 100 + 20 * rank)),
            .. from draw in Boxes.Draws.Select((draw, i) =>
                (Id: 301 + i, Alias: sheets.Name($"QUEST_NAME_{301 + i}", $"draw {draw.Idea} until the chests get better")))
               from step in Enumerable.Range(1, DrawGoals.Length)
               select Quest(draw.Id, step, ACHIEVEMENT_DRAW_REWARD, DrawGoals[step - 1], 0, draw.Alias, 100 * step),
            .. Enumerable.Range(1, VipLevels)
                .Select(level => Quest(400 + level, 0, ACHIEVEMENT_VIP, VipPoints(level), 0, sheets.Name("QUEST_NAME_VIP", "VIP level"), 0)),
            .. from buff in Enumerable.Range(501, 4)
               from step in Enumerable.Range(1, Daily.BlessingLevels)
               select Quest(buff, step, ACHIEVEMENT_AD_BUFF, (int)Sheets.Round(50 * Math.Pow(step, 1.3)), 0,
                   sheets.Name("QUEST_NAME_BLESSING", "win fights under a blessing until it grows"), 20),
            .. Newcomer(sheets),
            .. Enumerable.Range(0, RankerChallenges).Select(i => Quest(
                3001 + i, 0, ACHIEVEMENT_RANKER_CHALLENGE, 1, 56 + i * (Ladder.Stages - 56) / (RankerChallenges - 1),
                sheets.Name("QUEST_NAME_RANKER", "keep climbing: some quests wait for the stage after the next"), 60 + i / 4 * 5)),
        ]);

        IEnumerable<object?[]> Simple(int first, AchievementType type, int hour, params (string Idea, int Goal, int Diamonds)[] quests) =>
            quests.Select((quest, i) => Quest(first + i, 0, type, quest.Goal, 0, sheets.Name($"QUEST_NAME_{first + i}", quest.Idea),
                quest.Diamonds, hour));

        IEnumerable<object?[]> Lasting(string idea, double goal, double growth, int id) => Enumerable.Range(1, 10).Select(step => Quest(
            id, step, ACHIEVEMENT_PERMANENT, (int)Sheets.Round(Math.Ceiling(goal * Math.Pow(growth, step - 1))), 0,
            sheets.Name($"QUEST_NAME_{id}", idea), 30 * step));
    }

    public static object?[] Quest(int id, int step, AchievementType type, int goal, int target, string alias, double diamonds, int hour = 0) =>
        Row(id, step, 0, true, type, goal, target, hour, "", alias, ItemType.DIAMOND, 0, diamonds);

    /// <summary>
    /// A tutorial quest for reaching a stage. It rewards equipment that suits the stage, each time of another kind and with copies to enhance it, so
    /// that quests to equip or enhance something can be completed without luck in draws.
    /// </summary>
    static object?[] Climb(int id, int target, string alias) => Row(
        id, 0, 0, true, ACHIEVEMENT_TUTORIAL_QUEST, 1, target, 0, "", alias, ItemType.EQUIPMENT,
        new[] { 3001, 4001, 2001, 1001 }[target / 2 % 4] + Gear.GradeAt(target), 5);

    static IEnumerable<object?[]> Newcomer(Sheets sheets)
    {
        var done = new Dictionary<string, int>();
        for (var id = AchievementDataId.TUTORIAL_TYPE_START; id <= AchievementDataId.TUTORIAL_TYPE_END; id++)
        {
            var name = id switch
            {
                AchievementDataId.TUTORIAL_TYPE_START => "LEVEL_STR",
                AchievementDataId.TUTORIAL_TYPE_END => "ACHIEVE_SILVER",
                _ => $"{id}"["TUTORIAL_".Length..].TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9').TrimEnd('_'),
            };
            var (start, idea, goals) = Line.Single(row => row.Start == name);
            var turn = done[start] = done.GetValueOrDefault(start) + 1;
            var stage = Stages.Contains(start);
            if (stage)
                yield return Climb((int)id, goals[turn - 1], sheets.Name($"QUEST_NAME_STAGE_{goals[turn - 1]}", $"{idea} {goals[turn - 1]}"));
            else
                yield return Quest((int)id, 0, ACHIEVEMENT_TUTORIAL_QUEST, goals[turn - 1], 0, sheets.Name($"QUEST_NAME_{start}", idea),
                    start.StartsWith("DRAW", StringComparison.Ordinal) ? 40 : start == "CHANGE_USER_NAME" ? 100 : 15);
        }

        yield return Quest(762, 0, ACHIEVEMENT_TUTORIAL_QUEST, 1, 0,
            sheets.Name("QUEST_NAME_ALL_FINISHED", "a ringer at last: every lesson learnt"), 3000);
    }
}
