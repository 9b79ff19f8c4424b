namespace Kestrune;

/// <summary>A button that names its price, or says in a word what it does where nothing is to be paid.</summary>
public sealed class PriceButton : Component
{
    public static readonly Color TooMuch = Color.Parse("#ffb3a6");

    Image image = null!;
    Text cost = null!;
    Text word = null!;

    /// <summary>What the price is for; some have room for it.</summary>
    Text? purpose;

    /// <summary>What it takes of the player's purse, if anything.</summary>
    (ItemType Type, int DataId, double Amount)? price;

    public Button Button => Get<Button>()!;

    public string Purpose { set => purpose?.Value = value; }

    /// <summary>False while the player has too little of what it takes.</summary>
    public bool IsAffordable => price is not { } due || Player.Instance.Has(due.Type, due.DataId) >= due.Amount;

    // The purse changes while the price stands there.
    protected override void Frame()
    {
        if (price != null)
            Mark(IsAffordable);
    }

    /// <summary>The price with the sign of what is paid, red on grey where the player has too little of it.</summary>
    public void ShowPrice(ItemType type, int dataId, double price)
    {
        image.Sprite = DataGame.Instance.GetItemIconSprite(type, dataId);
        ShowPrice(price.ToMoneyString(), Player.Instance.Has(type, dataId) >= price);
        this.price = (type, dataId, price);
    }

    public void ShowPrice(string price, bool isAffordable)
    {
        Show(isFree: false);
        cost.Value = price;
        Mark(isAffordable);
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

    /// <summary>For what is refilled every day: without any left it says when to come again. Null for what never runs out.</summary>
    public void ShowLeft(Quota? quota)
    {
        var isOut = quota is { Left: <= 0 };
        Button.Interactable = !isOut;
        if (isOut)
            ShowWord(DataText.Instance.GetTextValue("TEXT_BACK_AT", quota!.Value.RefillTime));
    }

    public void ShowWord(string text)
    {
        Show(isFree: true);
        word.Value = text;
    }

    void Mark(bool isAffordable) => (cost.Color, Button.LooksOff) = (isAffordable ? Color.White : TooMuch, !isAffordable);

    void Show(bool isFree)
    {
        (price, Button.LooksOff) = (null, false);
        word.Node.ActiveSelf = isFree;
        image.Node.ActiveSelf = cost.Node.ActiveSelf = !isFree;
        purpose?.Node.ActiveSelf = !isFree;
    }
}
