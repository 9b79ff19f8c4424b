using Engine.Tweens;

namespace Kestrune;

/// <summary>The small companion beside a hero. It does not fight.</summary>
public sealed class Pet : Component
{
    static readonly Vector3 Place = new(-1.1f, 1.82f, 0);

    Animator animator = null!;
    Character? owner;
    CreatureState prevState;

    public int PetId { get; private set; }

    public void Init(int petId, Character owner)
    {
        (PetId, this.owner, prevState) = (petId, owner, owner.State);
        ChangeState(CreatureState.IDLE);
    }

    public void ChangeState(CreatureState state)
    {
        Node.KillTweens();
        if (state == CreatureState.DEAD)
            Node.JumpTo(new(0, 0.3f, 0), 0.4f, 1, 0.7f).Play();
        else
            Node.LocalPosition = Place;
        animator.AnimationState = (int)(state switch
        {
            CreatureState.MOVE => MonsterAnimations.Walk,
            CreatureState.ATTACK => MonsterAnimations.Attack,
            CreatureState.DEAD => MonsterAnimations.Dead,
            _ => MonsterAnimations.Idle,
        });
    }

    public void RemovePet() => ObjectPool.Instance.ReleaseObject(Node);

    protected override void Created() => animator = Get<Animator>()!;

    // After a fight it is glad or sad, whatever its owner does.
    protected override void Frame()
    {
        if (owner == null || owner.State == prevState || !Battle.Instance.InBattle)
            return;

        prevState = owner.State;
        if (prevState is CreatureState.MOVE or CreatureState.ATTACK or CreatureState.IDLE)
            ChangeState(prevState == CreatureState.MOVE ? CreatureState.MOVE : CreatureState.IDLE);
    }
}
