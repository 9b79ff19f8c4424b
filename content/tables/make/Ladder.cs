namespace Make;

/// <summary>The leagues, the lands they are fought in, and how strong every battle is.</summary>
static class Ladder
{
    /// <summary>Seconds that a hero who has just reached a stage needs to win there.</summary>
    const double WinSeconds = 11;

    /// <summary>
    /// A win pays this power of its stage in gold, and each hundred stages raise it. The first stages pay some times as much, so that gold
    /// is never short in the first hour.
    /// </summary>
    const double GoldExponent = 2.2, GoldGrowth = 0.16, FirstGold = 5;

    const int FirstStages = 32, Exp = 10;

    /// <summary>
    /// What makes up the pace of the climb: how many times their damage those deal in a second who have just reached a stage, by blows, by skills
    /// and more and more by critical hits; and how many times their health they withstand, by defence and a cool head. Measured with the simulated
    /// player. Whatever else makes heroes stronger has to be measured here again.
    /// </summary>
    static readonly (double Stage, double Times)[]
        Blows =
        [
            (1, 1.1), (12, 1.1), (22, 1.25), (32, 1.15), (42, 1.35), (64, 2.69), (83, 5.1), (105, 9), (134, 21), (175, 33), (208, 55), (253, 95), (288, 140),
            (334, 210), (376, 320), (478, 680),
        ],
        Guard = [(1, 1), (64, 1.33), (83, 2.03), (134, 2.1), (208, 2), (253, 2.3), (288, 3.3), (334, 5.6), (376, 7.5), (478, 11)];

    /// <summary>From this stage on opponents gain the strength of more than one stage with each, so that the last ones take months.</summary>
    const int LateStage = 300;
    const double LateSteps = 1.8;

    /// <summary>A dungeon's fight is short, and no blow takes more than one step: more of them would be out of everybody's reach.</summary>
    public const int DungeonSteps = 15;

    /// <summary>Seconds of a dungeon's fight that are left for blows, and how long one takes.</summary>
    const double DungeonSeconds = 17, BlowSeconds = 1;

    public const int Dungeons = 5, TowerFloors = 20, Regions = 10, Ranks = 30, RaidRows = 60, DevilRows = 5, EventRows = 10, RaidLives = 4;
    public const int Duel = 11001, Raid = 12001, Tower = 13001, Promotion = 14001, Defence = 18001, EventDungeon = 21001, Devil = 22001;

    public static int Dungeon(int region) => 20001 + region * 100;

    /// <summary>Duels are equally hard for everybody. Here those stand who have played for a week.</summary>
    const int StageOfDuel = 90;

    /// <summary>The stage whose hero is up to a step of a dungeon, counted from 0. The first ones follow each other quickly, as stages do.</summary>
    public static int StageOfDungeon(int region, int step) => 3 + region + (int)(5.6 * Math.Pow(step, 1.6));

    /// <summary>What a hero who has just reached a stage deals in half a minute.</summary>
    public static double HalfMinute(double stage) => 30 * PerSecond(stage);

    public static readonly (LeagueType League, int Stages, int Map, string Idea)[] Leagues =
    [
        (LeagueType.LEAGUE_IRON, 25, 1, "Iron League: village lads and lasses on the meadow"),
        (LeagueType.LEAGUE_BRONZE, 30, 2, "Bronze League: the harvest games"),
        (LeagueType.LEAGUE_SILVER, 35, 3, "Silver League: the ferrymen's bouts on planks over the marsh"),
        (LeagueType.LEAGUE_GOLD, 40, 4, "Gold League: the pass, where only the stubborn stay"),
        (LeagueType.LEAGUE_PLATINUM, 40, 5, "Platinum League: canyon runners with quick blades"),
        (LeagueType.LEAGUE_EMERALD, 45, 6, "Emerald League: smiths of the fire mountain"),
        (LeagueType.LEAGUE_DIAMOND, 45, 7, "Diamond League: those who fight by moonlight"),
        (LeagueType.LEAGUE_MASTER, 45, 9, "Master League: teachers of the star stairs"),
        (LeagueType.LEAGUE_GRAND_MASTER, 45, 10, "Grand Master League: guardians of the cloud cote"),
        (LeagueType.LEAGUE_CHALLENGER, 50, 11, "Challenger League: at the foot of the silent bell"),
    ];

