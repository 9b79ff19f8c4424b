namespace GameStruct;

/// <summary>The battle values of one unit. Chances are in 0.01 %, shares and factors are fractions of 1.</summary>
[Serializable]
public struct BattleParameter
{
    public double Hp, Damage, CriticalProb, CriticalDamage, CriticalResist, Defense, Penetration, SkillDamage;
    public double AttackSpeed, MoveSpeed;

    /// <summary>The chances of the nine tiers above a critical hit; copies share the array.</summary>
    public double[] UpperCriticalDamageList;

    /// <summary>The form in which the server's audit log stores it.</summary>
    public override readonly string ToString() =>
        $"hp:{Whole(Hp)}, dmg:{Whole(Damage)}, criProb:{Whole(CriticalProb)}, criDmg:{Whole(CriticalDamage)}, " +
        $"skillDmg:{Whole(SkillDamage)}, attackSpeed:{Whole(AttackSpeed)}, defense:{Defense}, pen:{Penetration}";

    static string Whole(double value) => Math.Round(value, MidpointRounding.AwayFromZero).ToString("N0");
}
