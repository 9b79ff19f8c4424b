using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>A card that sells one thing in the shop.</summary>
public abstract class ShopCard : Component
{
    Image icon = null!;
    Text desc = null!;
    Node onePlus = null!;
    PriceButton purchaseBtn = null!;

    protected PriceButton PurchaseBtn => purchaseBtn;

    protected abstract void Purchase();

    protected void Show(Sprite? picture, string text, bool isDouble)
    {
        (icon.Sprite, desc.Value) = (picture, text);
        onePlus.ActiveSelf = isDouble;
    }

    protected override void Built() => On(purchaseBtn.Button, Purchase);
}

/// <summary>A card for goods that are paid with the game's own currencies.</summary>
public sealed class GoodsItemWiget : ShopCard
{
    ShopData shop = null!;

    public void Show(ShopData shop)
    {
        this.shop = shop;
        Quota? quota = shop.ContentQuotaType == ContentQuotaType.NONE ? null : new(shop.ContentQuotaType, shop.ContentQuotaSubType);
        object[] amounts = quota is { } limit ? [limit.Left, limit.Data.ChargingValue] : [];
        var isBox = shop.Reward.ItemType == ItemType.RANDOM_BOX;
        Show(isBox ? Game.Pictures.Find("UI_CommonIcon/box_1") : DataGame.Instance.GetItemIconSprite(shop.Reward.ItemType, shop.Reward.DataId),
            DataText.Instance.GetTextValue(shop.NameAlias, isBox ? amounts : [shop.Reward.Value, .. amounts]), isDouble: false);
        PurchaseBtn.Purpose = DataText.Instance.GetText("TEXT_PURCHASE");
        PurchaseBtn.ShowPrice(shop.PriceType, shop.PriceDataId, shop.PriceValue);
        // Boxes can be pressed even when none is left today.
        PurchaseBtn.Button.Interactable = isBox || quota is not { Left: <= 0 };
    }

    protected override void Purchase() => Player.Instance.BuyShopItem(shop.ShopType, shop.DataId);
}

/// <summary>A card for diamonds. The first purchase gives twice the amount, later ones a bonus that grows each time.</summary>
public sealed class DiamondCard : ShopCard
{
    Text bonus = null!;
    Node onePlusBonus = null!;
    IapData product = null!;

    public void Show(IapData product)
    {
        this.product = product;
        var isFirst = Player.Instance.CountBought(product) == 0;
        Show(ResourceManager.Instance.GetSpriteFromAtlas("UI_CommonIcon", product.IconImg),
            DataText.Instance.GetTextValue(product.NameAlias, product.Value.ToMoneyString(), Player.Instance.GetDiamondBonus(product)), isFirst);
        var percent = (int)DataGame.Instance.CommonData.GetRuleServer("IAP_DIAMOND_PURCHASE_BONUS_VALUE");
        bonus.Value = DataText.Instance.GetTextValue(product.DescAlias, percent);
        onePlusBonus.ActiveSelf = isFirst;
        PurchaseBtn.Purpose = DataText.Instance.GetText("TEXT_PURCHASE");
        PurchaseBtn.ShowPrice(DataGame.Instance.GetCurrencyText(product));
    }

    protected override void Purchase() => Player.Instance.Buy(product);
}

/// <summary>A reward for watching an advert, a few times a day.</summary>
public sealed class AdsItemWiget : StatePanel
{
    Image itemIcon = null!;
    Text desc = null!;
    PriceButton showBtn = null!;

    public IapType Kind { get; set; }
    public ContentQuotaType Quota { get; set; }

    protected override PropertySyncType[] Reads => [PropertySyncType.CONTENT_QUOTA];

    protected override void Built() => On(showBtn.Button, getAdsReward);

    protected override void updateItemList()
    {
        if (Player.Products(Kind) is not [var product, ..] || Tables.GetPackageData(product.DataId)?.RewardList is not [var gift, ..])
            return;

        itemIcon.Sprite = DataGame.Instance.GetItemIconSprite(gift.ItemType, gift.DataId);
        desc.Value = Kind == IapType.IAP_ADS ? DataText.Instance.GetTextValue(product.NameAlias, gift.Value.ToMoneyString())
            : DataText.Instance.GetTextValue(product.NameAlias, DataGame.Instance.GetItemName(gift.ItemType, gift.DataId), (int)gift.Value);
        var quota = new Quota(Quota);
        showBtn.ShowPrice($"({quota})");
        showBtn.Button.Interactable = quota.Left > 0;
    }

    void getAdsReward()
    {
        if (Player.Instance.AdsRemoved())
        {
            Take();
            return;
        }

        AdMobManager.Instance.OnFinishedRewarded = Take;
        AdMobManager.Instance.ShowRewardedAd();
    }

    void Take() => Player.Instance.GetAdsReward(Kind, Quota, 1);
}

/// <summary>The tab of the shop that sells diamonds and the removal of adverts.</summary>
public sealed class UIShopGoods : StatePanel
{
    RowList diamonds = null!;
    PackageItemWiget[] packages = [];

    protected override PropertySyncType[] Reads => [PropertySyncType.ITEM];

    protected override void updateItemList()
    {
        updateRemoveAdsItem();
        diamonds.Show<DiamondCard, IapData>(Player.Products(IapType.IAP_DIAMOND), static (card, product) => card.Show(product));
    }

    protected override void ShowTimes()
    {
        foreach (var card in packages.Where(static card => card.Node.ActiveSelf))
            card.ShowTime();
    }

    void updateRemoveAdsItem()
    {
        var removals = Player.Products(IapType.IAP_REMOVE_ADS);
        for (var i = 0; i < packages.Length; i++)
        {
            // The removal for a month is hidden once adverts are removed for good.
            packages[i].Node.ActiveSelf = i < removals.Count && (i > 0 || !Player.Instance.AdsRemovedForever);
            if (!packages[i].Node.ActiveSelf)
                continue;

            packages[i].Show(removals[i]);
            packages[i].PurchaseBtn.Interactable = !Player.Instance.AdsRemoved();
        }
    }
}

/// <summary>The goods of one type of shop, paid with the game's own currencies.</summary>
public abstract class GoodsList : StatePanel
{
    RowList list = null!;

    protected override PropertySyncType[] Reads => [PropertySyncType.ITEM, PropertySyncType.CONTENT_QUOTA, PropertySyncType.USER];
    protected abstract ShopType Counter { get; }

    protected override void updateItemList() =>
        list.Show<GoodsItemWiget, ShopData>(Tables.GetShopDatas(Counter), static (card, shop) => card.Show(shop));
}

public sealed class UIShopMileage : GoodsList
{
    protected override ShopType Counter => ShopType.SHOP_RUBY;
}

public sealed class EventPopupExchange : GoodsList
{
    protected override ShopType Counter => ShopType.SHOP_EVENT_ITEM;
}
