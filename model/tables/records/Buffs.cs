namespace GameStruct;

public sealed class AdBuffData
{
    [Column("data_id")] public int Id;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("max_level")] public int MaxLevel;
    [Column("duration")] public int Duration;
    [Column("base_value")] public double BaseValue;
    [Column("level_up_value")] public double LevelUpValue;
    [Column("content_quota")] public ContentQuotaType ContentQuotaType;
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
}

public sealed class PremiumBuffData
{
    [Column("iap_data_id")] public int IapDataId;
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("duration")] public int Duration;
    [Series(2, "ability_type_{0}", "ability_value_{0}")] public List<AbilityInfo> AbilityList = [];
}

public sealed class VipData
{
    [Column("data_id")] public int DataId;
    [Column("vip_point")] public int VipPoint;
    public List<AbilityInfo> AbilityList = [];
    [Series(3, "reward_type_{0}", "reward_data_id_{0}", "reward_value_{0}")] public List<RewardData> RewardList = [];
}

public sealed class PassData
{
    [Column("pass_type")] public PassType Type;
    [Column("iap_id")] public int IapId;
    [Column("free_id")] public int FreePassAchievementId;
    [Column("paid_id")] public int PaidPassAchievementId;
    [Column("preceding_achievement_id")] public int PrecedingAchievementId;
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("current_alias")] public string CurrentAlias = "";
}

public sealed class BonusGameRewardData
{
    [Column("league_id")] public int LeagueId;
    [Series(8, "reward_type_{0}", "reward_data_id_{0}", "reward_value_{0}")] public List<RewardData> RewardList = [];
}

public sealed class HelpData
{
    [Column("contents", Needed = true)] public string Contents = "";
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("item_type")] public ItemType IconImgType;
    [Column("item_data_id")] public int IconImgDataId;
}
