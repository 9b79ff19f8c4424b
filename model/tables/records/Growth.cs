namespace GameStruct;

public struct TrainingInfoData
{
    [Column("data_id")] public int Id;
    [Column("available")] public bool Available;
    [Column("group_no")] public int GroupNo;
    [Column("max_level")] public int MaxLevel;
    [Column("training_time_start_level")] public int TrainingTimeStartLevel;
    [Column("open_stage_no")] public int OpenStageNo;
    [Column("preceding_training_id")] public int PrecedingTrainingId;
    [Column("preceding_training_level_limit")] public int PrecedingTrainingLevelLimit;
    [Column("attack_range")] public AttackRange AttackRange;
    [Column("presentation_type")] public AbilityFormulaType PresentationType;
    [Column("formula_type")] public AbilityFormulaType FormulaType;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("ability_start_level")] public int AbilityStartLevel;
    [Column("name_alias")] public string NameAlias;
}

public sealed class MilitaryRankData
{
    [Column("data_id")] public int Id;
    [Column("battle_id")] public int BattleId;
    [Column("achievement_id")] public int AchievementId;
    [Column("ability_value")] public double AbilityValue;
    [Column("map_id")] public int MapId;
    [Series(8, "boss_id_{0}")] public List<int> BossList = [];
}

public sealed class ArtifactInfoData
{
    [Column("data_id")] public int DataId;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("max_level")] public int MaxLevel;
    [Column("name_alias")] public string NameAlias = "";
    [Column("icon_img")] public string IconImg = "";
}

public sealed class ElixirInfoData
{
    [Column("elixir_type")] public ElixirType ElixirType;
    [Column("creature_type")] public CreatureType CreatureType;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("formula_type")] public AbilityFormulaType FormulaType;
    [Column("max_level")] public int MaxLevel;
    [Column("base_cost")] public int BaseCost;
    [Column("level_up_cost")] public int LevelUpCost;
    [Column("name_alias")] public string NameAlias = "";
    [Column("icon_img")] public string IconImg = "";
    [Column("bg_image")] public string BgImg = "";

    /// <summary>The price of the level after the given one.</summary>
    public double PriceFrom(int level) => BaseCost + (double)level * LevelUpCost;
}

public sealed class MedalInfoData
{
    [Column("type")] public MedalType Type;
    [Column("ability_type")] public AbilityType AbilityType;
    [Column("formula_type")] public AbilityFormulaType FormulaType;
    [Column("base_cost")] public int BaseCost;
    [Column("level_up_cost")] public int LevelUpCost;
    [Column("max_level")] public int MaxLevel;
    [Column("silver_level")] public int SilverLevel;
    [Column("gold_level")] public int GoldLevel;
    [Column("bronze_icon")] public string BronzeIcon = "";
    [Column("silver_icon")] public string SilverIcon = "";
    [Column("gold_icon")] public string GoldIcon = "";
    [Column("name_alias")] public string NameAlias = "";

    /// <inheritdoc cref="ElixirInfoData.PriceFrom"/>
    public double PriceFrom(int level) => BaseCost + (double)level * LevelUpCost;
}

public struct TrainingTimeData
{
    [Column("level")] public int Level;
    [Column("duration")] public int Duration;
}

/// <summary>The values of an ability by level.</summary>
public abstract class AbilityCurve
{
    public AbilityType AbilityType;
    public List<double> LevelValues = [];
}

public sealed class TrainingAbilityData : AbilityCurve;

public sealed class ArtifactAbilityData : AbilityCurve;

public sealed class ElixirAbilityData : AbilityCurve;

public sealed class MedalAbilityData : AbilityCurve;
