namespace GameStruct;

/// <summary>A bonus: which ability, how it counts, how much.</summary>
public struct AbilityInfo
{
    public AbilityType Type;
    public AbilityFormulaType FormulaType;
    public double Value;
}
