using Ostrel;
using static Kestrune.BattleContentsType;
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
            ChallengeBoss(DUEL, 0);
        }

        if (protocol is not (REQUEST_LEAGUE_BATTLE_RES or FINISH_DUEL_RES or RAID_RESULT_RES or TOWER_RESULT_RES))
            return;

        var player = Player.Instance;
        var answer = MessageBodies.Read(msg);
        var reward = RewardOf(answer);
        switch (answer)
        {
            case RequestLeagueBattleSuccessResPacket { TargetPropertyStorage: { UserProp: not null } rival }:
                DuelUserStorage = rival.Complete();
                break;
            case FinishDuelSuccessResPacket duel when duel.WinnerUserNo == player.UserNo:
                Answered(DUEL, DuelWinEvent);
                var before = player.Storage.RankingProp.Rank;
                player.Storage.UpdateDuelRank(duel.CurrentRank);
                DuelWinEvent?.Invoke(before, duel.CurrentRank, (long)reward!.Value);
                break;
            case FinishDuelSuccessResPacket when IsAwaited(DUEL):
                Defeat(BattleResult.LOSE);
                break;
            case RaidResultSuccessResPacket raid:
                Answered(RAID, RaidResultEvent);
                player.Storage.UpdateRaidInfo(raid.Damage, Math.Max(raid.Damage, player.Storage.RaidRankingProp.MaxDamage));
                RaidResultEvent?.Invoke(raid.Damage, (long)reward!.Value);
                break;
            case TowerResultResPacket tower when reward != null:
                Answered(TOWER, TowerResultEvent);
                TowerResultEvent?.Invoke(tower.Score, reward);
                break;
        }
    }

    void OnRefused(PROTOCOL protocol)
    {
        if (protocol == REQUEST_LEAGUE_BATTLE_FAIL && _reservedBattleContentsType == LEAGUE_USER)
            _reservedBattleContentsType = LEAGUE;
        else if (protocol switch { FINISH_DUEL_FAIL => DUEL, RAID_RESULT_FAIL => RAID, TOWER_RESULT_FAIL => TOWER, _ => NONE } is not NONE and var type && IsAwaited(type))
            GoOnAfter(RefusalSeconds);
    }

    /// <summary>The curtain stays down until the other player's state is there, but not for ever.</summary>
    bool IsWaitingForRival()
    {
        if (_reservedBattleContentsType is not (DUEL or LEAGUE_USER) || DuelUserStorage != null)
            return false;

        _stateInterval -= Game.Time.Delta;
        if (_stateInterval < -AnswerSeconds)
            _reservedBattleContentsType = LEAGUE;
        return true;
    }

    bool IsAwaited(BattleContentsType type) => BattleContentsType == type && pause is { Ended: false };

    /// <summary>The screen that shows the result leads on when the player has seen it. An answer may also come when the league has gone on.</summary>
    void Answered(BattleContentsType type, Delegate? screen)
    {
        if (!IsAwaited(type))
            return;

        pause!.Stop();
        if (screen == null)
            GoOnAfter(ResultSeconds);
    }

    /// <summary>What the server pays for a fight, with all that the player gets on top; null for an answer that pays nothing.</summary>
    public static RewardData? RewardOf(object? answer)
    {
        var rates = Player.Instance.AbilityOpt;
        return answer switch
        {
            FinishDuelSuccessResPacket duel => Raised(new() { ItemType = ItemType.DIAMOND, Value = duel.RewardDiamond }, 1, AbilityType.DUEL_CHALLENGE_REWARD_UP),
            // Whole diamonds before the VIP's share, too.
            RaidResultSuccessResPacket raid => Raised(
                new() { ItemType = ItemType.DIAMOND, Value = Player.Whole(raid.RewardDiamond * Math.Max(1, rates.RaidChallengeRewardUp)) }, 1, AbilityType.RAID_CHALLENGE_REWARD_UP),
            TowerResultResPacket { Reward: { } prize } => Raised(prize, rates.TowerRewardUp, AbilityType.TOWER_REWARD_UP),
            _ => null,
        };

        static RewardData Raised(RewardData prize, double rate, AbilityType benefit)
        {
            prize.Value = Player.Whole(prize.Value * Math.Max(1, rate) * (1 + Math.Max(0, Player.Instance.GetVipBenefits(benefit))));
            return prize;
        }
    }
}
