namespace Kestrune;

/// <summary>Handles the server's messages after the login.</summary>
public sealed partial class Player
{
    void TakeMessage(object body)
    {
        switch (body)
        {
            case UserBlockNotifyPakcet block:
                propStorage.SetBlock((byte)block.Type, block.BlockTime);
                if (block.Type is BlockReasonType.BLACKLIST or BlockReasonType.TEMPBAN)
                    Game.Quit();
                break;
            case ChangeNickNameSuccessResPacket { UserName: { } name }:
                UpdateUserName(name);
                break;
            case ChatNotifyPacket { ChatList: { } lines }:
                TakeChat(lines);
                break;
            case InsertMailSuccessRes { MailProp: { } mail }:
                TakeLetter(mail);
                break;
            case ReceiveMailItemSuccessRes { MailPropList: { } mails }:
                GetMailItem(mails);
                break;
            case DeleteMailNotifyPacket { MailProp: { } mail }:
                propStorage.RemoveMail(mail);
                break;
            case SearchDuelTargetSuccessResPacket duel:
                duelTargetList.Clear();
                duelTargetList = duel.TargetList ?? duelTargetList;
                break;
            case GetDuelRankingRewardSuccessResPacket { Reward: { } reward }:
                GetDuelRankingReward(reward);
                break;
            case GetRaidRankingRewardSuccessResPacket { Reward: { } reward } raid:
                GetRaidRankingReward((RaidType)raid.RaidType, reward);
                break;
            case BuyLotteryTicketsResPacket ticket:
                TakeTicket(ticket.LotteryNumbers);
                break;
            case LotteryInfoNotifyPacket lottery:
                (LotteryWinnings, PrevLotteryWinnings, PrevLotteryNumber) =
                    (lottery.LotteryWinnings, lottery.PrevLotteryWinnings, lottery.PrevLotteryNumber);
                PrevLotteryWinnersCount = lottery.PrevWinnerList?.Count ?? 0;
                if (lottery.PrevWinnerList != null)
                    LotteryWinner = string.Join(", ", lottery.PrevWinnerList);
                break;
            case LotteryDrawResultsNotifyPacket draw:
                TakeLotteryDraw(draw);
                break;
        }
    }

    /// <summary>Takes the price and changes the name, after the server has accepted it. Without the diamonds nothing changes.</summary>
    public void UpdateUserName(string userName)
    {
        var cost = (long)commonData.GetRuleServer("CHANGE_NICKNAME_COST");
        var before = UserProperty.Diamond;
        if (before < cost)
        {
            Say("TEXT_NOTIFICATION_NOT_ENOUGH_DIAMOND");
            return;
        }

        UpdateMoney(0, -cost);
        ClientLogging.Instance.Send($"CD, NMC, val:{-cost}, cur:{UserProperty.Diamond}", ClientLoggingType.CD_Consume_Dia_Check,
            -cost, before, UserProperty.Diamond);
        propStorage.UpdateUserName(userName);
        DoQuest(AchievementDataId.TUTORIAL_CHANGE_USER_NAME, 1);
        NicknameChangedEvent?.Invoke();
        Say("TEXT_NOTIFICATION_CHANGE_NICKNAME");
    }

    void OnRefused(PROTOCOL protocol)
    {
        if (protocol == PROTOCOL.BUY_LOTTERY_TICKETS_FAIL)
            ReturnTicket();
        else if (protocol == PROTOCOL.RECEIVE_MAIL_ITEM_FAIL)
            EndMailRequest();
    }

    void TakeLotteryDraw(LotteryDrawResultsNotifyPacket draw)
    {
        var texts = DataText.Instance;
        LotteryWinnings = draw.NextLotteryWinnings;
        propStorage.UpdateLotteryNumbers(0);
        Announce(texts.GetTextValue("TEXT_TODAY_LOTTERY_NUMBERS", draw.LotteryNumbers));
        Announce(draw.WinnerList is { Count: > 0 } winners
            ? texts.GetTextValue("TEXT_LOTTERY_WINNERS", string.Join(", ", winners), draw.WinnerLotteryWinnings)
            : texts.GetText("TEXT_NO_LOTTERY_WINNERS"));
        KeepLast(chatList, MostChatLines - 1);
        TellOfChat();

        void Announce(string content) => chatList.Add(new()
        {
            Name = $"[{texts.GetText("TEXT_ADMIN")}]",
            Content = content,
            ChatTime = DataServer.Instance.GetServerTime(),
            Type = ChatType.CHAT,
            CostumeId = 1,
        });
    }
}