    /// <summary>The first eight serve the monster race too; the eighth is where duels are fought.</summary>
    public static readonly (string Key, string Idea)[] Maps =
    [
        ("meadow", "Lantern Meadow: green hills, paper lanterns in the apple trees"),
        ("autumn", "Millbrook: golden orchards and a slow mill wheel"),
        ("marsh", "Reedwater: still pools, herons, planks and ferries"),
        ("snow", "Frostfell Pass: blue ice and prayer flags"),
        ("canyon", "Amber Canyon: honey-coloured cliffs with old dovecotes in them"),
        ("ember", "Kiln Mountain: glowing cracks and smoking chimneys"),
        ("night", "Moonwell Wood: dark pines round a bright round pond"),
        ("arena", "Bell Court: a ring of sand under a big broken bell"),
        ("stairs", "Star Stairs: floating steps under a sky of stars"),
        ("clouds", "Cloud Cote: white towers full of empty nests"),
        ("hush", "The Hush: grey land without an echo"),
        ("gate", "Dove Gate: a marble gate where ranks are won"),
    ];

    public static readonly int Stages = Leagues.Sum(static league => league.Stages) - 1;

    /// <summary>The first stage of a league, counted from 1.</summary>
    public static int FirstStage(int league) => Math.Max(1, Leagues.Take(league - 1).Sum(static row => row.Stages));

    public static int LeagueOf(int stage) => Enumerable.Range(1, Leagues.Length).Last(league => FirstStage(league) <= stage);

    public static void Write(Sheets sheets)
    {
        sheets.Write(
            "league",
            "league data_id sub_id package_id starting_rank last_rank starting_costume_id last_costume_id starting_costume_weapon_id " +
            "last_costume_weapon_id start_party_id end_party_id max_skill_grade max_skill_transcendence_level map_id name_alias icon_img",
            Leagues.Select((league, i) => Row(
                league.League, i + 1, 1, 801 + i, league.Stages, 1, 1, Math.Min(i + 2, 12), 1001, 1001 + Math.Min(i + 1, 11), 1, 10,
                (ItemGrade)Math.Min(23, 3 + i * 2), i + 1, league.Map, sheets.Name($"LEAGUE_NAME_{i + 1}", league.Idea),
                $"league_{i + 1}")));

        sheets.Write(
            "map",
            "data_id name_alias sound_name atlas_name prefab_name simple_atlas_name simeple_map_image fg_image bg_image_{5}",
            Maps.Select((map, i) => Row(
                i + 1, sheets.Name($"MAP_NAME_{i + 1}", map.Idea), Music(map.Key), "Land", "Map/" + map.Key, "UI_MonsterRaceMap",
                "map_" + map.Key, "", new[] { $"{map.Key}_far", $"{map.Key}_mid", $"{map.Key}_near", $"{map.Key}_cloud", $"{map.Key}_sky" })));

        sheets.Write(
            "battle_contents",
            "data_id contents_type gold exp random_box boss_name boss_no boss_rank hp_boss_no_exponent damage_boss_no_exponent " +
            "critical_prob critical_damage attack_speed defense critical_resist skill_damage",
            [.. League(), .. Elsewhere()]);
    }

    public static string Music(string map) => $"SOUND_BGM_{map.ToUpperInvariant()}";

    static IEnumerable<object?[]> League() =>
        from stage in Enumerable.Range(1, Stages)
        let manner = Manner.Of(stage)
        let strength = stage + (LateSteps - 1) * Math.Max(0, stage - LateStage)
        select Row(
            stage, ContentsType.LEAGUE, Sheets.Round(Gold(stage)), Exp * (stage + 1), 1000 + LeagueOf(stage), "", stage, 1,
            Exponent(stage, Hp(strength) * manner.Health(stage) / 10), Exponent(stage, Hit(strength) * manner.Blow), manner.Cells(stage));

