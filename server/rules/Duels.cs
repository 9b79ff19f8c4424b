using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Duels between players. A player who beats a higher-ranked one swaps ranks with them.</summary>
sealed class Duels(World world)
{
    const int Offered = 5;
    const int Near = 12;

    /// <summary>The longest time between the start of a duel and its result.</summary>
    static readonly TimeSpan Longest = TimeSpan.FromMinutes(5);

    public PACKET_RESULT Search(Player player, SearchDuelTargetReqPacket _)
    {
        var rank = world.Accounts.RankOf(Ranking.Duel, player.Account.UserNo);
        var above = world.Accounts.Ranked(Ranking.Duel, rank - Near, rank - 1).ToArray();
        world.Random.Shuffle(above);
        var offered = above.Take(Offered).OrderBy(static user => user.Rank);
        player.Send(new SearchDuelTargetSuccessResPacket { TargetList = [.. offered.Select(Rankings.Duelist)] });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Begin(Player player, RequestDuelReqPacket request)
    {
        var account = player.Account;
        if (request.TargetUserNo == account.UserNo || world.Accounts.Find(request.TargetUserNo) is not { } target || !Opponents.CanFight(target))
            return PACKET_RESULT.REQUEST_DUEL_FAIL_NO_USER;
        if (!IsAbove(target, account))
            return PACKET_RESULT.REQUEST_DUEL_FAIL_LOWER_RANK;
        if (Entrances(account) is not { Value: > 0 } free)
            return PACKET_RESULT.ERROR;

        free.Value--;
        world.Accounts.Save(account);
        player.Duel = (target.UserNo, world.Now);
        player.Send(new ConnectContentQuotaNotifyPacket { QuotaList = [free] });
        // The client needs this message before the opponent's data.
        player.Send(PROTOCOL.REQUEST_DUEL_RES);
        player.Send(Opponents.Show(target));
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT End(Player player, FinishDuelReqPacket request)
    {
        var account = player.Account;
        var (opponent, began) = player.Duel;
        var hasWon = request.WinnerUserNo == account.UserNo;
        var isThisDuel = hasWon ? request.LoserUserNo == opponent : request.WinnerUserNo == opponent && request.LoserUserNo == account.UserNo;
        if (opponent == 0 || !isThisDuel || world.Now - began > Longest || world.Accounts.Find(opponent) is not { } target)
            return PACKET_RESULT.INVALID_PARAMETER;

        player.Duel = default;
        var hasRisen = hasWon && IsAbove(target, account);
        if (hasRisen)
            world.Accounts.SwapDuelRanks(account.UserNo, target.UserNo);
        foreach (var one in new[] { account, target })
        {
            one.State.UpdateDuelRank(world.Accounts.RankOf(Ranking.Duel, one.UserNo));
            world.Accounts.Save(one);
        }

        if (hasRisen)
        {
            world.PlayerOf(opponent)?.Send(new FinishDuelNotifyPacket
            {
                ChallengerName = account.User.UserName,
                CurrentRank = target.State.RankingProp.Rank,
            });
        }

        player.Send(new FinishDuelSuccessResPacket
        {
            WinnerUserNo = request.WinnerUserNo,
            CurrentRank = account.State.RankingProp.Rank,
            RewardDiamond = hasWon ? Reward(account.User.MaxStageNo) : 0,
        });
        player.Send(new ConnectRankingNotifyPacket { RankingProp = account.State.RankingProp });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT TakeReward(Player player, GetDuelRankingRewardReqPacket _)
    {
        var record = player.Account.State.RankingProp;
        var reward = record.RewardRank > 0 ? world.Data.GetDuelRankingRewards().Find(band => band.Rank >= record.RewardRank)?.Reward : null;
        if (reward == null)
            return PACKET_RESULT.RANKING_REWARD_FAIL_NO_REWARD;
        if (record.GetReward != 0)
            return PACKET_RESULT.RANKING_REWARD_FAIL_ALREADY_GET_REWARD;
        record.GetReward = 1;
        world.Accounts.Save(player.Account);
        player.Send(new GetDuelRankingRewardSuccessResPacket { Reward = reward });
        // A client that has logged in since its request has the record from before it.
        player.Send(new ConnectRankingNotifyPacket { RankingProp = record });
        return PACKET_RESULT.SUCCESS;
    }

    /// <summary>The player's free duel entries, refilled if due: the client may not have sent its refill yet. New accounts lack the row.</summary>
    ContentQuotaProperty Entrances(Account account)
    {
        const ContentQuotaType Type = ContentQuotaType.DUEL_FREE_ENTRANCE;
        var (state, data) = (account.State, world.Data.GetContentQuotaData(Type, 1));
        if (state.GetContentQuota(Type, 1) == null)
            state.AddContentQuota(new() { UserNo = account.UserNo, Type = (byte)Type, SubType = 1 });
        var entrances = state.GetContentQuota(Type, 1)!;
        if (data.IsDue(entrances.ChargingTime, world.Now))
            state.UpdateContentQuota(Type, 1, data.LastRefill(world.Now), (int)data.ChargingValue);
        return entrances;
    }

    bool IsAbove(Account one, Account other) => world.Accounts.RankOf(Ranking.Duel, one.UserNo) < world.Accounts.RankOf(Ranking.Duel, other.UserNo);

    long Reward(int stage) => world.Data.GetLeague(stage) is { } league ? world.Data.GetPVPReward(league.DataId)?.RewardDiamond ?? 0 : 0;
}
