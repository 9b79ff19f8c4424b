namespace Make;

/// <summary>Equipment: five kinds in 24 grades, four grades to a class, and what enhancing and collecting it gives.</summary>
static class Gear
{
    public const int Grades = 24;

    /// <summary>The number of grades that boxes can contain; higher grades exist but are never drawn.</summary>
    public const int DrawnGrades = 20;

    static readonly int[] Due =
        [4, 5, 7, 11, 17, 24, 34, 46, 60, 76, 95, 117, 141, 167, 194, 221, 248, 275, 302, 330, 345, 360, 375, 390];

    /// <summary>Value of a worn and of an owned piece as a share of a hero's strength at its stage; the factor for greatswords.</summary>
    const double Worn = 0.1, Owned = 0.01, TwoHanded = 3;

    /// <summary>The share of the first value that each enhancement step adds.</summary>
    const double GrowthPerStep = 0.06;
    const int Steps = 100;

    /// <summary>
    /// Shields and daggers give percentages instead: the value of the first grade when worn, its factor per grade, and the share given when only
    /// owned. Thirty steps outweigh one grade. Owned pieces grow by the smallest visible step, otherwise all shields together would soon reach 100%.
    /// </summary>
    const double Shield = 2, ShieldGrowth = 1.11, Dagger = 10, DaggerGrowth = 1.16, OwnedPercent = 0.02, PercentPerStep = 0.004, OwnedStep = 0.001;

    /// <summary>Possible percentages per enhancement step; round numbers keep the table small.</summary>
    static readonly double[] StepSizes = [0.01, 0.02, 0.05, 0.1, 0.2, 0.5, 1];

    /// <summary>Factor of a set's value at its last level, and exponent of its growth: a tenth of the levels gives half of it.</summary>
    const double SetGrowth = 5, SetHaste = 0.3;

    /// <summary>Stages between the first piece of a set and the complete set.</summary>
    const int SetStages = 10;

    static readonly string[] Classes = ["Common", "Uncommon", "Magic", "Rare", "Epic", "Legendary"];

    static readonly string[] Materials =
    [
        "ash wood", "copper", "field iron", "millstone",
        "willow and green leather", "moss agate", "river glass", "heron silver",
        "rain steel", "frostwork", "tidal pearl", "moonwell water frozen hard",
        "amber", "kiln-fired clay and ember", "sun brass", "phoenix feather",
        "dusk velvet and violet steel", "thunder quartz", "star iron", "dreamglass",
        "dawn gold", "bell bronze", "white dove feathers", "first light",
    ];

    static readonly (int Id, string Art, string Idea, EquipmentType Type, bool OneHand, AbilityType Ability, int Upgrade)[] Kinds =
    [
        (1000, "Sword_OneHand", "sword", EquipmentType.MAIN_WEAPON, true, AbilityType.DAMAGE, 100),
        (1100, "Sword_TwoHand", "greatsword", EquipmentType.MAIN_WEAPON, false, AbilityType.DAMAGE, 200),
        (2000, "Shield", "shield", EquipmentType.SHIELD, true, AbilityType.DEFENSE, 400),
        (3000, "Dagger", "dagger", EquipmentType.SECONDARY_WEAPON, true, AbilityType.CRITICAL_DAMAGE, 500),
        (4000, "Armor", "armour", EquipmentType.ARMOR, true, AbilityType.HP, 300),
    ];

    static readonly string[] Sets =
    [
        "Ash Walker", "Copper Kettle", "Ploughman", "Miller",
        "Willow Warden", "Moss Hermit", "River Pilot", "Heron Knight",
        "Rain Caller", "Frost Smith", "Pearl Diver", "Moon Keeper",
        "Amber Hunter", "Kiln Master", "Sun Herald", "Phoenix Rider",
        "Dusk Dancer", "Thunder Drummer", "Star Smith", "Dream Walker",
    ];

    /// <summary>The stage at which players usually get their first piece of a grade.</summary>
    public static int StageOf(int grade) => Due[grade];

    public static int GradeAt(int stage) => Math.Max(0, Array.FindLastIndex(Due, due => due <= stage));

