namespace Kestrune;

/// <summary>A temporary copy of a hero that attacks beside it. It can't be hit and casts no skills.</summary>
public sealed class AlterEgo : Character
{
    public void Init(Character original, float seconds)
    {
        Become(original);
        InitialDirectionSetting();
        StartRoutine(RemoveAlterEgo(seconds));
    }

    public override void removeEnemy() => ObjectPool.Instance.ReleaseObject(Node);

    protected override void Visible() => Battle.BattleChangedEvent += battleChanged;

    protected override void Hidden() => Battle.BattleChangedEvent -= battleChanged;

    private protected override bool isEquippedSkill(int skillId) => false;

    void battleChanged(BattleContentsType type) => removeEnemy();

    IEnumerator<Wait> RemoveAlterEgo(float delay)
    {
        yield return Wait.Seconds(delay);
        ChangeState(CreatureState.DEAD, true);
    }
}

/// <summary>A temporary copy of a boss that only stands beside it, behind all fighters.</summary>
public sealed class BossAlterEgo : Component
{
    public void Init(Vector3 place, float seconds)
    {
        (Node.LocalPosition, Node.SiblingIndex) = (place, 0);
        ObjectPool.Instance.ReleaseObject(Node, seconds);
    }

    protected override void Visible() => Battle.BattleChangedEvent += battleChanged;

    protected override void Hidden() => Battle.BattleChangedEvent -= battleChanged;

    void battleChanged(BattleContentsType type) => ObjectPool.Instance.ReleaseObject(Node);
}
