using static GameStruct.AbilityType;

namespace Kestrune;

/// <summary>What an account's hero and its guild add in one kind of fight only.</summary>
static class ContentsBonus
{
    const int MostPassives = 7;

    /// <summary>All that counts there together, as a share of the damage.</summary>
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

        // What a hero has learned for dungeons is no use in those of an event.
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
