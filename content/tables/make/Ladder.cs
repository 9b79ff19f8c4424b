namespace Make;

/// <summary>The leagues, the maps, and the strength of every battle.</summary>
static class Ladder
{
    /// <summary>Seconds that a hero who has just reached a stage needs to win there.</summary>
    const double WinSeconds = 11;

    /// <summary>
    /// The gold of a win is its stage to the power of GoldExponent, which rises by GoldGrowth every hundred stages. The first stages pay up to
    /// FirstGold times as much, so that gold is never short in the first hour.
    /// </summary>
    const double GoldExponent = 2.2, GoldGrowth = 0.16, FirstGold = 5;

    const int FirstStages = 32, Exp = 10;

    /// <summary>
    /// Factors that turn the damage of a hero on reaching a stage into damage per second (Blows), and their health into the damage that they survive
    /// (Guard). They cover skills, critical hits, defence and critical resistance, and are measured with the simulated player: measure again after
    /// any change that makes heroes stronger.
    /// </summary>
    static readonly (double Stage, double Times)[]
        Blows =
        [
            (1, 1.1), (12, 1.1), (22, 1.25), (32, 1.15), (42, 1.35), (64, 2.69), (83, 5.1), (105, 9),
            (134, 21), (175, 33), (208, 55), (253, 95), (288, 140), (334, 210), (376, 320), (478, 680),
        ],
        Guard = [(1, 1), (64, 1.33), (83, 2.03), (134, 2.1), (208, 2), (253, 2.3), (288, 3.3), (334, 5.6), (376, 7.5), (478, 11)];

    /// <summary>From this stage on opponents gain the strength of LateSteps stages with each stage, so that the last stages take months.</summary>
    const int LateStage = 300;
    const double LateSteps = 1.8;

    /// <summary>Steps of a dungeon. A battle is short and a blow clears at most one step, so nobody could reach more.</summary>
    public const int DungeonSteps = 15;

    /// <summary>Seconds of a dungeon battle in which the hero can attack, and seconds per blow.</summary>
    const double DungeonSeconds = 17, BlowSeconds = 1;

    public const int Dungeons = 5, TowerFloors = 20, Regions = 10, Ranks = 30, RaidRows = 60, DevilRows = 5, EventRows = 10, RaidLives = 4;
    public const int Duel = 11001, Raid = 12001, Tower = 13001, Promotion = 14001, Defence = 18001, EventDungeon = 21001, Devil = 22001;

    public static int Dungeon(int region) => 20001 + region * 100;

    /// <summary>All duels have the strength of this stage, which players reach after a week.</summary>
    const int StageOfDuel = 90;

    /// <summary>The stage whose heroes can clear a step of a dungeon, counted from 0. The first steps are close together.</summary>
    public static int StageOfDungeon(int region, int step) => 3 + region + (int)(5.6 * Math.Pow(step, 1.6));

    /// <summary>The damage that a hero deals in half a minute on reaching a stage.</summary>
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

    /// <summary>The first eight are also used by the monster race; duels take place on the eighth.</summary>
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
                (ItemGrade)Math.Min(23, 3 + i * 2), i + 1, league.Map, sheets.Name($"LEAGUE_NAME_{i + 1}", league.Idea), $"league_{i + 1}")));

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

    /// <summary>The health of each step: a hero of its stage clears it just in time, after all steps before it.</summary>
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
        id, type, 0, 0, "", "", lives, "", Exponent(lives, hp * Manner.Boss.Health() / 10), Exponent(lives, hit * Manner.Boss.Blow),
        Manner.Boss.Cells());

    static double Hp(double stage) => PerSecond(stage) * WinSeconds;

    static double Hit(double stage) => Power.Hp(stage) * Power.Along(Guard, stage) * Blow(stage);

    /// <summary>The share of the hero's health that one blow of an opponent takes.</summary>
    public static double Blow(double stage) => 1 / LastSeconds(stage);

    /// <summary>Seconds that a hero survives blows alone; more at later stages, whose opponents also have skills.</summary>
    static double LastSeconds(double stage) => 13 + stage / 100;

    public static double Gold(int stage) =>
        Math.Pow(stage + 1, GoldExponent + GoldGrowth * stage / 100) * (1 + (FirstGold - 1) * Math.Max(0, 1 - stage / (double)FirstStages));

    /// <summary>The damage that a hero deals per second on reaching a stage.</summary>
    public static double PerSecond(double stage) => Power.Damage(stage) * Power.Along(Blows, stage);

    /// <summary>The table stores health and damage as exponents of the row's boss_no.</summary>
    static double Exponent(int number, double value) => number == 1 ? 1 : Math.Round(Math.Log(value) / Math.Log(number), 5);
}
