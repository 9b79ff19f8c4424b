using Engine.Time;
using Engine.Tweens;
using static GameStruct.SkillEffectType;

namespace Kestrune;

public enum CreatureState { NONE, IDLE, MOVE, ATTACK, DEAD, APPEAR, CAST, HAPPY, STUN }

/// <summary>
/// Somebody who fights: values, state and place, and the decision what to do next. Its node stands at the middle of its body and is
/// tagged with the side that it fights for; whoever leaves the fight is "Untagged".
/// </summary>
public abstract partial class BattleUnit : Component
{
    public const string HeroSide = "Character";
    public const string EnemySide = "Monster";

    readonly List<BattleUnit> livingTargets = [];
    readonly List<BattleUnit> targetUnits = [];
    BattleUnit? closestEnemy;
    private protected BattleParameter battleParam;
    private protected BattleParameter playBattleParam;

    public CreatureType Type { get; private protected set; }
    public CreatureState State { get; private protected set; }
    public Vector3 TargetPos { get; private protected set; }
    public string MyTag { get; private set; } = HeroSide;
    public string TargetTag { get; private set; } = EnemySide;

    /// <summary>As wide and high as the scaled hit box.</summary>
    public Vector2 Box2DSize { get; private set; }

    /// <summary>How high over the middle its numbers and words float, in shares.</summary>
    public float UiHeight { get; private set; }

    /// <summary>The full values; their hit points are the most it can have.</summary>
    public BattleParameter BattleParam => battleParam;

    /// <summary>The values of this moment; their hit points are those left.</summary>
    public BattleParameter PlayBattleParam => playBattleParam;

    /// <summary>Waits for whoever comes.</summary>
    public bool Immovable { get; set; }
    public double TotalAttackDamage { get; set; }
    public double TotalDamageReceived { get; set; }

    /// <summary>Seconds for which it neither walks nor decides.</summary>
    private protected float BlockTime { get; set; }

    public bool IsDied => State == CreatureState.DEAD;

    private protected static Battle Battle => Battle.Instance;

    public Vector3 getCenterPos() => Node.WorldPosition;

    public void ResetPos(Vector3 pos) => Node.LocalPosition = pos with { Z = Node.LocalPosition.Z };

    /// <summary>Takes the damage, and shows it.</summary>
    public abstract void SetDamage(double damage, DamageType type, int upperCriticalNo = 0, bool skillCritical = false);

    public abstract void Heal(double heal);

    /// <summary>The dead stay dead and nobody enters a state twice, unless forced.</summary>
    public abstract void ChangeState(CreatureState newState, bool forceState = false);

    private protected abstract void PlayAttackAnim();

    /// <summary>Before anything hastens or slows it, in world units a second.</summary>
    private protected abstract double WalkingSpeed { get; }

    private protected abstract bool isEquippedSkill(int skillId);
    private protected abstract bool checkSkillAuto(bool manual);

    /// <summary>Stops it for a while.</summary>
    public void SetBlock(float duration, bool isStun)
    {
        BlockTime = duration;
        if (!IsDied)
            ChangeState(CreatureState.IDLE, true);
        if (isStun)
            ShowSkillEffectText(STUN);
    }

    /// <summary>A skill moves it for a while.</summary>
    public void SetDash(float duration)
    {
        BlockTime = duration;
        ChangeState(CreatureState.MOVE);
    }

    /// <summary>Turns to the closest opponent.</summary>
    public void InitialDirectionSetting()
    {
        livingTargets.Clear();
        getLivingTargetList(TargetTag, livingTargets);
        FindClosest(livingTargets);
        if (closestEnemy == null)
            return;

        TargetPos = closestEnemy.getCenterPos();
        updateDirection();
    }

