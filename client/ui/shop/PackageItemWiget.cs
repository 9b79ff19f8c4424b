namespace Kestrune;

/// <summary>A product with its price in money: what is in it, and how often it was bought.</summary>
public sealed class PackageItemWiget : Component
{
    const int FreePass = 101, AbilityPass = 111;

    Text title = null!;
    Text desc = null!;
    Image boxImg = null!;
    Image[] itemIconList = [];
    Node newIcon = null!;
    Node freeIcon = null!;
    Node onePlusIcon = null!;
    Text vipPoint = null!;
    PriceButton purchaseBtn = null!;

    /// <summary>Covers a product that can't be bought now, and shows how long it is still in effect.</summary>
    Node? mask;
    Text? applied;
    IapData product = null!;

    public Button PurchaseBtn => purchaseBtn.Button;

    static PropertyStorage Storage => Player.Instance.Storage;

    bool IsFree => product.PriceKR == 0;
    List<RewardData> Rewards => DataGame.Instance.CommonData.GetPackageData(product.DataId)?.RewardList ?? [];

    public void Show(IapData product)
    {
        this.product = product;
        PurchaseBtn.Subject = product;
        title.Value = DataText.Instance.GetText(product.NameAlias);
        vipPoint.Value = $"+{product.ExtraRuby.ToMoneyString()}";
        updateItemIcon();
        purchaseBtn.Purpose = DataText.Instance.GetText("TEXT_PURCHASE");
        purchaseBtn.ShowPrice(IsFree ? DataText.Instance.GetText("TEXT_FREE") : DataGame.Instance.GetCurrencyText(product));
        PurchaseBtn.Interactable = Player.Instance.CanBuy(product);
        mask?.ActiveSelf = !PurchaseBtn.Interactable;
        ShowTime();
    }

    /// <summary>Updates the remaining time of products that last or are offered for a limited time.</summary>
    public void ShowTime()
    {
        desc.Value = Describe();
        if (applied == null)
            return;

        var left = LeftOf(ItemType.IAP);
        var hours = left.Days == 0 ? Math.Max(1, left.Hours) : left.Hours;
        applied.Value = DataText.Instance.GetTextValue("TEXT_VIP_APPLIED_TEXT", title.Value, left.Days, hours);
    }

    protected override void Built() => PurchaseBtn.Clicked += Purchase;

    static string Clock(TimeSpan left) => $"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}";

    // Packages are bought without a sound, passes with one.
    void Purchase()
    {
        Player.Instance.Buy(product);
        if (product.IapType == IapType.IAP_VIP)
            SoundManager.Instance.PlaySFX("SOUND_SFX_BUTTON");
    }

    void updateItemIcon()
    {
        boxImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_CommonIcon", product.IconImg);
        (newIcon.ActiveSelf, freeIcon.ActiveSelf, onePlusIcon.ActiveSelf) = (product.IsNew, IsFree, product.IsOnePlus);
        var things = Rewards.FindAll(static reward => reward.ItemType != ItemType.NONE);
        if (product.Value > 0)
            things.Insert(0, new() { ItemType = ItemType.DIAMOND });
        for (var i = 0; i < itemIconList.Length; i++)
        {
            itemIconList[i].Node.ActiveSelf = i < things.Count;
            if (i < things.Count)
                itemIconList[i].Sprite = DataGame.Instance.GetItemIconSprite(things[i].ItemType, things[i].DataId);
        }
    }

    TimeSpan LeftOf(ItemType held) =>
        Storage.GetItem(held, product.DataId)?.Expired - DataServer.Instance.GetServerTime() is { Ticks: > 0 } left ? left : default;

    string Describe()
    {
        var (texts, package) = (DataText.Instance, DataGame.Instance.CommonData.GetPackageData(product.DataId));
        if (product.IapType == IapType.IAP_REMOVE_ADS && !Player.Instance.AdsRemovedForever && LeftOf(ItemType.IAP) is { Ticks: > 0 } left)
        {
            return texts.GetTextValue("DESC_IAP_REMOVE_ADS_201_ACTIVE",
                left.TotalHours > 24 ? $"{left.Days:D2}D {left.Hours:D2}: {left.Minutes:D2}: {left.Seconds:D2}" : $"{left:hh\\:mm\\:ss}");
        }

        var diamonds = product.Value.ToMoneyString();
        var amounts = Rewards.Select(static reward => reward.Value).Append(product.Value)
            .Where(static value => value > 0).Select(static value => value.ToMoneyString());
        object[] count = [Player.Instance.CountBought(product), package?.PurchaseLimit ?? 0];
        return texts.GetTextValue(product.DescAlias, product.IapType switch
        {
            IapType.IAP_LIMITED_PACKAGE => [.. amounts, .. count],
            IapType.IAP_LEAGUE_PACKAGE => [.. amounts, Clock(LeftOf(ItemType.LEAGUE_PACKAGE))],
            IapType.IAP_DAILY_FREE_PACKAGE => [diamonds, product.ExtraRuby.ToMoneyString()],
            IapType.IAP_EVENT_DAILY_FREE_PACKAGE => Contents(diamonds),
            IapType.IAP_EVENT_PACKAGE => [.. Contents(diamonds), .. count],
            IapType.IAP_VIP when package != null =>
                Benefits(diamonds, package.AbilityList.ConvertAll(static ability => ability.Value.ToMoneyString())),
            _ => [],
        });
    }

    // The texts of products that give everything twice name each amount twice.
    object[] Contents(string diamonds)
    {
        var reward = Rewards.FirstOrDefault() ?? new();
        var (name, amount) = (DataGame.Instance.GetItemName(reward.ItemType, reward.DataId), reward.Value.ToMoneyString());
        return product.IsOnePlus ? [diamonds, diamonds, name, amount, amount] : [diamonds, name, amount];
    }

    object[] Benefits(string diamonds, List<string> abilities) => product.DataId switch
    {
        FreePass => [diamonds, Rewards[0].Value.ToMoneyString()],
        AbilityPass => [abilities[0], abilities[1], diamonds],
        _ => [diamonds, Rewards[0].Value.ToMoneyString(), abilities[0]],
    };
}

/// <summary>A list of products of some types. Those that can't be bought any more are left out or disabled.</summary>
public abstract class OfferList : StatePanel
{
    RowList list = null!;
    Node? gone;

    protected override PropertySyncType[] Reads => [PropertySyncType.ITEM];

    /// <summary>The types of products, in the order of the list.</summary>
    protected abstract IapType[] Kinds { get; }

    protected override void updateItemList()
    {
        List<IapData> offers = [.. Kinds.SelectMany(Player.Products).Where(Player.Instance.IsOffered)];
        list.Show<PackageItemWiget, IapData>(offers, static (card, product) => card.Show(product));
        gone?.ActiveSelf = offers.Count == 0;
    }

    protected override void ShowTimes()
    {
        foreach (var row in list.Node.Children)
        {
            if (row.ActiveSelf)
                row.Get<PackageItemWiget>()!.ShowTime();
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

/// <summary>Products that are offered for a limited time after the player has reached a league.</summary>
public sealed class LeagueOffers : OfferList
{
    protected override IapType[] Kinds => [IapType.IAP_LEAGUE_PACKAGE];
}

/// <summary>The window of the leagues' offers.</summary>
public sealed class LeaguePackagePopup : PopupBase;
