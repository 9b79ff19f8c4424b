namespace GameStruct;

public sealed class SkillData
{
    [Column("creature_type")] public CreatureType CreatureType;
    [Column("group_id")] public int GroupId;
    [Column("data_id")] public int Id;
    [Column("creature_start_id")] public int CreatureStartId;
    [Column("creature_end_id")] public int CreatureEndId;
    [Column("prefab_name")] public string PrefabName = "";
    [Column("prefab_inversion")] public bool PrefabInversion;
    [Column("hit_prefab_name")] public string HitPrefabName = "";
    [Column("hit_skill_id")] public int HitSkillId;
    [Column("icon_img")] public string IconImg = "";
    [Column("sound_alias")] public string SoundAlias = "";
    [Column("grade")] public ItemGrade Grade;
    [Column("target")] public SkillTarget Target;
    [Column("target_attach")] public bool TargetAttach;
    [Column("action_type")] public SkillActionType ActionType;
    [Column("reset_animation")] public bool ResetAnimation;
    [Column("move_type")] public SkillMoveType MoveType;
    [Column("move_dist")] public float MoveDistance;
    [Column("pos")] public SkillPos Pos;
    [Series(2, "effect_type_{0}")] public List<SkillEffectType> EffectList = [];
    [Column("collision_check")] public bool CollisionCheck;
    [Column("target_range")] public float TargetRange;
    [Column("skill_range")] public float SkillRange;
    [Column("concurrent")] public SkillConcurrentType ConcurrentType;
    [Column("spawn_count")] public int SpawnCount;
    [Column("spawn_offset_x")] public float SpawnOffsetX;
    [Column("spawn_offset_y")] public float SpawnOffsetY;
    [Column("spawn_interval_x")] public float SpawnIntervalX;
    [Column("spawn_interval_y")] public float SpawnIntervalY;
    [Column("end_offset_x")] public float EndOffsetX;
    [Column("end_offset_y")] public float EndOffsetY;
    [Column("end_interval_x")] public float EndIntervalX;
    [Column("end_interval_y")] public float EndIntervalY;
    [Column("target_count")] public int TargetCount;
    [Column("hit_time")] public float HitTime;
    [Column("duration")] public float Duration;
    [Column("exec_count")] public int ExecCount;
    [Column("prop")] public int Prob;
    [Column("cooltime")] public float Cooltime;
    [Column("knockback_prob")] public int KnockbackProb;
    [Column("knockback_distance")] public float KnockbackDistance;
    [Series(2, "base_value_{0}")] public List<double> BaseValues = [];
    [Series(2, "level_up_value_{0}")] public List<double> LevelUpValues = [];
    [Column("base_cost")] public int BaseCost;
    [Column("level_up_cost")] public int LevelUpCost;
    [Column("name_alias")] public string NameAlias = "";
    [Column("desc_alias")] public string DescAlias = "";
}

public sealed class SkillTranscendenceData
{
    [Column("skill_id")] public int SkillId;
    [Column("level")] public int TranscendenceLevel;
    [Column("required_skill_count")] public int RequiredSkillCount;
    [Column("max_enhancement_level")] public int MaxEnhancementLevel;
}

public sealed class SkillIntegrationLevelData
{
    [Column("id")] public int Id;
    [Column("level_sum")] public int LevelSum;
    [Column("cooltime_reduction")] public double CooltimeReduction;
}