    private protected void Enter(CreatureType type)
    {
        StopRoutines();
        Node.KillTweens();
        MyTag = Node.Tag == EnemySide ? EnemySide : HeroSide;
        TargetTag = MyTag == EnemySide ? HeroSide : EnemySide;
        Type = type;
        var scale = Node.LocalScale;
        Box2DSize = Get<HitBox>()!.Size * new Vector2(MathF.Abs(scale.X), scale.Y);
        UiHeight = Box2DSize.Y + (Box2DSize.Y >= 1 ? -0.1f : 0.1f) / Box2DSize.Y;
        (TotalAttackDamage, TotalDamageReceived, BlockTime) = (0, 0, 0);
        ClearSkillEffect();
    }

    protected override void FixedStep()
    {
        if (BlockTime <= 0)
            move();
    }

    /// <summary>One decision: cast what is ready, walk to whom is out of reach.</summary>
    private protected void behavior()
    {
        if (!Battle.InBattle || State is CreatureState.DEAD or CreatureState.HAPPY || Node.Tag == "Untagged")
            return;

        livingTargets.Clear();
        getLivingTargetList(TargetTag, livingTargets);
        if (livingTargets.Count == 0)
        {
            ChangeState(CreatureState.IDLE);
            return;
        }

        checkAvailableSkill();
        updateDirection();
    }

    private protected void updateDirection()
    {
        var looksLeft = TargetPos.X - getCenterPos().X <= 0;
        var scale = Node.LocalScale;
        if (scale.X > 0 == looksLeft)
            Node.LocalScale = scale with { X = -scale.X };
    }

    /// <summary>Whoever has struck looks round anew; otherwise nobody would follow an opponent that is out of reach.</summary>
    private protected void EndBlow()
    {
        if (State == CreatureState.ATTACK && Battle.InBattle)
            ChangeState(CreatureState.IDLE, true);
    }

    /// <summary>One step of a walk, within the field.</summary>
    void move()
    {
        if (!Battle.InBattle || State != CreatureState.MOVE || EffectValue(MOVE_STOP) > 0)
            return;

        updateDirection();
        var speed = (float)(WalkingSpeed * (1 + EffectValue(MOVE_SPEED_UP)) * (1 - EffectValue(MOVE_SPEED_DOWN)));
        var at = Node.LocalPosition;
        var way = TargetPos.X - getCenterPos().X;
        var x = at.X + Math.Clamp(way, -speed * GameTime.Step, speed * GameTime.Step);
        Node.LocalPosition = at with { X = Math.Clamp(x, Battle.MapLeft, Battle.MapRight) };
    }

    static void getLivingTargetList(string targetTag, List<BattleUnit> targets)
    {
        for (var i = 0; i < Battle.GetBattleUnitCount(targetTag); i++)
        {
            if (Battle.GetBattleUnit(targetTag, i) is { IsDied: false } living)
                targets.Add(living);
        }
    }

    // The later of two at the same distance.
    void FindClosest(List<BattleUnit> candidates)
    {
        closestEnemy = null;
        var best = float.PositiveInfinity;
        foreach (var candidate in candidates)
        {
            var distance = Vector3.Distance(getCenterPos(), candidate.getCenterPos());
            if (distance > best)
                continue;

            (closestEnemy, best) = (candidate, distance);
        }
    }

    /// <summary>Reach counts from box to box, and only sideways.</summary>
    bool getAttackTargets(SkillInfo skillInfo, List<BattleUnit> targetList, List<BattleUnit> results)
    {
        results.Clear();
        FindClosest(targetList);
        foreach (var candidate in targetList)
        {
            var gap = MathF.Abs(getCenterPos().X - candidate.getCenterPos().X) - (Box2DSize.X + candidate.Box2DSize.X) / 2;
            if (!candidate.IsDied && gap <= skillInfo.Data.TargetRange)
                results.Add(candidate);
        }

        return results.Count > 0;
    }

    // A blow is ended before the next step is taken.
    void checkMove()
    {
        if (State == CreatureState.ATTACK || Immovable || closestEnemy == null)
            return;

        TargetPos = closestEnemy.getCenterPos();
        ChangeState(CreatureState.MOVE);
    }
}
