using GameStruct;

namespace Server.Rules;

/// <summary>Bans from the game and from the chat.</summary>
sealed class Bans(World world)
{
    /// <summary>The reason for which a login is refused, or null.</summary>
    public static PACKET_RESULT? Refusal(UserProperty user, DateTime now) => (BlockReasonType)user.BlockReason switch
    {
        BlockReasonType.BLACKLIST => PACKET_RESULT.CONNECT_BANNED,
        BlockReasonType.TEMPBAN when user.BlockTime > now => PACKET_RESULT.CONNECT_BANNED_TEMP,
        _ => null,
    };

    /// <summary>Bans a player from the chat, unless the player is banned from the game or from the chat for longer.</summary>
    public void Silence(long userNo, TimeSpan length)
    {
        if (world.Accounts.Find(userNo) is { User: var user } && Refusal(user, world.Now) == null &&
            ((BlockReasonType)user.BlockReason != BlockReasonType.CHATBAN || user.BlockTime < world.Now + length))
            Set(userNo, BlockReasonType.CHATBAN, length);
    }

    /// <summary>Bans a player. The client of a connected player quits, unless it is only a chat ban.</summary>
    public void Set(long userNo, BlockReasonType reason, TimeSpan length)
    {
        if (world.Accounts.Find(userNo) is not { } account)
            return;
        (account.User.BlockReason, account.User.BlockTime) = ((byte)reason, world.Now + length);
        world.Accounts.Save(account);
        world.PlayerOf(userNo)?.Send(new UserBlockNotifyPakcet { Type = reason, BlockTime = account.User.BlockTime });
    }
}
