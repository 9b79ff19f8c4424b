using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>Some purchases of one player make everybody stronger for a while.</summary>
sealed class PremiumBuffs(World world)
{
    /// <param name="items">What the player now holds; null where that has not changed.</param>
    public void Notice(Account account, Dictionary<ItemType, Dictionary<int, ItemProperty>>? items)
    {
        if (items?.GetValueOrDefault(ItemType.IAP) is not { } purchases)
            return;
        foreach (var item in purchases.Values)
        {
            if (world.Data.GetPremiumBuffData(item.ItemId) is { } buff && item.Count > (account.State.GetItem(ItemType.IAP, item.ItemId)?.Count ?? 0))
                Start(buff, account.User.UserName);
        }
    }

    public void Start(PremiumBuffData buff, string buyer)
    {
        var state = world.State;
        var from = state.PremiumBuffExpired > world.Now ? state.PremiumBuffExpired : world.Now;
        state.PremiumBuffExpired = from.AddMinutes(buff.Duration);
        world.SaveState();
        world.TellAll(new PremiumBuffNotifyPacket { PremiumBuffId = buff.IapDataId, UserName = buyer, PremiumBuffExpiredTime = state.PremiumBuffExpired });
    }
}
