namespace GameStruct;

/// <summary>The kind of a reward, a price or a held item.</summary>
public enum ItemType
{
    NONE, GOLD, DIAMOND, EXP, RANDOM_BOX, GROCERY, EQUIPMENT, ARTIFACT, CONTENTS_RULE, IAP, ADS_BUFF, TATTOO,
    TREASURE_PLATE, ADS_ITEM, COSTUME, VEHICLE, PET, RING, EMBLEM, LEAGUE_PACKAGE, VIP
}

/// <summary>Grades from 0 up. <c>GRADE_Max</c> is the highest grade, <c>GRADE_End</c> the number of grades.</summary>
public enum ItemGrade
{
    GRADE_None = -1, GRADE_1, GRADE_2, GRADE_3, GRADE_4, GRADE_5, GRADE_6, GRADE_7, GRADE_8, GRADE_9, GRADE_10,
    GRADE_11, GRADE_12, GRADE_13, GRADE_14, GRADE_15, GRADE_16, GRADE_17, GRADE_18, GRADE_19, GRADE_20, GRADE_21,
    GRADE_22, GRADE_23, GRADE_24, GRADE_End, GRADE_Max = 23
}

/// <summary>Four grades make a class.</summary>
public enum ItemClass { CLASS_1, CLASS_2, CLASS_3, CLASS_4, CLASS_5, CLASS_6, ItemClass_End }

public enum IapType
{
    IAP_ADS = 1, IAP_EVENT_ADS, IAP_DIAMOND, IAP_VIP, IAP_REMOVE_ADS, IAP_DAILY_FREE_PACKAGE,
    IAP_EVENT_DAILY_FREE_PACKAGE, IAP_GROWING_PACKAGE, IAP_PASS_PACKAGE, IAP_EVENT_PACKAGE, IAP_EVENT_PASS_PACKAGE,
    IAP_LIMITED_PACKAGE, IAP_LEAGUE_PACKAGE, IapType_End
}

/// <summary>The shop tab a row belongs to.</summary>
public enum ShopType
{
    SHOP_EQUIPMENT_DRAW, SHOP_RUBY, SHOP_ARTIFACT_DRAW, SHOP_TATTOO_DRAW, SHOP_EVENT_ITEM, SHOP_EVENT_DRAW,
    SHOP_ASSIST_OPTION_DRAW, SHOP_COSTUME, SHOP_VEHICLE, SHOP_COSTUME_WEAPON, SHOP_EVENT_COSTUME,
    SHOP_EVENT_COSTUME_WEAPON, SHOP_PET, SHOP_RING, SHOP_BAGUA_DRAW, SHOP_FOLLOWER, ShopType_End
}

/// <summary>When a package can be bought again.</summary>
public enum ChargingIntervalType
{
    CHARGING_INTERVAL_NONE = -1, CHARGING_INTERVAL_PERMENANT, CHARGING_INTERVAL_DAILY, CHARGING_INTERVAL_WEEKLY,
    CHARGING_INTERVAL_MONTHLY, ChargingIntervalType_End
}

public enum PassType { PASS_NORMAL, PASS_LEVEL, PASS_STAGE, PASS_DRAW, PASS_EVENT, PassType_End }

/// <summary>The list a random box draws from.</summary>
public enum DrawType { DRAW_NONE, DRAW_WEAPON, DRAW_SECONDARY, DRAW_ARMOR, DRAW_SKILL }

public enum REWARD_STATE { NOT_YET, COMPLETED, FINISHED }

public enum CostumeType { COSTUME = 1, WEAPON, CostumeType_End }

public enum MedalType { NORMAL = 1, ADVANCED, ElixirType_End }

public enum ElixirType { NORMAL = 1, ADVANCED, ElixirType_End }

public enum TattooType { NORMAL = 1, ADVANCED, TattooType_End }

public enum DimensionSwordType
{
    NONE, DIMENSION_SWORD_FIRE, DIMENSION_SWORD_GLACIAL, DIMENSION_SWORD_SHADOW, DIMENSION_SWORD_CELTIC,
    DIMENSION_SWORD_NECROTIC, DIMENSION_SWORD_ELVEN, DIMENSION_SWORD_ARCANE, DimensionSwordType_End
}
