namespace Make;

/// <summary>Daily and weekly rewards: attendance, entry quotas, the prize wheel and blessings; and the bonuses of VIP levels.</summary>
static class Daily
{
    const int Days = 28, Midnight = 0;

    public const int BlessingLevels = 40;

    public static void Write(Sheets sheets)
    {
        sheets.Write("attendance", "day reward_type reward_data_id reward_value", Enumerable.Range(1, Days).Select(Gift));
        sheets.Write("weekly_attendance", "day reward_type reward_data_id reward_value",
            Enumerable.Range(1, 7).Select(static day =>
                day == 3 ? Row(day, ItemType.RANDOM_BOX, Boxes.MagicWeapon, 1) : Row(day, ItemType.DIAMOND, 0, day == 7 ? 500 : 50 + 10 * day)));

        sheets.Write("content_quota", "type available sub_type hour charging_value",
            Quotas().Select(static quota => Row(quota.Type, true, quota.Sub, quota.Hour, quota.Value)));

        (AbilityType Ability, string Idea, double Value, double Growth)[] blessings =
        [
            (AbilityType.DAMAGE, "a whetstone's blessing", 100, 1000), (AbilityType.HP, "a baker's blessing", 1000, 10000),
            (AbilityType.GOLD, "a merchant's blessing", 50, 1), (AbilityType.EXP, "a teacher's blessing", 50, 1),
        ];
        sheets.Write("ad_buff", "data_id ability_type max_level duration base_value level_up_value content_quota name_alias desc_alias",
            blessings.Select((blessing, i) => Row(
                i + 1, blessing.Ability, BlessingLevels, 60, blessing.Value, blessing.Growth, ContentQuotaType.ADS_BUFF,
                sheets.Name($"BLESSING_NAME_{i + 1}", $"{blessing.Idea}: {Growth.Word(blessing.Ability)}"),
                sheets.Name($"BLESSING_DESC_{i + 1}", i < 2 ? "@0 more for an hour" : "@0 times as much for an hour"))));
        sheets.Write("premium_buff", "iap_data_id name_alias desc_alias duration ability_type_1 ability_value_1 ability_type_2 ability_value_2",
            [Row(
                111, sheets.Name("PREMIUM_BUFF_NAME_111", "the ringer's blessing for all"),
                sheets.Name("PREMIUM_BUFF_DESC_111", "what it does for everyone, in a line"), 60, AbilityType.GOLD, 50, AbilityType.EXP, 50)]);

        sheets.Write("bonus_game_reward",
            "league_id " + string.Join(' ', Enumerable.Range(1, 8).Select(static n => $"reward_type_{n} reward_data_id_{n} reward_value_{n}")),
            Ladder.Leagues.Select(static (_, i) => Row(i + 1, Wheel(i))));
        sheets.Write("pvp_data", "league_id reward_diamond", Ladder.Leagues.Select(static (_, i) => Row(i + 1, 20 + 5 * i)));

        sheets.Write(
            "vip",
            "data_id vip_point attendance_book_reward_up attendance_reward_up normal_dungeon_reward_up special_dungeon_reward_up " +
            "raid_challenge_reward_up duel_challenge_reward_up tower_reward_up defensive_battle_reward_up " +
            "training_cost_down hero_draw_cost_down weapon_draw_cost_down skill_draw_cost_down " +
            "artifact_draw_cost_down tattoo_draw_cost_down bagua_draw_cost_down weapon_enhancement_cost_down " +
            "reward_type_1 reward_data_id_1 reward_value_1 reward_type_2 reward_data_id_2 reward_value_2",
            // The discounts on hero draws and on enhancement are 0: heroes can't be drawn, and enhancement costs only copies.
            Enumerable.Range(1, Quests.VipLevels).Select(static level => Row(
                level, Quests.VipPoints(level), Enumerable.Repeat(level * 2, 8), level, 0, Enumerable.Repeat(level / 2 + 1, 5), 0,
                ItemType.DIAMOND, 0, 100 * level, ItemType.GROCERY, Rules.Ticket, level)));
    }

