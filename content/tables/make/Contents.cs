namespace Make;

/// <summary>Battle contents besides the league: dungeons, raid, tower, defence, promotions and the event dungeon; and the follower quests.</summary>
static class Contents
{
    public static readonly (string Family, string Boss, string Idea, int Map, ItemType Reward, int Item, double First, double Growth)[] Dungeons =
    [
        ("golem", "the Treasurer, a golem stuffed with coins", "Coin Cellar: gold", 5, ItemType.GOLD, 0, 0, 0),
        ("ghost", "the Old Schoolmaster, chalk in hand", "Schoolhouse of Echoes: experience", 7, ItemType.EXP, 0, 600, 1.5),
        ("dragon", "Greenglint, who nests on ether stones", "Ether Nest: ether stones for pets and rings", 10, ItemType.GROCERY,
            Rules.Ether, 20, 0.6),
        ("skeleton", "the Gravekeeper's Gravekeeper", "Soul Garden: soul stones for heroes", 3, ItemType.GROCERY, Rules.Soul, 20, 0.6),
        ("beetle", "the Whetstone, horn like a plough", "Grinding Works: grinding stones for the swords between the worlds", 6,
            ItemType.GROCERY, Rules.Grinding, 20, 0.6),
    ];

    /// <summary>The gold dungeon pays as much as this many league wins.</summary>
    const int GoldWins = 50;

    /// <summary>Kills that unlock the next floor of the tower. The time limit allows little more than twice as many.</summary>
    public const int FloorKills = 15;

    /// <summary>The promotion rank that unlocks the devil; heroes of lower ranks could hardly damage it.</summary>
    const int DevilRank = 15;

    /// <summary>Permanent bonuses for damage dealt to the devil, one for each damage threshold.</summary>
    static readonly (AbilityType Ability, AbilityFormulaType Formula)[] DevilGifts =
    [
        (AbilityType.DAMAGE, AbilityFormulaType.AMPLIFIER_2), (AbilityType.GOLD, AbilityFormulaType.SUM),
        (AbilityType.HP, AbilityFormulaType.AMPLIFIER_2), (AbilityType.EXP, AbilityFormulaType.SUM),
        (AbilityType.CRITICAL_DAMAGE, AbilityFormulaType.AMPLIFIER_2), (AbilityType.DAMAGE, AbilityFormulaType.AMPLIFIER_3),
        (AbilityType.GOLD, AbilityFormulaType.SUM), (AbilityType.HP, AbilityFormulaType.AMPLIFIER_3),
        (AbilityType.EXP, AbilityFormulaType.SUM), (AbilityType.CRITICAL_DAMAGE, AbilityFormulaType.AMPLIFIER_3),
    ];

    static readonly (string Grade, int Minutes, int Followers, double Diamonds, int Weight, string[] Ideas)[] Errands =
    [
        ("LOW", 10, 1, 15, 400, ["carry letters over the hill", "find a lost goose", "paint the mill wheel"]),
        ("INTERMEDIATE", 30, 2, 40, 250, ["guard the harvest wagon", "mend the ferry rope", "clear the well of slimes"]),
        ("ADVANCED", 60, 2, 90, 150, ["map the marsh", "bring salt over the pass", "wake the lighthouse keeper"]),
        ("SPECIAL", 180, 3, 250, 60, ["steal a song back from the ghosts", "escort the star smith", "count the dragons"]),
        ("LEGEND", 480, 3, 700, 15, ["follow a white dove wherever it flies", "listen at the silent bell for a night", "carry dawn down the stairs"]),
        ("LEGEND", 480, 1, 1000, 5, ["tune the oldest bell", "ask the Hush for its name", "give the moon its ladder back"]),
    ];

