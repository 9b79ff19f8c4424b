using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>A lottery that draws one number a day. The jackpot grows with every ticket and is kept for the next day if there is no winner.</summary>
sealed class Lottery(World world, Mailbox mailbox)
{
    public const int Stake = 10_000;
    const int Numbers = 20;
    const int TicketAdds = 100;

    public static LotteryInfoNotifyPacket Info(WorldState state) => new()
    {
        LotteryWinnings = state.Jackpot,
        PrevLotteryWinnings = state.LastJackpot,
        PrevLotteryNumber = state.LastNumber,
        PrevWinnerList = state.LastWinners,
    };

    public PACKET_RESULT Buy(Player player, BuyLotteryTicketsReqPacket request)
    {
        var (user, number) = (player.Account.User, request.LotteryNumbers);
        if (number is < 1 or > Numbers || !world.Ledger.TakeTicket(player.Account.UserNo, number, (Language)user.LanguageCode))
            return PACKET_RESULT.INVALID_PARAMETER;
        world.State.Jackpot += TicketAdds;
        world.SaveState();
        player.Send(new BuyLotteryTicketsResPacket { LotteryNumbers = number });
        player.Send(Info(world.State));
        return PACKET_RESULT.SUCCESS;
    }

    public void Draw()
    {
        var state = world.State;
        var number = world.Random.Next(Numbers) + 1;
        var winners = world.Ledger.HoldersOf(number);
        var share = state.Jackpot / Math.Max(1, winners.Count);
        foreach (var (userNo, _, language) in winners)
            mailbox.Give(userNo, world.TextOf("LOTTERY_PRIZE_TITLE", language), new() { ItemType = ItemType.DIAMOND, Value = share });

        (state.LastJackpot, state.LastNumber, state.LastWinners) = (state.Jackpot, number, [.. winners.Select(static winner => winner.Name)]);
        if (winners.Count > 0)
            state.Jackpot = Stake;
        world.Ledger.ClearTickets();
        world.SaveState();
        world.TellAll(new LotteryDrawResultsNotifyPacket
        {
            LotteryNumbers = number,
            WinnerLotteryWinnings = share,
            NextLotteryWinnings = state.Jackpot,
            WinnerList = state.LastWinners,
        });
        world.TellAll(Info(state));
    }
}
