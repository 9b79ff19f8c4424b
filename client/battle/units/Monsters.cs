namespace Kestrune;

/// <summary>The many: on fields, in the tower, against the defence, and the bosses of dungeons.</summary>
public sealed class FieldMonster : Enemy
{
    /// <summary>Against a defence they run up, strike once and burst.</summary>
    private protected override void AfterBlow()
    {
        if (Battle.BattleContentsType != BattleContentsType.DEFENSIVE_BATTLE || IsDied)
            return;

        Battle.KillMonster();
        ChangeState(CreatureState.DEAD);
    }

    private protected override void GiveReward() => Player.Instance.GiveMonsterReward(ContentsData.Gold, ContentsData.Exp);
}

/// <summary>The boss of a stage. Whoever beats it is a stage further.</summary>
public sealed class FieldBoss : Enemy
{
    private protected override void GiveReward()
    {
        if (Battle.BattleContentsType != BattleContentsType.HUNTING_BOSS)
            return;

        Player.Instance.GiveMonsterReward(ContentsData.Gold, ContentsData.Exp);
        Player.Instance.UpdateStage();
    }
}

/// <summary>The opponent of a promotion, one of thirty heroes.</summary>
public sealed class EnemyHero : Enemy
{
    RigView[] heroes = [];
    RigView rig = null!;

    private protected override void Dress()
    {
        var own = CreatureId % 100 - 1;
        for (var i = 0; i < heroes.Length; i++)
            heroes[i].Node.ActiveSelf = i == own;
        Figure = rig = heroes[own];
        rig.Alpha = 1;
    }

    private protected override void changeAnimation(MonsterAnimations anim, double timeScale = 1)
    {
        var (clip, loops) = anim switch
        {
            MonsterAnimations.Attack => ("Attack_OneHand1", false),
            MonsterAnimations.Walk => ("Run1", true),
            MonsterAnimations.Dead => ("Die", false),
            _ => ("Wait1", true),
        };
        rig.Play(clip, loops, (float)timeScale);
    }

    protected override void Created()
    {
        foreach (var hero in heroes)
            hero.Completed += _ => EndBlow();
    }
}
