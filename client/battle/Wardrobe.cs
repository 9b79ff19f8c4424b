namespace Kestrune;

/// <summary>Finds out what a hero wears from its owner's state, and dresses its figure.</summary>
public static class Wardrobe
{
    /// <summary>The skins of the hero's rig, in the order in which they are put on.</summary>
    public static IEnumerable<string> SkinsOf(PropertyStorage storage)
    {
        var tables = DataGame.Instance.CommonData;
        var (head, hair) = ("headA1", "hairA_a1");
        if (storage.GetHero(CreatureType.KNIGHT, 1) is { } hero)
        {
            head = tables.GetAppearanceHeadList().ElementAtOrDefault(hero.AppearanceHead) ?? head;
            hair = tables.GetAppearanceHairList().ElementAtOrDefault(hero.AppearanceHair) ?? hair;
        }

        yield return $"HAIR/{hair}";
        yield return $"HEAD/{head}";
        var (suit, toy) = (CostumeOf(CostumeType.COSTUME), CostumeOf(CostumeType.WEAPON));
        yield return $"BODY/{suit?.IconImg ?? IconOf(EquipmentType.ARMOR) ?? "base"}";
        if (suit != null)
            yield return $"HAT/{suit.IconImg}";
        // A shield wins over a second weapon.
        if ((IconOf(EquipmentType.SHIELD) ?? IconOf(EquipmentType.SECONDARY_WEAPON)) is { } left)
            yield return $"LEFTHAND/{left}";
        yield return $"RIGHTHAND/{toy?.WeaponSkinName ?? IconOf(EquipmentType.MAIN_WEAPON) ?? "Sword_OneHand_Common1"}";

        string? IconOf(EquipmentType type) => storage.GetEquipped(type, CreatureType.KNIGHT) is { } worn
            ? tables.GetEquipmentData(worn.DataId)?.IconImg : null;

        // The first costume of each type means "no costume": the equipment is shown.
        CostumeData? CostumeOf(CostumeType type) =>
            tables.GetCostumeData(type, storage.GetEquippedCostumeId(type)) is { SkinIndex: > 0 } costume ? costume : null;
    }

    public static void Dress(RigView figure, PropertyStorage storage)
    {
        figure.Undress();
        foreach (var skin in SkinsOf(storage))
            figure.Wear(skin);
        if (storage != Player.Instance.Storage)
            TakeMarkOff(figure);
    }

    /// <summary>Removes the dove and its scarf. Only the player's own hero has them, which makes it easy to find in a crowd.</summary>
    public static void TakeMarkOff(RigView figure)
    {
        foreach (var slot in new[] { "dove", "scarf", "tails" })
            figure.Hang(slot, null);
    }
}
