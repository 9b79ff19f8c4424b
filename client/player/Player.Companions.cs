namespace Kestrune;

/// <summary>Pets, costumes and assistants.</summary>
public sealed partial class Player
{
    public void BuyPet(int petId)
    {
        if (commonData.GetShopData(ShopType.SHOP_PET, petId) is not { } offer || propStorage.GetPet(petId) != null ||
            !commonData.GetPetDatas().Exists(pet => pet.Id == petId))
            return;

        var before = UserProperty.Diamond;
        if (!Pay(offer.PriceType, offer.PriceDataId, offer.PriceValue))
            return;

        if (offer.PriceType == ItemType.GROCERY)
            ClientLogging.Instance.Send($"BP, BYP, val:{-offer.PriceValue}, cur:{GetItemCount(offer.PriceDataId)}, petId:{petId}");
        else if (offer.PriceType == ItemType.DIAMOND)
            DoQuest(AchievementDataId.TUTORIAL_BUY_PET, 1);
        ReportSpending("BYP", before, $", petId:{petId}");
        GiveReward(offer.Reward);
        PetChangedEvent?.Invoke();
        Say("TEXT_PURCHASE_SUCCESS");
    }

    public void LevelUpPet(int petId, int count)
    {
        if (propStorage.GetPet(petId) is not { } row)
            return;

        var pet = commonData.GetPetData(petId);
        var bought = BuyLevels(row.Level, pet.MaxLevel, count, ItemType.GROCERY, pet.CostGroceryId, pet.PriceFrom);
        if (bought == 0)
            return;

        propStorage.UpdatePet(petId, (short)(row.Level + bought));
        PetChangedEvent?.Invoke();
    }

    /// <summary>Equips a pet in place of the current one; 0 only removes the current one.</summary>
    public void ChangePet(int petId)
    {
        if (petId > 0 && propStorage.GetPet(petId) == null)
            return;

        foreach (var pet in propStorage.PetList.Values)
        {
            if (pet.EquipState != 0)
                propStorage.UpdateEquippedPet(pet.DataId, 0);
        }

        if (petId > 0)
            propStorage.UpdateEquippedPet(petId, 1);
        EquippedPetChangedEvent?.Invoke();
    }

    /// <summary>Puts a costume on; 0 stands for the first one, a negative id for none.</summary>
    public void ChangeCostume(CostumeType type, int costumeId)
    {
        if (costumeId == 0)
            costumeId = type == CostumeType.WEAPON ? 1001 : 1;
        if (costumeId > 0 && propStorage.GetCostume(type, costumeId) == null)
            return;

        foreach (var costume in propStorage.CostumeList.GetValueOrDefault(type)?.Values ?? Enumerable.Empty<CostumeProperty>())
        {
            if (costume.EquipState != 0)
                propStorage.UpdateCostume(type, costume.DataId, 0);
        }

        if (costumeId > 0)
            propStorage.UpdateCostume(type, costumeId, 1);
        CostumeChangedEvent?.Invoke();
    }

    public void ChangeAssist(CreatureType type, int dataId, bool changedEvent)
    {
        propStorage.ChangeAssistEquipped(type, dataId);
        if (changedEvent)
            AssistChangedEvent?.Invoke(type);
    }
}
