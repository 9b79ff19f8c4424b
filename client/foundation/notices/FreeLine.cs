namespace Kestrune;

/// <summary>
/// Moves a text that has just appeared down and outwards until it overlaps no other. Damage numbers rise above it, and a straight column
/// would hide the fighter's face.
/// </summary>
public sealed class FreeLine : Component
{
    /// <summary>How far a line is moved away from the centre of the canvas, and the distance from the centre at which this stops.</summary>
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

            // Move below the other text, then check all texts again: the new position may overlap a third one.
            var x = Node.LocalPosition.X;
            Node.LocalPosition += new Vector3(MathF.Abs(x) < Edge ? MathF.CopySign(Back, x) : 0, -(room.Y + apart.Y + 1), 0);
            i = -1;
        }

        isFree = true;
    }
}
