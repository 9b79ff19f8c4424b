namespace Kestrune;

/// <summary>
/// A layer of the land that goes by while the hero climbs the tower. A mirrored copy of its picture follows it, so that it never ends and
/// shows no seam.
/// </summary>
public sealed class BackgroundScroll : Component
{
    /// <summary>Where the page begins and how wide a picture is, in design pixels of the picture.</summary>
    const float Seen = 180, Width = 1080;

    Picture picture = null!;
    Picture mirrored = null!;

    /// <summary>1 for the ground under the feet, less for what is far away.</summary>
    public float Speed { get; set; } = 1;

    protected override void Created()
    {
        picture = Get<Picture>()!;
        mirrored = Node.AddChild("Mirrored").Add(new Picture { Unit = picture.Unit });
        mirrored.Node.LocalScale = new(-1, 1, 1);
    }

    protected override void LateFrame()
    {
        var gone = -Battle.Instance.Node.LocalPosition.X * Page.FieldPixels / Node.Parent!.LocalScale.X * Speed;
        // The two panels that can be seen; pictures stand on the even ones.
        var first = (int)((gone + Seen) / Width);
        var (even, odd) = first % 2 == 0 ? (first, first + 1) : (first + 1, first);
        Node.LocalPosition = Node.LocalPosition with { X = even * Width - gone };
        // They overlap by a pixel: where both end in the middle of one, what lies behind would show as a line.
        mirrored.Node.LocalPosition = new((odd - even + 1) * Width - (odd - even), 0, 0);
        mirrored.Sprite = picture.Sprite;
    }
}
