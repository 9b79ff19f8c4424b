using static PROTOCOL;

namespace GameStruct;

[Serializable, Message(BUY_LOTTERY_TICKETS_REQ)]
public struct BuyLotteryTicketsReqPacket { public int LotteryNumbers; }

[Serializable, Message(BUY_LOTTERY_TICKETS_RES)]
public struct BuyLotteryTicketsResPacket { public int LotteryNumbers; }

[Serializable, Message(BUY_LOTTERY_TICKETS_FAIL)]
public struct BuyLotteryTicketsFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(LOTTERY_DRAW_RESULTS_NOTIFY)]
public struct LotteryDrawResultsNotifyPacket
{
    public int LotteryNumbers, WinnerLotteryWinnings, NextLotteryWinnings;
    public List<string> WinnerList;
}

[Serializable, Message(LOTTERY_INFO_NOTIFY)]
public struct LotteryInfoNotifyPacket
{
    public int LotteryWinnings, PrevLotteryWinnings, PrevLotteryNumber;
    public List<string> PrevWinnerList;
}
