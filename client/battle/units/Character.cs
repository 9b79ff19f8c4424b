using Engine.Tweens;

namespace Kestrune;

/// <summary>A hero with its owner's looks and skills. An opponent's values depend on its stage, not on its owner's upgrades.</summary>
public class Character : BattleUnit
{
    /// <summary>How long a defeated opponent lies on the field, including the fade at the end.</summary>
    const float LyingSeconds = 1.5f, FadeSeconds = 0.3f;

    /// <summary>The length of a lying hero, and the duration of the fall.</summary>
    const float LyingLength = 3.3f, FallSeconds = 0.5f;

    const float LandSeconds = 0.2f;

    /// <summary>From this number on, the heads are female.</summary>
    const int FirstWoman = 7;

    readonly BattleParameterCalculator _battleParamCalculator = new();
    PTCharacter figure = null!;
    int _creatureId;

    internal PropertyStorage Storage { get; private set; } = null!;

    private protected virtual bool IsSoldier => false;

    public void Init(CreatureType creatureType, int creatureId, PropertyStorage storage)
    {
        (Storage, _creatureId) = (storage, creatureId);
        Enter(creatureType);
        initBattleParam();
        initSkill();
        ResetBattleInfo();
        ChangeSkin();
        figure.FadeIn();
        ChangeState(CreatureState.IDLE, true);
    }

    /// <summary>Takes another hero's side, looks and strength.</summary>
    private protected void Become(Character original)
    {
        Node.Tag = original.MyTag;
        SetScale(MathF.Abs(original.Node.LocalScale.X));
        Init(original.Type, original._creatureId, original.Storage);
        (battleParam, ContentsDamageUp) = (original.battleParam, original.ContentsDamageUp);
        ResetBattleInfo();
    }

    /// <summary>Restores all values, including the hit points.</summary>
    public void ResetBattleInfo() => playBattleParam = battleParam;

    public override void ChangeState(CreatureState newState, bool forceState = false)
    {
        if (!MayEnter(newState, forceState))
            return;

        if (newState == CreatureState.DEAD || (State is CreatureState.MOVE or CreatureState.STUN && !Battle.InBattle))
            EndDash();
        State = newState;
        switch (newState)
        {
            case CreatureState.IDLE:
                figure.FadeIn();
                SetAnimation(HoldsTwoHanded ? PlayerAnimations.Wait3 : PlayerAnimations.Wait4, isLoop: true);
                break;
            case CreatureState.MOVE:
                SetAnimation(HoldsTwoHanded ? PlayerAnimations.Run3 : PlayerAnimations.Run4, isLoop: true);
                break;
            case CreatureState.DEAD:
                SetAnimation(PlayerAnimations.Die, isLoop: false);
                SoundManager.Instance.PlaySFX(areYouMan() ? "SOUND_SFX_BOY_DIE" : "SOUND_SFX_GIRL_DIE");
                FallInSight();
                StartRoutine(LeaveField());
                break;
            case CreatureState.HAPPY:
                SetAnimation(PlayerAnimations.Cast1, isLoop: true);
                break;
            case CreatureState.STUN:
                SetAnimation(PlayerAnimations.Damage1, isLoop: true);
                break;
        }
    }

    public override void SetDamage(
        double damage, DamageType type, CreatureType ownerType, int upperCriticalNo = 0,
        SkillEffectType effectType = SkillEffectType.NONE, bool damageHide = false)
    {
        if (IsDied)
            return;

        damage = Shielded(damage);
        if (damage <= 0)
            return;

        playBattleParam.Hp -= damage <= int.MaxValue ? Math.Truncate(damage) : damage;
        TotalDamageReceived += damage;
        Popup.DamageNotify(damage, Above(1.45f), type, upperCriticalNo);
        showCriticalEffect(type, upperCriticalNo);
        if (playBattleParam.Hp < 1)
            ChangeState(CreatureState.DEAD);
    }

    public override void Heal(double heal)
    {
        if (IsDied)
            return;

        playBattleParam.Hp = Math.Min(battleParam.Hp, playBattleParam.Hp + heal);
        Popup.DamageNotify(heal, Above(1.45f), DamageType.HEAL);
    }

    /// <summary>Removes the hero from the fight at once.</summary>
    public virtual void removeEnemy()
    {
        StopRoutines();
        State = CreatureState.DEAD;
        Node.Tag = "Untagged";
        Battle.RemoveBattleUnit(EnemySide, this);
        Node.ActiveSelf = false;
    }

