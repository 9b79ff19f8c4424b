namespace Kestrune;

/// <summary>Removes expired purchases, buffs, mails and bans every ten seconds.</summary>
public sealed partial class Player
{
    static readonly IapType[] ExpiringPackages =
        [IapType.IAP_GROWING_PACKAGE, IapType.IAP_DAILY_FREE_PACKAGE, IapType.IAP_EVENT_DAILY_FREE_PACKAGE, IapType.IAP_EVENT_PACKAGE,
            IapType.IAP_LIMITED_PACKAGE];

    /// <summary>The first pass runs while the game starts, when there is no screen yet.</summary>
    IEnumerator<Wait> checkExpiredItem()
    {
        while (true)
        {
            RemoveExpired(DataServer.Instance.GetServerTime());
            yield return Wait.Seconds(10);
        }
    }

    public void RemoveExpired(DateTime now)
    {
        foreach (var product in Products(IapType.IAP_VIP))
        {
            if (RemoveIfExpired(ItemType.IAP, product.DataId, now))
                VipExpiredEvent?.Invoke();
        }

        if (RemoveIfExpired(ItemType.IAP, AdRemoval, now))
            AdsExpiredEvent?.Invoke();
        foreach (var product in Products(IapType.IAP_LEAGUE_PACKAGE))
        {
            if (RemoveIfExpired(ItemType.LEAGUE_PACKAGE, product.DataId, now))
                LeaguePackageExpiredEvent?.Invoke();
        }

        foreach (var product in ExpiringPackages.SelectMany(Products))
        {
            if (RemoveIfExpired(ItemType.IAP, product.DataId, now, comesBack: true))
                PackageExpiredEvent?.Invoke();
        }

        EndAdBuffs(now);
        RemoveOldMails(now);
        if (UserProperty.BlockReason == (byte)BlockReasonType.CHATBAN && UserProperty.BlockTime <= now)
            propStorage.SetBlock((byte)BlockReasonType.NONE, now);
        PremiumBuffOn &= PremiumBuffExpiredTime >= now;
        checkContentQuotaExpiredTime();
        checkAchievementResetTime();
        Guild.Instance.CheckGuildBuffExpired(now);
        if (AdsRemoved())
            DoQuest(AchievementDataId.DAILY_SHOW_ADS, 1);
    }

    /// <param name="comesBack">Whether the item can be obtained again. One dated days ahead by a wrong system clock is then removed at once.</param>
    bool RemoveIfExpired(ItemType type, int id, DateTime now, bool comesBack = false) =>
        propStorage.GetItem(type, id) is { } item && (item.Expired <= now || (comesBack && GameUtil.IsFromFuture(item.Created, now))) &&
        propStorage.RemoveItem(type, id);

    void EndAdBuffs(DateTime now)
    {
        if (AdsRemoved())
            return;

        for (var id = 1; id <= activatedAdBuffs.Length; id++)
        {
            var (was, active) = (activatedAdBuffs[id - 1], propStorage.GetItem(ItemType.ADS_BUFF, id)?.Expired > now);
            activatedAdBuffs[id - 1] = active;
            if (was && !active)
                AdsBuffChangedEvent?.Invoke();
        }
    }

    void RemoveOldMails(DateTime now)
    {
        var old = propStorage.GetAllMail().FindAll(mail => mail.ExpiredTime < now);
        if (old.Count == 0)
            return;

        old.ForEach(propStorage.RemoveMail);
        MailChangedEvent?.Invoke();
    }
}
