namespace Kestrune;

public sealed partial class Player
{
    /// <summary>What a single monster leaves behind.</summary>
    public void GiveMonsterReward(double gold, double exp)
    {
        var dropped = new List<RewardData>();
        PayBattle(ItemType.GOLD, gold * Factor(AbilityOpt.GoldRewardUp), dropped);
        PayBattle(ItemType.EXP, exp * Factor(AbilityOpt.ExpRewardUp) * Math.Max(1, Rule("EVENT_MONSTER_EXP_UP")), dropped);
        if (EventShopIsOpen)
            DropEventItem();
    }
}
