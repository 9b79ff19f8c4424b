namespace Kestrune;

/// <summary>What an ability is raised by, as a line: "Damage +5", "Critical damage 5%", "Health Amplified 900".</summary>
static class AbilityLine
{
    /// <param name="grown">What its levels have added.</param>
    public static string Of(AbilityInfo ability, double grown = 0) => Of(ability.Type, ability.FormulaType, ability.Value + grown);

    public static string Of(AbilityType type, AbilityFormulaType formula, double value)
    {
        var (name, amount) = (DataGame.GetAbilityText(type), Amount(type, value));
        return formula switch
        {
            AbilityFormulaType.NONE => "",
            AbilityFormulaType.SUM when type != AbilityType.CRITICAL_DAMAGE => $"{name} +{amount}",
            AbilityFormulaType.SUM or AbilityFormulaType.MULTIPLY => $"{name} {amount}",
            _ => $"{name} {DataText.Instance.GetText($"TEXT_AMPLIFIER{(formula == AbilityFormulaType.AMPLIFIER ? "" : formula - AbilityFormulaType.MULTIPLY)}")} {amount}",
        };
    }

    /// <summary>Damage and health are points, whatever they are counted with; all else is a percentage.</summary>
    public static string Amount(AbilityType type, double value) =>
        $"{GrowthRow.Number(value)}{(type is AbilityType.DAMAGE or AbilityType.HP ? "" : "%")}";
}
