namespace Kestrune;

/// <summary>The VIP level, which purchases raise, and what it gives.</summary>
public sealed partial class Player
{
    const AchievementDataId LastVipReward = AchievementDataId.VIP_REWARD + 29;

    /// <summary>The one VIP product whose goods are not delivered daily.</summary>
    const int PassWithoutDelivery = 111;

    public int GetVipPoint() => getAchievementRepeatCount(LastVipReward);

    public int GetVipLevel() => commonData.GetVipDataByPoint(GetVipPoint())?.DataId ?? 0;

    /// <summary>A benefit of the player's VIP level, as a share of 1; 0 if the level does not have it.</summary>
    public double GetVipBenefits(AbilityType type) =>
        Share(commonData.GetVipDataByPoint(GetVipPoint())?.AbilityList.Find(ability => ability.Type == type).Value ?? 0);

    public static int AchievementOfVip(int vipLevel) => (int)AchievementDataId.VIP_REWARD - 1 + vipLevel;

    /// <summary>Gives the one-time reward for reaching a VIP level.</summary>
    public void GiveVipReward(int vipLevel)
    {
        var id = AchievementOfVip(vipLevel);
        if (propStorage.GetAchievement(id) is not { Finished: Completed })
            return;

        foreach (var reward in commonData.GetVipData(vipLevel)?.RewardList ?? [])
        {
            var (item, value) = (reward.DataId, reward.Value);
            GiveReward(reward.ItemType, item, value);
            if (reward.ItemType == ItemType.DIAMOND)
                ClientLogging.Instance.Send($"AD, VIP, val:{value}, cur:{UserProperty.Diamond}, vipLevel:{vipLevel}");
            else if (reward.ItemType == ItemType.GROCERY)
                ClientLogging.Instance.Send($"AG, VIP, dataId:{item}, val:{value}, cul:{GetItemCount(item)}, vipLevel:{vipLevel}");
        }

        GiveAchievementReward(id, 1);
    }

    /// <summary>Mails the daily goods of every VIP product that the player has.</summary>
    public void giveVipReward()
    {
        foreach (var product in Products(IapType.IAP_VIP))
        {
            if (product.DataId != PassWithoutDelivery && propStorage.GetItem(ItemType.IAP, product.DataId) != null)
                MailProduct(product);
        }
    }

    void AddVipPoints(int points)
    {
        for (var id = AchievementDataId.VIP_REWARD; id <= LastVipReward; id++)
            DoQuest(id, points);
        propStorage.SetAchievementDataChanged();
    }
}
