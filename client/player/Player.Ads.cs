namespace Kestrune;

/// <summary>What watching an advertisement gives: a buff for a while, or goods.</summary>
public sealed partial class Player
{
    /// <summary>Starts the buff, or restarts it with its full duration.</summary>
    public void ApplyAdBuff(int dataId)
    {
        var buff = commonData.GetAdBuffData(dataId);
        if (!UseQuota(buff.ContentQuotaType, dataId, left => $"UQ, ADB, cur:{left}, id:{dataId}"))
            return;

        if (propStorage.GetItem(ItemType.ADS_BUFF, dataId) != null)
            propStorage.UpdateItemExpiredTime(ItemType.ADS_BUFF, dataId, DataServer.Instance.GetServerTime().AddMinutes(buff.Duration));
        else
            UpdateItem(ItemType.ADS_BUFF, dataId, 1, buff.Duration);
        activatedAdBuffs[dataId - 1] = true;
        AdsBuffChangedEvent?.Invoke();
        DoQuest(AchievementDataId.DAILY_SHOW_ADS, 1);
        DoQuest(AchievementDataId.TUTORIAL_ADS_BUFF_ITEM, 1);
    }

    /// <param name="subType">The gift's place among the products of its type, counted from 1.</param>
    public void GetAdsReward(IapType iapType, ContentQuotaType quotaType, int subType)
    {
        if (commonData.GetIapDataByIndex(DataGame.GetMarketType(), iapType, subType - 1) is not { } product ||
            !UseQuota(quotaType, subType, left => $"UQ, ADI, cur:{left}, sub:{subType}"))
            return;

        foreach (var reward in commonData.GetPackageData(product.DataId)?.RewardList ?? [])
        {
            if (reward is { ItemType: ItemType.NONE } or { Value: < 1 })
                break;

            GiveReward(reward.ItemType, reward.DataId, reward.Value);
            if (reward.ItemType == ItemType.DIAMOND)
            {
                ClientLogging.Instance.Send($"AD, AD, val:{(long)reward.Value}, cur:{UserProperty.Diamond}",
                    ClientLoggingType.AD_Get_Ads_Reward, product.DataId, (long)reward.Value);
            }
            else if (reward.ItemType == ItemType.GROCERY)
            {
                ClientLogging.Instance.Send($"AG, AD, dataId:{reward.DataId}, val:{reward.Value}, cul:{GetItemCount(reward.DataId)}");
            }
            else
            {
                ClientLogging.Instance.Send($"GetAdsReward, type:{reward.ItemType}, dataId:{reward.DataId}, val:{reward.Value}");
            }
        }

        AdsRewardChangedEvent?.Invoke();
        DoQuest(AchievementDataId.DAILY_SHOW_ADS, 1);
    }
}
