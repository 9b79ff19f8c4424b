using static GameStruct.SkillEffectType;

namespace Make;

/// <summary>
/// The hero's skills in the order of their grades, two to a grade, and the normal attacks of all creatures. Each template needs an object pool in the
/// battle; without one its skills could not be cast. The pools hold four objects. A burn takes one for the cast and one for each target, so it can
/// have three targets at most.
/// </summary>
static class Skills
{
    const string Hit = "lands a blow and @0 damage more, @1 a second over time", Share = "@0 percent";

    /// <summary>The shield that a heal adds, in percent of full health: half a blow of an equal opponent, a whole one at level 100.</summary>
    const double Ward = 4;

    static readonly (SkillEffectType, double)[] Harm = [(DAMAGE, 0), (NORMAL_ATTACK, 0)];

    /// <summary>Damage skills of higher grades have shorter cooldowns, because each cast includes the same normal attack.</summary>
    public static readonly Skill[] All = Numbered(
        Strike("smite", "Dove's Peck: a little light drops on the enemy", 1, 10),
        Boost("speed_up", "Quick Feet", $"attack speed up by {Share}", 12, (ATTACK_SPEED_UP, 15)),
        Boost("attack_up", "Courage: a deep breath before the blow", $"damage up by {Share}", 13, (DAMAGE_UP, 20)),
        Mend("heal", "Warm Bread", 1.5, 14),
        Burn("ignite", "Matchstick: a small flame that will not go out", 1.2, 10, 3),
        Curse("attack_down", "Scolding: a grandmother's finger appears", $"the enemy's damage down by {Share}", 12, (DAMAGE_DOWN, 15)),
        Throw("divine_arrow", "Swift Arrow of light", 1.3, 9),
        Curse("distortion", "Wobble: the ground turns soft", $"the enemy's critical chance down by {Share}, and it attacks more slowly",
            13, (CRITICAL_PROB_DOWN, 10), (ATTACK_SPEED_DOWN, 12)),
        Strike("glacier", "Cold Snap: icicles from below", 1.5, 9, 3),
        Boost("damage_bounce", "Hard Shell", $"{Share} of the damage taken goes back", 14, (REFLECTION, 15)),
        Strike("greatsword", "Falling Sword, big as a door", 1.7, 9),
        Cling("poison_bomb", "Bad Berries: a cloud that clings", 1.8, 9),
        Curse("buff_cancel", "Cold Water: strengthenings are washed off", $"removes the enemy's strengthenings with a chance of {Share}",
            10, (BUFF_REMOVAL, 45)),
        Mend("treatment", "Nettle Tea: heals sip by sip", 2.5, 15, 4),
        Boost("purification", "Clean Air", $"shakes off weakenings with a chance of {Share}, and hardens the skin", 12,
            (DEBUFF_REMOVAL, 45), (DEFENSE_UP, 10)),
        Strike("ground_shockwave", "Stamp: the meadow jumps", 1.8, 9, 5),
        Burn("flame", "Chimney Fire over a whole crowd", 2, 9, 4, 3),
        Stun("eletric_shock", "Door Knob: a spark that stuns", 1.2, 9, 25),
        Throw("ice_dragon", "Paper Dragon folded from frost", 2.1, 8, 3),
        Boost("reflect", "Mirror Pond", $"{Share} of the damage taken goes back", 16, (REFLECTION, 25)),
        Dash("fire_sword", "Sparrow Dance: back and forth through the enemy", 2.3, 13, 3),
        Curse("shock", "Hiccups", $"the enemy's attacks fail with a chance of {Share}", 15, (MAGIC_HINDRANCE, 20)),
        Strike("giants_strike", "Giant's Fist out of a cloud", 2.6, 8),
        Curse("blood_magic_cast", "Bitter Bill: the bigger they are", $"takes {Share} of the enemy's full health", 15, (BLOOD_CURSE, 3)),
        Burn("smite", "Rain of Doves", 2.4, 8, 5),
        Copy("distortion", "Second Self: an echo of the hero fights along", 20),
        Boost("speed_up", "Tailwind", $"attack speed up by {Share}, walking too", 14, (ATTACK_SPEED_UP, 28), (MOVE_SPEED_UP, 25)),
        Boost("attack_up", "War Song of the Millers", $"damage up by {Share}, skills too", 16, (DAMAGE_UP, 30), (SKILL_DAMAGE_UP, 30)),
        Mend("heal", "Morning Dew", 3.5, 16),
        Burn("ignite", "Kiln Heart: burns long and white", 2.8, 8, 6),
        Curse("attack_down", "Rust", $"the enemy's armour weaker by {Share}, its damage too", 15, (DEFENSE_DOWN, 20), (DAMAGE_DOWN, 20)),
        Throw("divine_arrow", "Comet Arrow with a burning tail", 2.8, 7),
        Strike("glacier", "Winter in a Bottle", 2.9, 7, 5),
        Boost("damage_bounce", "Eggshell: thin, bright and harder than it looks", $"a shield worth {Share} of full health", 17, (SHIELD, 18)),
        Burn("greatsword", "Three Swords, one after the other", 3, 7, 3),
        Cling("poison_bomb", "Moonshade: a sweet smell, a long night", 3.2, 7),
        Curse("buff_cancel", "Plain Truth", $"removes strengthenings with a chance of {Share}, and the enemy's courage with them", 13,
            (BUFF_REMOVAL, 50), (DAMAGE_DOWN, 25)),
        Boost("treatment", "Featherbed", $"a shield worth {Share} of full health, and thicker skin", 18, (SHIELD, 20), (DEFENSE_UP, 15)),
        Curse("purification", "Honey Mark: every hit on the marked enemy heals", $"hits heal by {Share} of their damage", 16, (VAMPIRE, 10)),
        Strike("ground_shockwave", "The Valley Shrugs", 3.3, 7, 8),
        Burn("flame", "Dragon's Yawn", 3.4, 7, 5, 3),
        Stun("eletric_shock", "Thunder Handshake", 2.6, 7, 40),
        Throw("ice_dragon", "The Blue Drake in full flight", 3.6, 6, 5),
        Boost("reflect", "House of Mirrors", $"{Share} of the damage taken goes back, behind a shield", 18, (REFLECTION, 35), (SHIELD, 15)),
        Dash("fire_sword", "Phoenix Dance", 3.8, 16, 4),
        Wind("shock", "One More Time: the bell strikes and time skips", 18),
        Strike("giants_strike", "The Bell Falls: bronze, enormous, in tune", 4.2, 6, 8),
        Curse("blood_magic_cast", "Last Bill", $"takes {Share} of the enemy's full health", 17, (BLOOD_CURSE, 6)));

