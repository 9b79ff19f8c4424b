namespace GameStruct;

public sealed class DevilAbilityData
{
    [Column("data_id")] public int DataId;
    [Column("boss_id")] public int BossId;
    [Column("battle_id")] public int BattleId;
    [Column("available")] public bool Available;
    [Column("open_promotion_id")] public int OpenPromotionId;
    [Column("damage")] public double Damage;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("formula_type")] public AbilityFormulaType FormulaType;
    [Column("ability_value", As = typeof(int))] public double AilityValue;
    [Column("name_alias")] public string NameAlias = "";
    [Column("boss_img")] public string BossImg = "";
}

public sealed class DevilChallengeRewardData
{
    [Column("available")] public bool Available;
    [Column("data_id")] public int DataId;
    [Column("damage")] public double Damage;
    [Column("reward_type", "reward_id", "reward_value")] public RewardData Reward = new();
}

public sealed class DefensiveBattleData
{
    [Column("region_id")] public int RegionId;
    [Column("name_alias")] public string NameAlias = "";
    [Column("map_id")] public int MapId;
    [Column("battle_id")] public int BattleId;
    [Column("open_league_id")] public int OpenLeagueId;
    [Series(3, "monster_id_{0}")] public List<int> MonsterIdList = [];
    [Series(3, "monster_ability_scale_{0}")] public List<float> MonsterAbilityScaleList = [];
    [Series(3, "monster_spawn_prob_{0}")] public List<int> MonsterSpawnProbList = [];
    [Column("reward_type", "reward_data_id", "reward_value")] public RewardData ChallengeReward = new();
}

public sealed class FollowerQuestData
{
    [Column("data_id")] public int Id;
    [Column("level")] public int Level;
    [Column("available")] public bool Available;
    [Column("quest_grade")] public FollowerQuestGrade QuestGrade;
    [Column("fellower_grade")] public ItemGrade FellowerGrade;
    [Column("league_id")] public int LeagueId;
    [Column("prob")] public int Prob;
    [Column("required_follower")] public int RequiredFellower;
    [Column("required_time")] public int RequiredTime;
    [Column("reward_type", "reward_data_id", "reward_value", As = typeof(int))] public RewardData Reward = new();
    [Column("name_alias")] public string NameAlias = "";
}

public sealed class MonsterRaceData
{
    [Column("monster_id")] public int MonsterId;
    [Column("speed")] public float Speed;
    [Column("mental")] public int Mental;
    [Column("bonus_map_id")] public int BonusMapId;
    [Column("monster_img")] public string MonsterImg = "";
}
