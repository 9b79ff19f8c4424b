namespace Kestrune;

/// <summary>The kind of a floating battle number.</summary>
public enum DamageType { NONE, DAMAGE, CRITICAL_DAMAGE, HURT, SKILL, HEAL }
