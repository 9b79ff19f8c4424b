using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>The damage bonuses from hero passives and the guild that count in one mode only.</summary>
static class ContentsBonus
{
    const int MostPassives = 7;

    /// <summary>The sum of the bonuses for a mode, as a fraction of the damage.</summary>
    public static double DamageUp(BattleContentsType type, PropertyStorage storage)
    {
        var wanted = type switch
        {
            BattleContentsType.RAID => RAID_DAMAGE,
            BattleContentsType.DUNGEON or BattleContentsType.EVENT_DUNGEON => DUNGEON_DAMAGE,
            BattleContentsType.TOWER => TOWER_DAMAGE,
            BattleContentsType.PROMOTION => PROMOTION_DAMAGE,
            BattleContentsType.DEFENSIVE_BATTLE => DEFENSIVE_BATTLE_DAMAGE,
            _ => NONE,
        };
        if (wanted == NONE)
            return 0;

        // Hero passives for dungeons don't count in event dungeons.
        var learned = type == BattleContentsType.EVENT_DUNGEON ? 0 : OfPassives(wanted, storage);
        return (learned + Player.Sum(Player.Instance.GuildBonuses(), wanted)) * SkillCalls.Percent;
    }

    static double OfPassives(AbilityType wanted, PropertyStorage storage)
    {
        var (tables, sum) = (DataGame.Instance.CommonData, 0d);
        if (storage.GetEquippedHero(CreatureType.KNIGHT) is not { } hero)
            return 0;

        for (var number = 1; number <= Math.Min((int)hero.TranscendenceLevel, MostPassives); number++)
        {
            if (tables.GetHeroPassiveData(hero.DataId, number) is { WholeClass: false } passive && passive.AbilityType == wanted &&
                storage.GetHeroPassive(hero.DataId, number) is { Level: > 0 } known &&
                tables.GetHeroPassiveAbilityData(false, wanted) is { } curve)
                sum += passive.AbilityValue * curve.PassiveInfo.ValueList.ElementAtOrDefault(known.Level - 1);
        }

        return sum;
    }
}
