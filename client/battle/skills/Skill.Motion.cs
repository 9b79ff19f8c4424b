using Engine.Effects;
using Engine.Tweens;

namespace Kestrune;

/// <summary>The position, direction and movement of a skill.</summary>
public sealed partial class Skill
{
    /// <summary>The direction in which the caster's side attacks. Mirrors all horizontal offsets for the enemy side.</summary>
    float Side => _owner.MyTag == BattleUnit.EnemySide ? -1 : 1;

    /// <summary>Turns the picture to the side that is attacked.</summary>
    void updateDirection() => Node.LocalScale = new(Side * (_data.PrefabInversion ? -1 : 1), 1, 1);

    void setEffectPos()
    {
        _basePos = _data.Target == SkillTarget.WORLD ? _owner.getCenterPos() : _target.getCenterPos();
        if (_data.Target == SkillTarget.RANDOM)
            _basePos += Game.Random.OnSphere() with { Z = 0 } * _data.TargetRange;
        var height = _data.Pos switch { SkillPos.TOP => 0.5f, SkillPos.BOTTOM => -0.5f, _ => 0 } * _target.Box2DSize.Y;
        Node.WorldPosition = _basePos + new Vector3(
            Side * (_data.SpawnOffsetX + _data.SpawnIntervalX * _skillIndex), height + _data.SpawnOffsetY + _data.SpawnIntervalY * _skillIndex, 0);
    }

    void applyMove()
    {
        var end = new Vector3(Side * (_data.EndOffsetX + _data.EndIntervalX * _skillIndex), _data.EndOffsetY + _data.EndIntervalY * _skillIndex, 0);
        switch (_data.MoveType)
        {
            case SkillMoveType.FORWARD:
                Fly(_target.getCenterPos() - _basePos - end);
                break;
            case SkillMoveType.MULTIPLE_DIRECTIONS:
                var (sin, cos) = MathF.SinCos(_skillIndex * (360 / Math.Max(1, _data.SpawnCount)) * MathF.PI / 180);
                Node.MoveTo(_owner.Node.LocalPosition + new Vector3(cos, sin, 0) * _data.MoveDistance, _data.Duration).Play();
                break;
            case SkillMoveType.RIGHT_AND_LEFT:
                Dash();
                break;
            case SkillMoveType.TARGET_POINT:
                Node.MoveBy(end, _data.Duration).Play();
                break;
        }
    }

    /// <summary>Flies from the caster through the target. To the left the picture is mirrored, so that it isn't upside down.</summary>
    void Fly(Vector3 way)
    {
        var far = way == default ? default : Vector3.Normalize(way) * _data.MoveDistance;
        var ahead = way.X < 0 ? -1 : 1;
        Node.LocalScale = new(ahead * (_data.PrefabInversion ? -1 : 1), 1, 1);
        Node.LocalAngles = new(0, 0, MathF.Atan2(way.Y * ahead, way.X * ahead) * 180 / MathF.PI);
        Node.MoveTo(_owner.Node.LocalPosition + far, _data.Duration).With(Ease.Linear).Play();
    }

    /// <summary>Moves the caster itself back and forth across its target. The last move ends on the ground.</summary>
    void Dash()
    {
        // An immovable caster attacks from its place.
        if (_owner.Immovable)
            return;

        var (caster, goal) = (_owner.Node, _target.Node.LocalPosition);
        caster.KillTweens();
        _owner.SetDash(_data.Duration, _target.getCenterPos());
        var rush = new Sequence();
        var side = goal.X < caster.LocalPosition.X ? -1 : 1;
        var height = _target.Ground + _target.Box2DSize.Y * _target.Node.LocalScale.Y / 2;
        for (var leg = 0; leg < _data.ExecCount; leg++, side = -side)
        {
            var x = InField(goal.X + side * _data.MoveDistance);
            var y = leg == _data.ExecCount - 1 ? _owner.Ground : height + Game.Random.Between(-1, 1) * _data.MoveDistance;
            var width = MathF.Abs(caster.LocalScale.X) * side;
            rush.Call(() => caster.LocalScale = caster.LocalScale with { X = width }).Append(caster.MoveTo(new(x, y, goal.Z), _intervalTime));
        }

        rush.Play();
    }

    void targetHitEffect(BattleUnit target)
    {
        if (_data.HitPrefabName == "" || !AreSeen || ObjectPool.Instance.GetObject(_data.HitPrefabName, Battle.Node, true) is not { } flash)
            return;

        flash.WorldPosition = target.getCenterPos() + new Vector3(Game.Random.Between(-0.2f, 0.2f), 0.8f + Game.Random.Between(0.3f, 1), 0);
        flash.PlayEffect();
        ObjectPool.Instance.ReleaseObject(flash, 1);
    }
}
