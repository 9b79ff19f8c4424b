namespace Kestrune;

/// <summary>The new rank, and the prize for it.</summary>
public sealed class DuelWinningReward : Component
{
    public void SetData(int prevRank, int curRank, long rewardDiamond) => Get<RewardWindow>()!.Show(
        $"{Rank(prevRank)} -> {Rank(curRank)}",
        [new() { ItemType = ItemType.DIAMOND, Value = rewardDiamond }],
        () => Player.Instance.GetDuelWinningReward(rewardDiamond, curRank));

    static string Rank(int rank) => DataText.Instance.GetTextValue("TEXT_RANK", rank);
}

public sealed class RaidReward : Component
{
    public void SetData(double damage, long rewardDiamond) => Get<RewardWindow>()!.Show(
        damage.ToDamageString(),
        [new() { ItemType = ItemType.DIAMOND, Value = rewardDiamond }],
        () => Player.Instance.GetRaidReward(rewardDiamond, damage));
}

/// <summary>The tower's result, and the defence's.</summary>
public sealed class TowerReward : Component
{
    Text title = null!;

    public void SetData(long killCount, RewardData reward)
    {
        var isDefence = Battle.Instance.BattleContentsType == BattleContentsType.DEFENSIVE_BATTLE;
        title.Value = DataText.Instance.GetText(isDefence ? "TEXT_DEFENSE_REWARD" : "TEXT_TOWER_REWARD");
        Action<RewardData> give = isDefence ? Player.Instance.GetDefensiveBattleReward : Player.Instance.GetTowerReward;
        Get<RewardWindow>()!.Show($"{killCount}", [reward], reward.Value > 0 ? () => give(reward) : null);
    }
}

/// <summary>How deep the dungeon went. Its reward has been given already.</summary>
public sealed class DungeonReward : Component
{
    public void SetData(int clearStage, RewardData reward) => Get<RewardWindow>()!.Show($"{clearStage}", [reward]);
}

/// <summary>The kills in the event's dungeon, and what they dropped.</summary>
public sealed class EventDungeonReward : Component
{
    public void SetData(int killCount, IEnumerable<RewardData> rewards) => Get<RewardWindow>()!.Show($"{killCount}", rewards);
}

/// <summary>The damage that a devil took. Whoever reached no tier gets nothing.</summary>
public sealed class DevilsWorldReward : Component
{
    public void SetData(double damage, RewardData? reward) => Get<RewardWindow>()!.Show(damage.ToDamageString(), reward == null ? [] : [reward]);
}

/// <summary>How near a lost challenge came.</summary>
public sealed class ChallengeLost : Component
{
    /// <param name="left">The share of their health that the opponents kept.</param>
    public void SetData(double left) => Get<RewardWindow>()!.Show($"{Math.Ceiling(left * 100)}%", []);
}
