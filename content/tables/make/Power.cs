namespace Make;

/// <summary>
/// The damage and health of a hero on reaching a stage. Opponents and bonuses are derived from it, so that values made for stage 100 still fit there
/// when the curve changes. The balance simulation shows how well players keep up with it.
/// </summary>
static class Power
{
    public const double HpPerDamage = 10;

    static readonly (double Stage, double Damage)[] Knots =
    [
        (1, 6), (2, 8), (3, 11), (4, 26), (5, 58), (8, 135), (14, 255), (25, 540), (40, 4600), (60, 2.1e4), (100, 6.3e4),
        (200, 5.2e5), (300, 1.8e6), (400, 3.4e6),
    ];

    public static double Damage(double stage) => Along(Knots, stage);

    public static double Hp(double stage) => Damage(stage) * HpPerDamage;

    /// <summary>Interpolates between two knots by a power law.</summary>
    public static double Along((double Stage, double Value)[] knots, double stage)
    {
        var i = Math.Clamp(Array.FindLastIndex(knots, knot => knot.Stage <= stage), 0, knots.Length - 2);
        var (from, to) = (knots[i], knots[i + 1]);
        return from.Value * Math.Pow(stage / from.Stage, Math.Log(to.Value / from.Value) / Math.Log(to.Stage / from.Stage));
    }
}
