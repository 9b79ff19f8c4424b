using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>
/// A stall of the fair by itself: its goods and its first package. It is no window of the stack: its own button closes it, and the back key
/// does not. No screen opens it; whoever wants to have it somewhere shows it.
/// </summary>
public sealed class EventItemPopup : GoodsList
{
    Counter eventItemCount = null!;
    Image eventItemIcon = null!;
    OfferCard package = null!;
    Button btnExit = null!;

    protected override ShopType Counter => ShopType.SHOP_EVENT_ITEM;

    static int EventItem => Tables.GetShopDatas(ShopType.SHOP_EVENT_ITEM)[0].PriceDataId;

    protected override void Built()
    {
        On(btnExit, () => Node.ActiveSelf = false, "SOUND_EFFECT_POPUP");
        eventItemIcon.Sprite = DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, EventItem);
    }

    protected override void Show()
    {
        base.Show();
        package.Show(Player.Products(IapType.IAP_EVENT_PACKAGE)[0]);
        eventItemCount.Amount = Player.Instance.GetItemCount(EventItem);
    }
}