    static IEnumerable<object?[]> Elsewhere() =>
    [
        Battle(Duel, ContentsType.DUEL, Hp(StageOfDuel), Hit(StageOfDuel)),
        .. Enumerable.Range(0, RaidRows)
            .Select(static i => Battle(Raid + i, ContentsType.RAID, 3 * Hp(4 + 8 * i), Hit(4 + 8 * i) * 2, RaidLives)),
        .. Enumerable.Range(0, TowerFloors)
            .Select(static i => Battle(Tower + i, ContentsType.TOWER, Hp(12 + 18 * i) / 12, Hit(12 + 18 * i) / 6)),
        .. Enumerable.Range(1, Ranks).Select(static rank =>
            Battle(Promotion - 1 + rank, ContentsType.PROMOTION, Hp(StageOfRank(rank)), Hit(StageOfRank(rank)))),
        .. Enumerable.Range(0, Regions)
            .Select(static i => Battle(Defence + i, ContentsType.DEFENSIVE_BATTLE, Hp(15 + 36 * i) / 20, Hit(15 + 36 * i) / 12)),
        .. Enumerable.Range(1, Dungeons).SelectMany(static region => DungeonHealth(region)
            .Select((hp, step) => Battle(Dungeon(region) + step, ContentsType.DUNGEON, hp, Hit(StageOfDungeon(region, step)) / 2))),
        .. Enumerable.Range(0, EventRows)
            .Select(static i => Battle(EventDungeon + i, ContentsType.EVENT_DUNGEON, Hp(10 + 30 * i) / 2, Hit(10 + 30 * i) / 2)),
        .. Enumerable.Range(0, DevilRows)
            .Select(static i => Battle(Devil + i, ContentsType.DEVILS_WORLD, Hp(200 + 50 * i), Hit(200 + 50 * i))),
    ];

    /// <summary>Whoever is up to a step has the time that the steps before it leave.</summary>
    static List<double> DungeonHealth(int region)
    {
        var steps = new List<double>();
        while (steps.Count < DungeonSteps)
        {
            var damage = PerSecond(StageOfDungeon(region, steps.Count));
            steps.Add(damage * (DungeonSeconds - steps.Sum(hp => Math.Max(BlowSeconds, hp / damage))));
        }

        return steps;
    }

    public static int StageOfRank(int rank) => 8 + (rank - 1) * 13;

    static object?[] Battle(int id, ContentsType type, double hp, double hit, int lives = 10) => Row(
        id, type, 0, 0, "", "", lives, "", Exponent(lives, hp * Manner.Boss.Health() / 10), Exponent(lives, hit * Manner.Boss.Blow), Manner.Boss.Cells());

    static double Hp(double stage) => PerSecond(stage) * WinSeconds;

    static double Hit(double stage) => Power.Hp(stage) * Power.Along(Guard, stage) * Blow(stage);

    /// <summary>What one blow of an opponent takes of the hero's health.</summary>
    public static double Blow(double stage) => 1 / LastSeconds(stage);

    /// <summary>How long the hero lasts. Opponents of later stages have skills besides.</summary>
    static double LastSeconds(double stage) => 13 + stage / 100;

    public static double Gold(int stage) =>
        Math.Pow(stage + 1, GoldExponent + GoldGrowth * stage / 100) * (1 + (FirstGold - 1) * Math.Max(0, 1 - stage / (double)FirstStages));

    /// <summary>What a hero deals in a second.</summary>
    public static double PerSecond(double stage) => Power.Damage(stage) * Power.Along(Blows, stage);

    /// <summary>The table knows strengths only as powers of a number.</summary>
    static double Exponent(int number, double value) => number == 1 ? 1 : Math.Round(Math.Log(value) / Math.Log(number), 5);
}
