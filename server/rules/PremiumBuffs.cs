using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Buffs for all players, which start when a player buys certain products.</summary>
sealed class PremiumBuffs(World world)
{
    /// <summary>The shortest time between two messages about buffs, as each opens a window in every player's game.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromMinutes(1);

    (int Buff, string Buyer)? news;
    DateTime told;

    /// <param name="items">The player's items after the change; null if they have not changed.</param>
    public void Notice(Account account, Dictionary<ItemType, Dictionary<int, ItemProperty>>? items)
    {
        if (items?.GetValueOrDefault(ItemType.IAP) is not { } purchases)
            return;
        foreach (var buff in world.Data.GetPremiumBuffDatas())
        {
            if (purchases.GetValueOrDefault(buff.IapDataId)?.Count > (account.State.GetItem(ItemType.IAP, buff.IapDataId)?.Count ?? 0))
                Start(buff, account.User.UserName);
        }
    }

    public void Start(PremiumBuffData buff, string buyer)
    {
        var state = world.State;
        var from = state.PremiumBuffExpired > world.Now ? state.PremiumBuffExpired : world.Now;
        state.PremiumBuffExpired = from.AddMinutes(buff.Duration);
        world.SaveState();
        news = (buff.IapDataId, buyer);
        Tell();
    }

    /// <summary>Tells all players about a new buff. Within a minute of the last message it waits, and a later buff replaces it.</summary>
    public void Tell()
    {
        if (news is not var (buff, buyer) || (world.Now - told).Duration() < Pause)
            return;

        (news, told) = (null, world.Now);
        world.TellAll(new PremiumBuffNotifyPacket
        {
            PremiumBuffId = buff,
            UserName = buyer,
            PremiumBuffExpiredTime = world.State.PremiumBuffExpired,
        });
    }
}
