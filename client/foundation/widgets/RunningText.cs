namespace Kestrune;

/// <summary>Scrolls a line of text to the left, and in again from the right, if it is too long for its rectangle.</summary>
public sealed class RunningText : Component
{
    const float Speed = 208;

    string shown = "";

    /// <summary>Scrolls even if the text fits.</summary>
    public bool Always { get; set; }

    protected override void Frame()
    {
        var (text, room, x) = (Get<Text>()!, Get<Rect>()!.Width, Node.LocalPosition.X - Speed * Game.Time.Delta);
        if (text.Value != shown)
            (shown, x) = (text.Value, Always ? room : 0);
        var width = text.Block.Size.X;
        Node.LocalPosition = Node.LocalPosition with { X = !Always && width <= room ? 0 : x < -width ? room : x };
    }
}
