namespace Kestrune;

/// <summary>The result windows of fights outside the league. They open a moment after the fight has ended.</summary>
public sealed partial class UIWorld
{
    const float LastBlowSeconds = 1.2f;

    DuelWinningReward duelWinningReward = null!;
    RaidReward raidReward = null!;
    TowerReward towerReward = null!;
    DungeonReward dungeonReward = null!;
    DevilsWorldReward devilsWorldReward = null!;

    void BindRewards()
    {
        Battle.DuelWinEvent += ShowDuelWinningReward;
        Battle.RaidResultEvent += ShowRaidReward;
        Battle.TowerResultEvent += ShowTowerReward;
        Player.DungeonResultEvent += ShowDungeonReward;
        Player.DevilsWorldResultEvent += ShowDevilsWorldReward;
        Player.DefensiveBattleResultEvent += ShowDefensiveBattleReward;
    }

    void ReleaseRewards()
    {
        Battle.DuelWinEvent -= ShowDuelWinningReward;
        Battle.RaidResultEvent -= ShowRaidReward;
        Battle.TowerResultEvent -= ShowTowerReward;
        Player.DungeonResultEvent -= ShowDungeonReward;
        Player.DevilsWorldResultEvent -= ShowDevilsWorldReward;
        Player.DefensiveBattleResultEvent -= ShowDefensiveBattleReward;
    }

    void ShowDuelWinningReward(int prevRank, int curRank, long rewardDiamond) =>
        Show(duelWinningReward, window => window.SetData(prevRank, curRank, rewardDiamond));

    void ShowRaidReward(double damage, long rewardDiamond) => Show(raidReward, window => window.SetData(damage, rewardDiamond));

    void ShowTowerReward(long killCount, RewardData reward) => Show(towerReward, window => window.SetData(killCount, reward));

    void ShowDefensiveBattleReward(int killCount, RewardData reward) => ShowTowerReward(killCount, reward);

    void ShowDungeonReward(int clearStage, RewardData reward) => Show(dungeonReward, window => window.SetData(clearStage, reward));

    void ShowDevilsWorldReward(double damage, RewardData? reward) => Show(devilsWorldReward, window => window.SetData(damage, reward));

    // Filling the window records the reward as owed, in case the game ends before the window opens.
    void Show<T>(T window, Action<T> fill) where T : Component
    {
        fill(window);
        StartRoutine(ShowLater(window.Node));
    }

    static IEnumerator<Wait> ShowLater(Node window)
    {
        yield return Wait.Seconds(LastBlowSeconds);
        window.ActiveSelf = true;
        Pop(window, 0.15f, 1.25f).Play();
    }
}
