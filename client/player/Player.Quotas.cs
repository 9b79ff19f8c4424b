using static GameStruct.ContentQuotaType;

namespace Kestrune;

/// <summary>Quotas of things that can be done a few times a day, and their daily refill, each at its own hour.</summary>
public sealed partial class Player
{
    public void initContentQuota()
    {
        var now = DataServer.Instance.GetServerTime();
        foreach (var data in QuotaRows())
        {
            if (propStorage.GetContentQuota(data.Type, data.SubType) == null)
            {
                propStorage.AddContentQuota(new()
                {
                    UserNo = UserNo,
                    Type = (byte)data.Type,
                    SubType = (byte)data.SubType,
                    ChargingTime = now,
                    Value = (int)data.ChargingValue,
                });
            }
        }

        checkContentQuotaExpiredTime();
    }

    public void checkContentQuotaExpiredTime()
    {
        var now = DataServer.Instance.GetServerTime();
        foreach (var data in QuotaRows())
        {
            if (propStorage.GetContentQuota(data.Type, data.SubType) is not { } quota || !data.IsDue(quota.ChargingTime, now))
                continue;

            propStorage.UpdateContentQuota(data.Type, data.SubType, data.LastRefill(now), (int)data.ChargingValue);
            OnRefilled(data.Type, data.SubType, now);
        }
    }

    /// <summary>Stores a quota sent by the server: at the login, and when it has counted a duel.</summary>
    bool ReceiveQuota(ContentQuotaProperty quota)
    {
        var type = (ContentQuotaType)quota.Type;
        if (propStorage.GetContentQuota(type, quota.SubType) == null)
            return propStorage.AddContentQuota(quota);

        propStorage.UpdateContentQuota(type, quota.SubType, quota.ChargingTime, quota.Value);
        return true;
    }

    /// <summary>Takes uses from a quota and logs it. Returns false and takes nothing if too few are left.</summary>
    bool UseQuota(ContentQuotaType type, int subType, Func<int, string>? report = null, int count = 1)
    {
        if (propStorage.GetContentQuota(type, subType) is not { } quota || quota.Value < count)
            return false;

        propStorage.UpdateContentQuota(type, subType, quota.ChargingTime, quota.Value - count);
        if (report != null)
            ClientLogging.Instance.Send(report(quota.Value), ClientLoggingType.UQ_Content_Quota, (long)type, subType, quota.Value);
        return true;
    }

    IEnumerable<ContentQuotaData> QuotaRows()
    {
        for (var type = DAILY_ATTENDANCE; type < ContentQuotaType_End; type++)
        {
            foreach (var data in commonData.GetContentQuotaDatas(type) ?? [])
                yield return data;
        }
    }

    void OnRefilled(ContentQuotaType type, int subType, DateTime now)
    {
        switch (type)
        {
            case DAILY_ATTENDANCE:
                giveVipReward();
                if (DataGame.Instance.ClientStoredData.ReservedBoolValues[ClientStoredData.GreetingSeen])
                    AttendanceAvailableEvent?.Invoke();
                break;
            case ADS_BUFF:
                AdsBuffChangedEvent?.Invoke();
                break;
            case ADS_ITEM:
                AdsRewardChangedEvent?.Invoke();
                break;
            case ADS_EVENT_ITEM:
                AdsRewardChangedEvent?.Invoke();
                break;
            case DAILY_GIFT:
                MailDailyGift(subType, now);
                break;
            case DAILY_ROULETTE:
                RouletteChangedEvent?.Invoke();
                break;
            case RAID_FREE_ENTRANCE:
                RaidQuotaChangedEvent?.Invoke();
                break;
            case FOLLOWER_RECRUITMENT or FOLLOWER_QUEST:
                FollowerQuestChangedEvent?.Invoke();
                break;
            case MONSTER_RACE:
                MonsterRaceChangedEvent?.Invoke();
                break;
        }
    }

    /// <summary>The first gift is sent between 12:00 and 21:00 and expires at 3:00, the second between 21:00 and 12:00 and expires at noon.</summary>
    void MailDailyGift(int subType, DateTime now)
    {
        if (now.Hour is >= 12 and <= 20 != (subType == 1))
            return;

        var amount = (long)commonData.GetRuleServer("DAILY_GIFT_DIAMOND_VALUE");
        var benefit = GetVipBenefits(AbilityType.ATTENDANCE_REWARD_UP);
        var end = subType == 1 ? now.Date.AddHours(27) : now.Date.AddHours(now.Hour < 12 ? 12 : 36);
        InsertMail(DataText.Instance.GetText("TEXT_DAILY_GIFT_TITLE"), ItemType.DIAMOND, 0, Whole((1 + benefit) * amount), end);
    }
}
