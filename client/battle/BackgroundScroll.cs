namespace Kestrune;

/// <summary>
/// A background layer that scrolls while the hero walks through the tower. It has two panels, a picture and its mirrored copy, which alternate, so
/// that it is endless without a seam.
/// </summary>
public sealed class BackgroundScroll : Component
{
    /// <summary>The x position of the page's left edge in the picture, and the width of a picture, both in design pixels.</summary>
    const float Seen = 180, Width = 1080;

    Picture picture = null!;
    Picture mirrored = null!;
    bool scrolling;
    float speedUp;
    float gone;

    /// <summary>How many design pixels the layer scrolls while the field moves by one world unit. Distant layers have less.</summary>
    public float Speed { get; set; }

    public bool Scrolling
    {
        set => scrolling = value;
    }

    /// <summary>The factor on <see cref="Speed"/>: the speed of the field, in world units a second.</summary>
    public float SpeedUp
    {
        set => speedUp = value;
    }

    /// <summary>Stops the layer and returns it to its beginning.</summary>
    public void UpdateBG() => (scrolling, speedUp, gone) = (false, 1, 0);

    /// <summary>Moves the layer at once, as far as the field moves to the left.</summary>
    public void Shift(float way) => gone += way * Speed;

    protected override void Created()
    {
        picture = Get<Picture>()!;
        mirrored = Node.AddChild("Mirrored").Add(new Picture { Unit = picture.Unit });
        mirrored.Node.LocalScale = new(-1, 1, 1);
    }

    protected override void LateFrame()
    {
        if (scrolling)
            Shift(speedUp * Game.Time.Delta);
        // The two visible panels: the picture fills the even one, its mirrored copy the odd one.
        var first = (int)((gone + Seen) / Width);
        var (even, odd) = first % 2 == 0 ? (first, first + 1) : (first + 1, first);
        Node.LocalPosition = Node.LocalPosition with { X = even * Width - gone };
        // The panels overlap by a pixel: otherwise a line of the background can show between them.
        mirrored.Node.LocalPosition = new((odd - even + 1) * Width - (odd - even), 0, 0);
        mirrored.Sprite = picture.Sprite;
    }
}
