using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>At midnight the ranks of the day earn their rewards, a new day's records begin and the lottery is drawn.</summary>
sealed class Days(World world, Lottery lottery, GuildBots guildBots)
{
    public bool IsOver => GameUtil.WasBeforeToday(world.State.Day, world.Now);

    public void End()
    {
        Settle(Ranking.Duel, static (account, rank) =>
        {
            account.State.RankingProp.BeginDay();
            account.State.UpdateDuelRewardRank(rank, 0);
        }, static account => new ConnectRankingNotifyPacket { RankingProp = account.State.RankingProp });
        // The guilds' sums end with their members' records.
        var guilds = world.Guilds.RankedInRaid().ToDictionary(static rank => rank.Guild.GuildNo, static rank => rank.Rank);
        Settle(Ranking.RaidDamage, (account, rank) =>
        {
            account.State.UpdateRaidInfo(0, 0);
            account.State.UpdateGuildRaidRewardRank(guilds.GetValueOrDefault(world.Guilds.GuildOf(account.UserNo)), 0);
            account.State.UpdateRaidRewardRank(rank, 0);
        }, static account => new ConnectRaidRankingNotifyPacket { RaidRankingProp = account.State.RaidRankingProp });
        guildBots.Attend();
        // Only what was over when the last day ended: a clock that is far ahead for a minute would throw away what was bought.
        world.Mails.RemoveExpired(world.State.Day < world.Now ? world.State.Day : world.Now);
        world.State.Day = world.Now.Date;
        lottery.Draw();
    }

    /// <summary>The bots keep their records, so that there is always somebody to beat.</summary>
    void Settle<T>(Ranking by, Action<Account, int> settle, Func<Account, T> tell) where T : struct
    {
        var ranks = world.Accounts.Ranked(by, 1, int.MaxValue).ToDictionary(static user => user.UserNo, static user => user.Rank);
        foreach (var userNo in world.Accounts.Players)
        {
            if (world.Accounts.Find(userNo) is not { } account)
                continue;

            settle(account, ranks.GetValueOrDefault(userNo));
            world.Accounts.Save(account);
            world.PlayerOf(userNo)?.Send(tell(account));
        }
    }
}
