namespace Kestrune;

/// <summary>A button that names its price, or says in a word what it does where nothing is to be paid.</summary>
public sealed class PriceButton : Component
{
    Image image = null!;
    Text cost = null!;
    Text word = null!;

    /// <summary>What the price is for; some have room for it.</summary>
    Text? purpose;

    public Button Button => Get<Button>()!;

    public string Purpose { set => purpose?.Value = value; }

    /// <summary>The price with the sign of what is paid.</summary>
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

    /// <summary>What a draw of the shop is called and costs, for each of so many slots.</summary>
    public void ShowDraw(ShopType type, int dataId, int slots = 1)
    {
        if (DataGame.Instance.CommonData.GetShopData(type, dataId) is not { } shop)
            return;

        Purpose = DataText.Instance.GetText(shop.NameAlias);
        ShowPrice(shop.PriceType, shop.PriceDataId, (double)slots * Player.Instance.GetDrawPrice(shop));
    }

    /// <summary>Of the next level; null where there is none any more. What can't be paid can't be pressed.</summary>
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
