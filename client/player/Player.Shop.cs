namespace Kestrune;

/// <summary>Shop rows paid with the game's currencies, and the delivery of products sold for money.</summary>
public sealed partial class Player
{
    /// <summary>Buys a shop row. Takes nothing if its goods can't be delivered.</summary>
    public void BuyShopItem(ShopType shopType, int shopId)
    {
        if (commonData.GetShopData(shopType, shopId) is not { } shop || !CanDeliver(shop) ||
            !CanPay(shop.PriceType, shop.PriceDataId, shop.PriceValue))
            return;
        if (shop.PriceType == ItemType.GROCERY && shop.ContentQuotaType != ContentQuotaType.NONE &&
            !UseQuota(shop.ContentQuotaType, shop.ContentQuotaSubType, left => $"UQ, BYS, cur:{left}, shopType:{shopType}, shopId:{shopId}"))
            return;

        var before = UserProperty.Diamond;
        Pay(shop.PriceType, shop.PriceDataId, shop.PriceValue);
        if (shop.PriceType == ItemType.DIAMOND)
        {
            ClientLogging.Instance.Send($"CD, BYS, val:{-shop.PriceValue}, cur:{UserProperty.Diamond}, shoptype:{shopType:D}, shopId:{shopId}",
                ClientLoggingType.CD_Consume_Dia_Check, -shop.PriceValue, before, UserProperty.Diamond);
        }

        Deliver(shop);
        Say("TEXT_PURCHASE_SUCCESS");
    }

    public bool EventShopIsOpen => Rule("ENABLE_EVENT_ITEM_SHOP") >= 1 && commonData.HasShopDatas(ShopType.SHOP_EVENT_ITEM);

    /// <summary>The currency of the event, which the first of its goods costs; 0 if there are no goods.</summary>
    public int EventItemId =>
        commonData.HasShopDatas(ShopType.SHOP_EVENT_ITEM) ? commonData.GetShopDatas(ShopType.SHOP_EVENT_ITEM)[0].PriceDataId : 0;

    public int CountBought(IapData product) => (int)(propStorage.GetItem(ItemType.IAP, product.DataId)?.Count ?? 0);

    /// <summary>Whether the shop lists the product among its packages.</summary>
    public bool IsOffered(IapData product) => product.IapType switch
    {
        IapType.IAP_LEAGUE_PACKAGE => propStorage.GetItem(ItemType.LEAGUE_PACKAGE, product.DataId) != null && CanBuy(product),
        IapType.IAP_REMOVE_ADS => CanBuy(product),
        _ => true,
    };

    public bool HasLeagueOffer() => propStorage.ItemList.TryGetValue(ItemType.LEAGUE_PACKAGE, out var offers) && offers.Count > 0;

    /// <summary>Packages have a purchase limit; most other products can be bought again once they have expired.</summary>
    public bool CanBuy(IapData product) => product.IapType switch
    {
        IapType.IAP_DIAMOND => true,
        IapType.IAP_REMOVE_ADS => !AdsRemovedForever && CountBought(product) == 0,
        IapType.IAP_LIMITED_PACKAGE or IapType.IAP_EVENT_PACKAGE or IapType.IAP_LEAGUE_PACKAGE =>
            CountBought(product) < (commonData.GetPackageData(product.DataId)?.PurchaseLimit ?? 0),
        _ => CountBought(product) == 0,
    };

    /// <summary>There is no store: a product with a price in money is delivered at once, without payment.</summary>
    public void Buy(IapData product)
    {
        if (CanBuy(product))
            FinishPurchase(true, product.ProductId);
    }

    /// <summary>The extra diamonds of the next purchase. They grow with each purchase of the product, up to a limit.</summary>
    public long GetDiamondBonus(IapData product) => (long)Whole(BonusPercent(CountBought(product)) * 0.01 * product.Value);

    /// <summary>Delivers what the store has sold: most of it by mail.</summary>
    public void FinishPurchase(bool success, string productId)
    {
        if (!success || commonData.GetIapData(productId) is not { } product)
            return;

        // Expired purchases are removed first, or this one would be added to their row.
        RemoveExpired(DataServer.Instance.GetServerTime());
        UpdateItem(ItemType.IAP, product.DataId, 1, product.Duration * 24 * 60);
        if (product.ExtraRuby > 0)
            AddVipPoints(product.ExtraRuby);
        switch (product.IapType)
        {
            case IapType.IAP_DIAMOND:
                DeliverDiamonds(product);
                break;
            case IapType.IAP_VIP:
                MailProduct(product);
                IapAbilityEvent?.Invoke();
                break;
            case IapType.IAP_REMOVE_ADS:
                DoQuest(AchievementDataId.TUTORIAL_ADS_BUFF_ITEM,
                    commonData.GetAchievementData((int)AchievementDataId.TUTORIAL_ADS_BUFF_ITEM, 0)?.RepeatCount ?? 0);
                Array.Fill(activatedAdBuffs, true);
                AdsBuffChangedEvent?.Invoke();
                break;
            case not (IapType.IAP_PASS_PACKAGE or IapType.IAP_EVENT_PASS_PACKAGE or IapType.IAP_ADS or IapType.IAP_EVENT_ADS):
                if (commonData.GetPackageData(product.DataId) is { } package)
                    DeliverPackage(product, package);
                break;
        }

        propStorage.SendAll();
        Say("TEXT_PURCHASE_SUCCESS");
    }

    /// <summary>Empty if no product of the type is for sale.</summary>
    public static List<IapData> Products(IapType type)
    {
        var (tables, market) = (DataGame.Instance.CommonData, DataGame.GetMarketType());
        return tables.HasIapDatas(market, type) ? tables.GetIapDatas(market, type) : [];
    }