    public static void Write(Sheets sheets)
    {
        sheets.Write(
            "dungeon",
            "region_id name_alias constraints_desc boss_img map_id max_stage battle_start_id battle_end_id boss_id hero_restriction",
            Dungeons.Select((dungeon, i) => Row(
                i + 1, sheets.Name($"DUNGEON_NAME_{i + 1}", dungeon.Idea),
                sheets.Name($"DUNGEON_DESC_{i + 1}", "what this dungeon pays, in one line"),
                $"{dungeon.Family}_boss_1", dungeon.Map, Ladder.DungeonSteps,
                Ladder.Dungeon(i + 1), Ladder.Dungeon(i + 1) + Ladder.DungeonSteps - 1, Creatures.DungeonBosses + i, "")));
        sheets.Write("dungeon_reward", "region_id stage reward_type reward_id reward_value",
            from region in Enumerable.Range(1, Dungeons.Length)
            let dungeon = Dungeons[region - 1]
            from step in Enumerable.Range(1, Ladder.DungeonSteps)
            select Row(region, step, dungeon.Reward, dungeon.Item,
                Math.Round(Sheets.Round(dungeon.Reward == ItemType.GOLD
                    ? GoldWins * Ladder.Gold(Ladder.StageOfDungeon(region, step - 1))
                    : dungeon.First * Math.Pow(1 + Ladder.StageOfDungeon(region, step - 1) / 6d, dungeon.Growth)))));

        sheets.Write("raid", "region_id name_alias boss_img map_id max_stage battle_start_id battle_end_id boss_id",
            [Row(1, sheets.Name("RAID_NAME_1", "the raid on Vesper, the black dragon"), "dragon_boss_raid", 11, Ladder.RaidRows * Ladder.RaidLives,
                Ladder.Raid, Ladder.Raid + Ladder.RaidRows - 1, Creatures.RaidBoss)]);
        sheets.Write("raid_challenge_reward", "enable damage reward_type reward_id reward_value",
            Enumerable.Range(0, 30).Select(static i => Row(true, Sheets.Round(Ladder.HalfMinute(8 + 13 * i)), ItemType.DIAMOND, 0, 40 + 12 * i)));
        sheets.Write("raid_ranking_reward", "type rank reward_type reward_id reward_value",
            from type in new[] { RaidType.PERSONAL, RaidType.GUILD }
            from band in Bands
            select Row(type, band.Rank, ItemType.DIAMOND, 0, band.Diamonds));
        sheets.Write("duel_ranking_reward", "rank reward_type reward_id reward_value",
            Bands.Select(static band => Row(band.Rank, ItemType.DIAMOND, 0, band.Diamonds)));

        sheets.Write(
            "dimension_tower",
            "region_id available creature_id boss_img map_prefab unlock_condition_id unlock_condition_value ui_x_pos ui_y_pos scale_value " +
            "name_alias reward_type reward_data_id reward_value rank_{3}_value",
            Enumerable.Range(1, Ladder.TowerFloors).Select(floor =>
            {
                var monster = Creatures.Monster((floor - 1) % 10, 1 + (floor - 1) / 4 % Creatures.Variants);
                return Row(
                    floor, true, monster, Creatures.Key(monster), "Map/" + Ladder.Maps[(floor - 1) / 5].Key, floor - 1,
                    floor == 1 ? 0 : FloorKills, 0, 0, 1,
                    sheets.Name($"TOWER_NAME_{floor}", $"floor {floor} of the dove tower, held by a crowd of one kind: {Creatures.Key(monster)}"),
                    ItemType.DIAMOND, 0, 20 + 5 * floor, new[] { 3, 2, 1.5 });
            }));

        sheets.Write(
            "defensive_battle",
            "region_id name_alias map_id battle_id open_league_id monster_id_{3} monster_ability_scale_{3} monster_spawn_prob_{3} " +
            "reward_type reward_data_id reward_value",
            Enumerable.Range(1, Ladder.Regions).Select(region => Row(
                region, sheets.Name($"DEFENCE_NAME_{region}",
                    $"defence of a gate: {Ladder.Leagues[region - 1].Idea.Split(':')[0].Replace("League", "Gate", StringComparison.Ordinal)}"),
                Ladder.Leagues[region - 1].Map, Ladder.Defence - 1 + region, region,
                Enumerable.Range(0, 3).Select(i => Creatures.Monster((region + i * 3) % 10, 1 + region / 2)),
                new[] { 1, 1.5, 2 }, new[] { 60, 30, 10 }, ItemType.DIAMOND, 0, 1 + region / 4)));

        sheets.Write("military_rank", "data_id battle_id achievement_id ability_value map_id boss_id_{8}",
            Enumerable.Range(1, Ladder.Ranks).Select(static rank => Row(
                rank, Ladder.Promotion - 1 + rank, 200 + rank, Sheets.Round(0.06 * Power.Damage(Ladder.StageOfRank(rank))), 12,
                Creatures.RankHeroes - 1 + rank)));
        for (var rank = 1; rank <= Ladder.Ranks; rank++)
            sheets.Name($"RANK_NAME_{rank}", RankName(rank));

        sheets.Write(
            "event_dungeon",
            "region_id name_alias simple_name_alias desc_alias how_to_play_alias icon_img frame_img battle_id boss_start_id boss_end_id " +
            "price_type price_data_id price_value randombox_id boss_prefab monster_{5}",
            [Row(
                1, sheets.Name("EVENT_DUNGEON_NAME_1", "the Feather Fair: monsters in carnival masks"),
                sheets.Name("EVENT_DUNGEON_SHORT_1", "the same in two words"),
                sheets.Name("EVENT_DUNGEON_DESC_1", "a sentence that invites"),
                sheets.Name("EVENT_DUNGEON_HOW_1", "how it is played: win waves, win feathers"), "event_dungeon_1", "event_dungeon_frame_1",
                Ladder.EventDungeon, Ladder.EventDungeon, Ladder.EventDungeon + Ladder.EventRows - 1, ItemType.GROCERY, Rules.Feather, 10,
                Boxes.EventDungeon, "Boss/imp_fair", Enumerable.Range(0, 5).Select(static i => Creatures.Monster(i * 2, 3)))]);

        sheets.Write(
            "devil_ability",
            "data_id boss_id battle_id available open_promotion_id damage ability_type formula_type ability_value name_alias boss_img",
            DevilGifts.Select((gift, i) => Row(1, Ladder.Devil, Ladder.Devil, true, DevilRank, DevilDamage(i),
                gift.Ability, gift.Formula, gift.Ability switch
                {
                    AbilityType.DAMAGE => Sheets.Round(0.05 * Power.Damage(DevilStage(i))),
                    AbilityType.HP => Sheets.Round(0.05 * Power.Hp(DevilStage(i))),
                    _ => 10,
                }, sheets.Name("DEVIL_NAME_1", "the Hush Clerk's master"), "imp_boss_3")));
        sheets.Write("devil_challenge_reward", "data_id available damage reward_type reward_id reward_value",
            Enumerable.Range(0, 10).Select(static i => Row(1, true, DevilDamage(i), ItemType.DIAMOND, 0, 100 + 20 * i)));

        var id = 0;
        sheets.Write(
            "follower_quest",
            "data_id level available quest_grade fellower_grade league_id prob required_follower required_time " +
            "reward_type reward_data_id reward_value name_alias",
            from row in Errands.Select(static (errand, i) => (Errand: errand, Grade: i))
            from idea in row.Errand.Ideas.Select(static (idea, i) => (Text: idea, Index: i))
            select Row(
                ++id, row.Grade + 1, true, row.Errand.Grade, (ItemGrade)(4 * row.Grade), row.Grade < 3 ? 1 : row.Grade, row.Errand.Weight,
                row.Errand.Followers, row.Errand.Minutes, idea.Index == 0 ? ItemType.DIAMOND : ItemType.GROCERY,
                idea.Index switch { 0 => 0, 1 => Rules.Ether, _ => Rules.Soul }, row.Errand.Diamonds,
                sheets.Name($"FOLLOWER_QUEST_NAME_{id}", idea.Text)));
    }

    /// <summary>The stage at which a hero can reach a damage threshold of the devil.</summary>
    static int DevilStage(int threshold) => 200 + 20 * threshold;

    /// <summary>The damage of a threshold. A hero of its stage is defeated early, so it is the damage of half a minute 65 stages below.</summary>
    static double DevilDamage(int threshold) => Sheets.Round(Ladder.HalfMinute(DevilStage(threshold) - 65));

    /// <summary>The last rank of each reward band, and its reward.</summary>
    static readonly (int Rank, int Diamonds)[] Bands =
        [(1, 1000), (2, 800), (3, 700), (10, 500), (30, 400), (100, 300), (300, 250), (1000, 200), (3000, 150), (10000, 100), (100000, 50)];

    static string RankName(int rank)
    {
        string[] steps = ["Page", "Squire", "Knight", "Captain", "Marshal"];
        string[] houses = ["of the Meadow", "of the River", "of the Pass", "of the Kiln", "of the Stars", "of the Bell"];
        return $"{steps[(rank - 1) % 5]} {houses[(rank - 1) / 5]}";
    }
}
