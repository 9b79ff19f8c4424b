using Engine.Effects;
using static GameStruct.SkillActionType;

namespace Kestrune;

/// <summary>One running cast of a skill. Waits until the hit is due, acts on its targets, shows its visual effect and returns to its pool.</summary>
public sealed partial class Skill : Component
{
    readonly List<BattleUnit> _targetUnitList = [];

    /// <summary>The ids of all units that it has acted on. References would not do: a pooled unit may already be used for the next monster.</summary>
    readonly List<long> _targetList = [];
    SkillData _data = null!;
    BattleUnit _owner = null!;
    BattleUnit _target = null!;
    long _targetId;
    Vector3 _basePos;
    int _level;
    int _skillIndex;
    int _execCount;
    int _targetCount;
    float _passedTime;
    float _intervalTime;
    float _hitTime;
    float _delayedTimeForDeleting;
    bool _skillCancel;
    bool _updateOk;
    AnimationController? figures;

    /// <summary>How many seconds the visual effect lasts.</summary>
    public float Seconds { get; set; } = 0.7f;

    public long InstanceId { get; set; }
    public SkillData CurrentSkillData => _data;
    public string TargetTag { get; private set; } = "";

    /// <summary>Whether skill effects are switched on in the settings. Hidden skills act in the same way.</summary>
    public static bool AreSeen => DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.SkillEffects];

    static Battle Battle => Battle.Instance;

    /// <summary>Whether this is the normal attack.</summary>
    bool Strikes => _data.GroupId == 0;

    /// <summary>Whether the unit that it was cast at is still alive.</summary>
    bool IsAimed => !_target.IsDied && _target.InstanceId == _targetId;

    public void Init(SkillData skillData, int skillLevel, int skillNo, BattleUnit caster, BattleUnit target, string targetTag, bool skillCancel)
    {
        (_data, _level, _skillIndex, _skillCancel) = (skillData, skillLevel, skillNo, skillCancel);
        (_owner, _target, _targetId, TargetTag) = (caster, target, target.InstanceId, targetTag);
        (_passedTime, _execCount, _targetCount, _intervalTime) = (0, 0, 0, 0);
        _targetList.Clear();
        updateDirection();
        setEffectPos();
        SetTimes();
        applyMove();
        if (_data.ActionType is BUFF or DEBUFF && !_data.CollisionCheck)
            applyEffect();
        // A normal attack shows its visual effect when it hits.
        if (!Strikes)
        {
            ShowLook();
            ShowCaster();
        }

        if (_data.SoundAlias != "")
            SoundManager.Instance.PlaySFX(_data.SoundAlias);
        _updateOk = true;
    }

    /// <summary>Ends the skill in the next frame.</summary>
    public void Remove()
    {
        _passedTime += _data.Duration;
        _execCount += _data.ExecCount;
    }

    public bool HasEffectBetween(SkillEffectType start, SkillEffectType end)
    {
        foreach (var effect in _data.EffectList)
        {
            if (effect > start && effect < end)
                return true;
        }

        return false;
    }

    protected override void Created() => figures = Node.GetBelow<AnimationController>(alsoHidden: true);

    protected override void Frame()
    {
        if (!_updateOk)
            return;
        if (Battle.GetBattleUnitCount(TargetTag) == 0)
        {
            DestoryObject(_data.ActionType is BUFF or DEBUFF ? 0.5f : _delayedTimeForDeleting);
            return;
        }

        if (_data.CollisionCheck && !checkCollision())
            return;

        _passedTime += Game.Time.Delta;
        switch (_data.ActionType)
        {
            case INSTANT when _passedTime >= _hitTime:
                if (!_data.CollisionCheck)
                    applyEffect();
                DestoryObject(_delayedTimeForDeleting);
                break;
            case BUFF or DEBUFF when _passedTime >= _data.Duration:
                foreach (var id in _targetList)
                {
                    foreach (var effect in _data.EffectList)
                        Battle.GetBattleUnitByInstanceId(TargetTag, id)?.DetachSkillEffect(effect);
                }

                DestoryObject(_delayedTimeForDeleting);
                break;
            case THROW:
                Pass();
                break;
            case DOT or SUPER_ACCELERATION when _passedTime >= _intervalTime:
                _passedTime = 0;
                Tick();
                break;
        }
    }

    void Pass()
    {
        if (!_data.CollisionCheck && _hitTime > 0 && _hitTime <= _passedTime)
        {
            applyEffect();
            _hitTime = 0;
        }

        if (_passedTime >= _data.Duration)
            DestoryObject(_delayedTimeForDeleting);
    }

    // Acts once per interval. Ends one interval after the last time, or when none of the targets is alive.
    void Tick()
    {
        var isFelt = _execCount == 0 ? IsAimed : IsFelt();
        if (!isFelt || _execCount >= _data.ExecCount)
        {
            DestoryObject(_delayedTimeForDeleting);
            return;
        }

        if (_execCount > 0 && _data.ResetAnimation)
            ShowLook();
        applyEffect();
        _execCount++;
    }

    bool IsFelt()
    {
        foreach (var id in _targetList)
        {
            if (Battle.GetBattleUnitByInstanceId(TargetTag, id) is { IsDied: false })
                return true;
        }

        return false;
    }

    void SetTimes()
    {
        _hitTime = _data.HitTime > 0 ? _data.HitTime / (float)_owner.BattleParam.AttackSpeed : 0;
        if (Strikes)
        {
            var (faster, slower) = (_owner.EffectValue(SkillEffectType.ATTACK_SPEED_UP), _owner.EffectValue(SkillEffectType.ATTACK_SPEED_DOWN));
            _hitTime *= (float)(Math.Max(0, 1 - faster) * (1 + slower));
        }

        switch (_data.ActionType)
        {
            case INSTANT:
                _delayedTimeForDeleting = _data.CollisionCheck ? _data.Duration : figures?.GetMaxLength() ?? Seconds;
                break;
            case DOT or SUPER_ACCELERATION:
                _intervalTime = _passedTime = _delayedTimeForDeleting = _data.Duration / Math.Max(1, _data.ExecCount);
                break;
            default:
                _delayedTimeForDeleting = 0;
                break;
        }
    }

    void ShowLook()
    {
        var isSeen = AreSeen && _owner is not AlterEgo;
        figures?.SetVisible(isSeen);
        if (!isSeen)
            return;

        Node.PlayEffect();
        figures?.Play();
    }

    void ShowCaster()
    {
        if (AreSeen)
            _owner.Node.Find("Cast")?.PlayEffect();
    }

    /// <summary>Stops the skill. Its node returns to the pool after the delay, when the visual effect has faded.</summary>
    public void DestoryObject(float delayedTime)
    {
        _updateOk = false;
        SkillManager.Instance.RemoveSkill(InstanceId);
        ObjectPool.Instance.ReleaseObject(Node, delayedTime);
    }
}
