using static GameStruct.PropertySyncType;

namespace Kestrune;

/// <summary>What the hero wears in one place, beside the figure.</summary>
public sealed class GearSlot : StatePanel
{
    Image icon = null!;
    Text level = null!;

    public enum Place { WEAPON, OFF_HAND, ARMOR, COSTUME, TOY, PET }

    public Place Of { get; set; }

    protected override PropertySyncType[] Reads => [EQUIPMENT, COSTUME, PET];

    protected override void Show()
    {
        var (tile, picture, grown) = Of switch
        {
            Place.WEAPON => Gear(EquipmentType.MAIN_WEAPON),
            Place.OFF_HAND => State.GetEquipped(EquipmentType.SHIELD, CreatureType.KNIGHT) != null ? Gear(EquipmentType.SHIELD) : Gear(EquipmentType.SECONDARY_WEAPON),
            Place.ARMOR => Gear(EquipmentType.ARMOR),
            Place.COSTUME => Costume(CostumeType.COSTUME),
            Place.TOY => Costume(CostumeType.WEAPON),
            _ => Pet(),
        };
        (Get<Image>()!.Sprite, icon.Sprite, level.Value) = (tile ?? Game.Pictures.Find("grade_0"), picture, grown);
    }

    static (Sprite? Tile, Sprite? Icon, string Level) Gear(EquipmentType type) =>
        State.GetEquipped(type, CreatureType.KNIGHT) is { } worn && Tables.GetEquipmentData(worn.DataId) is { } data
            ? (DataGame.GetGradeTile(data.Grade), ResourceManager.Instance.GetSpriteFromAtlas("UI_Equipment", data.IconImg), $"+{worn.EnhancementStep}")
            : default;

    static (Sprite? Tile, Sprite? Icon, string Level) Costume(CostumeType type) =>
        Tables.GetCostumeData(type, State.GetEquippedCostumeId(type)) is { SkinIndex: > 0 } worn
            ? (null, ResourceManager.Instance.GetSpriteFromAtlas("UI_Costume", worn.FaceIconImg), "")
            : default;

    static (Sprite? Tile, Sprite? Icon, string Level) Pet() =>
        State.GetPet(State.GetEquippedPetId()) is { } pet
            ? (null, ResourceManager.Instance.GetSpriteFromAtlas("UI_Pet", Tables.GetPetData(pet.DataId).IconImg), $"Lv.{pet.Level}")
            : default;
}
