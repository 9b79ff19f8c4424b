using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>The list of all pets. Every owned pet gives a bonus, and the equipped one a second one.</summary>
public sealed class UIGrowthPet : StatePanel
{
    RowList list = null!;

    protected override PropertySyncType[] Reads { get; } = [PropertySyncType.PET, PropertySyncType.ITEM, PropertySyncType.USER];

    public static void Purchase(int petId) => Player.Instance.BuyPet(petId);
    public static void LevelUp(int petId, int count) => Player.Instance.LevelUpPet(petId, count);
    public static void Equip(int petId) => Player.Instance.ChangePet(petId);
    public static void UnEquip() => Player.Instance.ChangePet(0);

    protected override void updateItemList() => list.Show<PetRow, PetData>(Tables.GetPetDatas(), static (row, pet) => row.Show(pet));
}

/// <summary>A pet with its bonuses while it is equipped and while it is owned, and the buttons to buy, equip and raise it.</summary>
public sealed class PetRow : Component
{
    const int LastTile = 6;

    Node worn = null!;
    Image nest = null!;
    Image petImg = null!;
    Text title = null!;
    Text level = null!;
    Text equipValue = null!;
    Text holdingValue = null!;
    PriceButton purchaseBtn = null!;
    PriceButton levelUpBtn = null!;
    Button equipBtn = null!;
    Button unequipBtn = null!;
    PetData pet = null!;

    protected override void Built()
    {
        On(purchaseBtn.Button, () => UIGrowthPet.Purchase(pet.Id), "SOUND_SFX_EQUIP");
        On(equipBtn, () => UIGrowthPet.Equip(pet.Id), "SOUND_SFX_EQUIP");
        On(unequipBtn, UIGrowthPet.UnEquip, "SOUND_SFX_EQUIP");
        levelUpBtn.Get<UIButton>()!.SetAction(count => UIGrowthPet.LevelUp(pet.Id, count));
    }

    public void Show(PetData pet)
    {
        this.pet = pet;
        var own = Player.Instance.Storage.GetPet(pet.Id);
        var steps = (own?.Level ?? 1) - 1;
        petImg.Sprite = ResourceManager.Instance.GetSpriteFromAtlas("UI_Pet", pet.IconImg);
        nest.Sprite = Game.Pictures.Find($"grade_{Math.Clamp((pet.Id + 3) / 2, 2, LastTile)}");
        title.Value = DataText.Instance.GetText(pet.NameAlias);
        level.Value = $"Lv.{own?.Level ?? 0}";
        equipValue.Value = AbilityLine.Of(pet.EquipAbilityInfo, steps * pet.EquipLevelUpValue, "+ ");
        holdingValue.Value = AbilityLine.Of(pet.HoldingAbilityInfo, steps * pet.HoldingLevelUpValue, "+ ");
        (purchaseBtn.Node.ActiveSelf, levelUpBtn.Node.ActiveSelf) = (own == null, own != null);
        equipBtn.Node.ActiveSelf = unequipBtn.Node.ActiveSelf = own != null;
        (equipBtn.Interactable, unequipBtn.Interactable) = (own is { EquipState: 0 }, own is { EquipState: not 0 });
        worn.ActiveSelf = unequipBtn.Interactable;
        if (own != null)
        {
            levelUpBtn.ShowNext(ItemType.GROCERY, pet.CostGroceryId, own.Level < pet.MaxLevel ? pet.PriceFrom(own.Level) : null);
            // Also enabled without enough stones: pressing it then shows a message.
            levelUpBtn.Button.Interactable = own.Level < pet.MaxLevel;
        }
        else if (DataGame.Instance.CommonData.GetShopData(ShopType.SHOP_PET, pet.Id) is { } offer)
            purchaseBtn.ShowPrice(offer.PriceType, offer.PriceDataId, offer.PriceValue);
    }
}
