namespace Kestrune;

/// <summary>Formats large numbers.</summary>
public static class UIUtil
{
    /// <summary>The units for powers of 10000, used in Korean.</summary>
    static readonly string[] UnitSymbol =
    [
        "", "만", "억", "조", "경", "해", "자", "양", "구", "간", "정", "재", "극", "항", "아", "나", "불", "무", "적", "우", "주", "금",
        "강", "투", "전", "화", "안", "대", "성", "옥", "황", "염", "라", "용", "왕",
    ];

    /// <summary>The units for powers of 1000, used in all other languages.</summary>
    static readonly string[] UnitSymbol_Global =
    [
        "", "A", "B", "C", "D", "E", "F", "G", "H", "I", "J", "K", "L", "M", "N", "O", "P", "Q", "R", "S", "T", "U", "V", "W", "X", "Y",
        "Z", "AA", "AB", "AC", "AD", "AE", "AF", "AG", "AH",
    ];

    /// <summary>At most two groups with their units: "12C 345B".</summary>
    public static string ToUnitString(double value)
    {
        if (value == 0)
            return "0";
        if (!double.IsFinite(value))
            return double.IsNaN(value) ? "0" : "∞";

        var korean = DataGame.Instance.ClientStoredData.Language == Language.KOREAN;
        var (group, share, units) = korean ? (10_000d, 0.0001, UnitSymbol) : (1000d, 0.001, UnitSymbol_Global);
        var unit = 0;
        double next;
        while ((next = value * share) >= group)
        {
            value = next;
            unit++;
        }

        if (unit + 1 >= units.Length)
            return "∞";

        var rest = Math.Truncate(value % group);
        if (next < 1)
            return $"{rest:0}";

        var top = $"{Math.Truncate(next):0}{units[unit + 1]}";
        return rest >= 1 ? $"{top} {rest:0}{units[unit]}" : top;
    }

    public static string ToCommaString(double value) => $"{value:#,##0}";
    public static string ToCommaString(long value) => $"{value:#,##0}";
    public static string ToCommaString(int value) => $"{value:#,##0}";

    /// <summary>Enables or disables a node's graphics; if the parent's graphic is disabled, they are disabled in any case.</summary>
    public static void SetActive(Node obj, bool enable, bool child)
    {
        if (obj.Parent?.Get<Graphic>() is { Enabled: false })
            enable = false;

        var graphics = new List<Graphic>();
        if (child)
            obj.GetAllBelow(graphics);
        else if (obj.Get<Graphic>() is { } own)
            graphics.Add(own);
        foreach (var graphic in graphics)
            graphic.Enabled = enable;
    }
}

public static class ExtentionMethods
{
    public static string ToDamageString(this double value) => UIUtil.ToUnitString(value);

    /// <summary>Formats an amount in full below a million, otherwise with units.</summary>
    public static string ToAmountString(this double value) =>
        value >= 1e6 ? value.ToDamageString() : value < 1000 ? $"{value:0.##}" : value.ToMoneyString();
    public static string ToMoneyString(this double value) => UIUtil.ToCommaString(value);
    public static string ToMoneyString(this long value) => UIUtil.ToCommaString(value);
    public static string ToMoneyString(this int value) => UIUtil.ToCommaString(value);
}
