using GameStruct;

namespace Server.Store;

/// <summary>A player's account in memory. Its mails and its lottery ticket are stored separately.</summary>
sealed class Account(long userNo, PropertyStorage state)
{
    public long UserNo => userNo;
    public PropertyStorage State { get; set; } = state;
    public UserProperty User => State.UserProp;
}
