namespace GameStruct;

public sealed class EquipmentData
{
    [Column("data_id")] public int Id;
    [Column("equipment_type")] public EquipmentType EquipmentType;
    [Column("creature_type")] public CreatureType CreatureType;
    [Column("grade")] public ItemGrade Grade;
    [Column("one_hand")] public bool OneHand;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("equip_value")] public double EquipValue;
    [Column("holding_value")] public double HoldingValue;
    [Column("upgrade_id")] public int UpgradeId;
    [Column("base_cost")] public int BaseCost;
    [Column("levelup_cost")] public int LevelUpCost;
    [Column("icon_img")] public string IconImg = "";
    [Column("name_alias")] public string NameAlias = "";
}

public struct MapData
{
    [Column("data_id")] public int Id;
    [Column("name_alias")] public string NameAlias;
    [Column("sound_name")] public string SoundName;
    [Column("atlas_name")] public string AtlasName;
    [Column("prefab_name")] public string PrefabName;
    [Column("simple_atlas_name")] public string SimpleAtlasName;
    [Column("simeple_map_image")] public string SimpleMapImage;
    [Column("fg_image")] public string ForegroundImage;
    [Series(5, "bg_image_{0}")] public List<string> BackgroundImageList;
}

public sealed class EquipmentCollectionData
{
    [Column("data_id")] public int Id;
    [Column("grade")] public ItemGrade Grade;
    [Column("achievement_id")] public int AchievementId;
    [Series(5, "piece_{0}")] public List<int> EquipmentIdList = [];
    [Column("ability_type")] public AbilityType AbilityType;
    [Series(5, "value_{0}")] public List<double> AbilityValueList = [];
    [Column("base_cost")] public double BaseCost;
    [Column("level_up_cost")] public double LevelUpCost;

    /// <inheritdoc cref="ElixirInfoData.PriceFrom"/>
    public double PriceFrom(int level) => BaseCost + level * LevelUpCost;
}
