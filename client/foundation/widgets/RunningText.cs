using Engine.Tweens;

namespace Kestrune;

/// <summary>A line that is too long for its room, or wants to be noticed: it comes in from the right, runs past, and comes again.</summary>
public sealed class RunningText : Component
{
    const float Speed = 208;

    /// <summary>Runs also where there is room enough.</summary>
    public bool Always { get; set; }

    /// <summary>Begins anew, after another text.</summary>
    public void Run()
    {
        Node.KillTweens();
        var (text, room) = (Get<Text>()!, Get<Rect>()!.Width);
        var width = text.Preferred.X;
        Node.LocalPosition = Node.LocalPosition with { X = 0 };
        if (Always || width > room)
            new Sequence().Append(Node.MoveXTo(room, 0)).Append(Node.MoveXTo(-width, (room + width) / Speed).With(Ease.Linear)).Loop().Play(this);
    }

    protected override void Visible() => Run();
}
