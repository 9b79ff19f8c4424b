namespace Kestrune;

/// <summary>The monsters of hunting, the tower and the defensive battle, and the bosses of dungeons.</summary>
public sealed class FieldMonster : Enemy
{
    /// <summary>The monster explodes after its own hit, and counts as killed.</summary>
    private protected override void afterAttack()
    {
        if (ObjectPool.Instance.GetObject("ActiveSkill/MagicSoftExplosionBlue", Battle.Node, true) is { } burst)
        {
            burst.WorldPosition = getCenterPos();
            ObjectPool.Instance.ReleaseObject(burst, 2);
        }

        ChangeState(CreatureState.DEAD);
        Battle.KillMonster();
    }

    private protected override void GiveReward() => Player.Instance.GiveMonsterReward(ContentsData);
}

/// <summary>The boss of a stage. Beating it opens the next stage.</summary>
public sealed class FieldBoss : Enemy
{
    private protected override void GiveReward()
    {
        if (Battle.BattleContentsType == BattleContentsType.HUNTING_BOSS)
            Player.Instance.GiveBossReward(ContentsData);
    }
}

/// <summary>The opponent of a promotion, one of thirty heroes.</summary>
public sealed class EnemyHero : Enemy
{
    RigView[] heroes = [];

    private protected override void afterInt()
    {
        var own = CreatureId % 100 - 1;
        for (var i = 0; i < heroes.Length; i++)
            heroes[i].Node.ActiveSelf = i == own;
        Figure = heroes[own];
        Wardrobe.TakeMarkOff(Figure);
        Figure.Alpha = 1;
    }

    private protected override void changeAnimation(MonsterAnimations anim)
    {
        var (clip, loops) = anim switch
        {
            MonsterAnimations.Attack => ("Attack_OneHand1", false),
            MonsterAnimations.Walk => ("Run1", true),
            _ => ("Wait1", true),
        };
        Figure.Play(clip, loops, PaceOf(anim));
    }

    /// <summary>The opponent of a promotion always faces left.</summary>
    private protected override void updateDirection() => Node.LocalScale = Node.LocalScale with { X = -MathF.Abs(Node.LocalScale.X) };

    protected override void Created()
    {
        foreach (var hero in heroes)
        {
            hero.Happened += HitEvent;
            hero.Completed += _ => SetAttackBlock();
        }
    }
}
