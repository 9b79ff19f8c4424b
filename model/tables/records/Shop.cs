namespace GameStruct;

public sealed class IapData
{
    [Column("inapp_type")] public IapType IapType;
    [Column("market")] public MarketType MarketType;
    [Column("data_id")] public int DataId;
    [Column("product_id")] public string ProductId = "";
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("free_league_id")] public int FreeLeagueId;
    [Column("base_price")] public float BasePrice;
    [Column("price_kr")] public float PriceKR;
    [Column("price_twd")] public float PriceTWD;
    [Column("price_jpy")] public float PriceJPY;
    [Column("value")] public int Value;
    [Column("bonus_value")] public int BonusValue;
    [Column("extra_ruby")] public int ExtraRuby;
    [Column("duration")] public int Duration;
    [Column("icon_img")] public string IconImg = "";
    [Column("new", AnyCase = true)] public bool IsNew;
    [Column("best", AnyCase = true)] public bool IsBest;
    [Column("one_plus", AnyCase = true)] public bool IsOnePlus;
    [Column("available", AnyCase = true)] public bool IsAvailable;
}

public sealed class ShopData
{
    [Column("shop_type")] public ShopType ShopType;
    [Column("data_id")] public int DataId;
    [Column("league_limit")] public int LeagueLimit;
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("price_type")] public ItemType PriceType;
    [Column("price_data_id")] public int PriceDataId;
    [Column("price_value")] public int PriceValue;
    [Column("reward_type", "reward_data_id", "reward_value")] public RewardData Reward = new();
    [Column("content_quota_type")] public ContentQuotaType ContentQuotaType;
    [Column("content_quota_sub_type")] public short ContentQuotaSubType;
    [Column("icon_img")] public string Icon = "";
    [Column("available", AnyCase = true)] public bool Available;
}

public sealed class PackageData
{
    [Column("iap_data_id")] public int IapDataId;
    [Column("purchase_interval")] public ChargingIntervalType ChargingIntervalType;
    [Column("purchase_limit")] public short PurchaseLimit;
    [Column("popup_duration", As = typeof(short))] public int PopUpDuration;
    [Series(2, "ability_type_{0}", "ability_value_{0}")] public List<AbilityInfo> AbilityList = [];
    [Series(4, "reward_type_{0}", "reward_data_id_{0}", "reward_value_{0}")] public List<RewardData> RewardList = [];
}
