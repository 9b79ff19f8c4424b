using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>The daily settlement at midnight: sets the rewards for the day's ranks, resets the day's records and draws the lottery.</summary>
sealed class Days(World world, Lottery lottery, GuildBots guildBots)
{
    public bool IsOver => GameUtil.WasBeforeToday(world.State.Day, world.Now);

    /// <summary>Sets a player's reward ranks and resets the records if a day has ended since the last call.</summary>
    public static void Begin(World world, Account account)
    {
        if (world.Accounts.TakeDayEnd(account.UserNo) is not var (duel, raid, guild))
            return;

        var state = account.State;
        state.RankingProp.BeginDay();
        state.UpdateDuelRewardRank(duel, 0);
        state.UpdateRaidInfo(0, 0);
        state.UpdateGuildRaidRewardRank(guild, 0);
        state.UpdateRaidRewardRank(raid, 0);
        world.Accounts.Save(account);
    }

    public void End()
    {
        Settle();
        guildBots.Attend();
        // Delete only mails that had expired by the last settlement: otherwise a clock that is briefly wrong would delete purchases.
        world.Mails.RemoveExpired(world.State.Day < world.Now ? world.State.Day : world.Now);
        world.State.Day = world.Now.Date;
        lottery.Draw();
    }

    /// <summary>
    /// Ranks everybody and begins the new day of all players who are logged in; that of the others begins at their next login. Bots keep their
    /// records, so that there are always opponents.
    /// </summary>
    void Settle()
    {
        world.Accounts.EndDay();
        foreach (var player in world.Players)
        {
            Begin(world, player.Account);
            player.Send(new ConnectRankingNotifyPacket { RankingProp = player.Account.State.RankingProp });
            player.Send(new ConnectRaidRankingNotifyPacket { RaidRankingProp = player.Account.State.RaidRankingProp });
        }
    }
}
