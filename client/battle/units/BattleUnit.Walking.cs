using Engine.Time;
using static GameStruct.SkillEffectType;

namespace Kestrune;

/// <summary>Finds the targets in range, and walks to those out of range.</summary>
public abstract partial class BattleUnit
{
    /// <summary>The distance at which a goal counts as reached, in world units.</summary>
    const float Near = 1;

    BattleUnit? closestEnemy;

    /// <summary>The speed without buffs and debuffs, in world units a second.</summary>
    private protected abstract double WalkingSpeed { get; }

    /// <summary>How fast it walks now, in world units a second.</summary>
    float Speed => (float)(WalkingSpeed * (1 + EffectValue(MOVE_SPEED_UP)) * (1 - EffectValue(MOVE_SPEED_DOWN)));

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

    protected override void FixedStep()
    {
        if (BlockTime <= 0 && IdleTime <= 0)
            move();
    }

    private protected virtual void updateDirection()
    {
        var looksLeft = TargetPos.X - getCenterPos().X <= 0;
        var scale = Node.LocalScale;
        if (scale.X > 0 == looksLeft)
            Node.LocalScale = scale with { X = -scale.X };
    }

    /// <summary>Called when the unit has reached its goal.</summary>
    private protected virtual void Arrive() { }

    /// <summary>Chooses a random goal nearby.</summary>
    private protected void SetRandomTargetPos() => TargetPos = getCenterPos() with { X = getCenterPos().X + Game.Random.Between(-4, 5) };

    /// <summary>One step of a walk, within the field.</summary>
    void move()
    {
        if (State != CreatureState.MOVE || EffectValue(MOVE_STOP) > 0)
            return;

        updateDirection();
        var (at, step) = (Node.LocalPosition, Speed * GameTime.Step);
        var way = TargetPos.X - getCenterPos().X;
        var x = at.X + Math.Clamp(way, -step, step);
        // A unit that appears outside the field can walk in.
        Node.LocalPosition = at with { X = Math.Clamp(x, Math.Min(at.X, Battle.MapLeft), Math.Max(at.X, Battle.MapRight)) };
        if (MathF.Abs(way) < Near)
            Arrive();
    }

    // Of several at the same distance, the last one is chosen.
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

    /// <summary>Collects the targets in range. The distance is the horizontal gap between the hit boxes.</summary>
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

    // Walks to the closest enemy, unless an attack is still running.
    void checkMove()
    {
        if (State == CreatureState.ATTACK || IdleTime > 0 || closestEnemy == null)
            return;

        TargetPos = closestEnemy.getCenterPos();
        ChangeState(CreatureState.MOVE);
    }
}
