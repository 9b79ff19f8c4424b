namespace Kestrune;

/// <summary>What an ability is raised by, as a line: "Damage +5", "Critical damage 5%", "Health Amplified +900".</summary>
static class AbilityLine
{
    /// <param name="grown">What its levels have added.</param>
    /// <param name="plus">The plus sign before the value, with or without a space.</param>
    public static string Of(AbilityInfo ability, double grown = 0, string plus = "+") =>
        Of(ability.Type, ability.FormulaType, ability.Value + grown, plus);

    public static string Of(AbilityType type, AbilityFormulaType formula, double value, string plus = "+")
    {
        var sign = IsPoints(type) || (formula == AbilityFormulaType.SUM && type != AbilityType.CRITICAL_DAMAGE) ? plus : "";
        return formula == AbilityFormulaType.NONE ? "" : $"{Name(type, formula)} {sign}{Amount(type, value)}";
    }

    /// <summary>What a level gives, and what the next one will: "Damage + 5 -> + 7".</summary>
    public static string Next(AbilityType type, AbilityFormulaType formula, List<double> levels, int level, int maxLevel) =>
        $"{Name(type, formula)} {Next(type, levels, level, maxLevel)}";

    public static string Next(AbilityType type, List<double> levels, int level, int maxLevel)
    {
        var now = level < 1 ? Amount(type, 0) : $"+ {Amount(type, levels[Math.Min(level, levels.Count) - 1])}";
        return level < maxLevel ? $"{now} -> + {Amount(type, levels[level])}" : now;
    }

    /// <summary>The picture that stands for an ability.</summary>
    public static Sprite? Sign(AbilityType type) => Game.Pictures.Find(type switch
    {
        AbilityType.DAMAGE => "icon_sword",
        AbilityType.HP => "icon_heart",
        AbilityType.CRITICAL_DAMAGE => "icon_fire",
        AbilityType.CRITICAL_PROB => "icon_target",
        AbilityType.CRITICAL_RESIST => "icon_feather",
        AbilityType.DEFENSE => "icon_shield",
        AbilityType.PENETRATION => "icon_bow",
        AbilityType.ATTACK_SPEED => "icon_fast",
        AbilityType.SKILL_DAMAGE => "icon_book",
        AbilityType.GOLD => "icon_gold",
        AbilityType.DUNGEON_DAMAGE or AbilityType.NORMAL_DUNGEON_REWARD_UP => "icon_key",
        AbilityType.RAID_DAMAGE or AbilityType.RAID_CHALLENGE_REWARD_UP => "icon_skull",
        AbilityType.TOWER_DAMAGE or AbilityType.TOWER_REWARD_UP => "icon_tower",
        AbilityType.PROMOTION_DAMAGE => "icon_trophy",
        AbilityType.DEFENSIVE_BATTLE_DAMAGE or AbilityType.DEFENSIVE_BATTLE_REWARD_UP => "icon_shield",
        AbilityType.SPECIAL_DUNGEON_REWARD_UP => "icon_chest_open",
        AbilityType.DUEL_CHALLENGE_REWARD_UP => "icon_swords",
        AbilityType.ATTENDANCE_BOOK_REWARD_UP => "icon_calendar",
        AbilityType.ATTENDANCE_REWARD_UP => "icon_gift",
        AbilityType.TRAINING_COST_DOWN => "icon_target",
        AbilityType.HERO_DRAW_COST_DOWN => "icon_friends",
        AbilityType.WEAPON_DRAW_COST_DOWN => "icon_chest",
        AbilityType.SKILL_DRAW_COST_DOWN => "icon_book",
        AbilityType.ARTIFACT_DRAW_COST_DOWN => "icon_crown",
        AbilityType.TATTOO_DRAW_COST_DOWN => "icon_drop",
        AbilityType.BAGUA_DRAW_COST_DOWN => "icon_star",
        AbilityType.WEAPON_ENHANCEMENT_COST_DOWN => "icon_anvil",
        _ => "icon_star",
    });

    /// <summary>Damage and health are points with every formula; all else is a percentage.</summary>
    public static string Amount(AbilityType type, double value) =>
        $"{GrowthRow.Number(value)}{(IsPoints(type) ? "" : "%")}";

    static bool IsPoints(AbilityType type) => type is AbilityType.DAMAGE or AbilityType.HP;

    static string Name(AbilityType type, AbilityFormulaType formula)
    {
        var name = DataGame.GetAbilityText(type);
        if (formula < AbilityFormulaType.AMPLIFIER)
            return name;

        var tier = formula == AbilityFormulaType.AMPLIFIER ? "" : $"{formula - AbilityFormulaType.MULTIPLY}";
        return $"{name} {DataText.Instance.GetText($"TEXT_AMPLIFIER{tier}")}";
    }
}
