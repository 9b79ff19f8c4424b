namespace GameStruct;

public struct BattleContentsData
{
    [Column("data_id")] public int Id;
    [Column("contents_type")] public ContentsType ContentsType;
    [Column("difficulty")] public ContentsDifficulty Difficulty;
    [Column("gold")] public double Gold;
    [Column("exp")] public long Exp;
    [Column("random_box")] public int RandomBoxId;
    [Column("boss_name")] public string BossNameAlias;
    [Column("boss_no")] public int BossNo;
    [Column("boss_sum")] public int BossSum;
    [Column("boss_rank")] public int BossRank;
    [Column("hp_boss_no_exponent")] public double HpBossNoExponent;
    [Column("damage_boss_no_exponent")] public double DamageBossNoExponent;
    [Column("gold_boss_no_exponent")] public double GoldBossNoExponent;
    public BattleParameter BattleParam;
}
