using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>A package of the shop: what is in it, how many are left, and what it costs.</summary>
public sealed class OfferCard : Component
{
    const int FreePass = 101, AbilityPass = 111;

    Text title = null!;
    Text desc = null!;
    Image boxImg = null!;
    RowList itemIconList = null!;
    Node newIcon = null!;
    Node freeIcon = null!;
    Node onePlusIcon = null!;
    Node vip = null!;
    Text vipPoint = null!;
    PriceButton purchaseBtn = null!;
    IapData product = null!;

    static PropertyStorage Storage => Player.Instance.Storage;

    /// <summary>Free, and still there today.</summary>
    public bool IsGift => product.PriceKR == 0 && Player.Instance.CanBuy(product);

    PackageData? Package => DataGame.Instance.CommonData.GetPackageData(product.DataId);

    public void Show(IapData product)
    {
        this.product = product;
        title.Value = DataText.Instance.GetText(product.NameAlias);
        boxImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_CommonIcon", product.IconImg);
        itemIconList.Show<RewardSlot, RewardData>(product.IapType == IapType.IAP_VIP ? [] : ContentsOf(product), static (slot, thing) => slot.Show(thing));
        var isFree = product.PriceKR == 0;
        (newIcon.ActiveSelf, freeIcon.ActiveSelf, onePlusIcon.ActiveSelf) = (product.IsNew, isFree, product.IsOnePlus);
        vip.ActiveSelf = product.ExtraRuby > 0;
        vipPoint.Value = $"+{product.ExtraRuby.ToMoneyString()}";
        purchaseBtn.Purpose = DataText.Instance.GetText("TEXT_PURCHASE");
        purchaseBtn.Button.Interactable = Player.Instance.CanBuy(product);
        purchaseBtn.ShowPrice(isFree ? DataText.Instance.GetText("TEXT_FREE") : DataGame.Instance.GetCurrencyText(product), isAffordable: true);
        ShowTime();
    }

    /// <summary>What lasts, or is offered, only for a while tells how long; what is sold out, when it comes back.</summary>
    public void ShowTime()
    {
        var texts = DataText.Instance;
        desc.Value = Left() is not { } left ? Describe()
            : product.IapType == IapType.IAP_LEAGUE_PACKAGE ? texts.GetTextValue("TEXT_OFFER_ENDS_IN", Clock(left))
            : product.IapType == IapType.IAP_REMOVE_ADS
                ? texts.GetTextValue("DESC_IAP_REMOVE_ADS_201_ACTIVE", (left.Days > 0 ? $"{left.Days:D2}D " : "") + $"{left:hh\\:mm\\:ss}")
            : texts.GetTextValue("TEXT_VIP_APPLIED_TEXT", title.Value, left.Days, left.Days == 0 ? Math.Max(1, left.Hours) : left.Hours);
        if (!purchaseBtn.Button.Interactable && Storage.GetItem(ItemType.IAP, product.DataId) is { } bought)
            purchaseBtn.ShowWord(product.IapType is IapType.IAP_VIP or IapType.IAP_REMOVE_ADS ? texts.GetText("TEXT_OWNED") : BackAt(bought.Expired));
    }

    /// <summary>For what is sold elsewhere meanwhile.</summary>
    public void PointTo(string counter)
    {
        purchaseBtn.Button.Interactable = false;
        purchaseBtn.ShowWord(DataText.Instance.GetText(counter));
    }

    protected override void Built() => On(purchaseBtn.Button, () => Player.Instance.Buy(product));

    List<RewardData> ContentsOf(IapData product)
    {
        var things = Package?.RewardList.FindAll(static reward => reward.ItemType != ItemType.NONE) ?? [];
        if (product.Value > 0)
            things.Insert(0, new() { ItemType = ItemType.DIAMOND, Value = product.Value });
        return things;
    }

