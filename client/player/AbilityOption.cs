namespace Kestrune;

/// <summary>The player's reward multipliers, 1 for no bonus. Only <see cref="DungeonRewardUp"/> is a share that is added to them.</summary>
public struct AbilityOption
{
    public double GoldRewardUp, ExpRewardUp, ItemRewardUp, EquipmentRewardUp;
    public double DungeonRewardUp;
    public double Dungeon1RewardUp, Dungeon2RewardUp, Dungeon3RewardUp, Dungeon4RewardUp, Dungeon5RewardUp;
    public double RaidChallengeRewardUp, TowerRewardUp, DefensiveBattleRewardUp;
}
