using Engine.Tweens;

namespace Kestrune;

/// <summary>The clips of monsters and pets, numbered like the states of their animator.</summary>
public enum MonsterAnimations { Idle, Walk, Dead, Attack, Cast, Appear }

/// <summary>A monster or boss from the creature table. Its hit points and damage come from the stage.</summary>
public abstract partial class Enemy : BattleUnit
{
    Animator? _monsterAnimator;
    double moveSpeed;
    bool shoots;

    private protected BattleContentsData ContentsData { get; private set; }
    private protected RigView Figure { get; set; } = null!;
    public int CreatureId { get; private set; }

    public void Init(CreatureData creature, int stageNo)
    {
        CreatureId = creature.Id;
        Enter(creature.Type);
        battleParam = creature.BattleParameter;
        (moveSpeed, shoots) = (battleParam.MoveSpeed, creature.AttackRange == AttackRange.RANGE);
        ContentsData = DataGame.Instance.CommonData.GetBattleContentsData(stageNo);
        (battleParam.Hp, battleParam.Damage) = (ContentsData.BattleParam.Hp, ContentsData.BattleParam.Damage);
        (_bossKillCount, playBattleParam.Hp) = (0, 0);
        if (ContentsData.ContentsType == ContentsType.RAID)
            updateRaidBossBattleParameter();
        playBattleParam = battleParam;
        initSkill(CreatureId, static _ => 0);
        afterInt();
        IdleTime = Type == CreatureType.MONSTER ? 1 : 0;
        ChangeState(Type == CreatureType.RAID_BOSS ? CreatureState.APPEAR : CreatureState.IDLE, true);
    }

    public override void ChangeState(CreatureState newState, bool forceState = false)
    {
        if (!MayEnter(newState, forceState))
            return;

        State = newState;
        switch (newState)
        {
            case CreatureState.IDLE:
                changeAnimation(MonsterAnimations.Idle);
                break;
            case CreatureState.MOVE:
                changeAnimation(MonsterAnimations.Walk);
                break;
            case CreatureState.APPEAR:
                changeAnimation(MonsterAnimations.Appear);
                break;
            case CreatureState.DEAD:
                Node.Tag = "Untagged";
                changeAnimation(MonsterAnimations.Dead);
                DeathEffect();
                die(0.5f);
                GiveReward();
                break;
        }
    }

    /// <summary>Some dungeons exclude a hero type: its attacks do no damage there.</summary>
    public override void SetDamage(
        double damage, DamageType type, CreatureType ownerType, int upperCriticalNo = 0,
        SkillEffectType effectType = SkillEffectType.NONE, bool damageHide = false)
    {
        if (IsDied || Battle.Dungeon?.HeroRestriction == ownerType)
            return;

        playBattleParam.Hp -= damage;
        TotalDamageReceived += damage;
        if (effectType == SkillEffectType.INSTANT_DEATH)
            ShowSkillEffectText(effectType);
        else if (!damageHide)
            Popup.DamageNotify(damage, Above(0.9f), type, upperCriticalNo);
        showCriticalEffect(type, upperCriticalNo);
        if (playBattleParam.Hp > 0)
            return;

        Battle.KillMonster();
        if (!GoesOn())
            ChangeState(CreatureState.DEAD);
    }

    public override void Heal(double heal) => playBattleParam.Hp = Math.Min(battleParam.Hp, playBattleParam.Hp + (IsDied ? 0 : heal));

    /// <summary>Hits the first hero directly, without a skill.</summary>
    public void Attacked()
    {
        if (IsDied || Battle.GetBattleUnit(TargetTag, 0) is not { IsDied: false } hero)
            return;

        var (damage, its) = (playBattleParam.Damage, hero.PlayBattleParam);
        if (playBattleParam.CriticalProb - its.CriticalResist > Game.Random.Next(Skill.Certain))
            damage *= playBattleParam.CriticalDamage;
        if (its.Defense > 0)
            damage = Math.Max(1, damage * (1 - its.Defense));
        TotalAttackDamage += damage;
        hero.SetDamage(damage, DamageType.HURT, Type);
        afterAttack();
    }

    /// <summary>Removes the unit from the field at once, even while it is dying.</summary>
    public void ForceKill()
    {
        if (!Node.Active)
            return;

        Node.Tag = "Untagged";
        State = CreatureState.DEAD;
        removeEnemy();
    }

    /// <summary>Prepares the figure of this creature.</summary>
    private protected virtual void afterInt()
    {
        Figure = Node.GetBelow<RigView>(alsoHidden: true)!;
        Figure.Alpha = 1;
    }

    private protected virtual void GiveReward() { }

    private protected virtual void changeAnimation(MonsterAnimations anim)
    {
        _monsterAnimator!.Speed = PaceOf(anim);
        _monsterAnimator.AnimationState = (int)anim;
    }

    /// <summary>Every clip plays at the attack speed; effects on it count for attacks only.</summary>
    private protected float PaceOf(MonsterAnimations anim) => anim == MonsterAnimations.Attack ? AttackPace : (float)playBattleParam.AttackSpeed;

    private protected override void PlayAttackAnim() => changeAnimation(MonsterAnimations.Attack);
    private protected override bool HasToEnd(SkillData skill) => true;

    private protected override double WalkingSpeed => moveSpeed;

    /// <summary>Attacks at the clip's "hit" event if the attack in the skill table has no damage of its own: with a projectile or directly.</summary>
    private protected void HitEvent(string moment)
    {
        if (moment != "hit" || State != CreatureState.ATTACK || !Battle.InBattle ||
            GetSkillInfo(0)?.Data.EffectList.Contains(SkillEffectType.NORMAL_ATTACK) != false)
            return;

        if (!shoots)
            Attacked();
        else if (Battle.GetBattleUnit(TargetTag, 0) is { } hero &&
            ObjectPool.Instance.GetObject("Arrow/Fireball", Battle.Node, true)?.Get<Arrow>() is { } arrow)
            arrow.SetOwner(this, hero.getCenterPos());
    }

    private protected virtual void afterAttack() { }

    /// <summary>Pauses, then walks on to a random place nearby.</summary>
    private protected override void Arrive()
    {
        SetRandomTargetPos();
        IdleTime = Game.Random.Between(0.5f, 1.5f);
        ChangeState(CreatureState.IDLE);
    }

    protected override void Created()
    {
        _monsterAnimator = Get<Animator>();
        if (_monsterAnimator == null)
            return;

        _monsterAnimator.Happened += HitEvent;
        _monsterAnimator.Left += clip =>
        {
            if (clip == nameof(MonsterAnimations.Attack))
                SetAttackBlock();
        };
    }

    protected override void Frame()
    {
        if (!Battle.InBattle || IsDied)
            return;

        RunCooltimes();
        if (IdleTime > 0 && (IdleTime -= Game.Time.Delta) <= 0 && State == CreatureState.IDLE)
            ChangeState(CreatureState.MOVE);
        BlockTime = Math.Max(0, BlockTime - Game.Time.Delta);
        if (BlockTime <= 0)
            behavior();
    }

    /// <summary>Fades out, and then leaves the field.</summary>
    void die(float delay) => new Sequence()
        .Append(TweenCalls.Number(Node, delay, () => Figure.Alpha, value => Figure.Alpha = value, 0).With(Ease.Linear))
        .Call(removeEnemy).Play();

    void removeEnemy()
    {
        Battle.RemoveBattleUnit(EnemySide, this);
        ObjectPool.Instance.ReleaseObject(Node);
    }
}

/// <summary>The dragon of the raid.</summary>
public sealed class RaidBoss : Enemy;
