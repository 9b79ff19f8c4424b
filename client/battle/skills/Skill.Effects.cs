using static GameStruct.SkillEffectType;

namespace Kestrune;

/// <summary>Finds the targets of a skill and applies its effects to them.</summary>
public sealed partial class Skill
{
    void applyEffect()
    {
        if (!Battle.InBattle || _skillCancel || Battle.GetBattleUnitCount(TargetTag) == 0)
            return;

        FindTargets();
        var limit = _data.TargetCount;
        var isImmune = _target.Type == CreatureType.RAID_BOSS && HasEffectBetween(DEBUFF_TYPE_START, DEBUFF_TYPE_END);
        if (isImmune)
            Immune();
        for (var i = 0; i < _data.EffectList.Count; i++)
        {
            if (isImmune && _data.EffectList[i] is > DEBUFF_TYPE_START and < DEBUFF_TYPE_END)
                continue;

            _targetCount = 0;
            for (var at = 0; at < _targetUnitList.Count && _targetCount < limit; at++)
            {
                var unit = _targetUnitList[at];
                if (_data.EffectList[i] is NORMAL_ATTACK or DAMAGE && !checkSkillRange(_basePos, unit, _data.SkillRange))
                    continue;

                // A critical hit doubles the number of targets.
                if (Affect(unit, i))
                    limit = 2 * _data.TargetCount;
                if (!_targetList.Contains(unit.InstanceId))
                    _targetList.Add(unit.InstanceId);
                _targetCount++;
            }
        }
    }

    /// <summary>Raid bosses can be damaged, but are immune to debuffs.</summary>
    void Immune()
    {
        _target.ShowSkillEffectText(IMMUNE);
        Remove();
    }

