namespace Kestrune;

/// <summary>
/// Moves a text, as soon as it appears, to where no other of its kind is written: numbers rise above it, and a column would hide the face, so
/// each line stands lower and further back.
/// </summary>
public sealed class FreeLine : Component
{
    /// <summary>How much further from the middle, where the fighters meet, than the line above; and from where on no more.</summary>
    const float Back = 40, Edge = 300;

    Text text = null!;
    bool isFree;

    protected override void Created() => text = Get<Text>()!;
    protected override void Visible() => isFree = false;

    protected override void Frame()
    {
        var lines = Node.Parent!.Children;
        for (var i = 0; !isFree && i < lines.Count; i++)
        {
            if (lines[i].Get<FreeLine>() is not { } other || other == this)
                continue;

            var (apart, room) = (Node.LocalPosition - lines[i].LocalPosition, (text.Preferred + other.text.Preferred) / 2);
            if (MathF.Abs(apart.X) >= room.X || MathF.Abs(apart.Y) >= room.Y)
                continue;

            // Further down stands perhaps a third one.
            var x = Node.LocalPosition.X;
            Node.LocalPosition += new Vector3(MathF.Abs(x) < Edge ? MathF.CopySign(Back, x) : 0, -(room.Y + apart.Y + 1), 0);
            i = -1;
        }

        isFree = true;
    }
}