    public static void Write(Sheets sheets)
    {
        sheets.Write(
            "equipment",
            "data_id equipment_type creature_type grade one_hand ability_type equip_value holding_value upgrade_id base_cost levelup_cost " +
            "icon_img name_alias",
            from kind in Kinds
            from grade in Enumerable.Range(0, Grades)
            let id = kind.Id + grade + 1
            select Row(
                id, kind.Type, CreatureType.KNIGHT, (ItemGrade)grade, kind.OneHand, kind.Ability, Value(kind.Upgrade, grade, 0, Worn),
                Value(kind.Upgrade, grade, 0, Owned), kind.Upgrade + grade + 1, 1, 0, $"{kind.Art}_{Classes[grade / 4]}{grade % 4 + 1}",
                sheets.Name($"EQUIPMENT_NAME_{id}",
                    $"{kind.Idea}, {Classes[grade / 4].ToLowerInvariant()} {grade % 4 + 1}: of {Materials[grade]}")));

        sheets.Write("equipment_upgrade_ability", "data_id e_{100} h_{100}",
            from upgrade in Kinds.Select(static kind => kind.Upgrade).Distinct()
            from grade in Enumerable.Range(0, Grades)
            select Row(upgrade + grade + 1, Curve(upgrade, grade, Worn), Curve(upgrade, grade, Owned)));

        sheets.Write("equipment_enhancement_prop", "step enhancement_prob",
            Enumerable.Range(1, Steps).Select(static step => Row(step, Math.Max(250, 1000 - Math.Max(0, step - 5) * 9))));

        sheets.Write(
            "equipment_collection", "data_id grade achievement_id piece_{5} ability_type value_{5} base_cost level_up_cost",
            Sets.Select((_, grade) => Row(
                grade + 1, (ItemGrade)grade, grade + 101, Kinds.Select(kind => kind.Id + grade + 1), Collected(grade),
                Enumerable.Range(1, 5).Select(pieces => CollectionValue(grade, pieces * 0.2)), SetPrice(grade))));

        sheets.Write("equipment_collection_upgrade_ability", "data_id level_{100}",
            Sets.Select(static (_, grade) => Row(grade + 1, CollectionCurve(grade))));

        for (var grade = 0; grade < Sets.Length; grade++)
            sheets.Name($"EQUIPMENT_COLLECTION_NAME_{grade + 1}", $"the set of the {Sets[grade]}: everything of {Materials[grade]}");
    }

    static AbilityType Collected(int grade) =>
        (grade % 3) switch { 0 => AbilityType.DAMAGE, 1 => AbilityType.HP, _ => AbilityType.CRITICAL_DAMAGE };

    /// <summary>Price of a set's first level, and the increase per level. Flat values are cheap, because players soon outgrow them.</summary>
    static int[] SetPrice(int grade) => Collected(grade) == AbilityType.CRITICAL_DAMAGE ? [5 + 3 * grade, 1] : [1 + grade / 2, 0];

    static double CollectionValue(int grade, double part) => Sheets.Round(part * Collected(grade) switch
    {
        AbilityType.DAMAGE => 0.01 * Power.Damage(StageOf(grade) + SetStages),
        AbilityType.HP => 0.01 * Power.Hp(StageOf(grade) + SetStages),
        _ => 2 + 1.6 * grade,
    });

    /// <summary>The values of a complete set by its level.</summary>
    static IEnumerable<double> CollectionCurve(int grade)
    {
        var values = Enumerable.Range(0, Steps + 1)
            .Select(level => CollectionValue(grade, 1 + (SetGrowth - 1) * Math.Pow(level / (double)Steps, SetHaste)));
        return Sheets.Rising(Collected(grade) == AbilityType.CRITICAL_DAMAGE ? 0.05 : 1, values).Skip(1);
    }

    static IEnumerable<double> Curve(int upgrade, int grade, double share)
    {
        var values = Enumerable.Range(0, Steps + 1).Select(step => Value(upgrade, grade, step, share));
        return (Percent(upgrade, grade) > 0 ? values : Sheets.Rising(1, values)).Skip(1);
    }

    static double Value(int upgrade, int grade, int step, double share)
    {
        if (Percent(upgrade, grade) is > 0 and var percent)
        {
            if (share == Owned)
                return Math.Round(Math.Round(percent * OwnedPercent, 2) + step * OwnedStep, 3);

            var size = StepSizes.MinBy(size => Math.Abs(size - percent * PercentPerStep));
            return Math.Round(Math.Round(percent, 1) + step * size, 2);
        }

        var whole = upgrade == 300 ? Power.Hp(StageOf(grade)) : Power.Damage(StageOf(grade));
        return Sheets.Round(Math.Max(1, Math.Round(whole * share * (upgrade == 200 ? TwoHanded : 1))) * (1 + GrowthPerStep * step));
    }

    static double Percent(int upgrade, int grade) => upgrade switch
    {
        400 => Shield * Math.Pow(ShieldGrowth, grade),
        500 => Dagger * Math.Pow(DaggerGrowth, grade),
        _ => 0,
    };
}
