using Engine.Tweens;

namespace Kestrune;

/// <summary>The small companion beside a hero. It does not fight.</summary>
public sealed class Pet : Component
{
    static readonly Vector3 Place = new(-1.1f, 1.82f, 0);

    Animator petAnimator = null!;
    Character? owner;
    CreatureState _prevState;

    public int PetId { get; private set; }

    public void Init(int petId, Character owner)
    {
        (PetId, this.owner, _prevState) = (petId, owner, owner.State);
        ChangeState(CreatureState.IDLE);
    }

    public void ChangeState(CreatureState state)
    {
        Node.KillTweens();
        if (state == CreatureState.DEAD)
            Node.JumpTo(new(0, 0.3f, 0), 0.4f, 1, 0.7f).Play();
        else
            Node.LocalPosition = Place;
        petAnimator.AnimationState = (int)(state switch
        {
            CreatureState.MOVE => MonsterAnimations.Walk,
            CreatureState.ATTACK => MonsterAnimations.Attack,
            CreatureState.DEAD => MonsterAnimations.Dead,
            _ => MonsterAnimations.Idle,
        });
    }

    public void RemovePet() => ObjectPool.Instance.ReleaseObject(Node);

    protected override void Created() => petAnimator = Get<Animator>()!;

    /// <summary>The pet walks when its owner walks, and stands while its owner attacks.</summary>
    protected override void Frame()
    {
        if (owner?.State is not (CreatureState.MOVE or CreatureState.ATTACK) || owner.State == _prevState)
            return;

        _prevState = owner.State;
        ChangeState(_prevState == CreatureState.MOVE ? CreatureState.MOVE : CreatureState.IDLE);
    }
}
