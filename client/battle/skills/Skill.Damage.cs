using static GameStruct.SkillEffectType;

namespace Kestrune;

/// <summary>Calculates the damage of a hit.</summary>
public sealed partial class Skill
{
    /// <summary>The value of a critical chance that means 100 %.</summary>
    public const int Certain = 10_000;

    /// <summary>At most this many critical tiers show a damage number. If a unit has more, the lowest ones show none.</summary>
    const int ShownTiers = 8;

    /// <returns>Whether it was critical.</returns>
    bool applyDamage(BattleUnit target, bool isSkill)
    {
        var (own, its) = (_owner.PlayBattleParam, target.PlayBattleParam);
        var critical = false;
        var kind = DamageType.SKILL;
        double damage;
        if (isSkill)
        {
            damage = _data.ValueOf(0, _level);
            if (DataGame.IsHero(_owner.Type) && own.SkillDamage > 0)
                damage *= 1 + own.SkillDamage;
            damage *= 1 + _owner.EffectValue(SKILL_DAMAGE_UP);
        }
        else
        {
            damage = own.Damage * (1 + _owner.ContentsDamageUp);
            critical = own.CriticalProb - its.CriticalResist - _owner.EffectValue(CRITICAL_PROB_DOWN) * Certain > Game.Random.Next(Certain);
            if (critical)
                damage *= own.CriticalDamage;
            damage *= (1 + _owner.EffectValue(DAMAGE_UP)) * (1 - _owner.EffectValue(DAMAGE_DOWN));
            kind = critical ? DamageType.CRITICAL_DAMAGE : _owner.Type == CreatureType.KNIGHT ? DamageType.DAMAGE : DamageType.HURT;
        }

        damage *= 1 - target.EffectValue(DEFENSE_UP);
        if (its.Defense > 0)
            damage = Math.Max(1, damage * (1 - Math.Max(0, its.Defense - own.Penetration - target.EffectValue(DEFENSE_DOWN))));

        _owner.TotalAttackDamage += damage;
        target.SetDamage(damage, kind, _owner.Type);
        if (target.EffectValue(REFLECTION) is > 0 and var back)
            _owner.SetDamage(damage * back, DamageType.SKILL, target.Type);
        if (target.EffectValue(VAMPIRE) is > 0 and var drink)
            _owner.Heal(damage * drink);
        targetHitEffect(target);
        if (critical)
            AddUpperCriticals(target, kind);
        return critical;
    }

    /// <summary>Beyond critical there are nine more tiers, each with its own chance and its own damage.</summary>
    void AddUpperCriticals(BattleUnit target, DamageType kind)
    {
        var tiers = _owner.PlayBattleParam.UpperCriticalDamageList ?? [];
        var hidden = tiers.Count(static chance => chance > 0) - ShownTiers;
        var step = 0;
        for (var tier = 0; tier < tiers.Length; tier++)
        {
            if (tiers[tier] - target.PlayBattleParam.CriticalResist <= Game.Random.Next(Certain))
                continue;

            var damage = DataGame.Instance.GetUpperCriticalDamageMultiple(AbilityType.CRITICAL_DAMAGE_2 + tier);
            if (damage < 1)
                return;

            _owner.TotalAttackDamage += damage;
            if (tier >= hidden)
                step++;
            target.SetDamage(damage, kind, _owner.Type, step, damageHide: tier < hidden);
        }
    }
}
