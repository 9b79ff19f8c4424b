namespace Kestrune;

/// <summary>Currencies, items and rewards: whatever the player gains or spends passes here.</summary>
public sealed partial class Player
{
    const double ShortFrom = 100_000_000, CommasFrom = 100_000;

    /// <summary>Rounds down, but tolerates floating-point errors: 100 * 1.16 is 116, not 115.</summary>
    public static double Whole(double amount) => Math.Floor(amount + 0.000001);

    /// <summary>Adds gold and diamonds, or subtracts negative amounts. Gold is rounded to whole numbers.</summary>
    public void UpdateMoney(double gold, long diamond)
    {
        propStorage.UpdateMoney(Math.Round(gold, MidpointRounding.ToEven), diamond);
        if (gold > 0)
        {
            MoneyAcquiredEvent?.Invoke(ItemType.GOLD, 0);
            playInfo.TotalGold += gold;
        }

        if (diamond >= 1)
            MoneyAcquiredEvent?.Invoke(ItemType.DIAMOND, 0);
    }

    /// <summary>Gives a reward. Returns false for an item type that can't be given.</summary>
    public bool GiveReward(RewardData reward)
    {
        switch (reward.ItemType)
        {
            case ItemType.GOLD:
                UpdateMoney(reward.Value, 0);
                return true;
            case ItemType.DIAMOND:
                UpdateMoney(0, (long)Whole(reward.Value));
                return true;
            case ItemType.EXP:
                if ((long)reward.Value > 0)
                    UpdateHeroExp(CreatureType.KNIGHT, MainHero, (long)reward.Value);
                return true;
            case ItemType.GROCERY:
                if (commonData.GetGroceryData(reward.DataId) is { } grocery)
                    UpdateItem(grocery.ItemType, grocery.Id, (int)Whole(reward.Value), 0);
                return true;
            case ItemType.EQUIPMENT:
                if (commonData.GetEquipmentData(reward.DataId) is { Id: not 0 } equipment)
                    AddEquipment(equipment, (int)reward.Value, eventTrigger: true);
                return true;
            case ItemType.COSTUME:
                if (commonData.GetCostumeData(reward.DataId) is { } costume)
                    propStorage.AddCostume(new() { UserNo = UserNo, Type = (byte)costume.Type, DataId = (short)costume.Id });
                return true;
            case ItemType.PET:
                if (commonData.GetPetDatas().Exists(pet => pet.Id == reward.DataId))
                    propStorage.AddPet(new() { UserNo = UserNo, DataId = reward.DataId, Level = 1 });
                return true;
            case ItemType.VIP:
                AddVipPoints((int)reward.Value);
                return true;
            default:
                return false;
        }
    }

    public void GiveReward(ItemType itemType, int dataId, double value)
    {
        var reward = new RewardData { ItemType = itemType, DataId = dataId, Value = value };
        GiveReward(reward);
        ShowItemAcquisitionNotification(reward, Popup.UsualSeconds);
    }

    public static void ShowItemAcquisitionNotification(RewardData reward, float duration) =>
        ShowItemAcquisitionNotification(reward.ItemType, reward.DataId, reward.Value, duration);

    public static void ShowItemAcquisitionNotification(ItemType type, int dataId, double count, float duration)
    {
        var name = DataGame.Instance.GetItemName(type, dataId);
        Popup.Notification(
            DataText.Instance.GetTextValue("TEXT_GETTING_ITEM_VALUE", name, AcquiredText(Whole(count))), duration, showEffect: true);
    }

    /// <summary>Formats an amount: large numbers get separators, very large ones are shortened.</summary>
    public static string AcquiredText(double count) =>
        count >= ShortFrom ? count.ToDamageString() : count >= CommasFrom ? count.ToMoneyString() : $"{count}";

    public long GetItemCount(int itemId) => propStorage.GetItem(ItemType.GROCERY, itemId)?.Count ?? 0;

    /// <summary>Adds to an item's count, or subtracts from it. A new item expires after <paramref name="durationMin"/> minutes.</summary>
    public void UpdateItem(ItemType itemType, int itemId, long itemValue, int durationMin)
    {
        bool changed;
        if (propStorage.GetItem(itemType, itemId) != null)
        {
            changed = propStorage.UpdateItem(itemType, itemId, itemValue, replace: false);
        }
        else if (itemValue < 0)
        {
            return;
        }
        else
        {
            var now = DataServer.Instance.GetServerTime();
            changed = propStorage.AddItem(new()
            {
                UserNo = UserNo,
                ItemType = itemType,
                ItemId = itemId,
                Count = itemValue,
                Created = now,
                Expired = now.AddMinutes(durationMin),
            });
        }

        if (itemType == ItemType.DIAMOND && changed)
            MoneyAcquiredEvent?.Invoke(ItemType.DIAMOND, itemId);
    }

    /// <summary>Adds to the reward of the same kind, if there is one.</summary>
    static RewardData Merge(List<RewardData> rewards, ItemType type, int dataId, double value)
    {
        var reward = rewards.Find(reward => reward.ItemType == type && reward.DataId == dataId);
        if (reward == null)
            rewards.Add(reward = new() { ItemType = type, DataId = dataId });
        reward.Value += value;
        return reward;
    }

    /// <summary>Gives several rewards at once. A single one is shown as a toast, several as a list.</summary>
    void GiveTogether(List<RewardData> rewards, Func<RewardData, string>? reportGrocery = null)
    {
        foreach (var reward in rewards)
        {
            GiveReward(reward);
            if (reward.ItemType == ItemType.GROCERY && reportGrocery != null)
                ClientLogging.Instance.Send(reportGrocery(reward));
        }

        if (rewards is not [{ ItemType: not ItemType.TREASURE_PLATE } first, ..])
            return;
        if (rewards.Count == 1)
            ShowItemAcquisitionNotification(first, Popup.UsualSeconds);
        else
            ItemAcquisitionEvent?.Invoke(rewards);
    }

    void AddEquipment(EquipmentData equipment, int count, bool eventTrigger)
    {
        UpdateEquipmentCount(equipment.EquipmentType, equipment.CreatureType, equipment.Id, count, eventTrigger);
        if (AutoEnhancement)
            enhancementEquipment(equipment.EquipmentType, equipment.CreatureType, equipment.Id);
    }
}
