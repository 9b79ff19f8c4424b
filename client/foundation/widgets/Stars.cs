namespace Kestrune;

/// <summary>A row of stars, of which the first ones are lit.</summary>
public sealed class Stars : Component
{
    Sprite? litSprite;

    /// <summary>The picture of an unlit star; if it is null, unlit stars are hidden.</summary>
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
