namespace Kestrune;

/// <summary>Creates the attacks and skills that units cast, and knows which of them are still running.</summary>
public sealed class SkillManager : SingletonObject<SkillManager>
{
    static long InstanceIdValue;

    readonly List<Skill> skills = [];
    BuffInfo? buffInfo;

    public override void PreInit() { }
    public override void Init() { }
    public override void Release() { }

    /// <returns>The skill's id, 0 when its pool is empty.</returns>
    public long CreateSkill(
        SkillData skillData, int skillLevel, int skillNo, BattleUnit caster, BattleUnit target, string targetTag, bool skillCancel)
    {
        var parent = skillData.TargetAttach ? target.Node : Battle.Instance.Node;
        if (ObjectPool.Instance.GetObject(skillData.PrefabName, parent, true)?.Get<Skill>() is not { } skill)
            return 0;

        skill.InstanceId = createInstanceId();
        skills.Add(skill);
        skill.Init(skillData, skillLevel, skillNo, caster, target, targetTag, skillCancel);
        buffInfo?.AddBuffInfo(skillData, targetTag);
        return skill.InstanceId;
    }

    public bool DoesSkillExist(long instanceId) => Find(instanceId) != null;

    /// <summary>Ends the skill in its next frame.</summary>
    public void FinishSkill(long instanceId) => Find(instanceId)?.Remove();

    public void RemoveSkill(long instanceId)
    {
        if (Find(instanceId) is not { } skill)
            return;

        skills.Remove(skill);
        buffInfo?.RemoveBuff(skill.CurrentSkillData, skill.TargetTag);
    }

    /// <summary>Removes all skills of the last fight when a new one begins, also those on units that have left the field.</summary>
    public void RemoveAll(BattleContentsType type)
    {
        for (var i = skills.Count - 1; i >= 0; i--)
            skills[i].DestoryObject(0);
    }

    /// <summary>Ends the running skills on a side that have an effect within the range, each with a probability in percent.</summary>
    public void RemoveBuff(string targetTag, double prob, SkillEffectType startEffect, SkillEffectType endEffect)
    {
        foreach (var skill in skills)
        {
            if (skill.TargetTag == targetTag && prob > Game.Random.Between(0, 100) && skill.HasEffectBetween(startEffect, endEffect))
                skill.Remove();
        }
    }

    // Does not call the base method, which would keep the object when the scene changes.
    protected override void FirstFrame() => Battle.BattleChangedEvent += RemoveAll;

    protected override void Destroyed()
    {
        Battle.BattleChangedEvent -= RemoveAll;
        base.Destroyed();
    }

    static long createInstanceId() => ++InstanceIdValue;

    Skill? Find(long instanceId)
    {
        foreach (var skill in skills)
        {
            if (skill.InstanceId == instanceId)
                return skill;
        }

        return null;
    }
}
