using static GameStruct.SkillEffectType;

namespace Kestrune;

/// <summary>What a hit costs.</summary>
public sealed partial class Skill
{
    /// <summary>Chances of critical hits are counted in these.</summary>
    const int Certain = 10_000;

    /// <summary>So many tiers of a critical hit add no number of their own.</summary>
    const int QuietTiers = 8;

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
            damage = own.Damage;
            critical = own.CriticalProb - its.CriticalResist - _owner.EffectValue(CRITICAL_PROB_DOWN) * Certain > Game.Random.Next(Certain);
            if (critical)
                damage *= own.CriticalDamage;
            damage *= (1 + _owner.EffectValue(DAMAGE_UP)) * (1 - _owner.EffectValue(DAMAGE_DOWN));
            kind = critical ? DamageType.CRITICAL_DAMAGE : _owner.MyTag == BattleUnit.HeroSide ? DamageType.DAMAGE : DamageType.HURT;
        }

        damage *= 1 - target.EffectValue(DEFENSE_UP);
        if (its.Defense > 0)
            damage = Math.Max(1, damage * (1 - Math.Max(0, its.Defense - own.Penetration - target.EffectValue(DEFENSE_DOWN))));

        _owner.TotalAttackDamage += damage;
        target.SetDamage(damage, kind, skillCritical: critical);
        if (target.EffectValue(REFLECTION) is > 0 and var back)
            _owner.SetDamage(damage * back, DamageType.SKILL);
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
        var known = tiers.Count(static chance => chance > 0);
        var step = 0;
        for (var tier = 0; tier < tiers.Length; tier++)
        {
            if (tiers[tier] - target.PlayBattleParam.CriticalResist <= Game.Random.Next(Certain))
                continue;

            var damage = DataGame.Instance.GetUpperCriticalDamageMultiple(AbilityType.CRITICAL_DAMAGE_2 + tier);
            if (damage < 1)
                return;

            _owner.TotalAttackDamage += damage;
            if (tier >= known - QuietTiers)
                step++;
            target.SetDamage(damage, kind, step);
        }
    }
}
