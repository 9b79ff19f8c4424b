using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>
/// The event's shop on its own, with its goods and its first package. It is not on the stack of popups, so the back key does not close it. No screen
/// opens it at present.
/// </summary>
public sealed class EventItemPopup : GoodsList
{
    Counter eventItemCount = null!;
    Image eventItemIcon = null!;
    PackageItemWiget package = null!;
    Button btnExit = null!;

    protected override ShopType Counter => ShopType.SHOP_EVENT_ITEM;

    protected override void Built()
    {
        On(btnExit, () => Node.ActiveSelf = false, "SOUND_EFFECT_POPUP");
        eventItemIcon.Sprite = DataGame.Instance.GetItemIconSprite(ItemType.GROCERY, Player.Instance.EventItemId);
    }

    protected override void updateItemList()
    {
        base.updateItemList();
        package.Show(Player.Products(IapType.IAP_EVENT_PACKAGE)[0]);
        eventItemCount.Amount = Player.Instance.GetItemCount(Player.Instance.EventItemId);
    }
}
