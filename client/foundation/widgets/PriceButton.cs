namespace Kestrune;

/// <summary>A button that shows a price, or a word if there is nothing to pay.</summary>
public sealed class PriceButton : Component
{
    Image image = null!;
    Text cost = null!;
    Text word = null!;

    /// <summary>The text that says what the price is for; null in layouts without it.</summary>
    Text? purpose;

    public Button Button => Get<Button>()!;

    public string Purpose { set => purpose?.Value = value; }

    /// <summary>Shows a price with the icon of its currency.</summary>
    public void ShowPrice(ItemType type, int dataId, double price)
    {
        image.Sprite = DataGame.Instance.GetItemIconSprite(type, dataId);
        ShowPrice(price.ToMoneyString());
    }

    public void ShowPrice(string price)
    {
        Show(isFree: false);
        cost.Value = price;
    }

    /// <summary>Shows the name of a shop's draw, and its price multiplied by the number of slots.</summary>
    public void ShowDraw(ShopType type, int dataId, int slots = 1)
    {
        if (DataGame.Instance.CommonData.GetShopData(type, dataId) is not { } shop)
            return;

        Purpose = DataText.Instance.GetText(shop.NameAlias);
        ShowPrice(shop.PriceType, shop.PriceDataId, (double)slots * Player.Instance.GetDrawPrice(shop));
    }

    /// <summary>Shows the price of the next level, or "MAX" if it is null. The button is disabled if the player can't pay.</summary>
    public void ShowNext(ItemType type, int dataId, double? price)
    {
        Button.Interactable = price <= Player.Instance.Has(type, dataId);
        if (price is { } cost)
            ShowPrice(type, dataId, cost);
        else
            ShowWord("MAX");
    }

    public void ShowWord(string text)
    {
        Show(isFree: true);
        word.Value = text;
    }

    void Show(bool isFree)
    {
        word.Node.ActiveSelf = isFree;
        image.Node.ActiveSelf = cost.Node.ActiveSelf = !isFree;
        purpose?.Node.ActiveSelf = !isFree;
    }
}