    const double Reach = 0.9, Shot = 4;

    /// <summary>Seconds from the start of an attack to its hit. Opponents' cooldown starts at the hit, heroes' with the attack.</summary>
    const double HitTime = 0.3;

    /// <summary>Normal attacks by creature id; the first match applies. NONE: the creature's body or projectile deals the damage.</summary>
    static readonly (CreatureType Type, int From, int To, double Reach, SkillEffectType Effect)[] Attackers =
    [
        (CreatureType.KNIGHT, 1, 99, Reach, NORMAL_ATTACK), (CreatureType.MONSTER, 100, Creatures.DungeonBosses - 1, Reach, NONE),
        (CreatureType.MONSTER, Creatures.DungeonBosses, 29999, Reach, NORMAL_ATTACK),
        .. Creatures.Shooters.Select(static id => (id == Creatures.RaidBoss ? CreatureType.RAID_BOSS : CreatureType.FIELD_BOSS, id, id, Shot, NONE)),
        (CreatureType.FIELD_BOSS, 5001, 5999, Reach, NORMAL_ATTACK),
    ];

    /// <summary>Copies needed for each further star.</summary>
    static readonly int[] Copies = [0, 2, 4, 8, 14, 22, 32, 45, 60, 80];

    public static void Write(Sheets sheets)
    {
        sheets.Write(
            "skill",
            "creature_type group_id data_id creature_start_id creature_end_id prefab_name hit_prefab_name hit_skill_id icon_img sound_alias " +
            "grade target target_attach action_type reset_animation move_type move_dist pos effect_type_{2} target_range skill_range spawn_count " +
            "target_count hit_time duration exec_count prop cooltime base_value_{2} level_up_value_{2} base_cost level_up_cost name_alias desc_alias",
            [
                .. Attackers.Select(Attack),
                .. All.Select(skill => skill.Row(sheets)),
                .. All.Select(static skill => skill.FollowUp()).OfType<object?[]>(),
            ]);

        sheets.Write("skill_transcendence", "skill_id level required_skill_count max_enhancement_level",
            from skill in All
            from star in Enumerable.Range(1, Copies.Length)
            select Row(skill.Id, star, Copies[star - 1], 10 * star));
        sheets.Write("skill_integration_level", "id level_sum cooltime_reduction",
            Enumerable.Range(1, 40).Select(static level => Row(level, 10 * level - 5, level)));
    }

