namespace Kestrune;

/// <summary>A line that is too long for its room, or wants to be noticed: it runs past to the left and comes in again from the right.</summary>
public sealed class RunningText : Component
{
    const float Speed = 208;

    string shown = "";

    /// <summary>Runs also where there is room enough.</summary>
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
