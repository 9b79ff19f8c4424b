namespace Kestrune;

/// <summary>Moves a text, as soon as it appears, down to where no other of its kind is written: numbers rise above it.</summary>
public sealed class FreeLine : Component
{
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
            Node.LocalPosition -= new Vector3(0, room.Y + apart.Y + 1, 0);
            i = -1;
        }

        isFree = true;
    }
}
