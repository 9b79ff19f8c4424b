namespace GameStruct;

/// <summary>A bonus: the ability, how it combines with other bonuses, and its value.</summary>
public struct AbilityInfo
{
    public AbilityType Type;
    public AbilityFormulaType FormulaType;
    public double Value;
}
