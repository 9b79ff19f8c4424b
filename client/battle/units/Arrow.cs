namespace Kestrune;

/// <summary>An enemy's projectile. Touching any hit box but its owner's counts as a hit on the hero.</summary>
public sealed class Arrow : Component
{
    /// <summary>World units a second.</summary>
    const float Speed = 8;

    HitBox box = null!;
    Enemy? owner;

    /// <summary>Starts at the owner's edge and flies towards the target.</summary>
    public void SetOwner(Enemy owner_, Vector3 target)
    {
        owner = owner_;
        var (from, way) = (owner_.getCenterPos(), Vector3.Normalize(target - owner_.getCenterPos()));
        Node.WorldPosition = from + way * owner_.Box2DSize.X / 2;
        Node.LocalAngles = new(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
        box.Velocity = new Vector2(way.X, way.Y) * Speed;
    }

    protected override void Created()
    {
        box = Get<HitBox>()!;
        box.Met += Touch;
    }

    /// <summary>Removes the projectile when the fight is over.</summary>
    protected override void Frame()
    {
        if (!Battle.Instance.InBattle)
            ObjectPool.Instance.ReleaseObject(Node);
    }

    void Touch(HitBox other)
    {
        if (other.Node == owner?.Node)
            return;

        owner?.Attacked();
        ObjectPool.Instance.ReleaseObject(Node);
    }
}
