using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>The steps of a login, from the version check to the player's data, and the deletion of an account.</summary>
sealed class Logins(World world, Names names, GuildHall guilds, Chats chats)
{
    /// <summary>The money of a new account. It is enough to choose a name, which the chat requires.</summary>
    public const int StartDiamonds = 1000, StartGold = 1000;

    public PACKET_RESULT CheckVersion(Player player, VersionReqPacket request)
    {
        if (world.InMaintenance)
            return PACKET_RESULT.SERVER_MAINTENANCE;
        if (request.PacketVer != VersionReqPacket.Current)
            return PACKET_RESULT.VERSION_CHANGED;
        player.RememberedId = request.UserId;
        player.Send(new VersionSuccessResPacket { CommonDataVersions = world.Tables.Versions });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Download(Player player, DownloadDataReqPacket request)
    {
        if (!world.Tables.Versions.Exists(table => table.Type == request.Type && table.Version > 0))
            return PACKET_RESULT.INVALID_PARAMETER;
        player.Send(new DownloadDataSuccessResPacket { Type = request.Type, Data = world.Tables.Pack(request.Type) });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Create(Player player, CreateUserReqPacket request)
    {
        if (player.IsLoggedIn)
            return PACKET_RESULT.INVALID_PARAMETER;
        var name = string.IsNullOrEmpty(request.Name) ? null : PlainText.Of(request.Name);
        // Only an account that can't be read any more gives up its name.
        var lostId = world.Accounts.FindById(player.RememberedId ?? "") == null ? player.RememberedId : null;
        if (name != null && names.Check(name, lostId) is not PACKET_RESULT.SUCCESS and var reason)
            return reason;

        var state = Newcomer.Make(name ?? GameLogic.Unnamed, world.Now);
        state.UserProp.MarketType = (byte)request.MarketType;
        state.UserProp.LanguageCode = LanguageCode(request.Language);
        state.UserProp.CountryCode = request.CountryCode is { Length: <= States.LongestCountry } country ? country : "";
        state.UserProp.Gold = StartGold;
        state.UserProp.Diamond = StartDiamonds;
        var (_, id) = world.Accounts.Create(state, oldId: player.RememberedId);
        player.Send(new CreateUserSuccessResPacket { Result = PACKET_RESULT.SUCCESS, Guid = id, ServerLevel = 1, ServerNo = 1 });
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Connect(Player player, ConnectReqPacket request)
    {
        if (player.IsLoggedIn)
            return PACKET_RESULT.CONNECT_DUPLICATED;
        if (string.IsNullOrEmpty(request.Guid) || world.Accounts.FindById(request.Guid) is not { } account)
            return PACKET_RESULT.CONNECT_INVALID_GUID;
        var earlier = world.PlayerOf(account.UserNo);
        if (earlier is { IsSilent: false })
            return PACKET_RESULT.CONNECT_DUPLICATED;
        if (Bans.Refusal(account.User, world.Now) is { } ban)
            return ban;

        // The system can take hours to report a broken connection. Until then, its player could not come back.
        if (earlier != null)
        {
            Leave(earlier);
            earlier.IsDismissed = true;
        }

        account.User.LanguageCode = LanguageCode(request.Language);
        player.Account = account;
        world.Players.Add(player);
        world.Accounts.Hold(account);
        Welcome(player, account);
        return PACKET_RESULT.SUCCESS;
    }

    public PACKET_RESULT Delete(Player player, DeleteUserReqPacket _)
    {
        var account = player.Account;
        Leave(player);
        guilds.Forget(account.UserNo);
        world.Guilds.Forget(account.UserNo);
        world.Complaints.Forget(account.UserNo);
        world.Talk.Forget(account.UserNo);
        world.Accounts.Delete(account);
        world.Mails.RemoveAll(account.UserNo);
        world.Ledger.Forget(account.UserNo);
        world.Answers.Forget(account.UserNo);
        player.Send(PROTOCOL.DELETE_USER_RES);
        return PACKET_RESULT.SUCCESS;
    }

    public void Leave(Player player)
    {
        if (!world.Players.Remove(player))
            return;
        var user = player.Account.User;
        user.LastLogout = world.Now;
        user.PlayTime += (long)(user.LastLogout - user.LastLogin).TotalSeconds;
        world.Accounts.Save(player.Account);
        world.Accounts.Release(player.Account);
        player.LogOut();
    }

    /// <summary>Sends the player's data. What the client needs to start the game comes before <see cref="ConnectSuccessResPacket"/>.</summary>
    void Welcome(Player player, Account account)
    {
        var (user, state) = (account.User, account.State);
        user.LastLogin = world.Now;
        player.HasForcedCopy = user.ForceSync != 0;
        guilds.MendSeat(account.UserNo);
        user.GuildNo = world.Guilds.GuildOf(account.UserNo);
        if (user.BlockTime <= world.Now)
            user.BlockReason = (byte)BlockReasonType.NONE;
        Days.Begin(world, account);
        state.RankingProp.Rank = world.Accounts.RankOf(Ranking.Duel, account.UserNo);
        States.Rate(state);
        state.LotteryTicketProp.LotteryNumbers = world.Ledger.TicketOf(account.UserNo);
        foreach (var snapshot in Snapshots.Of(state))
            player.Send(snapshot);
        player.Send(new ConnectMailNotifyPacket { MailList = world.Mails.Of(account.UserNo, world.Now) });
        player.Send(new UserBlockNotifyPakcet { Type = (BlockReasonType)user.BlockReason, BlockTime = user.BlockTime });
        player.Send(new ConnectSuccessResPacket
        {
            ServerTime = world.Now,
            ServerProp = new()
            {
                ServerLevel = 1,
                ServerNo = 1,
                ActiveUserCount = world.Players.Count,
                Created = world.State.Created,
                PremiumBuffExpiredTime = world.State.PremiumBuffExpired,
            },
            ServerMergerProp = new(),
        });
        player.Send(Lottery.Info(world.State));
        guilds.Welcome(player);
        chats.Welcome(player);
    }

    static byte LanguageCode(Language language) => (byte)(language is > Language.NONE and < Language.Language_End ? language : Language.ENGLISH);
}
