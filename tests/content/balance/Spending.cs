using GameStruct;
using Kestrune;
using static GameStruct.AbilityType;

namespace Tests.Content.Balance;

/// <summary>A sensible way to use what has been earned.</summary>
sealed class Spending(bool drawsAndTrains, int seed)
{
    static readonly StatType[] Points = [StatType.STR, StatType.HP, StatType.STR, StatType.HP, StatType.CRI, StatType.LUCK];

    readonly Random chance = new(seed);

    static Player Player => Player.Instance;
    static CommonData Data => DataGame.Instance.CommonData;

    /// <summary>Whether there was anything to do.</summary>
    public bool Spend()
    {
        var did = SpendPoints();
        did |= SpendGold();
        Wear();
        if (drawsAndTrains)
            chance.Next();
        return did;
    }

    static bool SpendPoints()
    {
        var left = Player.Storage.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint;
        for (var i = 0; i < left; i++)
            Player.UpgradeStat(Points[Points.Sum(static stat => Player.GetStatLevel(stat)) % Points.Length], 1);
        return left > 0;
    }

    static bool SpendGold()
    {
        var bought = false;
        while (true)
        {
            var ability = Level(DAMAGE) > Level(HP) ? HP : DAMAGE;
            if (Level(CRITICAL_PROB) < Data.GetLevelAbilityMaxLevel(CreatureType.KNIGHT, CRITICAL_PROB) && Price(CRITICAL_PROB) < Price(ability))
                ability = CRITICAL_PROB;
            if (Price(ability) > Player.UserProperty.Gold)
                return bought;

            Player.UpgradeAbility(ability, 1);
            bought = true;
        }
    }

    static int Level(AbilityType type) => Player.Storage.GetHeroAbility((byte)CreatureType.KNIGHT, (byte)type)?.AbilityValue ?? 0;
    static double Price(AbilityType type) => Data.GetLevelAbilityCost(type, Level(type));

    /// <summary>The best of each kind that is owned.</summary>
    static void Wear()
    {
        for (var type = EquipmentType.MAIN_WEAPON; type <= EquipmentType.ARMOR; type++)
        {
            var best = Data.GetEquipmentData(type, CreatureType.KNIGHT)!.Where(static piece => piece.OneHand)
                .LastOrDefault(piece => Player.Storage.GetEquipment(type, CreatureType.KNIGHT, piece.Id) != null);
            if (best != null && Player.Storage.GetEquipped(type, CreatureType.KNIGHT)?.DataId != best.Id && type != EquipmentType.SECONDARY_WEAPON)
                Player.ChangeEquipment(type, CreatureType.KNIGHT, (int)best.Grade, true);
        }
    }
}
