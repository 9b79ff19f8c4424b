using Engine.Tweens;

namespace Kestrune;

/// <summary>Moves its node continuously; layouts set the parameters.</summary>
public abstract class MoveObj : Component
{
    public bool autoStartPlay;
    public Ease ease;

    /// <summary>The movement starts at a random point up to this many seconds after its beginning.</summary>
    public float randGotoValue;
    public float moveAmount = 10;
    public float minDuration = 0.3f;
    public float maxDuration = 0.7f;

    public float GetGotoValue => Game.Random.NextSingle() * randGotoValue;

    protected float RandomDuration => minDuration + (maxDuration - minDuration) * Game.Random.NextSingle();

    public abstract void Play();

    protected override void FirstFrame()
    {
        if (autoStartPlay)
            Play();
    }

    protected override void Destroyed() => Node.KillTweens();

    protected void Swing(float duration) =>
        new Sequence().Append(Node.MoveYTo(Node.LocalPosition.Y + moveAmount, duration).With(ease)).Loop(swinging: true).Play();
}

public sealed class FloatObj : MoveObj
{
    public override void Play() => Swing(RandomDuration);
}

public sealed class UIFloatObj : MoveObj
{
    public override void Play()
    {
        moveAmount = 10;
        Swing(RandomDuration);
    }
}

public sealed class SlideObj : MoveObj
{
    public Vector3 direction;
    Vector3 firstPos;

    public override void Play() => new Sequence()
        .Append(Node.MoveTo(firstPos + direction * moveAmount, RandomDuration).With(ease))
        .Loop()
        .Play()
        .GoTo(GetGotoValue);

    protected override void Created() => firstPos = Node.LocalPosition;
}

public sealed class UIHeadShakeObj : MoveObj
{
    Sequence? seq;

    public override void Play()
    {
        moveAmount = 30;
        var y = Node.LocalPosition.Y;
        seq = new Sequence()
            .Append(Node.MoveYTo(y - moveAmount, maxDuration).With(ease))
            .Append(Node.MoveYTo(y, minDuration).With(ease))
            .Loop()
            .Play();
    }

    protected override void Destroyed() => seq?.Kill();
}
