namespace Make;

/// <summary>
/// The fighting style of a league opponent, which matches their equipment. Heroes with only damage and health find all styles equally hard;
/// penetration, defence and critical resistance help more against some than against others.
/// </summary>
sealed record Manner
{
    /// <summary>The damage reduction of bosses and of most monsters.</summary>
    public const double BossDefense = 0.1;

    /// <summary>The stage from which opponents have the full values of their style.</summary>
    const double Mastery = 100;

    const double Certain = 10000;

    /// <summary>The factor that the game applies to attack speeds of the table.</summary>
    const double Pace = 0.75;

    public static readonly Manner
        Shield = new() { Defense = 0.35, CriticalResist = 300 },
        Dagger = new() { Defense = 0.1, CriticalChance = 4000, SkillDamage = 0.5 },
        Greatsword = new() { Defense = 0.2, CriticalDamage = 2.5, Speed = 0.8 },
        Boss = new() { Defense = BossDefense };

    static readonly Manner[] Turns = [Dagger, Shield, Greatsword];

    public double SkillDamage { get; private init; }
    double Defense { get; init; }
    double CriticalResist { get; init; }
    double Speed { get; init; } = 1;

    /// <summary>Critical hits are rare but heavy, so that results vary and a lost battle is worth another try.</summary>
    double CriticalChance { get; init; } = 2500;
    double CriticalDamage { get; init; } = 2;

    public static Manner Of(int stage) => Turns[stage % Turns.Length];

    /// <summary>The columns from critical_prob on.</summary>
    public IEnumerable<double> Cells(double stage = Mastery) =>
    [
        CriticalChance, CriticalDamage, Math.Round(Speed / Pace - 1, 4), DefenseAt(stage), Math.Round(CriticalResist * Skill(stage)),
        Math.Round(SkillDamage * Skill(stage), 2),
    ];

    /// <summary>The factor for health that makes up for the style's defence.</summary>
    public double Health(double stage = Mastery) => 1 - DefenseAt(stage);

    /// <summary>The factor for damage that makes up for the style's speed and critical hits.</summary>
    public double Blow => 1 / Speed / (1 + CriticalChance / Certain * (CriticalDamage - 1));

    double DefenseAt(double stage) => Math.Round(Defense * Skill(stage), 2);

    static double Skill(double stage) => Math.Min(1, stage / Mastery);
}
