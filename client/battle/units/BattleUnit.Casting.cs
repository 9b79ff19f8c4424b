using static GameStruct.SkillEffectType;

namespace Kestrune;

/// <summary>A skill that a unit can cast, and the state of its cooldown.</summary>
public sealed class SkillInfo
{
    public required SkillData Data { get; init; }
    public required int Level { get; set; }

    /// <summary>Seconds since the last cast.</summary>
    public float PassedTime { get; set; }

    /// <summary>The running skill object, 0 for none.</summary>
    public long SkillInstanceId { get; set; }

    public bool Activated => SkillInstanceId != 0;
    public bool IsAttack => Data.GroupId == 0;
}

/// <summary>Decides when a unit casts its skills, and on which targets.</summary>
public abstract partial class BattleUnit
{
    /// <summary>A heal is cast automatically once more than this share of the hit points is lost.</summary>
    const double HurtShare = 0.4;

    readonly Dictionary<SkillEffectType, float> _autoSkillDelay = [];

    /// <summary>The usual attack first, then the skills, in the order of the table.</summary>
    private protected List<SkillInfo> SkillList { get; } = [];

    /// <summary>Attacks per second, including all effects on the attack speed.</summary>
    public float AttackPace => (float)(playBattleParam.AttackSpeed * (1 + EffectValue(ATTACK_SPEED_UP)) * (1 - EffectValue(ATTACK_SPEED_DOWN)));

    public SkillInfo? GetSkillInfo(int skillGroupId)
    {
        foreach (var skill in SkillList)
        {
            if (skill.Data.GroupId == skillGroupId)
                return skill;
        }

        return null;
    }

    /// <summary>Casts a skill that the player has tapped.</summary>
    public void UseSkill(int skillId)
    {
        if (!Battle.InBattle || IsDied || GetSkillInfo(skillId) is not { } skill || !checkSkillActivation(skill, manual: true))
            return;

        livingTargets.Clear();
        getLivingTargetList(GetTargetTagForSkill(skill), livingTargets);
        if (getAttackTargets(skill, livingTargets, targetUnitsForManualSkill))
            createSkill(targetUnitsForManualSkill, skill);
    }

    /// <summary>Fills the list with this creature's skills, all ready to cast. Skills for which levelOf returns null are left out.</summary>
    private protected void initSkill(int creatureId, Func<SkillData, int?> levelOf)
    {
        SkillList.Clear();
        foreach (var group in DataGame.Instance.CommonData.GetSkillDatas(Type)?.Values ?? Enumerable.Empty<List<SkillData>>())
        {
            if (group.Find(row => row.CreatureStartId <= creatureId && creatureId <= row.CreatureEndId) is { } data && levelOf(data) is { } level)
                SkillList.Add(new() { Data = data, Level = level, PassedTime = data.Cooltime });
        }
    }

    /// <summary>The cooldown of a skill that must finish first starts when it ends.</summary>
    private protected void RunCooltimes()
    {
        foreach (var skill in SkillList)
        {
            var waits = skill.Activated && HasToEnd(skill.Data);
            if (skill.Activated && !SkillManager.Instance.DoesSkillExist(skill.SkillInstanceId))
                skill.SkillInstanceId = 0;
            if (!waits)
                skill.PassedTime += Game.Time.Delta;
        }
    }

    public void changeSkillCooltime(float share)
    {
        foreach (var skill in SkillList)
            skill.PassedTime += skill.Data.Cooltime * share;
    }

    // Skills use the targets that the last normal attack has found in range.
    void checkAvailableSkill()
    {
        for (var i = 0; i < SkillList.Count; i++)
        {
            var skill = SkillList[i];
            if (!checkSkillActivation(skill, manual: false))
                continue;

            if (skill.IsAttack && !getAttackTargets(skill, livingTargets, targetUnits))
                checkMove();
            createSkill(targetUnits, skill);
        }
    }