    /// <summary>Collects the possible targets. The one that the skill was cast at comes first.</summary>
    void FindTargets()
    {
        _targetUnitList.Clear();
        if (_target.InstanceId == _targetId)
            _targetUnitList.Add(_target);
        for (var i = 0; i < Battle.GetBattleUnitCount(TargetTag) && _data.TargetCount > 1; i++)
        {
            if (Battle.GetBattleUnit(TargetTag, i) is { IsDied: false } unit && unit != _target)
                _targetUnitList.Add(unit);
        }

        if (_data.Target == SkillTarget.RANDOM_ENEMY && _targetUnitList.Count > 2)
            Game.Random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_targetUnitList)[1..]);
    }

    /// <returns>Whether it was a critical blow.</returns>
    bool Affect(BattleUnit unit, int index)
    {
        var (effect, value) = (_data.EffectList[index], _data.ValueOf(index, _level));
        var share = value * SkillCalls.Percent;
        switch (effect)
        {
            case NORMAL_ATTACK:
                if (Strikes)
                    ShowLook();
                return applyDamage(unit, isSkill: false);
            case DAMAGE:
                return applyDamage(unit, isSkill: true);
            case SKILL_PROB_UP:
                unit.AttachSkillEffect(effect, value);
                break;
            case STUN:
                if (value <= Game.Random.Next(100))
                    break;
                unit.SetBlock(_data.Duration, isStun: true);
                unit.ChangeState(CreatureState.STUN);
                break;
            case > BUFF_TYPE_START and < BUFF_TYPE_END or > DEBUFF_TYPE_START and < DEBUFF_TYPE_END or REFLECTION:
                unit.AttachSkillEffect(effect, share);
                if (effect == MOVE_STOP)
                    unit.SetBlock(0.1f, isStun: false);
                break;
            case SHIELD when !unit.IsDied:
                unit.AttachSkillEffect(effect, unit.BattleParam.Hp * share);
                break;
            case FIXED_DAMAGE:
                unit.SetDamage(value, DamageType.SKILL, _owner.Type);
                break;
            case BLOOD_CURSE:
                unit.SetDamage(unit.BattleParam.Hp * share, DamageType.SKILL, _owner.Type);
                break;
            case INSTANT_DEATH when Battle.BattleContentsType == BattleContentsType.HUNTING_NORMAL && Game.Random.Next(2) == 0:
                unit.SetDamage(unit.PlayBattleParam.Hp, DamageType.NONE, _owner.Type, effectType: INSTANT_DEATH);
                break;
            case ALTER_EGO when _owner is Character caster:
                AddAlterEgos(caster, index);
                break;
            case ALTER_EGO:
                AddBossAlterEgos();
                break;
            case HEAL:
                unit.Heal(value);
                break;
            case SKILL_COOLTIME_REDUCTION:
                _owner.changeSkillCooltime((float)share);
                break;
            case BUFF_REMOVAL:
                SkillManager.Instance.RemoveBuff(TargetTag, value, BUFF_TYPE_START, BUFF_TYPE_END);
                break;
            case DEBUFF_REMOVAL:
                SkillManager.Instance.RemoveBuff(_owner.MyTag, value, DEBUFF_TYPE_START, DEBUFF_TYPE_END);
                break;
            case ATTACH_TARGET_EFFECT:
                attachTargetEffect(unit);
                break;
        }

        return false;
    }

    /// <summary>Casts the skill that follows this one at a target.</summary>
    void attachTargetEffect(BattleUnit target)
    {
        if (DataGame.Instance.CommonData.GetSkillData(CreatureType.NONE, _data.HitSkillId) is { } next)
            SkillManager.Instance.CreateSkill(next, _level, _skillIndex, _owner, target, TargetTag, skillCancel: false);
    }

    /// <summary>Spawns copies of the caster, alternately in front of and behind it, and slightly lower on the screen.</summary>
    void AddAlterEgos(Character caster, int index)
    {
        var count = _data.SpawnCount + (int)(_data.LevelUpValues.ElementAtOrDefault(index) * _level);
        for (var i = 0; i < count; i++)
        {
            if (ObjectPool.Instance.GetObject("Creature/DEvid_AlterEgo", Battle.Node, true)?.Get<AlterEgo>() is not { } copy)
                return;

            var apart = _data.MoveDistance * Game.Random.Between(0.5f, 1) * (i % 2 == 0 ? Side : -Side);
            copy.ResetPos(new(InField(caster.Node.LocalPosition.X + apart), caster.Ground - 0.2f, 0));
            copy.Init(caster, _data.Duration);
        }
    }

    void AddBossAlterEgos()
    {
        var ground = _owner.Ground - _owner.Box2DSize.Y / 2;
        for (var i = 0; i < _data.SpawnCount; i++)
        {
            var apart = _data.MoveDistance * Game.Random.Between(0.5f, 1) * (i % 2 == 0 ? Side : -Side);
            ObjectPool.Instance.GetObject("Monster/RaidBoss_AlterEgo", Battle.Node, true)?.Get<BossAlterEgo>()
                ?.Init(new(InField(_owner.Node.LocalPosition.X + apart), ground, 0), _data.Duration);
        }
    }

    static float InField(float x) => Math.Clamp(x, Battle.MapLeft, Battle.MapRight);

    /// <summary>Compares horizontal distances only.</summary>
    static bool checkSkillRange(Vector3 basePos, BattleUnit targetUnit, float skillRange) =>
        MathF.Abs(targetUnit.getCenterPos().X - basePos.X) <= skillRange + targetUnit.Box2DSize.X / 2;

    /// <summary>Hits every unit that a flying skill touches, each once.</summary>
    /// <returns>False when it has hit as many as it can.</returns>
    bool checkCollision()
    {
        for (var i = 0; i < Battle.GetBattleUnitCount(TargetTag); i++)
        {
            if (Battle.GetBattleUnit(TargetTag, i) is not { IsDied: false } unit || _targetList.Contains(unit.InstanceId) ||
                !checkSkillRange(Node.WorldPosition, unit, 0))
                continue;

            _targetList.Add(unit.InstanceId);
            applyDamage(unit, isSkill: _data.EffectList.Contains(DAMAGE));
            if (++_targetCount < _data.TargetCount)
                continue;

            DestoryObject(0);
            return false;
        }

        return true;
    }
}

public static class SkillCalls
{
    /// <summary>0.01f is meant: the results must agree with single precision.</summary>
    public const double Percent = 0.01f;

    /// <summary>Whether the skill keeps acting after the cast.</summary>
    public static bool Lasts(this SkillData skill) => skill.ActionType is SkillActionType.DOT or SkillActionType.BUFF or SkillActionType.DEBUFF;

    /// <summary>The value of the effect at this index of EffectList, at a skill level.</summary>
    public static double ValueOf(this SkillData skill, int effect, int level) =>
        skill.BaseValues.ElementAtOrDefault(effect) + skill.LevelUpValues.ElementAtOrDefault(effect) * level;
}
