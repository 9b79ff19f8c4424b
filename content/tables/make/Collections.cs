namespace Make;

/// <summary>Pets, costumes, rings and dimension swords.</summary>
static class Collections
{
    const int RingLevels = 20, SwordLevels = 100;

    /// <summary>
    /// The worlds of the dimension swords: the stage that opens them, the strength of their swords relative to the first world, and the price of a
    /// level. A world is usually complete when the next one opens.
    /// </summary>
    static readonly (string Idea, int Stage, double Ratio, int Price)[] Worlds =
    [
        ("fire", Rules.Sword, 1, 15),
        ("ice", 105, 7, 67),
        ("shadow", 205, 16, 75),
        ("the old hills", 255, 18, 90),
        ("bones", 300, 20, 250),
        ("leaves", 335, 30, 500),
        ("pure thought", 365, 45, 700),
    ];

    /// <summary>The damage of a sword of the first world at its last level, and the exponent of its growth.</summary>
    const double SwordDamage = 1e4, SwordGrowth = 0.8;

    /// <summary>
    /// Prices are balanced against spending the diamonds on other growth. Pets give percentages that rise with their price, because flat values would
    /// be outdated before a player can afford them.
    /// </summary>
    public static readonly (string Template, string Idea, AbilityType Reward, double Bonus, AbilityType Holding, int Price)[] Pets =
    [
        ("WispFire", "a spark with eyes, warms your hands", AbilityType.EXP, 5, AbilityType.CRITICAL_DAMAGE, 200),
        ("WispWater", "a drop that giggles", AbilityType.GOLD, 5, AbilityType.DEFENSE, 500),
        ("WispWind", "a small gust with a leaf for a hat", AbilityType.ITEM_DROP_ACQUISITION, 5, AbilityType.CRITICAL_DAMAGE, 1000),
        ("WispEarth", "a pebble that hums when it is happy", AbilityType.DUNGEON_5_REWARD_UP, 10, AbilityType.DEFENSE, 2000),
        ("DragonGreen", "a grass drake, collects buttons", AbilityType.DUNGEON_3_REWARD_UP, 10, AbilityType.DEFENSE, 4000),
        ("DragonBronze", "a kettle-coloured drake, always yawning", AbilityType.DUNGEON_4_REWARD_UP, 10, AbilityType.CRITICAL_DAMAGE, 7000),
        ("DragonBlue", "a rain drake, loves puddles", AbilityType.DUNGEON_1_REWARD_UP, 15, AbilityType.DEFENSE, 11000),
        ("DragonRed", "a hearth drake, bakes apples", AbilityType.DUNGEON_2_REWARD_UP, 15, AbilityType.CRITICAL_DAMAGE, 16000),
        ("DragonSilver", "a heron-necked drake, very tidy", AbilityType.RAID_CHALLENGE_REWARD_UP, 15, AbilityType.CRITICAL_DAMAGE, 23000),
        ("DragonNight", "a dusk drake with stars on its wings", AbilityType.TOWER_REWARD_UP, 15, AbilityType.CRITICAL_DAMAGE, 32000),
        ("DragonBlack", "a cinder drake that escaped the Hush", AbilityType.DEFENSIVE_BATTLE_REWARD_UP, 20, AbilityType.DEFENSE, 44000),
        ("DragonGold", "a honey drake, the last of its hive", AbilityType.GOLD, 25, AbilityType.CRITICAL_DAMAGE, 60000),
    ];

    static readonly string[] Clothes =
    [
        "apprentice's teal coat", "baker's whites with a paper hat", "harvest waistcoat", "ferryman's oilskin",
        "frost pass furs", "canyon poncho", "smith's apron with burns", "moonlight gown and tails",
        "star scholar's robe", "cloud courtier's silk", "Hush walker's grey cloak", "dove mantle with white wings",
    ];

    static readonly string[] Looks =
    [
        "the weapon as it is", "wooden spoon", "rolling pin", "sickle", "boat hook", "icicle", "lizard-tooth blade", "glowing poker",
        "moonbeam", "comet on a stick", "umbrella", "feather of light",
    ];

    static readonly string[] Rings =
        ["clover", "acorn", "river pearl", "frost", "amber", "ember", "moon", "star", "cloud", "silence", "bell", "dove"];

    static readonly (AbilityType Ability, string Idea)[] RingSets =
    [
        (AbilityType.DAMAGE, "the Fencers' Three"), (AbilityType.HP, "the Bakers' Three"),
        (AbilityType.CRITICAL_DAMAGE, "the Tailors' Three"), (AbilityType.GOLD, "the Merchants' Three"),
        (AbilityType.EXP, "the Scholars' Three"), (AbilityType.SKILL_DAMAGE, "the Bell Founders' Three"),
        (AbilityType.DEFENSE, "the Masons' Three"), (AbilityType.PENETRATION, "the Miners' Three"),
    ];

