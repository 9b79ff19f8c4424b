using Ostrel;
using static PROTOCOL;

namespace Kestrune;

/// <summary>What the server says about duels, raids and the tower. The screens give what was won.</summary>
public sealed partial class Battle
{
    public delegate void DuelWinHandler(int prevRank, int curRank, long rewardDiamond);
    public delegate void RaidResultHandler(double damage, long rewardDiamond);
    public delegate void TowerResultHandler(long killCount, RewardData reward);

    public static event DuelWinHandler? DuelWinEvent;
    public static event RaidResultHandler? RaidResultEvent;
    public static event TowerResultHandler? TowerResultEvent;

    /// <summary>The state of the player who was challenged.</summary>
    public PropertyStorage? DuelUserStorage { get; private set; }

    void processPacket(PROTOCOL protocol, CPacket msg)
    {
        if (protocol == REQUEST_DUEL_RES)
        {
            // The opponent follows before the curtain is up.
            DuelUserStorage = null;
            ChallengeBoss(BattleContentsType.DUEL, 0);
        }

        if (protocol is not (REQUEST_LEAGUE_BATTLE_RES or FINISH_DUEL_RES or RAID_RESULT_RES or TOWER_RESULT_RES))
            return;

        var (player, rates) = (Player.Instance, Player.Instance.AbilityOpt);
        switch (MessageBodies.Read(msg))
        {
            case RequestLeagueBattleSuccessResPacket { TargetPropertyStorage: { } opponent }:
                DuelUserStorage = opponent;
                break;
            case FinishDuelSuccessResPacket duel when duel.WinnerUserNo == player.UserNo:
                var before = player.Storage.RankingProp.Rank;
                player.Storage.UpdateDuelRank(duel.CurrentRank);
                DuelWinEvent?.Invoke(before, duel.CurrentRank, (long)Raised(duel.RewardDiamond, 1, AbilityType.DUEL_CHALLENGE_REWARD_UP));
                break;
            case FinishDuelSuccessResPacket:
                BattleDefeatedEvent?.Invoke(BattleContentsType.DUEL);
                break;
            case RaidResultSuccessResPacket raid:
                player.Storage.UpdateRaidInfo(raid.Damage, Math.Max(raid.Damage, player.Storage.RaidRankingProp.MaxDamage));
                RaidResultEvent?.Invoke(raid.Damage, (long)Raised(raid.RewardDiamond, rates.RaidChallengeRewardUp, AbilityType.RAID_CHALLENGE_REWARD_UP));
                break;
            case TowerResultResPacket { Reward: { } reward } tower:
                reward.Value = Raised(reward.Value, rates.TowerRewardUp, AbilityType.TOWER_REWARD_UP);
                TowerResultEvent?.Invoke(tower.Score, reward);
                break;
        }
    }

    static double Raised(double value, double rate, AbilityType benefit) =>
        Math.Truncate(value * Math.Max(1, rate) * (1 + Math.Max(0, Player.Instance.GetVipBenefits(benefit))));
}
