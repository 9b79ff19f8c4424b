namespace Make;

/// <summary>The constants that the game looks up by name, and the materials.</summary>
static class Rules
{
    /// <summary>The stage that unlocks each content. All differ, so that something new opens every few minutes in the first hours.</summary>
    public const int Training = 5, Medal = 9, Follower = 12, Pet = 14, Race = 16, Raid = 18, Fate = 20, Artifact = 23, Tattoo = 26,
        Elixir = 30, Bagua = 34, Ring = 39, Sword = 46;

    public const int Blood = 1, Karma = 2, Soul = 3, Ether = 4, Scroll = 5, Grinding = 6, FineGrinding = 7, SoulPowder = 8, Ticket = 9,
        Feather = 10;

    static readonly int[] FateSlots = [Fate, 30, 45, 65, 90, 130, 180, 250];

    public static void Write(Sheets sheets)
    {
        sheets.Write("rule_server", "id_alias value", All().Select(rule => Row(rule.Name, rule.Value)));
        sheets.Write("grocery", "id idalias item_type namealias descalias icon", Groceries.Select((item, i) => Row(
            i + 1, item.Alias, ItemType.GROCERY, sheets.Name($"GROCERY_NAME_{i + 1}", item.Idea),
            sheets.Name($"GROCERY_DESC_{i + 1}", item.Use), item.Icon)));
    }

    static readonly (string Alias, string Icon, string Idea, string Use)[] Groceries =
    [
        ("ITEM_BLOOD_SOTNE", "item_blood_stone", "blood stone: a dark red pebble that is always warm", "resets medals"),
        ("ITEM_KARMA_STONE", "item_karma_stone", "karma stone: half white, half black, smooth as an egg",
            "comes back when medals are reset; the shop takes it"),
        ("ITEM_SOUL_STONE", "item_soul_stone", "soul stone: a blue flame asleep in glass", "raises the passive skills of heroes"),
        ("ITEM_ETHER_STONE", "item_ether_stone", "ether stone: a green crystal lighter than air", "raises pets and calls rings"),
        ("ITEM_EXP_SCROLL", "item_exp_scroll", "scroll of lessons, tied with a blue ribbon", "gives the hero experience"),
        ("ITEM_GRINDING_STONE", "item_grinding_stone", "grinding stone: a grey wheel with a worn edge",
            "sharpens the swords between the worlds"),
        ("ITEM_ADVANCED_GRINDING_STONE", "item_fine_grinding_stone", "fine grinding stone: a golden wheel", "for the rarest rings"),
        ("ITEM_ADVANCED_SOUL_POWDER", "item_soul_powder", "soul powder: glittering dust in a small bag", "for the rarest rings"),
        ("ITEM_DUNGEON_TICKET", "item_dungeon_ticket", "dungeon ticket with a bell stamped on it",
            "opens a dungeon when the free entries are used up"),
        ("ITEM_EVENT_FEATHER", "item_event_feather", "white feather of a scattered dove", "the festival's currency"),
    ];

    static IEnumerable<(string Name, double Value)> All() =>
    [
        ("CONTENTS_LIMIT_FOR_REINFORCEMENT", 1),
        ("CONTENTS_LIMIT_FOR_TRAINING", Training),
        ("CONTENTS_LIMIT_FOR_MEDAL", Medal),
        ("CONTENTS_LIMIT_FOR_PET", Pet),
        ("CONTENTS_LIMIT_FOR_RAID", Raid),
        ("CONTENTS_LIMIT_FOR_FATE_MODIFICATION", Fate),
        ("CONTENTS_LIMIT_FOR_ARTIFACT", Artifact),
        ("CONTENTS_LIMIT_FOR_TATTOO", Tattoo),
        ("CONTENTS_LIMIT_FOR_ELIXIR", Elixir),
        ("CONTENTS_LIMIT_FOR_BAGUA", Bagua),
        ("CONTENTS_LIMIT_FOR_RING", Ring),
        ("CONTENTS_LIMIT_FOR_DIMENSION_SWORD", Sword),
        ("CONTENTS_LIMIT_FOR_WHOLE_CHAT", 6),
        ("CONTENTS_LIMIT_FOR_CHAT_VIOLATION_REPORT", 6),
        ("LEAGUE_LIMIT_FOR_FOLLOWER", Follower),
        ("LEAGUE_LIMIT_FOR_MONSTER_RACE", Race),
        .. FateSlots.Select((stage, i) => ($"ASSIST_OPTION_UNLOCK_CONDITION_{i + 1}", (double)stage)),

        ("RATING_SCOPE_FOR_MONSTER_PARTY", 1),
        ("SHORTEN_TRAINING_TIME", 30),
        ("TOWER_REWARD_UNIT", 10),
        ("EQUIPMENT_SYNTHESIS_AVAILABLE_COUNT", 4),
        ("HERO_SYNTHESIS_AVAILABLE_COUNT", 5),
        ("EQUIPMENT_EXTRACTION_AVAILABLE_COUNT", 10),
        ("EQUIPMENT_EXTRACTION_ITEM_COUNT_OBTAINED", 1),

        ("CHANGE_NICKNAME_COST", 100),
        ("GUILD_CREATION_COST", 500),
        ("RESET_STATUS_POINT_COST", 100),
        ("MEDAL_RESET_COST", 10),
        ("SKILL_RESET_COST", 10),

        ("LEVEL_UP_STATUS_POINT", 1),
        ("BOSS_KILL_DIAMOND_REWARD_VALUE", 1),
        ("BOSS_KILL_MAX_DIAMOND_REWARD_VALUE", 150),
        .. Ladder.Leagues.Select((_, i) => ($"FIRST_PLACE_REWARD_{i + 1}", 300d + 200 * i)),
        ("DAILY_GIFT_DIAMOND_VALUE", 150),
        ("MONSTER_RACE_RANK_1_REWARD", 300),
        ("MONSTER_RACE_RANK_2_REWARD", 100),
        ("MONSTER_RACE_RANK_3_REWARD", 50),
        ("MONSTER_RACE_MAP_BONUS", 8),
        ("IAP_DIAMOND_PURCHASE_BONUS_VALUE", 5),
        ("IAP_DIAMOND_PURCHASE_BONUS_MAX_VALUE", 50),
        ("PVP_LOSE_REWARD_RATIO", 0.3),
        ("PVP_DRAW_REWARD_RATIO", 0.5),
        ("MAX_OFFLINE_REWARD_TIME", 8),

        ("ENABLE_EVENT_ITEM_SHOP", 1),
        ("EVENT_EQUIPMENT_DRAW", 0),
        ("EVENT_MONSTER_EXP_UP", 0),
        ("EVENT_DUNGEON_ID", 1),
        // Per thousand beaten opponents. On the hunting ground, some two hundred are beaten per minute.
        ("EVENT_ITEM_DROP_PROB", 5),

        ("FIELD_BOSS_SPAWN_KILL_COUNT", 10),
        ("MAX_USER_LEVEL_BUFF_VALUE", 10_000),
        ("MAX_USER_LEVEL_BUFF_VALUE_EVENT", 0),
        ("ROULLET_FREE_COUNT", 1),
        ("SMURFING_LOW_RANK", 8),
        ("SMURFING_HIGH_RANK", 4),
        .. Enumerable.Range(1, 9).Select(tier =>
            ($"UPPER_CRITICAL_DAMAGE_{tier}", Sheets.Round(0.25 * Power.Damage(200 + 22 * tier)))),
    ];
}
