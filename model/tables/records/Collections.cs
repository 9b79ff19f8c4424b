namespace GameStruct;

public sealed class PetData
{
    [Column("data_id")] public int Id;
    [Column("available")] public bool Available;
    [Column("name_alias")] public string NameAlias = "";
    [Column("equip_ability_type", "equip_formula_type", "equip_ability_value")] public AbilityInfo EquipAbilityInfo;
    [Column("holding_ability_type", "holding_formula_type", "holding_ability_value")] public AbilityInfo HoldingAbilityInfo;
    [Column("equip_ability_levelup_value")] public double EquipLevelUpValue;
    [Column("holding_ability_levelup_value")] public double HoldingLevelUpValue;
    [Column("max_level")] public int MaxLevel;
    [Column("cost_grocery_id")] public int CostGroceryId;
    [Column("base_cost")] public int BaseCost;
    [Column("level_up_cost")] public int LevelUpCost;
    [Column("icon_img")] public string IconImg = "";
    [Column("prefab")] public string Prefab = "";

    /// <summary>The price of the level after the given one. A pet begins at level 1.</summary>
    public double PriceFrom(int level) => BaseCost + (level - 1.0) * LevelUpCost;
}

public sealed class RingData
{
    [Column("data_id")] public int DataId;
    [Column("icon_img")] public string IconImg = "";
    [Column("name_alias")] public string NameAlias = "";
}

public sealed class RingCollectionData
{
    [Column("data_id")] public int Id;
    [Column("contents_type")] public ContentsType ContentsType;
    [Column("map_begin_id")] public int MapBeginId;
    [Column("map_end_id")] public int MapEndId;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("max_level")] public int MaxLevel;
    [Column("name_alias")] public string NameAlias = "";
}

public sealed class RingCollectionAbilityData
{
    [Column("collection_id")] public int CollectionId;
    [Column("level")] public int Level;
    [Series(4, "ring_id_{0}")] public List<int> RingIdList = [];
    [Column("required_count")] public int RequiredCount;
    [Column("ability_value")] public double AbilityValue;
}

public sealed class CostumeData
{
    [Column("type")] public CostumeType Type;
    [Column("data_id")] public int Id;
    [Column("available")] public bool Available;
    [Column("name_alias")] public string NameAlias = "";
    [Series(2, "ability_type_{0}", "formula_type_{0}", "ability_value_{0}")] public List<AbilityInfo> AbilityList = [];
    [Column("skin_index")] public int SkinIndex;
    [Column("icon_img")] public string IconImg = "";
    [Column("face_icon")] public string FaceIconImg = "";
    [Column("weapon_skin_name")] public string WeaponSkinName = "";
    [Column("have_wings")] public bool HaveWings;
}

public sealed class DimensionSwordAbilityData
{
    public int DataId;
    public List<double> LevelValues = [];
}

public sealed class DimensionSwordInfoData
{
    [Column("type")] public DimensionSwordType Type;
    [Column("data_id")] public int Id;
    [Column("max_level")] public int MaxLevel;
    [Column("open_stage_no")] public int OpenStageNo;
    [Column("dimension_tower_id")] public int DimensionTowerId;
    [Column("dimension_tower_kill_count")] public int DimensionTowerKillCount;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("ability_ratio")] public double AbilityRatio;
    [Column("levelup_item_type")] public ItemType LevelUpItemType;
    [Column("levelup_item_id")] public int LevelUpItemId;
    [Column("levelup_base_cost")] public int LevelUpBaseCost;
    [Column("level_up_cost")] public int LevelUpCost;
    [Column("name_alias")] public string NameAlias = "";
    [Column("icon_img")] public string IconImg = "";

    /// <inheritdoc cref="ElixirInfoData.PriceFrom"/>
    public double PriceFrom(int level) => LevelUpBaseCost + (double)level * LevelUpCost;
}
