using Engine.Tweens;
using static GameStruct.SkillEffectType;

namespace Kestrune;

public enum CreatureState { NONE, IDLE, MOVE, ATTACK, DEAD, APPEAR, CAST, HAPPY, STUN }

/// <summary>
/// A fighter with its values, state and position, which decides what to do next. Its node stands at the centre of its body. The node's tag is the
/// unit's side, or "Untagged" once it has left the fight.
/// </summary>
public abstract partial class BattleUnit : Component
{
    public const string HeroSide = "Character";
    public const string EnemySide = "Monster";

    static long InstanceIdValue;

    readonly List<BattleUnit> livingTargets = [];
    readonly List<BattleUnit> targetUnits = [];

    /// <summary>Kept apart from the targets of automatic skills, which would otherwise hit the hero after the player has cast a heal.</summary>
    readonly List<BattleUnit> targetUnitsForManualSkill = [];
    private protected BattleParameter battleParam;
    private protected BattleParameter playBattleParam;

    /// <summary>A new id each time that the unit enters the field, because pools reuse units.</summary>
    public long InstanceId { get; private set; }
    public CreatureType Type { get; private set; }
    public CreatureState State { get; private protected set; }
    public Vector3 TargetPos { get; private protected set; }
    public string MyTag { get; private set; } = HeroSide;
    public string TargetTag { get; private set; } = EnemySide;

    /// <summary>As wide and high as the scaled hit box.</summary>
    public Vector2 Box2DSize { get; private set; }

    /// <summary>The height above its centre at which health bar, damage numbers and texts appear, each with a factor of its own.</summary>
    public float UiHeight { get; private set; }

    /// <summary>The full values; their hit points are the most it can have.</summary>
    public BattleParameter BattleParam => battleParam;

    /// <summary>The values of this moment; their hit points are those left.</summary>
    public BattleParameter PlayBattleParam => playBattleParam;

    /// <summary>The damage bonus in the running mode, as a fraction.</summary>
    public double ContentsDamageUp { get; private protected set; }

    /// <summary>How many critical hits it has taken.</summary>
    public int Criticals { get; private set; }

    /// <summary>The height of its centre while it stands on the ground.</summary>
    public float Ground { get; private set; }

    /// <summary>Whether the unit never leaves its place.</summary>
    public bool Immovable { get; set; }
    public double TotalAttackDamage { get; set; }
    public double TotalDamageReceived { get; set; }

    /// <summary>Seconds for which it neither walks nor decides.</summary>
    private protected float BlockTime { get; set; }

    /// <summary>Seconds for which it doesn't walk, but can attack.</summary>
    private protected float IdleTime { get; set; }

    /// <summary>Whether the player is steering it.</summary>
    private protected virtual bool ManuageMove => false;

    public bool IsDied => State == CreatureState.DEAD;

    private protected static Battle Battle => Battle.Instance;

    public Vector3 getCenterPos() => Node.WorldPosition;

    public void ResetPos(Vector3 pos) => (Node.LocalPosition, Ground) = (pos with { Z = Node.LocalPosition.Z }, pos.Y);

    /// <summary>Takes the damage, and shows it.</summary>
    /// <param name="ownerType">The type of the attacker.</param>
    public abstract void SetDamage(
        double damage, DamageType type, CreatureType ownerType, int upperCriticalNo = 0, SkillEffectType effectType = NONE, bool damageHide = false);

    public abstract void Heal(double heal);

    /// <summary>Unless forced, does nothing if the unit is dead or already in this state.</summary>
    public abstract void ChangeState(CreatureState newState, bool forceState = false);

    private protected abstract void PlayAttackAnim();

    /// <summary>Whether the skill must end before its next cooldown starts.</summary>
    private protected abstract bool HasToEnd(SkillData skill);
    private protected virtual bool isEquippedSkill(int skillId) => true;
    private protected virtual bool checkSkillAuto(bool manual) => true;

    /// <summary>Stops it for a while.</summary>
    public void SetBlock(float duration, bool isStun)
    {
        BlockTime = duration;
        if (!IsDied)
            ChangeState(CreatureState.IDLE, true);
        if (isStun)
            ShowSkillEffectText(STUN);
    }

    /// <summary>Stops the unit's own decisions while a skill moves it across a goal, which it faces at first.</summary>
    public void SetDash(float duration, Vector3 goal)
    {
        (BlockTime, TargetPos) = (duration, goal);
        ChangeState(CreatureState.MOVE);
    }

    /// <summary>Also changes the unit's size in the fight, and thus its range.</summary>
    public void SetScale(float scale)
    {
        Node.LocalScale = new(MathF.CopySign(scale, Node.LocalScale.X), scale, Node.LocalScale.Z);
        calculateBox2D();
    }

    private protected void Enter(CreatureType type)
    {
        StopRoutines();
        Node.KillTweens();
        InstanceId = createInstanceId();
        SetTag();
        Type = type;
        calculateBox2D();
        (TotalAttackDamage, TotalDamageReceived, BlockTime, IdleTime, ContentsDamageUp) = (0, 0, 0, 0, 0);
        Immovable = false;
        ClearSkillEffect();
    }

    static long createInstanceId() => ++InstanceIdValue;

    /// <summary>Joins the side that the node's tag names.</summary>
    void SetTag()
    {
        MyTag = Node.Tag == EnemySide ? EnemySide : HeroSide;
        TargetTag = MyTag == EnemySide ? HeroSide : EnemySide;
    }

    private protected bool MayEnter(CreatureState newState, bool forceState) =>
        !(newState == CreatureState.MOVE && Immovable) && (forceState || (!IsDied && State != newState));

    /// <summary>Makes one decision: casts skills that are ready, or walks to a target out of range.</summary>
    private protected void behavior()
    {
        if (!Battle.InBattle || State is CreatureState.DEAD or CreatureState.HAPPY || Node.Tag == "Untagged")
            return;
        if (State == CreatureState.APPEAR)
        {
            ChangeState(CreatureState.IDLE);
            return;
        }

        if (ManuageMove)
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

    /// <summary>Returns to idle after an attack. In the attack state, the unit would not follow a target that is out of range.</summary>
    internal void SetAttackBlock()
    {
        if (State == CreatureState.ATTACK && Battle.InBattle)
            ChangeState(CreatureState.IDLE, true);
    }

    /// <summary>Shows the smoke in which a defeated opponent disappears.</summary>
    internal void DeathEffect()
    {
        if (ObjectPool.Instance.GetObject("Effect/fx_teleport", Battle.Node, true) is not { } puff)
            return;

        puff.WorldPosition = getCenterPos() - new Vector3(0, Box2DSize.Y / 4, 0);
        ObjectPool.Instance.ReleaseObject(puff, 1);
    }

    /// <summary>Adapts the unit's size to the scale of its node.</summary>
    void calculateBox2D()
    {
        Box2DSize = Get<HitBox>()!.Size * Node.LocalScale.Y;
        UiHeight = Box2DSize.Y + (Box2DSize.Y >= 1 ? -0.1f : 0.1f) / Box2DSize.Y;
        if (Type == CreatureType.MONSTER && Battle.BattleContentsType == BattleContentsType.DUNGEON)
            UiHeight *= 0.9f;
    }

    static void getLivingTargetList(string targetTag, List<BattleUnit> targets)
    {
        for (var i = 0; i < Battle.GetBattleUnitCount(targetTag); i++)
        {
            if (Battle.GetBattleUnit(targetTag, i) is { IsDied: false } living)
                targets.Add(living);
        }
    }
}
