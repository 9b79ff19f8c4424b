namespace Kestrune;

/// <summary>What requests have cost or won, where the answer is a refusal or comes in a later run.</summary>
public sealed partial class Player
{
    /// <summary>A refused request costs nothing. Whoever has fought a duel that the server knows nothing of may fight another.</summary>
    public void ReturnPrice(object? request)
    {
        if (request is PurchaseGuildBuffReqPacket { UseGuildPoint: false } blessing)
            UpdateMoney(0, commonData.GetGuildBuffData(blessing.DataId)?.DiamondCost ?? 0);
        else if (request is FinishDuelReqPacket)
            ReturnQuota(ContentQuotaType.DUEL_FREE_ENTRANCE);
    }

    /// <summary>The answer to a request of an earlier run. Only what it costs or brings is still open: the login has told the rest.</summary>
    public void TakeLate(object? answer)
    {
        if (answer is CreateGuildResPacket)
            UpdateMoney(0, -Guild.CreationCost);
        else if (answer is ChangeNickNameSuccessResPacket { UserName: { } name })
            UpdateUserName(name);

        var reward = answer switch
        {
            InstantCouponUseSuccessResPacket coupon => coupon.Reward,
            GetDuelRankingRewardSuccessResPacket duel => duel.Reward,
            GetRaidRankingRewardSuccessResPacket raid => raid.Reward,
            _ => Battle.RewardOf(answer),
        };
        if (reward is { Value: > 0 })
            Grant(reward);
    }

    void ReturnQuota(ContentQuotaType type)
    {
        if (propStorage.GetContentQuota(type, SharedQuota) is { } quota && quota.Value < commonData.GetContentQuotaData(type, SharedQuota).ChargingValue)
            propStorage.UpdateContentQuota(type, SharedQuota, quota.ChargingTime, quota.Value + 1);
    }
}
