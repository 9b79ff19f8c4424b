namespace GameStruct;

public struct LevelExpData
{
    public int Level;
    [Column("require_exp")] public double RequireEXP;
    public double TotalExp;
}

public struct LevelStatData
{
    [Column("stat_type")] public StatType Type;
    [Column("max_level")] public int MaxLevel;
    [Column("base_value")] public double BaesValue;
    [Column("lv100_bouns_ratio")] public float Lv100BonusRatio;
    [Series(50, "level_up_value_{0}")] public List<float> LevelUpValueList;
}

public sealed class LevelAbilityData
{
    [Column("creature_type")] public CreatureType CreatureType;
    [Column("ability_type")] public AbilityType Type;
    [Column("max_level")] public int MaxLevel;
    [Column("pre_cond_type")] public AbilityType PreConditionType;
    [Column("pre_cond_level")] public int PreConditionLevel;
    [Column("base_value")] public double BaseValue;
    [Series(50, "level_up_value_{0}", As = typeof(float))] public List<double> LevelUpValueList = [];
    [Column("available")] public bool Available;
}

public sealed class LevelExpCalculationData
{
    public LevelRange LevelRange;
    public List<double> levelCalculationForExp = [];
}