    bool CanDeliver(ShopData shop)
    {
        var id = shop.Reward.DataId;
        return shop.Reward.ItemType switch
        {
            ItemType.DIAMOND => true,
            ItemType.GROCERY => commonData.GetGroceryData(id) != null,
            ItemType.COSTUME => commonData.GetCostumeData(id) is { } costume && propStorage.GetCostume(costume.Type, id) == null,
            ItemType.RANDOM_BOX => shop.ShopType != ShopType.SHOP_EQUIPMENT_DRAW && commonData.GetRandomBoxData(id) is var box &&
                CanYield(box, EquipmentOf(box.DrawType).ToLookup(static row => row.Grade)),
            _ => false,
        };
    }

    void Deliver(ShopData shop)
    {
        var reward = shop.Reward;
        switch (reward.ItemType)
        {
            case ItemType.DIAMOND:
                GiveReward(ItemType.DIAMOND, 0, (long)reward.Value);
                ClientLogging.Instance.Send($"AD, BYS, val:{reward.Value}, cur:{UserProperty.Diamond}",
                    ClientLoggingType.AD_Buy_Shop_Item, (long)shop.ShopType, shop.DataId, (long)reward.Value);
                break;
            case ItemType.GROCERY:
                GiveReward(ItemType.GROCERY, reward.DataId, reward.Value);
                ClientLogging.Instance.Send(
                    $"AG, BYS, dataId:{reward.DataId}, val:{reward.Value}, cul:{GetItemCount(reward.DataId)}, " +
                    $"shoptype:{shop.ShopType}, shopId:{shop.DataId}");
                break;
            case ItemType.COSTUME:
                GiveReward(reward);
                CostumeChangedEvent?.Invoke();
                break;
            case ItemType.RANDOM_BOX:
                if (DrawEquipment(shop.ShopType, shop.DataId) is [var first, ..])
                    ItemPurchaseEvent?.Invoke(ItemType.EQUIPMENT, first.data.Id, 1, false);
                break;
        }
    }

    double BonusPercent(int earlier) => Math.Min(commonData.GetRuleServer("IAP_DIAMOND_PURCHASE_BONUS_MAX_VALUE"),
        commonData.GetRuleServer("IAP_DIAMOND_PURCHASE_BONUS_VALUE") * earlier);

    /// <summary>Offers the package of a league that the player has just reached, for a limited time.</summary>
    void OfferLeaguePackage(LeagueData league)
    {
        if (Products(IapType.IAP_LEAGUE_PACKAGE).Find(product => product.DataId == league.PackageId) is { } product && CanBuy(product))
            UpdateItem(ItemType.LEAGUE_PACKAGE, product.DataId, 1, commonData.GetPackageData(product.DataId)?.PopUpDuration ?? 0);
    }

    /// <summary>The first purchase of a product is delivered twice; later ones have a growing bonus.</summary>
    void DeliverDiamonds(IapData product)
    {
        var earlier = (propStorage.GetItem(ItemType.IAP, product.DataId)?.Count ?? 1) - 1;
        var amount = Whole((BonusPercent((int)earlier) * 0.01 + 1) * product.Value);
        for (var i = 0; i < (earlier == 0 ? 2 : 1); i++)
            InsertMail(DataGame.Instance.GetItemName(ItemType.DIAMOND, 0), ItemType.DIAMOND, 0, amount);
        Say("TEXT_PRODUCT_DELIVERED_TO_MAILBOX");
    }

    void DeliverPackage(IapData product, PackageData package)
    {
        MailProduct(product);
        if (product.IsOnePlus)
            MailProduct(product);
        if (propStorage.GetItem(ItemType.IAP, product.DataId) is { } bought)
            propStorage.UpdateItemExpiredTime(ItemType.IAP, product.DataId, EndOf(package.ChargingIntervalType, bought.Expired));
        if (product.IapType is IapType.IAP_DAILY_FREE_PACKAGE or IapType.IAP_EVENT_DAILY_FREE_PACKAGE)
            PackageExpiredEvent?.Invoke();
        else if (product.IapType == IapType.IAP_LEAGUE_PACKAGE)
            propStorage.RemoveItem(ItemType.LEAGUE_PACKAGE, product.DataId);
    }

    /// <summary>When a package can be bought again: after its interval or, if it has none, when it expires, rounded down to the hour.</summary>
    static DateTime EndOf(ChargingIntervalType interval, DateTime expired)
    {
        var today = DataServer.Instance.GetServerTime().Date;
        return interval switch
        {
            ChargingIntervalType.CHARGING_INTERVAL_DAILY => today.AddDays(1),
            ChargingIntervalType.CHARGING_INTERVAL_WEEKLY =>
                today.AddDays(today.DayOfWeek == DayOfWeek.Saturday ? 7 : DayOfWeek.Saturday - today.DayOfWeek),
            ChargingIntervalType.CHARGING_INTERVAL_MONTHLY => today.AddDays(1 - today.Day).AddMonths(1),
            _ => expired.AddMinutes(-expired.Minute).AddSeconds(-expired.Second),
        };
    }

    void MailProduct(IapData product)
    {
        if (product.Value > 0)
            Mail(ItemType.DIAMOND, 0, product.Value);
        foreach (var reward in commonData.GetPackageData(product.DataId)?.RewardList ?? [])
        {
            if (reward is { ItemType: ItemType.NONE } or { Value: < 1 })
                break;
            Mail(reward.ItemType, reward.DataId, reward.Value);
        }

        void Mail(ItemType type, int id, double value) => InsertMail(
            $"{DataText.Instance.GetText(product.NameAlias)} - {DataGame.Instance.GetItemName(type, id)}", type, id, value);
    }
}
