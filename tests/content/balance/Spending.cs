using Engine;
using GameStruct;
using Kestrune;
using static GameStruct.AbilityType;

namespace Tests.Content.Balance;

/// <summary>Spends what a simulated player has earned.</summary>
public sealed class Spending(Habit habit, Head head, Books books)
{
    static readonly StatType[] Points = [StatType.STR, StatType.HP, StatType.STR, StatType.HP, StatType.CRI, StatType.LUCK];

    /// <summary>Each tier opens when the previous one has reached its highest level.</summary>
    static readonly AbilityType[] Criticals = [CRITICAL_PROB, .. Enumerable.Range(0, 9).Select(static tier => CRITICAL_DAMAGE_2 + tier)];

    readonly Workshop workshop = new(head, books);
    readonly Buyer gold = new(head, books, static () => Player.UserProperty.Gold, Levels);
    Treasury? treasury;

    static Player Player => Player.Instance;
    static CommonData Data => DataGame.Instance.CommonData;

    /// <summary>The number of levels bought with gold.</summary>
    public static int LevelsBought => Level(DAMAGE) + Level(HP) + Level(CRITICAL_PROB);

    public static int Draws =>
        Enumerable.Range((int)AchievementDataId.DRAW_REWARD_WEAPON, 4).Sum(static id => Player.Storage.GetAchievement(id)?.RepeatCount ?? 0);

    /// <summary>Returns whether stat points or gold were spent.</summary>
    public bool Spend()
    {
        var did = SpendPoints();
        did |= gold.Spend();
        Wear();
        if (habit.Interest == Interest.Nothing)
            return did;

        (treasury ??= new(head, books, workshop)).Use();
        workshop.Use();
        return did;
    }

    public bool SpendPoints()
    {
        var left = Player.Storage.GetHeroStatus(CreatureType.KNIGHT)!.StatPoint;
        for (var i = 0; i < left; i++)
        {
            var turn = head == Head.Random ? Game.Random.Next(Points.Length) : Points.Distinct().Sum(static stat => Player.GetStatLevel(stat));
            Player.UpgradeStat(Points[turn % (head == Head.FirstRows ? 2 : Points.Length)], 1);
        }

        return left > 0;
    }

    internal static IEnumerable<Offer> Levels()
    {
        var critical = Criticals.FirstOrDefault(static tier => Level(tier) < Data.GetLevelAbilityMaxLevel(CreatureType.KNIGHT, tier), DAMAGE);
        return new[] { DAMAGE, HP, critical }.Select(
            static (ability, row) => new Offer("levels", row, Price(ability), () => Player.UpgradeAbility(ability, 1)));
    }

    static int Level(AbilityType type) => Player.Storage.GetHeroAbility((byte)CreatureType.KNIGHT, (byte)type)?.AbilityValue ?? 0;
    static double Price(AbilityType type) => Player.GetAbilityPrice(type, Level(type));

    /// <summary>Merges copies into better equipment, and then equips the best one-handed weapon, shield and armour.</summary>
    public static void Wear()
    {
        foreach (var type in new[] { EquipmentType.MAIN_WEAPON, EquipmentType.SHIELD, EquipmentType.ARMOR })
        {
            for (var grade = 0; Exists(type, grade); grade++)
                Player.SyntheticEquipment(type, CreatureType.KNIGHT, grade, oneHand: true);
            var best = Data.GetEquipmentData(type, CreatureType.KNIGHT)!.Where(static piece => piece.OneHand).MaxBy(Worth)!;
            if (Worth(best) > 0 && Player.Storage.GetEquipped(type, CreatureType.KNIGHT)?.DataId != best.Id)
                Player.ChangeEquipment(type, CreatureType.KNIGHT, (int)best.Grade, oneHand: true);
            Player.enhancementEquipment(type, CreatureType.KNIGHT, best.Id);
        }

        static bool Exists(EquipmentType type, int grade)
        {
            var id = Player.GetEquipmentIdForHeroType(CreatureType.KNIGHT, grade, type, oneHand: true);
            return Data.GetEquipmentData(type, CreatureType.KNIGHT, id) != null;
        }

        static double Worth(EquipmentData piece) => Player.Storage.GetEquipment(piece.EquipmentType, CreatureType.KNIGHT, piece.Id) switch
        {
            null => 0,
            { EnhancementStep: 0 } => piece.EquipValue,
            var own => Data.GetEquipmentUpgradeAbility(piece.UpgradeId)!.EquipValueList[own.EnhancementStep - 1],
        };
    }
}
