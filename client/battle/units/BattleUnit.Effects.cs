namespace Kestrune;

/// <summary>The buffs and debuffs on a unit: at most one of each effect type, the latest.</summary>
public abstract partial class BattleUnit
{
    readonly Dictionary<SkillEffectType, double> _skillEffectList = [];

    /// <summary>0 without the effect.</summary>
    public double EffectValue(SkillEffectType type) => _skillEffectList.GetValueOrDefault(type);

    public void AttachSkillEffect(SkillEffectType effectType, double effectValue)
    {
        _skillEffectList[effectType] = effectValue;
        ShowSkillEffectText(effectType);
    }

    public void DetachSkillEffect(SkillEffectType effectType) => _skillEffectList.Remove(effectType);

    public void ClearSkillEffect() => _skillEffectList.Clear();

    private protected void KeepSkillEffects(Func<SkillEffectType, bool> stays)
    {
        foreach (var type in _skillEffectList.Keys)
        {
            if (!stays(type))
                _skillEffectList.Remove(type);
        }
    }

    public void ShowSkillEffectText(SkillEffectType effectType)
    {
        if (Skill.AreSeen)
            Popup.TextNotify(DataText.Instance.GetText($"TEXT_EFFECT_{effectType}"), Above(1.25f));
    }

    /// <summary>Counts and shows a critical hit once, however many tiers it has.</summary>
    private protected void showCriticalEffect(DamageType type, int upperCriticalNo)
    {
        if (type != DamageType.CRITICAL_DAMAGE || upperCriticalNo > 0)
            return;

        Criticals++;
        Popup.CriticalNotify(Above(1.16f));
    }

    /// <summary>Lets the shield absorb damage, and returns the rest.</summary>
    private protected double Shielded(double damage)
    {
        var shield = EffectValue(SkillEffectType.SHIELD);
        if (shield <= 0)
            return damage;

        _skillEffectList[SkillEffectType.SHIELD] = Math.Max(0, shield - damage);
        return Math.Max(0, damage - shield);
    }

    private protected Vector3 Above(float share) => getCenterPos() + new Vector3(0, UiHeight * share, 0);

    bool HasEffectBetween(SkillEffectType start, SkillEffectType end)
    {
        foreach (var type in _skillEffectList.Keys)
        {
            if (type > start && type < end)
                return true;
        }

        return false;
    }
}