    /// <summary>The attendance reward of a day.</summary>
    static object?[] Gift(int day) => (day % 7) switch
    {
        0 => Row(day, ItemType.DIAMOND, 0, 100 * (day / 7 + 2)),
        2 => Row(day, ItemType.GROCERY, Rules.Ticket, 3),
        3 => Row(day, ItemType.GROCERY, Rules.Ether, 50 * (day / 7 + 1)),
        5 => Row(day, ItemType.GROCERY, Rules.Soul, 50 * (day / 7 + 1)),
        6 => Row(day, ItemType.GROCERY, Rules.Scroll, 10),
        _ => Row(day, ItemType.DIAMOND, 0, 100),
    };

    static IEnumerable<(ContentQuotaType Type, int Sub, int Hour, int Value)> Quotas() =>
    [
        (ContentQuotaType.DAILY_ATTENDANCE, 1, Midnight, 1),
        .. Enumerable.Range(1, 4).Select(static buff => (ContentQuotaType.ADS_BUFF, buff, Midnight, 24)),
        (ContentQuotaType.ADS_ITEM, 1, Midnight, 3),
        (ContentQuotaType.ADS_EVENT_ITEM, 1, Midnight, 3),
        (ContentQuotaType.ADS_EVENT_ITEM, 2, Midnight, 3),
        (ContentQuotaType.DUEL_FREE_ENTRANCE, 1, Midnight, 5),
        (ContentQuotaType.DAILY_GIFT, 1, 12, 1),
        (ContentQuotaType.DAILY_GIFT, 2, 21, 1),
        (ContentQuotaType.DAILY_ROULETTE, 1, Midnight, 3),
        (ContentQuotaType.RAID_FREE_ENTRANCE, 1, Midnight, 3),
        (ContentQuotaType.GUILD_ATTENDANCE, 1, Midnight, 1),
        (ContentQuotaType.TOWER_FREE_ENTRANCE, 1, Midnight, 3),
        .. Enumerable.Range(1, Ladder.Dungeons).Select(static region => (ContentQuotaType.DUNGEON_FREE_ENTRANCE, region, Midnight, 3)),
        .. Enumerable.Range(1, Ladder.Dungeons).Select(static region => (ContentQuotaType.DUNGEON_MAX_SWEEP, region, Midnight, 20)),
        (ContentQuotaType.DAILY_DUEL_REWARD, 1, Midnight, 1),
        (ContentQuotaType.EVENT_DUNGEON_ENTRANCE, 1, Midnight, 3),
        (ContentQuotaType.DEVILS_WORLD_FREE_ENTRANCE, 1, Midnight, 1),
        (ContentQuotaType.DEFENSIVE_BATTLE_FREE_ENTRANCE, 1, Midnight, 3),
        (ContentQuotaType.PROMOTION_ENTRANCE, 1, Midnight, 10),
        (ContentQuotaType.FOLLOWER_RECRUITMENT, 1, Midnight, 3),
        (ContentQuotaType.FOLLOWER_RECRUITMENT, 2, Midnight, 5),
        (ContentQuotaType.FOLLOWER_QUEST, 1, Midnight, 10),
        (ContentQuotaType.MONSTER_RACE, 1, Midnight, 3),
        (ContentQuotaType.LOTTERY, 1, Midnight, 1),
        (ContentQuotaType.SHOP_ITEM, 2, Midnight, 3),
        (ContentQuotaType.SHOP_EVENT_ITEM, 1, Midnight, 5),
        (ContentQuotaType.SHOP_EVENT_ITEM, 2, Midnight, 5),
        (ContentQuotaType.SHOP_EVENT_ITEM, 3, Midnight, 10),
    ];

    static IEnumerable<object?> Wheel(int league)
    {
        var size = league + 1;
        return
        [
            ItemType.DIAMOND, 0, 30 * size,
            ItemType.GROCERY, Rules.Ether, 20 * size,
            ItemType.DIAMOND, 0, 60 * size,
            ItemType.GROCERY, Rules.Ticket, 2,
            ItemType.GROCERY, Rules.Soul, 20 * size,
            ItemType.DIAMOND, 0, 100 * size,
            ItemType.GROCERY, Rules.Scroll, 3 * size,
            ItemType.DIAMOND, 0, 300 * size,
        ];
    }
}
