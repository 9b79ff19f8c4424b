namespace Kestrune;

/// <summary>Games of chance: the server's lottery, and the wheel.</summary>
public sealed partial class Player
{
    /// <summary>A ticket has been asked for, and the server has not answered yet.</summary>
    public bool IsBuyingTicket { get; private set; }

    /// <summary>One number a day into everybody's pot.</summary>
    public void BuyLotteryTicket(int number)
    {
        if (IsBuyingTicket || !UseQuota(ContentQuotaType.LOTTERY, 1))
            return;

        IsBuyingTicket = true;
        SendPacket.User.BuyLotteryTicketsReq(number);
    }

    /// <summary>False, with a toast that says why, where no turn is left.</summary>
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

    // Whether the day's ticket was bought is for the server to say, whatever the last run has seen of it.
    void CountLotteryTicket()
    {
        var hasTicket = propStorage.GetLotteryTicketProperty().LotteryNumbers > 0;
        if (propStorage.GetContentQuota(ContentQuotaType.LOTTERY, SharedQuota) is { } turns)
            propStorage.UpdateContentQuota(ContentQuotaType.LOTTERY, SharedQuota, turns.ChargingTime,
                hasTicket ? 0 : (int)commonData.GetContentQuotaData(ContentQuotaType.LOTTERY, SharedQuota).ChargingValue);
    }

    void TakeTicket(int number)
    {
        IsBuyingTicket = false;
        propStorage.UpdateLotteryNumbers(number);
    }

    // It costs nothing.
    void ReturnTicket()
    {
        if (!IsBuyingTicket)
            return;

        IsBuyingTicket = false;
        ReturnQuota(ContentQuotaType.LOTTERY);
    }
}
