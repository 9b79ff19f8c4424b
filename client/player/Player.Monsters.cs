namespace Kestrune;

public sealed partial class Player
{
    /// <summary>The smallest monsters leave less than a piece of gold: several of them make one.</summary>
    double brokenGold;

    /// <summary>What a single monster leaves behind.</summary>
    public void GiveMonsterReward(double gold, double exp)
    {
        var dropped = new List<RewardData>();
        var found = brokenGold + gold * Factor(AbilityOpt.GoldRewardUp);
        brokenGold = found - Math.Round(found);
        PayBattle(ItemType.GOLD, found, dropped);
        PayBattle(ItemType.EXP, exp * Factor(AbilityOpt.ExpRewardUp) * Math.Max(1, Rule("EVENT_MONSTER_EXP_UP")), dropped);
        if (EventShopIsOpen)
            DropEventItem();
    }
}
