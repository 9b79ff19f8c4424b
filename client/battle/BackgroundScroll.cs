namespace Kestrune;

/// <summary>A background layer that scrolls in the tower. Its picture and a mirrored copy alternate, so that it is endless without a seam.</summary>
public sealed class BackgroundScroll : Component
{
    /// <summary>The x position of the page's left edge in the picture, and the width of a picture, both in design pixels.</summary>
    const float Seen = 180, Width = 1080;

    Picture picture = null!;
    Picture mirrored = null!;

    /// <summary>The scrolling speed relative to the ground, which has 1. Distant layers have less.</summary>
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
        // The two visible panels: the picture fills the even one, its mirrored copy the odd one.
        var first = (int)((gone + Seen) / Width);
        var (even, odd) = first % 2 == 0 ? (first, first + 1) : (first + 1, first);
        Node.LocalPosition = Node.LocalPosition with { X = even * Width - gone };
        // The panels overlap by a pixel: otherwise a line of the background can show between them.
        mirrored.Node.LocalPosition = new((odd - even + 1) * Width - (odd - even), 0, 0);
        mirrored.Sprite = picture.Sprite;
    }
}
