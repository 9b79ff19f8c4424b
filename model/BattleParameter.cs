namespace GameStruct;

/// <summary>The battle values of one unit. Chances are in 0.01 %, shares and factors are fractions of 1.</summary>
[Serializable]
public struct BattleParameter
{
    public double Hp, Damage, CriticalProb, CriticalDamage, CriticalResist, Defense, Penetration, SkillDamage;
    public double AttackSpeed, MoveSpeed;

    /// <summary>The chances of the nine tiers of stronger critical hits. Copies of the struct share the array.</summary>
    public double[] UpperCriticalDamageList;

    /// <summary>The battle power: one number that combines all values, for comparing players. At least 1.</summary>
    public readonly double Power
    {
        get
        {
            const double MostDefense = 0.99, Chance = 0.0001;
            var critical = CriticalProb * Chance;
            var survival = Defense <= MostDefense ? Hp / (1 - Defense) : (Defense - MostDefense + 1) * Hp / (1 - MostDefense);
            var offence = AttackSpeed * Damage * (1 - critical + CriticalDamage * critical);
            return Math.Max(1, (Penetration + 1) * (survival * 0.1 + offence) * (1 + CriticalResist * Chance));
        }
    }

    /// <summary>The format of the log messages that the client sends to the server.</summary>
    public override readonly string ToString() =>
        $"hp:{Whole(Hp)}, dmg:{Whole(Damage)}, criProb:{Whole(CriticalProb)}, criDmg:{Whole(CriticalDamage)}, " +
        $"skillDmg:{Whole(SkillDamage)}, attackSpeed:{Whole(AttackSpeed)}, defense:{Defense}, pen:{Penetration}";

    static string Whole(double value) => Math.Round(value, MidpointRounding.AwayFromZero).ToString("N0");
}