    static object?[] Attack((CreatureType Type, int From, int To, double Reach, SkillEffectType Effect) who) => Row(
        who.Type, 0, 0, who.From, who.To, "Skill/fx2_splatter_red", "", 0, "", "", ItemGrade.GRADE_1, SkillTarget.ENEMY, "",
        SkillActionType.INSTANT, "", "", 0, SkillPos.CENTER, who.Effect, "", who.Reach, 1.5, 1, 1, HitTime, 0, 1, 100,
        who.Type == CreatureType.KNIGHT ? 1 : 1 - HitTime, 0, "", 0, "");

    static Skill[] Numbered(params Skill[] skills)
    {
        for (var i = 0; i < skills.Length; i++)
            skills[i].Id = i + 1;
        return skills;
    }

    static string Template(string name) => name == "blood_magic_cast" ? name : $"summoner_{name}";

    static Skill Strike(string template, string idea, double power, double cooltime, int targets = 1) =>
        new(Template(template), idea, Hit, SkillActionType.INSTANT, cooltime) { Effects = Harm, Power = power, Targets = targets };

    static Skill Stun(string template, string idea, double power, double cooltime, double chance) =>
        new(Template(template), idea, "lands a blow and @0 damage more, and may stun for a moment", SkillActionType.INSTANT, cooltime)
        {
            Effects = [(DAMAGE, 0), (STUN, chance)],
            Power = power,
            Duration = 1.5,
            Follows = true,
        };

    static Skill Burn(string template, string idea, double power, double cooltime, int ticks, int targets = 1) =>
        new(Template(template), idea, Hit, SkillActionType.INSTANT, cooltime)
        {
            Effects = [(DAMAGE, 0)],
            Power = power,
            Ticks = ticks,
            Duration = 0.6 * ticks,
            Targets = targets,
            Follows = true,
        };

    static Skill Cling(string template, string idea, double power, double cooltime) =>
        new(Template(template), idea, Hit, SkillActionType.INSTANT, cooltime)
        {
            Effects = [(DAMAGE, 0)],
            Power = power,
            Ticks = 4,
            Duration = 4,
            Follows = true,
        };

    static Skill Throw(string template, string idea, double power, double cooltime, int targets = 1) =>
        new(Template(template), idea, Hit, SkillActionType.THROW, cooltime)
        {
            Effects = Harm,
            Power = power,
            Targets = targets,
            Target = SkillTarget.WORLD,
            Duration = 0.8,
            Move = SkillMoveType.FORWARD,
            Distance = 9,
        };

    static Skill Dash(string template, string idea, double power, double cooltime, int ticks) =>
        new(Template(template), idea, Hit, SkillActionType.SUPER_ACCELERATION, cooltime)
        {
            Effects = Harm,
            Power = power,
            Ticks = ticks,
            Duration = 0.25 * ticks,
            Move = SkillMoveType.RIGHT_AND_LEFT,
            Distance = 2.2,
        };

    static Skill Mend(string template, string idea, double health, double cooltime, int ticks = 1) =>
        new(Template(template), idea, (ticks == 1 ? "heals @0" : $"heals @0, {ticks} times") + ", and wards off up to one blow",
            ticks == 1 ? SkillActionType.INSTANT : SkillActionType.DOT, cooltime)
        {
            Effects = [(HEAL, health), (SHIELD, Ward / ticks)],
            Target = SkillTarget.ME,
            Ticks = ticks,
            Duration = ticks == 1 ? 0 : ticks,
        };

    static Skill Boost(string template, string idea, string text, double cooltime, params (SkillEffectType Type, double Value)[] effects) =>
        new(Template(template), idea, text, SkillActionType.BUFF, cooltime) { Effects = effects, Target = SkillTarget.ME, Duration = 6 };

    static Skill Curse(string template, string idea, string text, double cooltime, params (SkillEffectType Type, double Value)[] effects) =>
        new(Template(template), idea, text, SkillActionType.DEBUFF, cooltime) { Effects = effects, Duration = 6 };

    static Skill Copy(string template, string idea, double cooltime) =>
        new(Template(template), idea, "damage up by @0 percent while a copy of the hero fights along", SkillActionType.BUFF, cooltime)
        {
            Effects = [(DAMAGE_UP, 25), (ALTER_EGO, 0)],
            Target = SkillTarget.ME,
            Duration = 8,
            Distance = 1.2,
        };

    static Skill Wind(string template, string idea, double cooltime) =>
        new(Template(template), idea, "all other skills are ready sooner by @0 percent", SkillActionType.INSTANT, cooltime)
        {
            Effects = [(SKILL_COOLTIME_REDUCTION, 25)],
            Target = SkillTarget.ME,
        };
}
