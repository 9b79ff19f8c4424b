using static Kestrune.Buttons;

namespace Kestrune;

/// <summary>Buys a lottery ticket with a number, and shows the result of the last draw.</summary>
public sealed class LotteryTicketPopup : StatePopup
{
    NumberBall[] itemList = [];
    Text lotteryWinnings = null!;
    Text prevLotteryNumbers = null!;
    Text prevLotteryWinnings = null!;
    Text prevLotteryWinners = null!;
    Text quotaInfo = null!;
    Button btnConfirm = null!;
    Node lotteryDrawDesc = null!;
    int firstNumber;
    int ticket;

    protected override PropertySyncType[] Reads => [PropertySyncType.CONTENT_QUOTA];

    static bool HasTicket => State.GetLotteryTicketProperty() is { LotteryNumbers: > 0 };

    protected override void Created()
    {
        base.Created();
        ProcessPacket.RecvSuccessPacketEvent += processPacket;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        ProcessPacket.RecvSuccessPacketEvent -= processPacket;
    }

    protected override void Built()
    {
        On(btnConfirm, confirmNumber);
        for (var i = 0; i < itemList.Length; i++)
        {
            var index = i;
            itemList[i].Bind(index + 1, () => selectNumber1(index));
        }
    }

    protected override void updateItemList() => quotaInfo.Value = $"{new Quota(ContentQuotaType.LOTTERY)}";

    protected override void ShowTimes()
    {
        updateNumber();
        updatePrevInfo();
    }

    protected override void Leave()
    {
        firstNumber = ticket = 0;
        base.Leave();
    }

    // A draw that takes place while the window is open uses up the ticket.
    void updateNumber()
    {
        var held = State.GetLotteryTicketProperty().LotteryNumbers;
        if (ticket != held)
            firstNumber = ticket = held;
        for (var i = 0; i < itemList.Length; i++)
            itemList[i].Selected = i + 1 == firstNumber;
        (btnConfirm.Node.ActiveSelf, lotteryDrawDesc.ActiveSelf) = (!HasTicket, HasTicket);
        btnConfirm.Interactable = !Player.Instance.IsBuyingTicket;
        lotteryWinnings.Value = Player.Instance.LotteryWinnings.ToMoneyString();
    }

    void updatePrevInfo()
    {
        var player = Player.Instance;
        prevLotteryNumbers.Value = $"{player.PrevLotteryNumber}";
        prevLotteryWinnings.Value = player.PrevLotteryWinnings.ToMoneyString();
        prevLotteryWinners.Value = player is { PrevLotteryWinnings: > 0, PrevLotteryWinnersCount: > 0 }
            ? DataText.Instance.GetTextValue(
                "TEXT_LOTTERY_WINNERS", player.LotteryWinner, player.PrevLotteryWinnings / player.PrevLotteryWinnersCount)
            : DataText.Instance.GetText("TEXT_LOTTERY_TICKET_PREV_NO_WINNERS");
    }

    void selectNumber1(int index)
    {
        if (HasTicket)
        {
            Player.Say("TEXT_ALREADY_BUY_LOTTERY_TICKETS");
            return;
        }

        firstNumber = index + 1;
        Redraw();
        SoundManager.Instance.PlaySFX("SOUND_SFX_BUTTON");
    }

    void confirmNumber()
    {
        if (firstNumber < 1)
            Player.Say("TEXT_PLEASE_SELECT_LOTTERY_NUMBERS");
        else
            Player.Instance.BuyLotteryTicket(firstNumber);
    }

    void processPacket(PROTOCOL protocol, Ostrel.CPacket msg)
    {
        if (protocol != PROTOCOL.BUY_LOTTERY_TICKETS_RES)
            return;

        Redraw();
        Player.Say("TEXT_BUY_LOTTERY_TICKECT_COMPLETED");
    }
}

public sealed class NumberBall : Component
{
    Text number = null!;
    Node selected = null!;

    public bool Selected { set => selected.ActiveSelf = value; }

    public void Bind(int value, Action choose)
    {
        number.Value = $"{value}";
        Get<Button>()!.Clicked += choose;
    }
}
