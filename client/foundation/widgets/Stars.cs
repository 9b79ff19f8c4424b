namespace Kestrune;

/// <summary>As many stars as were earned.</summary>
public sealed class Stars : Component
{
    Sprite? litSprite;

    /// <summary>What stands for those still to be earned. Without it they are not seen.</summary>
    public Sprite? OffSprite { get; set; }

    public int Lit
    {
        set
        {
            for (var i = 0; i < Node.Children.Count; i++)
            {
                var star = Node.Children[i].Get<Image>()!;
                litSprite ??= star.Sprite;
                star.Sprite = i < value ? litSprite : OffSprite;
                star.Node.ActiveSelf = star.Sprite != null;
            }
        }
    }
}
