namespace GameStruct;

public sealed class CreatureData
{
    [Column("id")] public int Id;
    [Column("type")] public CreatureType Type;
    [Column("available")] public bool Available;
    [Column("grade")] public ItemGrade Grade;
    [Column("prefab")] public string Prefab = "";
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("organization_alias")] public string OrganizationAlias = "";
    [Column("attack_range")] public AttackRange AttackRange;
    [Column("active_skill")] public int ActiveSkillId;
    public BattleParameter BattleParameter;
    [Column("icon_img")] public string IconImg = "";
}

public sealed class MonsterPartyData
{
    [Column("id")] public int Id;
    [Column("monster_id")] public int MonsterId;
}

public sealed class HeroTranscendenceData
{
    [Column("hero_id")] public int HeroId;
    [Column("level")] public int TranscendenceLevel;
    [Column("required_hero_count")] public int RequiredHeroCount;
    [Column("m_l")] public int MaxLevel;
    [Column("m_ps_l")] public int MaxPassiveSkillLevel;
    [Column("m_as_l")] public int MaxActiveSkillLevel;
}

public sealed class HeroPassiveData
{
    [Column("creature_id")] public int CreatureId;
    [Column("passive_id")] public int PassiveId;
    [Column("type")] public CreatureType CreatureType;
    [Column("whole_class")] public bool WholeClass;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("ability_value")] public double AbilityValue;
    [Column("base_cost")] public int BaseCost;
    [Column("level_up_cost")] public int LevelUpCost;
    [Column("max_level")] public int MaxLevel;
}

public sealed class HeroPassiveAbilityData
{
    public AbilityType AbilityType;
    public HeroPassiveInfo PassiveInfo;
}

public sealed class HeroPassiveInfo
{
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("whole")] public bool WholeClass;
    [Series(100, "v_{0}")] public List<double> ValueList = [];
}

public sealed class LeagueData
{
    [Column("league")] public LeagueType League;
    [Column("data_id")] public int DataId;
    [Column("sub_id")] public int SubId;
    [Column("package_id")] public int PackageId;
    [Column("starting_rank")] public int StartingRank;
    [Column("last_rank")] public int LastRank;
    [Column("starting_costume_id")] public int StartingCostumeId;
    [Column("last_costume_id")] public int LastCostumeId;
    [Column("starting_costume_weapon_id")] public int StartingCostumeWeaponId;
    [Column("last_costume_weapon_id")] public int LastCostumeWeaponId;
    [Column("start_party_id")] public int StartPartyId;
    [Column("end_party_id")] public int EndPartyId;
    [Column("max_skill_grade")] public ItemGrade MaxSkillGrade;
    [Column("max_skill_transcendence_level")] public int MaxSkillGranscendenceLevel;
    [Column("map_id")] public int MapId;
    [Column("name_alias")] public string NameAlias = "";
    [Column("icon_img")] public string IconImg = "";
}
