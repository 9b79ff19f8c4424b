namespace GameStruct;

// The records of special rings, vehicles and titles, for which there are no tables yet.

public sealed class SpecialRingData
{
    public int Id;
    public string NameAlias = "";
    public AbilityType HoldingAbilityType;
    public int HoldingAbilityId, MaxLevel;
    public ItemType CostItemType;
    public int CostItemId, BaseCost, LevelUpCost;
    public string IconImg = "";
}

public sealed class SpecialRingAbilityData
{
    public List<double> LevelValues = [];
}

public sealed class VehicleData
{
    public int Id;
    public string NameAlias = "";
    public AbilityInfo EquipAbilityInfo, HoldingAbilityInfo;
    public string IconImg = "";
}

public sealed class CharacterTitleData
{
    public int Id, MaxLevel, AchievementId;
    public CharacterTitleType TitleType;
    public string NameAlias = "";
}