    static string BackAt(DateTime refill) => (refill.Date - DataServer.Instance.GetServerTime().Date).Days is > 1 and var days
        ? DataText.Instance.GetTextValue("TEXT_BACK_IN_DAYS", days) : DataText.Instance.GetTextValue("TEXT_BACK_AT", $"{DataServer.ToLocal(refill):H:mm}");

    static string Clock(TimeSpan left) => $"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}";

    TimeSpan? Left()
    {
        var held = product.IapType switch
        {
            IapType.IAP_LEAGUE_PACKAGE => Storage.GetItem(ItemType.LEAGUE_PACKAGE, product.DataId),
            IapType.IAP_VIP => Storage.GetItem(ItemType.IAP, product.DataId),
            IapType.IAP_REMOVE_ADS when !Player.Instance.AdsRemovedForever => Storage.GetItem(ItemType.IAP, product.DataId),
            _ => null,
        };
        return held?.Expired - DataServer.Instance.GetServerTime() is { Ticks: > 0 } left ? left : null;
    }

    string Describe()
    {
        var (texts, package) = (DataText.Instance, Package);
        switch (product.IapType)
        {
            case IapType.IAP_VIP when package != null:
                var rewards = package.RewardList.Select(static reward => reward.Value);
                var abilities = package.AbilityList.Select(static ability => ability.Value);
                double[] values = product.DataId switch
                {
                    AbilityPass => [.. abilities.Take(2), product.Value],
                    FreePass => [product.Value, .. rewards.Take(1)],
                    _ => [product.Value, .. rewards.Take(1), .. abilities.Take(1)],
                };
                return texts.GetTextValue(product.DescAlias, [.. values.Select(static value => value.ToMoneyString())]);
            case IapType.IAP_REMOVE_ADS:
                return texts.GetText(product.DescAlias);
            default:
                return product.PriceKR == 0 || package == null ? "" : texts.GetTextValue("TEXT_PURCHASE_COUNT", Player.Instance.CountBought(product), package.PurchaseLimit);
        }
    }
}

/// <summary>Products of some kinds, one below the other. What can't be had any more is left out, or told on its card.</summary>
public abstract class OfferList : StatePanel
{
    RowList list = null!;

    protected override PropertySyncType[] Reads => [PropertySyncType.ITEM];

    /// <summary>In their order.</summary>
    protected abstract IapType[] Kinds { get; }

    // The red dot leads to the day's gift, which may stand below what has a price.
    protected override void Visible()
    {
        base.Visible();
        list.ShowFirst<OfferCard>(static card => card.IsGift);
    }

    protected override void Show() => list.Show<OfferCard, IapData>(
        [.. Kinds.SelectMany(static kind => Tables.GetIapDatas(DataGame.GetMarketType(), kind)).Where(Player.Instance.IsOffered)],
        static (card, product) => card.Show(product));

    protected override void ShowTimes()
    {
        foreach (var row in list.Node.Children)
        {
            if (row.ActiveSelf)
                row.Get<OfferCard>()!.ShowTime();
        }
    }
}

public sealed class UIShopPackage : OfferList
{
    protected override IapType[] Kinds => [IapType.IAP_LIMITED_PACKAGE, IapType.IAP_DAILY_FREE_PACKAGE, IapType.IAP_REMOVE_ADS];
}

public sealed class UIShopPass : OfferList
{
    protected override IapType[] Kinds => [IapType.IAP_VIP];
}

public sealed class EventPopupPackage : OfferList
{
    protected override IapType[] Kinds => [IapType.IAP_EVENT_DAILY_FREE_PACKAGE, IapType.IAP_EVENT_PACKAGE];
}

/// <summary>What is offered for a while to whoever reaches a league.</summary>
public sealed class LeagueOffers : OfferList
{
    protected override IapType[] Kinds => [IapType.IAP_LEAGUE_PACKAGE];
}

/// <summary>The window of the leagues' offers. It goes with the last of them.</summary>
public sealed class LeaguePackagePopup : PopupBase
{
    protected override void Frame()
    {
        if (!Player.Instance.HasLeagueOffer())
            PopupManager.Instance.ClosePopup(this);
    }
}
