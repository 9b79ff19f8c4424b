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

    static long InstanceIdValue;

    readonly List<BattleUnit> livingTargets = [];
    readonly List<BattleUnit> targetUnits = [];
    private protected BattleParameter battleParam;
    private protected BattleParameter playBattleParam;

    /// <summary>Another one each time that a body enters the field: bodies come from pools.</summary>
    public long InstanceId { get; private set; }
    public CreatureType Type { get; private set; }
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

    /// <summary>What the running kind of fight adds to its damage, as a share.</summary>
    public double ContentsDamageUp { get; private protected set; }

    /// <summary>How many critical hits it has taken.</summary>
    public int Criticals { get; private set; }

    /// <summary>How high its middle is while it stands.</summary>
    public float Ground { get; private set; }

    /// <summary>Waits for whoever comes.</summary>
    public bool Immovable { get; set; }
    public double TotalAttackDamage { get; set; }
    public double TotalDamageReceived { get; set; }

    /// <summary>Seconds for which it neither walks nor decides.</summary>
    private protected float BlockTime { get; set; }

    /// <summary>Seconds for which it only looks round.</summary>
    private protected float IdleTime { get; set; }

    /// <summary>Somebody else decides where it goes.</summary>
    private protected virtual bool IsSteered => false;

    public bool IsDied => State == CreatureState.DEAD;

    private protected static Battle Battle => Battle.Instance;

    public Vector3 getCenterPos() => Node.WorldPosition;

    public void ResetPos(Vector3 pos) => (Node.LocalPosition, Ground) = (pos with { Z = Node.LocalPosition.Z }, pos.Y);

    /// <summary>Takes the damage, and shows it.</summary>
    /// <param name="ownerType">Whose damage it is.</param>
    public abstract void SetDamage(
        double damage, DamageType type, CreatureType ownerType, int upperCriticalNo = 0, SkillEffectType effectType = NONE, bool damageHide = false);

    public abstract void Heal(double heal);

    /// <summary>The dead stay dead and nobody enters a state twice, unless forced.</summary>
    public abstract void ChangeState(CreatureState newState, bool forceState = false);

    private protected abstract void PlayAttackAnim();

    /// <summary>Its next cooldown waits until it is over.</summary>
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

    /// <summary>A skill moves it for a while.</summary>
    public void SetDash(float duration)
    {
        BlockTime = duration;
        ChangeState(CreatureState.MOVE);
    }

    /// <summary>Its reach changes with it.</summary>
    public void SetScale(float scale)
    {
        Node.LocalScale = new(MathF.CopySign(scale, Node.LocalScale.X), scale, Node.LocalScale.Z);
        Box2DSize = Get<HitBox>()!.Size * scale;
        UiHeight = Box2DSize.Y + (Box2DSize.Y >= 1 ? -0.1f : 0.1f) / Box2DSize.Y;
        if (Type == CreatureType.MONSTER && Battle.BattleContentsType == BattleContentsType.DUNGEON)
            UiHeight *= 0.9f;
    }

    private protected void Enter(CreatureType type)
    {
        StopRoutines();
        Node.KillTweens();
        InstanceId = ++InstanceIdValue;
        MyTag = Node.Tag == EnemySide ? EnemySide : HeroSide;
        TargetTag = MyTag == EnemySide ? HeroSide : EnemySide;
        Type = type;
        SetScale(Node.LocalScale.Y);
        (TotalAttackDamage, TotalDamageReceived, BlockTime, IdleTime, ContentsDamageUp) = (0, 0, 0, 0, 0);
        Immovable = false;
        ClearSkillEffect();
    }

    private protected bool MayEnter(CreatureState newState, bool forceState) =>
        !(newState == CreatureState.MOVE && Immovable) && (forceState || (!IsDied && State != newState));

    /// <summary>One decision: cast what is ready, walk to whom is out of reach.</summary>
    private protected void behavior()
    {
        if (!Battle.InBattle || State is CreatureState.DEAD or CreatureState.HAPPY || Node.Tag == "Untagged")
            return;
        if (State == CreatureState.APPEAR)
        {
            ChangeState(CreatureState.IDLE);
            return;
        }

        if (IsSteered)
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

    /// <summary>Whoever has struck looks round anew; otherwise nobody would follow an opponent that is out of reach.</summary>
    private protected void EndBlow()
    {
        if (State == CreatureState.ATTACK && Battle.InBattle)
            ChangeState(CreatureState.IDLE, true);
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
