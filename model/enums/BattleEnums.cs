namespace GameStruct;

/// <summary><c>KNIGHT</c> is the only kind that counts as a hero.</summary>
public enum CreatureType { NONE, KNIGHT, MONSTER, FIELD_BOSS, RAID_BOSS, CreatureType_End }

/// <summary>The stats that are raised with stat points, in three blocks of four.</summary>
public enum StatType { STR, HP, CRI, LUCK, STR2, HP2, CRI2, LUCK2, STR3, HP3, CRI3, LUCK3 }

/// <summary>How a bonus combines with others of its kind.</summary>
public enum AbilityFormulaType { NONE, SUM, MULTIPLY, AMPLIFIER, AMPLIFIER_2, AMPLIFIER_3, AMPLIFIER_4, AMPLIFIER_5 }

public enum EquipmentType { MAIN_WEAPON = 1, SHIELD, SECONDARY_WEAPON, ARMOR, EquipmentType_End }

public enum AttackRange { NONE, MELEE, RANGE, AttackRange_End }

public enum SkillTarget { ME, ALLY, ENEMY, WORLD, RANDOM, RANDOM_ENEMY }

public enum SkillPos { TOP, CENTER, BOTTOM }

public enum SkillMoveType { NONE, FORWARD, MULTIPLE_DIRECTIONS, RIGHT_AND_LEFT, TARGET_POINT }

/// <summary>Whether other ready skills may follow in the same step.</summary>
public enum SkillConcurrentType { SINGLE, MULTIPLE }

public enum SkillActionType { INSTANT, DOT, BUFF, DEBUFF, THROW, SUPER_ACCELERATION }

/// <summary>Buffs stand between the two buff markers, debuffs between the two debuff markers.</summary>
public enum SkillEffectType
{
    NONE, NORMAL_ATTACK, DAMAGE, BUFF_TYPE_START, DAMAGE_UP, ATTACK_SPEED_UP, MOVE_SPEED_UP, DEFENSE_UP, VAMPIRE,
    SKILL_DAMAGE_UP, SKILL_PROB_UP, BUFF_TYPE_END, DEBUFF_TYPE_START, DAMAGE_DOWN, ATTACK_SPEED_DOWN,
    CRITICAL_PROB_DOWN, DEFENSE_DOWN, MAGIC_HINDRANCE, MOVE_STOP, MOVE_SPEED_DOWN, STUN, DEBUFF_TYPE_END,
    ATTACH_TARGET_EFFECT, FIXED_DAMAGE, SKILL_COOLTIME_REDUCTION, INSTANT_DEATH, BLACKHOLE, ALTER_EGO, BLOOD_CURSE,
    HEAL, BUFF_REMOVAL, DEBUFF_REMOVAL, SHIELD, REFLECTION, IMMUNE
}

public enum BattleResult { DRAW, WIN, LOSE }

/// <summary>The levels a formula applies to; the names are also column names, in lower case.</summary>
public enum LevelRange { NONE, LEVEL_RANEGE_1, LEVEL_RANEGE_2, LEVEL_RANEGE_3, LevelRange_End }
