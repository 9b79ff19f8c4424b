namespace Kestrune;

/// <summary>The modes of the battle; exactly one runs at a time.</summary>
public enum BattleContentsType
{
    NONE, HUNTING_NORMAL, HUNTING_BOSS, LEAGUE, LEAGUE_USER, DUNGEON, PROMOTION,
    DUEL, RAID, TOWER, DEFENSIVE_BATTLE, EVENT_DUNGEON, DEVILS_WORLD, DEMENSION_PLUNDER,
}
