namespace Kestrune;

/// <summary>Refunds for refused requests, and prices and rewards of requests that are answered only after another login.</summary>
public sealed partial class Player
{
    /// <summary>Refunds the price of a refused request. If the server refuses the result of a duel, its entry is given back.</summary>
    public void ReturnPrice(object? request)
    {
        if (request is PurchaseGuildBuffReqPacket { UseGuildPoint: false } blessing)
            UpdateMoney(0, commonData.GetGuildBuffData(blessing.DataId)?.DiamondCost ?? 0);
        else if (request is FinishDuelReqPacket)
            ReturnQuota(ContentQuotaType.DUEL_FREE_ENTRANCE);
    }

    /// <summary>Handles the answer to a request repeated after a login. Applies only its price or reward: the login has brought the rest.</summary>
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
