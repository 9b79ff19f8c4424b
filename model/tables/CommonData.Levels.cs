namespace GameStruct;

/// <summary>The experience, stats, abilities and prices of levels.</summary>
public sealed partial class CommonData
{
    public double GetLevelRequireEXP(int level) => level == 0 ? 0 : levelExpData[level].RequireEXP;

    public double GetLevelTotalEXP(int level) => level == 0 ? 0 : levelExpData[level].TotalExp;

    public LevelStatData GetLevelStatData(StatType type) => levelStatData[type];

    public double GetLevelStatValue(StatType type, int level) => levelStatValueList[type][level];

    public LevelAbilityData? GetLevelAbilityData(CreatureType creature, AbilityType ability) => Find(Find(levelAbilityData, creature), ability);

    public int GetLevelAbilityMaxLevel(CreatureType creature, AbilityType ability) => GetLevelAbilityData(creature, ability)?.MaxLevel ?? 0;

    /// <summary>The value of an ability at a level. The levels are divided into equal ranges, each with its own gain per level.</summary>
    public double GetLevelAbilityValue(CreatureType creature, AbilityType ability, int level)
    {
        if (GetLevelAbilityData(creature, ability) is not { } row)
            return 0;

        var gains = row.LevelUpValueList;
        var width = row.MaxLevel / gains.Count;
        if (ability == AbilityType.CRITICAL_PROB || level <= width)
            return row.BaseValue + gains[0] * level;

        var value = row.BaseValue;
        var done = width == 0 ? 0 : Math.Min(level / width, gains.Count);
        for (var band = 0; band < done; band++)
            value += gains[band] * width;
        return done < gains.Count && done * width < row.MaxLevel ? value + gains[done] * (level - done * width) : value;
    }

    /// <summary>The price of the next level in gold.</summary>
    public double GetLevelAbilityCost(AbilityType type, int level)
    {
        double next = level + 1;
        return type switch
        {
            AbilityType.CRITICAL_PROB => Math.Pow(next, next * 0.0001) * Math.Pow(next, 2.2),
            AbilityType.EXP when next <= 100_000 => Math.Pow(next, next * 0.0001) * Math.Pow(next, 3) * 10,
            AbilityType.EXP => Math.Pow(10, 66) * Math.Pow(1.0007341, level - 99_999),
            >= AbilityType.CRITICAL_DAMAGE_2 and <= AbilityType.CRITICAL_DAMAGE_10 => UpperCriticalCost(type - AbilityType.CRITICAL_DAMAGE_2, next),
            _ when next <= 1_000_000 => (Math.Pow(1.00151, next) + next - 1) * 10,
            _ => Math.Pow(10, 72) * Math.Pow(1.00005701, level - 999_999),
        };
    }

    static double UpperCriticalCost(int tier, double next)
    {
        ReadOnlySpan<double> exponents = [3.21, 3.46, 3.74, 4.05, 4.39, 4.76, 5.16, 5.59, 6.05];
        return Math.Pow(next, next * 0.00001) * Math.Pow(next, exponents[tier]) * Math.Pow(10, tier + 1);
    }
}
