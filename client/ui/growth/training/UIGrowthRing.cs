using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The rings that the player has, and the draw for more.</summary>
public sealed class UIGrowthRing : StatePanel
{
    const int Draw = 1;

    RowList list = null!;
    PriceButton summonBtn = null!;
    Button collectionBtn = null!;
    Node ringCollectionPopup = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.RING, PropertySyncType.ITEM, PropertySyncType.USER];

    protected override void Built()
    {
        summonBtn.Get<UIButton>()!.SetAction(count => summonRing(Draw, count));
        On(collectionBtn, showCollectionPopup);
    }

    protected override void updateItemList()
    {
        list.Show<RingCell, RingData>([.. Tables.GetRingDatas().Values], static (cell, ring) => cell.Show(ring));
        summonBtn.ShowDraw(ShopType.SHOP_RING, Draw);
    }

    void showCollectionPopup() => ringCollectionPopup.ActiveSelf = true;

    void summonRing(int shopId, int count)
    {
        if (Player.Instance.DrawRing(shopId, count) is { DataId: > 0 } ring)
            DataGame.CreateEffectFromObjectPool(list.Node.Children[ring.DataId - 1], "UIEffect/MagicEnchantRed", 1.5f, default);
    }
}

/// <summary>A ring with the number owned, or a hint if there is none.</summary>
public sealed class RingCell : Component
{
    Image icon = null!;
    Node innerFrame = null!;
    Text count = null!;
    Node hint = null!;

    public void Show(RingData ring)
    {
        var held = Player.Instance.Storage.GetRing(ring.DataId)?.Count;
        icon.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Ring", ring.IconImg);
        icon.Node.ActiveSelf = innerFrame.ActiveSelf = held != null;
        hint.ActiveSelf = held == null;
        count.Value = $"x{held}";
    }
}
