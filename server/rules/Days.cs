using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>The daily settlement at midnight: sets the rewards for the day's ranks, resets the day's records and draws the lottery.</summary>
sealed class Days(World world, Lottery lottery, GuildBots guildBots)
{
    public bool IsOver => GameUtil.WasBeforeToday(world.State.Day, world.Now);

    public void End()
    {
        Settle();
        guildBots.Attend();
        // Delete only mails that had expired by the last settlement: otherwise a clock that is briefly wrong would delete purchases.
        world.Mails.RemoveExpired(world.State.Day < world.Now ? world.State.Day : world.Now);
        world.State.Day = world.Now.Date;
        lottery.Draw();
    }

    /// <summary>Sets the players' reward ranks and resets their records. Bots keep their records, so that there are always opponents.</summary>
    void Settle()
    {
        var (duels, raids) = (RanksIn(Ranking.Duel), RanksIn(Ranking.RaidDamage));
        // Rank the guilds first: their sums change when the members' records are reset.
        var guilds = world.Guilds.RankedInRaid().ToDictionary(static rank => rank.Guild.GuildNo, static rank => rank.Rank);
        foreach (var userNo in world.Accounts.Players)
        {
            if (world.Accounts.Find(userNo) is not { State: var state } account)
                continue;

            state.RankingProp.BeginDay();
            state.UpdateDuelRewardRank(duels.GetValueOrDefault(userNo), 0);
            state.UpdateRaidInfo(0, 0);
            state.UpdateGuildRaidRewardRank(guilds.GetValueOrDefault(world.Guilds.GuildOf(userNo)), 0);
            state.UpdateRaidRewardRank(raids.GetValueOrDefault(userNo), 0);
            world.Accounts.Save(account);
            if (world.PlayerOf(userNo) is not { } player)
                continue;

            player.Send(new ConnectRankingNotifyPacket { RankingProp = state.RankingProp });
            player.Send(new ConnectRaidRankingNotifyPacket { RaidRankingProp = state.RaidRankingProp });
        }
    }

    Dictionary<long, int> RanksIn(Ranking by) =>
        world.Accounts.Ranked(by, 1, int.MaxValue).ToDictionary(static user => user.UserNo, static user => user.Rank);
}
