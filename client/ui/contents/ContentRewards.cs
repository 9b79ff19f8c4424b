namespace Kestrune;

/// <summary>The new rank, and the prize for it.</summary>
public sealed class DuelWinningReward : Component
{
    public void SetData(int prevRank, int curRank, long rewardDiamond) => Get<RewardWindow>()!.Show(
        $"{Rank(prevRank)} -> {Rank(curRank)}",
        new() { ItemType = ItemType.DIAMOND, Value = rewardDiamond }, DataText.Instance.GetTextValue("TEXT_DIAMOND_COUNT", rewardDiamond),
        // The rank may have changed again before the player confirms.
        () => Player.Instance.GetDuelWinningReward(rewardDiamond, Player.Instance.Storage.RankingProp.Rank));

    static string Rank(int rank) => DataText.Instance.GetTextValue("TEXT_RANK", rank);
}

public sealed class RaidReward : Component
{
    public void SetData(double damage, long rewardDiamond) => Get<RewardWindow>()!.Show(
        damage.ToDamageString(),
        new() { ItemType = ItemType.DIAMOND, Value = rewardDiamond }, rewardDiamond.ToMoneyString(),
        () => Player.Instance.GetRaidReward(rewardDiamond, damage));
}

/// <summary>The result of a tower or defence battle.</summary>
public sealed class TowerReward : Component
{
    public void SetData(long killCount, RewardData reward)
    {
        Action<RewardData> give = Battle.Instance.BattleContentsType == BattleContentsType.DEFENSIVE_BATTLE
            ? Player.Instance.GetDefensiveBattleReward : Player.Instance.GetTowerReward;
        Get<RewardWindow>()!.Show($"{killCount}", reward, reward.Value.ToMoneyString(), reward.Value > 0 ? () => give(reward) : null);
    }
}

/// <summary>The step reached in a dungeon. Its reward has already been paid.</summary>
public sealed class DungeonReward : Component
{
    public void SetData(int clearStage, RewardData reward) => Get<RewardWindow>()!.Show(
        $"{clearStage}", reward, reward.Value >= 1e6 ? reward.Value.ToDamageString() : reward.Value.ToMoneyString());
}

/// <summary>The damage dealt to a devil. Without a reward if it was too low for the first tier.</summary>
public sealed class DevilsWorldReward : Component
{
    public void SetData(double damage, RewardData? reward) =>
        Get<RewardWindow>()!.Show(damage.ToDamageString(), reward, reward?.Value.ToMoneyString() ?? "0");
}
