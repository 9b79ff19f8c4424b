using Ostrel;
using static Kestrune.BattleContentsType;
using static PROTOCOL;

namespace Kestrune;

/// <summary>Handles the server's answers about duels, raids and the tower. The result screens grant the rewards.</summary>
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
        var player = Player.Instance;
        var isElsewhere = IsChanging ? IsLeaving : !IsInLeague;
        if (protocol == REQUEST_DUEL_RES && isElsewhere)
        {
            // This duel comes too late. The server has already taken its entry.
            player.ReturnQuota(ContentQuotaType.DUEL_FREE_ENTRANCE);
        }
        else if (protocol == REQUEST_DUEL_RES)
        {
            // The opponent's state comes in a later message. The fight waits for it.
            DuelUserStorage = null;
            ChallengeBoss(DUEL, 0);
        }

        if (protocol is not (REQUEST_LEAGUE_BATTLE_RES or FINISH_DUEL_RES or RAID_RESULT_RES or TOWER_RESULT_RES))
            return;

        var answer = MessageBodies.Read(msg);
        if (isElsewhere && FightOf(protocol) is not NONE and var fight && !IsAwaited(fight))
        {
            // A result window would cover the fight that runs now, and its button would end it.
            player.TakeLate(answer);
            return;
        }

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
        else if (FightOf(protocol) is not NONE and var fight && IsAwaited(fight))
            GoOnAfter(RefusalSeconds);
    }

    /// <summary>The fight whose result is answered or refused; NONE for other messages.</summary>
    static BattleContentsType FightOf(PROTOCOL answer) => answer switch
    {
        FINISH_DUEL_RES or FINISH_DUEL_FAIL => DUEL,
        RAID_RESULT_RES or RAID_RESULT_FAIL => RAID,
        TOWER_RESULT_RES or TOWER_RESULT_FAIL => TOWER,
        _ => NONE,
    };

    /// <summary>Whether the other player's state is still missing. After AnswerSeconds a league battle is started instead.</summary>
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

    /// <summary>Stops the timeout, since the result screen continues with the league when it is closed. Ignores answers that come too late.</summary>
    void Answered(BattleContentsType type, Delegate? screen)
    {
        if (!IsAwaited(type))
            return;

        pause!.Stop();
        if (screen == null)
            GoOnAfter(ResultSeconds);
    }

    /// <summary>The reward in a server's answer, raised by the player's bonuses; null for an answer without a reward.</summary>
    public static RewardData? RewardOf(object? answer)
    {
        var rates = Player.Instance.AbilityOpt;
        return answer switch
        {
            FinishDuelSuccessResPacket duel => Raised(Diamonds(duel.RewardDiamond), 1, AbilityType.DUEL_CHALLENGE_REWARD_UP),
            // This amount is rounded down twice: before the VIP bonus and after it.
            RaidResultSuccessResPacket raid => Raised(
                Diamonds(Player.Whole(raid.RewardDiamond * Math.Max(1, rates.RaidChallengeRewardUp))), 1, AbilityType.RAID_CHALLENGE_REWARD_UP),
            TowerResultResPacket { Reward: { } prize } => Raised(prize, rates.TowerRewardUp, AbilityType.TOWER_REWARD_UP),
            _ => null,
        };

        static RewardData Diamonds(double count) => new() { ItemType = ItemType.DIAMOND, Value = count };

        static RewardData Raised(RewardData prize, double rate, AbilityType benefit)
        {
            prize.Value = Player.Whole(prize.Value * Math.Max(1, rate) * (1 + Math.Max(0, Player.Instance.GetVipBenefits(benefit))));
            return prize;
        }
    }
}
