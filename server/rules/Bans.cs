using GameStruct;

namespace Server.Rules;

/// <summary>Who may not play, or not talk, and until when.</summary>
sealed class Bans(World world)
{
    /// <summary>Why a login is refused; null when it is not.</summary>
    public static PACKET_RESULT? Refusal(UserProperty user, DateTime now) => (BlockReasonType)user.BlockReason switch
    {
        BlockReasonType.BLACKLIST => PACKET_RESULT.CONNECT_BANNED,
        BlockReasonType.TEMPBAN when user.BlockTime > now => PACKET_RESULT.CONNECT_BANNED_TEMP,
        _ => null,
    };

    /// <summary>For whoever may play, and is not silent for longer already.</summary>
    public void Silence(long userNo, TimeSpan length)
    {
        if (world.Accounts.Find(userNo) is { User: var user } && Refusal(user, world.Now) == null &&
            ((BlockReasonType)user.BlockReason != BlockReasonType.CHATBAN || user.BlockTime < world.Now + length))
            Set(userNo, BlockReasonType.CHATBAN, length);
    }

    /// <summary>Ends the game of a player who is here, unless only the chat is closed.</summary>
    public void Set(long userNo, BlockReasonType reason, TimeSpan length)
    {
        if (world.Accounts.Find(userNo) is not { } account)
            return;
        (account.User.BlockReason, account.User.BlockTime) = ((byte)reason, world.Now + length);
        world.Accounts.Save(account);
        world.PlayerOf(userNo)?.Send(new UserBlockNotifyPakcet { Type = reason, BlockTime = account.User.BlockTime });
    }
}