    public static void Write(Sheets sheets)
    {
        sheets.Write(
            "pet",
            "data_id available name_alias equip_ability_type equip_formula_type equip_ability_value holding_ability_type holding_formula_type " +
            "holding_ability_value equip_ability_levelup_value holding_ability_levelup_value max_level cost_grocery_id base_cost " +
            "level_up_cost icon_img prefab",
            Pets.Select((pet, i) =>
            {
                var (help, more, levels) = pet.Holding == AbilityType.DEFENSE
                    ? (1 + pet.Price / 20000d, 0.03, 50)
                    : (3 + pet.Price / 200d, 1 + 0.8 * i, 200);
                return Row(
                    i + 1, true, sheets.Name($"PET_NAME_{i + 1}", pet.Idea), pet.Reward, AbilityFormulaType.SUM, pet.Bonus, pet.Holding,
                    AbilityFormulaType.AMPLIFIER, Sheets.Round(help), 0.5, Math.Round(more, 2), levels, Rules.Ether, 10 + 10 * i, 2 + i,
                    $"pet_{i + 1}", $"Pet/{pet.Template}");
            }));

        sheets.Write(
            "costume",
            "type data_id available name_alias ability_type_1 formula_type_1 ability_value_1 ability_type_2 formula_type_2 ability_value_2 " +
            "skin_index icon_img face_icon weapon_skin_name have_wings",
            [
                .. Clothes.Select((idea, i) => Costume(CostumeType.COSTUME, i, 1 + i, idea)),
                .. Looks.Select((idea, i) => Costume(CostumeType.WEAPON, i, 1001 + i, idea)),
            ]);

        sheets.Write("ring", "data_id icon_img name_alias",
            Rings.Select((ring, i) => Row(i + 1, $"ring_{i + 1}", sheets.Name($"RING_NAME_{i + 1}", $"ring of the {ring}"))));
        sheets.Write("ring_collection", "data_id contents_type map_begin_id map_end_id ability_type max_level name_alias",
            RingSets.Select((set, i) => Row(i + 1, ContentsType.LEAGUE, 1, Ladder.Leagues.Length, set.Ability, RingLevels,
                sheets.Name($"RING_COLLECTION_NAME_{i + 1}", $"{set.Idea}: {Growth.Word(set.Ability)}"))));
        sheets.Write("ring_collection_ability", "collection_id level ring_id_{4} required_count ability_value",
            from set in RingSets.Select(static (set, i) => (set.Ability, Index: i))
            from level in Enumerable.Range(1, RingLevels)
            select Row(
                set.Index + 1, level, Sheets.Fill(4, Enumerable.Range(0, 3).Select(ring => (set.Index + ring * 4) % Rings.Length + 1)),
                level, RingValue(set.Ability, level)));

        sheets.Write("dimension_sword_ability", "ability_{10}", Enumerable.Range(1, SwordLevels).Select(static level =>
        {
            var damage = SwordDamage * Math.Pow(level / (double)SwordLevels, SwordGrowth);
            return Row(Sheets.Round(damage), Sheets.Round(Power.HpPerDamage * damage), level * 0.5, Enumerable.Repeat(1, 7));
        }));
        AbilityType[] blades = [AbilityType.DAMAGE, AbilityType.HP, AbilityType.CRITICAL_DAMAGE];
        sheets.Write(
            "dimension_sword_info",
            "type data_id max_level open_stage_no dimension_tower_id dimension_tower_kill_count ability_type ability_ratio levelup_item_type " +
            "levelup_item_id levelup_base_cost level_up_cost name_alias icon_img",
            from world in Enumerable.Range(1, Worlds.Length)
            from blade in Enumerable.Range(1, blades.Length)
            let row = Worlds[world - 1]
            let ability = blades[blade - 1]
            select Row(
                (DimensionSwordType)world, blade, SwordLevels, row.Stage, world, world == 1 ? 0 : 2 * Contents.FloorKills,
                ability, ability == AbilityType.CRITICAL_DAMAGE ? world : row.Ratio, ItemType.GROCERY, Rules.Grinding, row.Price, 0,
                sheets.Name($"SWORD_NAME_{world}_{blade}", $"sword from the world of {row.Idea}: {Growth.Word(ability)}"),
                $"sword_{world}_{blade}"));

        object?[] Costume(CostumeType type, int index, int id, string idea) => Row(
            type, id, true, sheets.Name($"COSTUME_NAME_{id}", idea),
            AbilityType.DAMAGE, AbilityFormulaType.SUM, Sheets.Round(0.03 * Power.Damage(WornAt(index))),
            AbilityType.HP, AbilityFormulaType.SUM, Sheets.Round(0.03 * Power.Hp(WornAt(index))),
            index, $"costume_{id}", $"costume_{id}_face", type == CostumeType.WEAPON ? $"weapon_{id}" : "",
            type == CostumeType.COSTUME && index == Clothes.Length - 1);
    }

    /// <summary>The stage at which players can afford a costume; the first two are too expensive when the shop first offers them.</summary>
    static int WornAt(int costume) => costume switch
    {
        1 => 39,
        2 => 42,
        _ when costume > Ladder.Leagues.Length => Ladder.FirstStage(Ladder.Leagues.Length) + 15,
        _ => Ladder.FirstStage(Math.Max(1, costume)) + 5,
    };

    static double RingValue(AbilityType ability, int level) => ability switch
    {
        AbilityType.DAMAGE => Sheets.Round(0.08 * Power.Damage(Rules.Ring + 2.5 * level)),
        AbilityType.HP => Sheets.Round(0.08 * Power.Hp(Rules.Ring + 2.5 * level)),
        AbilityType.DEFENSE or AbilityType.PENETRATION => Math.Round(0.3 * level, 1),
        _ => 3 * level + 0.5 * level * level,
    };
}
