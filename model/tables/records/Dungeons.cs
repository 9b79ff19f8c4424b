namespace GameStruct;

public sealed class DungeonData
{
    [Column("region_id")] public int RegionId;
    [Column("name_alias")] public string NameAlias = "";
    [Column("constraints_desc")] public string ConstraintsDesc = "";
    [Column("boss_img")] public string BossImg = "";
    [Column("map_id")] public int MapId;
    [Column("max_stage")] public int MaxStage;
    [Column("battle_start_id")] public int BattleStartId;
    [Column("battle_end_id")] public int BattleEndId;
    [Column("boss_id")] public int BossId;
    [Column("hero_restriction")] public CreatureType HeroRestriction;
}

public sealed class DungeonRewadData
{
    [Column("region_id")] public int RegionId;
    [Column("stage")] public int Stage;
    [Column("reward_type", "reward_id", "reward_value")] public RewardData Reward = new();
}

public sealed class EventDungeonData
{
    [Column("region_id")] public int RegionId;
    [Column("name_alias")] public string NameAlias = "";
    [Column("simple_name_alias")] public string SimpleNameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("how_to_play_alias")] public string HowToPlayAlias = "";
    [Column("icon_img")] public string IconImg = "";
    [Column("frame_img")] public string FrameImg = "";
    [Column("battle_id")] public int BattleId;
    [Column("boss_start_id")] public int BossStartId;
    [Column("boss_end_id")] public int BossEndId;
    [Column("price_type")] public ItemType PriceType;
    [Column("price_data_id")] public int PriceDataId;
    [Column("price_value")] public int PriceValue;
    [Column("randombox_id")] public int RandomBoxId;
    [Column("boss_prefab")] public string BossPrefab = "";
    [Series(5, "monster_{0}")] public List<int> MonsterList = [];
}

public sealed class RaidData
{
    [Column("region_id")] public int RegionId;
    [Column("name_alias")] public string NameAlias = "";
    [Column("boss_img")] public string BossImg = "";
    [Column("map_id")] public int MapId;
    [Column("max_stage")] public int MaxStage;
    [Column("battle_start_id")] public int BattleStartId;
    [Column("battle_end_id")] public int BattleEndId;
    [Column("boss_id")] public int BossId;
}

public sealed class RaidRankingRewardData
{
    [Column("type")] public RaidType Type;
    [Column("rank")] public int Rank;
    [Column("reward_type", "reward_id", "reward_value")] public RewardData Reward = new();
}

public sealed class RaidChallengeRewardData
{
    [Column("enable")] public bool Enable;
    [Column("damage")] public double Damage;
    [Column("reward_type", "reward_id", "reward_value")] public RewardData Reward = new();
}

public sealed class DimensionTowerData
{
    [Column("region_id")] public int RegionId;
    [Column("available")] public bool Available;
    [Column("creature_id")] public int CreatureId;
    [Column("boss_img")] public string BossImg = "";
    [Column("map_prefab")] public string MapPrefab = "";
    [Column("unlock_condition_id")] public int UnlockConditionId;
    [Column("unlock_condition_value")] public int UnlockConditionValue;
    [Column("ui_x_pos")] public float UIXPos;
    [Column("ui_y_pos")] public float UIYPos;
    [Column("scale_value")] public float ScaleValue;
    [Column("name_alias")] public string NameAlias = "";
    [Column("reward_type", "reward_data_id", "reward_value")] public RewardData ChallengeReward = new();
    [Series(3, "rank_{0}_value")] public List<double> RankRewardValueList = [];
}
