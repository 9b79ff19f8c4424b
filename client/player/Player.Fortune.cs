namespace Kestrune;

/// <summary>Games of chance: the server's lottery and the roulette.</summary>
public sealed partial class Player
{
    /// <summary>True while a ticket request awaits the server's answer.</summary>
    public bool IsBuyingTicket { get; private set; }

    /// <summary>Requests the player's one lottery ticket of the day.</summary>
    public void BuyLotteryTicket(int number)
    {
        if (IsBuyingTicket || !UseQuota(ContentQuotaType.LOTTERY, 1))
            return;

        IsBuyingTicket = true;
        SendPacket.User.BuyLotteryTicketsReq(number);
    }

    /// <summary>Takes one of the day's turns. Returns false and shows a toast if none is left.</summary>
    public bool UseRoulette()
    {
        if (UseQuota(ContentQuotaType.DAILY_ROULETTE, 1, static left => $"UQ, RLC, cur:{left}"))
            return true;

        Say("TEXT_NOTIFICATION_NOT_ENOUGH_CONTENTQUOTA");
        return false;
    }

    public void GiveRouletteReward(RewardData reward)
    {
        GiveReward(reward);
        ShowItemAcquisitionNotification(reward, Popup.UsualSeconds);
        if (reward.ItemType == ItemType.DIAMOND)
            ClientLogging.Instance.Send($"AD, RL, val:{reward.Value}, cur:{UserProperty.Diamond}");
    }

    // Sets the ticket quota from the server's data, since the local one may be out of date.
    void CountLotteryTicket()
    {
        var hasTicket = propStorage.GetLotteryTicketProperty().LotteryNumbers > 0;
        if (propStorage.GetContentQuota(ContentQuotaType.LOTTERY, SharedQuota) is { } turns)
        {
            propStorage.UpdateContentQuota(ContentQuotaType.LOTTERY, SharedQuota, turns.ChargingTime,
                hasTicket ? 0 : (int)commonData.GetContentQuotaData(ContentQuotaType.LOTTERY, SharedQuota).ChargingValue);
        }
    }

    void TakeTicket(int number)
    {
        IsBuyingTicket = false;
        propStorage.UpdateLotteryNumbers(number);
    }

    // Restores the quota after a refused request. Tickets are free, so there is no price to refund.
    void ReturnTicket()
    {
        if (!IsBuyingTicket)
            return;

        IsBuyingTicket = false;
        ReturnQuota(ContentQuotaType.LOTTERY);
    }
}
