namespace Kestrune;

/// <summary>Computes the progress of a movement from 0 to 1; with pingPong it returns to 0 in the second half.</summary>
static class Swing
{
    public static float At(float timer, float duration, bool pingPong)
    {
        var half = duration * 0.5f;
        var share = !pingPong ? timer / duration : timer < half ? timer / half : 1 - (timer - half) / half;
        return Math.Clamp(share, 0, 1);
    }
}

/// <summary>Moves its object between two places, also while the game's time stands still.</summary>
public sealed class UIPositionTween : Component
{
    public bool Loop = true;
    public bool PingPong = true;
    public float Duration = 1;
    public Vector3 StartPosition;
    public Vector3 EndPosition;

    float timer;

    protected override void Frame()
    {
        if (Get<Image>() is { Enabled: false })
            return;
        if (timer >= Duration)
        {
            if (Loop)
                timer = 0;
            return;
        }

        timer += Game.Time.RealDelta;
        var place = Vector3.Lerp(StartPosition, EndPosition, Swing.At(timer, Duration, PingPong));
        Get<Rect>()!.Anchored = new(place.X, place.Y);
    }
}

/// <summary>Scales its node up and down. With <see cref="WithChildren"/>, its children keep their size.</summary>
public sealed class UIScaleTween : Component
{
    public bool Loop = true;
    public bool PingPong = true;
    public bool WithChildren;
    public float Duration = 1;
    public Vector3 StartScale = Vector3.One;
    public Vector3 EndScale = Vector3.One;

    readonly List<Rect> childRects = [];
    float timer;

    protected override void FirstFrame() => Node.GetAllBelow(childRects);

    protected override void Frame()
    {
        if (Get<Image>() is { Enabled: false })
            return;

        timer += Game.Time.Delta;
        if (timer > Duration)
        {
            if (!Loop)
                return;
            timer = 0;
        }

        Node.LocalScale = Vector3.Lerp(StartScale, EndScale, Swing.At(timer, Duration, PingPong));
    }

    protected override void LateFrame()
    {
        for (var i = 1; WithChildren && i < childRects.Count; i++)
            childRects[i].Node.LocalScale = Vector3.One / Node.LocalScale;
    }
}

/// <summary>Resets the attack parameters of an animator whenever a clip ends or is replaced.</summary>
public sealed class UnitAnimEvent : Component
{
    protected override void Built()
    {
        var animator = Get<Animator>()!;
        animator.Left += _ => animator["Attack"] = animator["Hit"] = animator["Result"] = 0;
    }
}

/// <summary>Turns its object slowly, on and on.</summary>
public sealed class UISpin : Component
{
    public float Duration = 24;

    // Keep the angle below 360: a float that grew for days would become too large to add such small steps.
    protected override void Frame() => Node.LocalAngles = Node.LocalAngles with { Z = (Node.LocalAngles.Z + 360 * Game.Time.Delta / Duration) % 360 };
}

/// <summary>Pops up, holds, fades and hides its object; showing it again plays it again.</summary>
public sealed class UISizeScale : Component
{
    public ObjectType objectType;
    public float MaxSize;
    public float MinSize;

    List<AnimationInfo> animInfoList = [];
    int currentIndex;
    float time;

    public enum ObjectType { IMAGE, TEXT }

    public enum State { DEALY = 1, FADE_IN, FADE_OUT, BIGGER, SMALLER }

    readonly record struct AnimationInfo(State State, float Duration, float Param1 = 0, float Param2 = 0);

    protected override void Created() => animInfoList =
    [
        new(State.BIGGER, 0.1f, MinSize, MaxSize),
        new(State.SMALLER, 0.1f, MaxSize, MinSize),
        new(State.DEALY, 0.25f),
        new(State.FADE_OUT, 0.15f),
    ];

    protected override void Visible()
    {
        Get<Graphic>()!.Color = Color.White;
        if (objectType == ObjectType.TEXT)
            Get<Text>()!.Size = MinSize;
        Node.LocalScale = Vector3.One;
        (currentIndex, time) = (0, 0);
    }

    protected override void Frame()
    {
        if (currentIndex >= animInfoList.Count)
        {
            Node.ActiveSelf = false;
            return;
        }

        var (state, duration, from, to) = animInfoList[currentIndex];
        if (state == State.DEALY ? duration <= time : time > duration)
            (currentIndex, time) = (currentIndex + 1, 0);
        else if (state == State.FADE_OUT)
            Get<Graphic>()!.Alpha = 1 - time / duration;
        else if (state != State.DEALY)
            SetSize(from + (to - from) * time / duration);
        time += Game.Time.Delta;
    }

    void SetSize(float size)
    {
        if (objectType == ObjectType.TEXT)
            Get<Text>()!.Size = size;
        else
            Node.LocalScale = new(size);
    }
}
