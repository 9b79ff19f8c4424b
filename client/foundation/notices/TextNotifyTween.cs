namespace Kestrune;

/// <summary>Lets a text rise and fade.</summary>
public sealed class TextNotifyTween : Component
{
    const float Height = 250;

    Text txt = null!;
    float timer;
    float duration;
    float startRTY;

    public bool IsPlay { get; private set; }
    public bool IsDone { get; private set; }

    public void Play(float durationTime)
    {
        (duration, timer) = (durationTime, 0);
        (IsPlay, IsDone) = (true, false);
        startRTY = Get<Rect>()!.Anchored.Y;
    }

    protected override void Frame()
    {
        if (!IsPlay || IsDone)
            return;

        if (timer >= duration)
        {
            (IsPlay, IsDone) = (false, true);
            return;
        }

        var share = Math.Clamp(timer / duration, 0, 1);
        var rect = Get<Rect>()!;
        rect.Anchored = rect.Anchored with { Y = startRTY + share * Height };
        txt.Color = Color.White.Fade(1 - share);
        timer += Game.Time.Delta;
    }
}

/// <summary>Lets its object rise a little in a second.</summary>
public sealed class FloatingFont : Component
{
    const float Duration = 1;
    const float Height = 5;

    bool done;
    float timer;
    Vector3 start;

    public bool IsDone => done;

    public void Init(Vector2 pos) => (done, timer, start) = (false, 0, new(pos, 0));

    protected override void FirstFrame() => Init(new(Node.WorldPosition.X, Node.WorldPosition.Y));

    protected override void Frame()
    {
        if (timer >= Duration)
        {
            done = true;
            return;
        }

        Node.WorldPosition = start + new Vector3(0, Height * timer / Duration, 0);
        timer += Game.Time.Delta;
    }
}
