namespace Make;

/// <summary>
/// How strong a hero is who has just reached a stage. Everything that fights him or makes him stronger is measured by this, so that
/// a thing made for stage 100 fits there whatever the curve. The balance simulation shows how well players keep up with it.
/// </summary>
static class Power
{
    const double Start = 10, HpPerDamage = 10;

    public static double Damage(double stage) => Start * Math.Pow(1 + stage / 8, 3) * Math.Pow(1.005, stage);

    public static double Hp(double stage) => Damage(stage) * HpPerDamage;

    /// <summary>A row of values that grow like the hero between two stages.</summary>
    public static IEnumerable<double> Damages(int count, double from, double to, double share) =>
        Enumerable.Range(0, count).Select(i => Sheets.Round(share * Damage(from + (to - from) * i / Math.Max(1, count - 1))));
}
