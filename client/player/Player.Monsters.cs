namespace Kestrune;

/// <summary>The rewards for monsters and bosses defeated while hunting.</summary>
public sealed partial class Player
{
    public void GiveMonsterReward(in BattleContentsData stage)
    {
        PayBattle(ItemType.EXP, stage.Exp * Factor(AbilityOpt.ExpRewardUp) * Math.Max(1, Rule("EVENT_MONSTER_EXP_UP")), []);
        PayBattle(ItemType.GOLD, stage.Gold * Factor(AbilityOpt.GoldRewardUp), []);
        if (EventShopIsOpen)
            CountEventKill();
        DropEventItem();
    }

    /// <summary>Gives the reward of a stage's boss, and opens the next stage.</summary>
    public void GiveBossReward(in BattleContentsData stage)
    {
        PayBattle(ItemType.EXP, stage.Exp * Factor(AbilityOpt.ExpRewardUp), []);
        PayBattle(ItemType.GOLD, stage.Gold * Factor(AbilityOpt.GoldRewardUp), []);
        UpdateStage();
        CountStage();
    }
}
