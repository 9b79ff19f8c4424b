namespace Make;

/// <summary>Guilds, announcements, the word filter, help texts and sounds.</summary>
static class Social
{
    const int Emblems = 24, GuildLevels = 20;

    /// <summary>A message that holds one of these anywhere is refused, so none may be part of a harmless word.</summary>
    static readonly string[] Insults =
    [
        "fuck", "bullshit", "asshole", "dickhead", "wanker", "bastard", "motherf", "arschloch", "wichser", "hurensohn", "putain", "connard",
        "시발", "씨발", "개새끼", "병신", "傻逼", "他妈的", "他媽的", "操你", "死ね", "クソ野郎",
    ];

    static readonly (AbilityType Ability, string Idea, int Value)[] Buffs =
    [
        (AbilityType.RAID_DAMAGE, "a war horn", 20), (AbilityType.DUNGEON_DAMAGE, "a box of lanterns", 20),
        (AbilityType.TOWER_DAMAGE, "climbing ropes", 20), (AbilityType.DEFENSIVE_BATTLE_DAMAGE, "a row of scarecrows", 20),
        (AbilityType.GOLD, "a market day", 15), (AbilityType.EXP, "an evening school", 15),
    ];

    static readonly (string Key, ItemType Type, int Item, string Idea)[] Help =
    [
        ("skill", ItemType.NONE, 0, "skills: five slots, stars from copies, levels for free"),
        ("special_ring", ItemType.GROCERY, Rules.FineGrinding, "special rings and their materials"),
        ("character", ItemType.NONE, 0, "heroes, their levels and passive skills"),
        ("ring", ItemType.GROCERY, Rules.Ether, "rings come in sets of three"),
        ("tattoo", ItemType.NONE, 0, "tattoos: draw, lock what you like, draw again"),
        ("tattoo_2", ItemType.NONE, 0, "golden tattoos"), ("bagua_h", ItemType.NONE, 0, "the first night sky"),
        ("bagua_e", ItemType.NONE, 0, "the second night sky"), ("bagua_r", ItemType.NONE, 0, "the third night sky"),
        ("bagua_o", ItemType.NONE, 0, "the fourth night sky"), ("assist_opt", ItemType.NONE, 0, "fate: slots open as you climb"),
        ("duel", ItemType.DIAMOND, 0, "duels and their ranking"),
        ("lottery", ItemType.DIAMOND, 0, "the lottery: one number a day"),
    ];

    static readonly string[] Sounds =
    [
        "SOUND_BGM_TITLE", "SOUND_BGM_BOSS", "SOUND_BGM_DUNGEON", "SOUND_BGM_PROMOTION", "SOUND_BGM_DUEL", "SOUND_BGM_RAID",
        "SOUND_BGM_TOWER", "SOUND_BGM_DEFENSE", "SOUND_BGM_DEVILS_WORLD",
        "SOUND_SFX_BUTTON", "SOUND_SFX_INTRO", "SOUND_SFX_SWING_1", "SOUND_SFX_SWING_2", "SOUND_SFX_SWING_3",
        "SOUND_SFX_HIT_1", "SOUND_SFX_HIT_2", "SOUND_SFX_HIT_3", "SOUND_SFX_HIT_4", "SOUND_SFX_FALL", "SOUND_SFX_LAST_BLOW",
        "SOUND_SFX_BATTLE_START", "SOUND_SFX_BATTLE_WIN", "SOUND_SFX_BATTLE_LOSE",
        "SOUND_SFX_EQUIP", "SOUND_SFX_FANFARE", "SOUND_SFX_FANFARE_2", "SOUND_SFX_SUMMON",
        "SOUND_SFX_BOY_DIE", "SOUND_SFX_GIRL_DIE",
        "SOUND_SFX_BOY_SHOUT_1", "SOUND_SFX_BOY_SHOUT_2", "SOUND_SFX_GIRL_SHOUT_1", "SOUND_SFX_GIRL_SHOUT_2",
        "SOUND_EFFECT_POPUP", "SOUND_EFFECT_GET_ITEM", "SOUND_EFFECT_CRITICAL",
    ];

    public static void Write(Sheets sheets)
    {
        sheets.Write("guild_emblem", "data_id icon_img", Enumerable.Range(1, Emblems).Select(static id => Row(id, $"emblem_{id}")));
        sheets.Write("guild_level", "level max_member max_coleader",
            Enumerable.Range(1, GuildLevels).Select(static level => Row(level, 10 + level, 1 + level / 7)));
        sheets.Write("guild_buff", "data_id buff_ability buff_value buff_time guild_point_cost diamond_cost",
            Buffs.Select(static (buff, i) => Row(i + 1, buff.Ability, buff.Value, 120, 200 + 100 * i, 200)));
        for (var i = 0; i < Buffs.Length; i++)
            sheets.Name($"GUILD_BUFF_NAME_{i + 1}", $"{Buffs[i].Idea}: {Growth.Word(Buffs[i].Ability)}");

        (SystemMsgType Type, int First)[] messages =
        [
            (SystemMsgType.ACQUIRE_UPPER_EQUIPMENT, 8), (SystemMsgType.ACQUIRE_UPPER_SKILL, 8), (SystemMsgType.ACHIEVE_UPPER_BAGUA, -1),
        ];
        sheets.Write("system_chat", "msg_type league item_grade",
            from message in messages
            from league in Enumerable.Range(0, Ladder.Leagues.Length)
            select Row(message.Type, Ladder.Leagues[league].League,
                message.First < 0 ? ItemGrade.GRADE_9 : (ItemGrade)Math.Min(18, message.First + league)));
        sheets.Write("insult", "insult", Insults.Select(static word => Row(word)));

        sheets.Write("help", "contents name_alias desc_alias item_type item_data_id",
        [
            .. Help.Select(help => Entry(help.Key, help.Type, help.Item, help.Idea)),
            .. new[] { Rules.Ether, Rules.Soul, Rules.Grinding, Rules.Scroll, Rules.Ticket, Rules.Blood, Rules.Karma, Rules.Feather }
                .Select(item => Entry("item", ItemType.GROCERY, item, "where this material comes from")),
        ]);

        var skills = Skills.All.Select(static skill => skill.Sound).Distinct();
        sheets.Write("sound", "alias path",
            Sounds.Concat(Ladder.Maps.Select(static map => Ladder.Music(map.Key))).Concat(skills).Distinct()
            .Select(static sound => Row(sound, sound)));

        object?[] Entry(string key, ItemType type, int item, string idea)
        {
            var alias = key == "item" ? $"ITEM_{item}" : key.ToUpperInvariant();
            return Row(key, sheets.Name($"HELP_NAME_{alias}", idea), sheets.Name($"HELP_DESC_{alias}", "the same at more length"), type, item);
        }
    }
}
