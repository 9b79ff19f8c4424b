namespace Make;

/// <summary>
/// How an opponent of the ladder fights, which shows in what they carry. Whoever has nothing but damage and health finds all of them
/// equally hard; penetration, defence and a cool head each help against some more than against others.
/// </summary>
sealed record Manner
{
    /// <summary>What bosses and monsters of all contents take off a blow.</summary>
    public const double BossDefense = 0.1;

    /// <summary>From this stage on they are as good at it as they get.</summary>
    const double Mastery = 100;

    const double Certain = 10000;

    /// <summary>What the game makes of an attack speed.</summary>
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

    /// <summary>Rare but heavy: a challenge is worth another try, however the last one ended.</summary>
    double CriticalChance { get; init; } = 2500;
    double CriticalDamage { get; init; } = 2;

    public static Manner Of(int stage) => Turns[stage % Turns.Length];

    /// <summary>The columns from critical_prob on.</summary>
    public IEnumerable<double> Cells(double stage = Mastery) =>
    [
        CriticalChance, CriticalDamage, Math.Round(Speed / Pace - 1, 4), DefenseAt(stage), Math.Round(CriticalResist * Skill(stage)),
        Math.Round(SkillDamage * Skill(stage), 2),
    ];

    /// <summary>The share of the usual health with which they last as long as others.</summary>
    public double Health(double stage = Mastery) => 1 - DefenseAt(stage);

    /// <summary>The share of the usual damage with which they deal as much as others.</summary>
    public double Blow => 1 / Speed / (1 + CriticalChance / Certain * (CriticalDamage - 1));

    double DefenseAt(double stage) => Math.Round(Defense * Skill(stage), 2);

    static double Skill(double stage) => Math.Min(1, stage / Mastery);
}
