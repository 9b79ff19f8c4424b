using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>At midnight the ranks of the day earn their rewards, a new day's records begin and the lottery is drawn.</summary>
sealed class Days(World world, Lottery lottery, GuildBots guildBots)
{
    public bool IsOver => GameUtil.WasBeforeToday(world.State.Day, world.Now);

    public void End()
    {
        Settle();
        guildBots.Attend();
        // Only what was over when the last day ended: a clock that is far ahead for a minute would throw away what was bought.
        world.Mails.RemoveExpired(world.State.Day < world.Now ? world.State.Day : world.Now);
        world.State.Day = world.Now.Date;
        lottery.Draw();
    }

    /// <summary>The bots keep their records, so that there is always somebody to beat.</summary>
    void Settle()
    {
        var (duels, raids) = (RanksIn(Ranking.Duel), RanksIn(Ranking.RaidDamage));
        // The guilds' sums end with their members' records.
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
