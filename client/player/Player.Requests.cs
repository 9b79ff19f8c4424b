namespace Kestrune;

/// <summary>Refunds for refused requests, and prices and rewards in answers that no screen waits for any more.</summary>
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

    /// <summary>
    /// Handles an answer that no screen waits for any more: to a request repeated after a login, or about a fight that has given way to another one.
    /// Applies only its price or reward: the server sends the rest in other messages.
    /// </summary>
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

    /// <summary>Gives back an entry that was taken for a fight that doesn't take place or doesn't count.</summary>
    public void ReturnQuota(ContentQuotaType type)
    {
        if (propStorage.GetContentQuota(type, SharedQuota) is not { } quota ||
            quota.Value >= commonData.GetContentQuotaData(type, SharedQuota).ChargingValue)
            return;

        propStorage.UpdateContentQuota(type, SharedQuota, quota.ChargingTime, quota.Value + 1);
        // The server takes the next entry from its own copy, and the answer replaces this one.
        BinaryLog.Instance.SaveBefore(propStorage.SendAll);
    }
}