    bool checkSkillActivation(SkillInfo skill, bool manual)
    {
        if (!skill.IsAttack && Type == CreatureType.KNIGHT && !IsWanted(skill, manual))
            return false;

        var cooldown = skill.IsAttack ? skill.Data.Cooltime / AttackPace : skill.Data.Cooltime;
        return skill.PassedTime >= cooldown && skill.Data.Prob + EffectValue(SKILL_PROB_UP) > Game.Random.Between(0, 100);
    }

    bool IsWanted(SkillInfo skill, bool manual) =>
        isEquippedSkill(skill.Data.GroupId) && checkSkillAuto(manual) && (manual || IsWorthwhile(skill));

    bool IsWorthwhile(SkillInfo skill)
    {
        var (found, removal) = (false, NONE);
        for (var i = 0; i < skill.Data.EffectList.Count; i++)
        {
            switch (skill.Data.EffectList[i])
            {
                case HEAL:
                    return found || FirstIfAlive(MyTag)?.Needs(skill.Data.ValueOf(i, skill.Level)) == true;
                case BUFF_REMOVAL:
                    found |= FirstIfAlive(TargetTag)?.HasEffectBetween(BUFF_TYPE_START, BUFF_TYPE_END) == true;
                    removal = BUFF_REMOVAL;
                    break;
                case DEBUFF_REMOVAL:
                    found |= FirstIfAlive(MyTag)?.HasEffectBetween(DEBUFF_TYPE_START, DEBUFF_TYPE_END) == true;
                    removal = removal == NONE ? DEBUFF_REMOVAL : removal;
                    break;
            }
        }

        return removal == NONE || (found && HasHesitated(removal));

        static BattleUnit? FirstIfAlive(string tag) => Battle.GetBattleUnit(tag, 0) is { IsDied: false } unit ? unit : null;
    }

    bool Needs(double heal)
    {
        var missing = battleParam.Hp - playBattleParam.Hp;
        return missing > battleParam.Hp * HurtShare || missing > battleParam.Hp * heal * 0.01;
    }

    // Returns true after a random delay, so that a buff or debuff isn't removed at once.
    bool HasHesitated(SkillEffectType removal)
    {
        var left = _autoSkillDelay.GetValueOrDefault(removal);
        if (left == 0)
        {
            _autoSkillDelay[removal] = Game.Random.Between(0.5f, 1.8f);
            return false;
        }

        _autoSkillDelay[removal] = left = Math.Max(0, left - Game.Time.Delta);
        return left == 0;
    }

    string GetTargetTagForSkill(SkillInfo skill) => skill.Data.Target is SkillTarget.ME or SkillTarget.ALLY ? MyTag : TargetTag;

    void createSkill(List<BattleUnit> targets, SkillInfo skill)
    {
        var data = skill.Data;
        var cast = 0L;
        var atSelf = data.Target is SkillTarget.ME or SkillTarget.ALLY;
        for (var i = 0; i < data.SpawnCount && i < targets.Count; i++)
        {
            // Moves a random one of the remaining targets to this index, so that none is chosen twice.
            if (data.Target == SkillTarget.RANDOM_ENEMY)
            {
                var lot = Game.Random.Next(i, targets.Count);
                (targets[i], targets[lot]) = (targets[lot], targets[i]);
            }

            var target = atSelf ? this : targets[i];
            if (target.IsDied)
                continue;

            var fails = skill.IsAttack && EffectValue(MAGIC_HINDRANCE) > Game.Random.Between(0, 1);
            if (fails)
                ChangeState(CreatureState.IDLE);
            else if (skill.IsAttack)
            {
                // Turn back if the unit has walked past its target.
                TargetPos = target.getCenterPos();
                ChangeState(CreatureState.ATTACK);
                PlayAttackAnim();
            }

            var made = SkillManager.Instance.CreateSkill(data, skill.Level, i, this, target, GetTargetTagForSkill(skill), fails);
            cast = made > 0 ? made : cast;
            if (data.ConcurrentType == SkillConcurrentType.SINGLE)
                break;
        }

        if (cast == 0)
            return;

        skill.SkillInstanceId = cast;
        skill.PassedTime = skill.IsAttack || Type != CreatureType.KNIGHT ? 0 : Player.Instance.GetSkillIntegrationLevelAbility() * data.Cooltime;
    }
}
