namespace Kestrune;

/// <summary>
/// How much more than the tables say the player earns. All are factors, 1 for no bonus, but for <see cref="DungeonRewardUp"/>, which is
/// a share added on top.
/// </summary>
public struct AbilityOption
{
    public double GoldRewardUp, ExpRewardUp, ItemRewardUp, EquipmentRewardUp;
    public double DungeonRewardUp;
    public double Dungeon1RewardUp, Dungeon2RewardUp, Dungeon3RewardUp, Dungeon4RewardUp, Dungeon5RewardUp;
    public double RaidChallengeRewardUp, TowerRewardUp, DefensiveBattleRewardUp;
}
