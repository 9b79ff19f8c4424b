namespace GameStruct;

public sealed class GroceryData
{
    [Column("id")] public int Id;
    [Column("idalias", Needed = true)] public string IdAlias = "";
    public ItemGrade Grade;
    [Column("item_type")] public ItemType ItemType;
    [Column("namealias")] public string NameAlias = "";
    [Column("descalias")] public string DescAlias = "";
    [Column("icon")] public string Icon = "";
}

public sealed class RandomBoxData
{
    [Column("data_id")] public int Id;
    [Column("random_reward_group_id")] public int RandomRewardGroup;
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
    [Column("icon")] public string Icon = "";
    [Column("draw_type")] public DrawType DrawType;
    public int TotalGradeProb;
    [Series(24, "grade_{0}")] public List<int> GradeProbs = [];
}

public sealed class RandomRewardData
{
    [Column("group_id", Needed = true, As = typeof(float))] public int GroupId;
    [Column("reward_type")] public ItemType RewardType;
    [Column("id")] public int Id;
    [Column("value_min")] public double ValueMin;
    [Column("value_max")] public double ValueMax;
    [Column("prob")] public int Prob;
}

public sealed class PVPRewardData
{
    [Column("league_id")] public int LeagueId;
    [Column("reward_diamond")] public long RewardDiamond;
}

public sealed class DuelRankingRewardData
{
    [Column("rank")] public int Rank;
    [Column("reward_type", "reward_id", "reward_value")] public RewardData Reward = new();
}
