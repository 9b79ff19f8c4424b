using GameStruct;

namespace Server.Store;

/// <summary>One player's account while it is in memory. The mails and the lottery ticket are kept apart from its state.</summary>
sealed class Account(long userNo, PropertyStorage state)
{
    public long UserNo => userNo;
    public PropertyStorage State { get; set; } = state;
    public UserProperty User => State.UserProp;
}
