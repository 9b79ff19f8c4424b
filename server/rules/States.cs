using GameStruct;
using static GameStruct.PropertySyncType;

namespace Server.Rules;

/// <summary>Stores the players' states. The client applies the rules of the game itself and sends every changed section as a whole.</summary>
sealed class States(World world, GuildHall guilds, PremiumBuffs premium, Announcements announcements)
{
    /// <summary>No account has this many rows, so a message with more is refused.</summary>
    const int MostRows = 20_000;

    /// <summary>
    /// The largest compressed state. Opponents receive most of it in one message, and reading a larger one would delay all players. An account
    /// that owns everything at its highest level takes about 50,000 bytes.
    /// </summary>
    const int MostBytes = 90_000;

    public const int LongestCountry = 3;

    /// <summary>Subtracted from the time of a stored state, because at a login the client replaces only an older copy without asking.</summary>
    static readonly TimeSpan Older = TimeSpan.FromSeconds(1);

    public PACKET_RESULT Synchronise(Player player, PropertySyncReqPacket request)
    {
        var account = player.Account;
        if (request.Storage is not { UserProp: { } user } received || !IsSound(received))
            return PACKET_RESULT.INVALID_PARAMETER;

        var league = world.Data.GetLeague(account.User.MaxStageNo);
        KeepOurs(account.User, user);
        user.MaxStageNo = Math.Clamp(user.MaxStageNo, 1, Math.Max(1, world.Data.MaxStageNo));
        if (player.HasForcedCopy)
            (player.HasForcedCopy, user.ForceSync) = (false, 0);
        premium.Notice(account, received.ItemList);
        announcements.Notice(account, received);
        foreach (var section in Sections(received))
            account.State.SetSection(section, received.GetSection(section));
        if (received.RankingProp is { } record)
            account.State.RankingProp.TakeFightsOf(record);
        if (Rate(account.State))
            player.Send(new ConnectRankingNotifyPacket { RankingProp = account.State.RankingProp });
        if (world.Accounts.Save(account) > MostBytes)
            throw new InvalidDataException("more data than an account can have");
        if (world.Data.GetLeague(user.MaxStageNo) != league)
            guilds.Refresh(account.UserNo);
        return PACKET_RESULT.SUCCESS;
    }

    /// <summary>Sets the rating, on which the value of experience scrolls depends, to the highest stage. Returns true if it has changed.</summary>
    public static bool Rate(PropertyStorage state)
    {
        if (state.RankingProp.Rating == state.UserProp.MaxStageNo)
            return false;

        state.UpdateRating(state.UserProp.MaxStageNo);
        return true;
    }

    // Log messages of the client are accepted, but neither stored nor answered.
    public static PACKET_RESULT Log(Player player, ClientLogReqPacket _) => PACKET_RESULT.SUCCESS;
    public static PACKET_RESULT Log(Player player, AchievementAllReqPacket _) => PACKET_RESULT.SUCCESS;

    static bool IsSound(PropertyStorage received)
    {
        var user = received.UserProp;
        if (user.LastUpdated - DateTime.MinValue < Older || !double.IsFinite(user.BattlePower) || !double.IsFinite(user.Gold))
            return false;
        var rows = Sections(received).SelectMany(section => Snapshots.RowsOf(received.GetSection(section))).Take(MostRows + 1).ToList();
        return rows.Count <= MostRows && !rows.Contains(null);
    }

    /// <summary>The received sections that replace the stored ones. The ranking is left out: the client may only change its fight counts.</summary>
    static IEnumerable<PropertySyncType> Sections(PropertyStorage received)
    {
        for (var section = USER; section < PROPERTY_SYNC_END; section++)
        {
            if (section != RANKING && received.GetSection(section) != null)
                yield return section;
        }
    }

    static void KeepOurs(UserProperty ours, UserProperty user)
    {
        (user.UserNo, user.UserId, user.UserName, user.GuildNo) = (ours.UserNo, ours.UserId, ours.UserName, ours.GuildNo);
        (user.ServerLevel, user.ServerNo, user.MarketType) = (ours.ServerLevel, ours.ServerNo, ours.MarketType);
        (user.Created, user.LastLogin, user.LastLogout, user.PlayTime) = (ours.Created, ours.LastLogin, ours.LastLogout, ours.PlayTime);
        (user.BlockReason, user.BlockTime) = (ours.BlockReason, ours.BlockTime);
        (user.ForceSync, user.Deletion, user.LanguageCode) = (ours.ForceSync, ours.Deletion, ours.LanguageCode);
        user.CountryCode = user.CountryCode is { Length: <= LongestCountry } country ? country : ours.CountryCode;
        user.LastUpdated -= Older;
    }
}