    protected override void Created()
    {
        figure = Node.GetBelow<PTCharacter>(alsoHidden: true)!;
        figure.SetCharacter(this);
    }

    protected override void Frame()
    {
        if (!Battle.InBattle || IsDied)
            return;

        RunCooltimes();
        if (BlockTime > 0)
        {
            BlockTime = Math.Max(0, BlockTime - Game.Time.Delta);
            if (BlockTime > 0)
                return;
            ChangeState(CreatureState.IDLE, true);
        }

        behavior();
    }

    /// <summary>All heroes run as fast as the player's own.</summary>
    private protected override double WalkingSpeed => Battle.CharacterMoveSpeed;

    private protected override bool HasToEnd(SkillData skill) => skill.Lasts();

    private protected override bool isEquippedSkill(int skillId) =>
        Storage.GetActionSkillDeck(Storage.UserProp.ActionSkillDeckIndex) is { } deck && Array.IndexOf(deck.SkillIdList, (short)skillId) >= 0;

    private protected override void PlayAttackAnim()
    {
        var isDual = Storage.GetEquipped(EquipmentType.SECONDARY_WEAPON, CreatureType.KNIGHT) != null;
        var blow = HoldsTwoHanded ? PlayerAnimations.Attack_TwoHand1 : isDual ? PlayerAnimations.Attack_DualHand1 : PlayerAnimations.Attack_OneHand1;
        SetAnimation(blow, isLoop: false, AttackPace);
        if (Game.Random.Next(2) == 0)
            SoundManager.Instance.PlaySFX($"SOUND_SFX_{(areYouMan() ? "BOY" : "GIRL")}_SHOUT_{Game.Random.Next(1, 3)}");
    }

    /// <summary>Sets the full values only. The current hit points stay as they are.</summary>
    private protected virtual void initBattleParam()
    {
        battleParam = DataGame.Instance.CommonData.GetCreature(_creatureId).BattleParameter;
        var stage = DataGame.Instance.CommonData.GetBattleContentsData(Battle.StageNo).BattleParam;
        battleParam = stage with { MoveSpeed = battleParam.MoveSpeed, UpperCriticalDamageList = battleParam.UpperCriticalDamageList };
    }

    private protected BattleParameter Calculate(BattleFormula formula) =>
        Storage.GetEquippedHero(Type) is { } hero ? _battleParamCalculator.Calculate(hero, Storage, formula) : default;

    /// <summary>Adds all skills that the owner has learned. Whether a skill is in the deck is checked when it is cast.</summary>
    private protected void initSkill() => initSkill(_creatureId, data => data.GroupId == 0 ? 0 : Storage.GetSkill(Type, data.GroupId)?.Level);

    private protected void ChangeSkin() => figure.ChangeSkin();

    bool areYouMan() => Storage.GetHero(CreatureType.KNIGHT, 1) is not { AppearanceHead: >= FirstWoman };

    bool HoldsTwoHanded => new GrowthBonuses(DataGame.Instance.CommonData, Storage).HoldsTwoHanded(CreatureType.KNIGHT);

    void SetAnimation(PlayerAnimations anim, bool isLoop, float timeScale = 1) => figure.ChangeAnimation(anim, timeScale, isLoop);

    // Without this, a hero that dies or wins during a dash would go on flying across the field.
    void EndDash()
    {
        Node.KillTweens();
        if (Node.LocalPosition.Y != Ground)
            Node.MoveYTo(Ground, LandSeconds).Play();
    }

    // The hero falls on its back. Near the end of the field it is moved inwards, so that all of it stays visible.
    void FallInSight()
    {
        var x = Node.LocalPosition.X;
        var inside = Node.LocalScale.X > 0 ? Math.Max(x, Battle.MapLeft + LyingLength) : Math.Min(x, Battle.MapRight - LyingLength);
        if (inside != x)
            Node.MoveXTo(inside, FallSeconds).Play();
    }

    IEnumerator<Wait> LeaveField()
    {
        yield return Wait.Seconds(LyingSeconds - FadeSeconds);
        if (IsSoldier)
            yield break;

        figure.FadeOut(FadeSeconds, null);
        yield return Wait.Seconds(FadeSeconds);
        removeEnemy();
    }
}
