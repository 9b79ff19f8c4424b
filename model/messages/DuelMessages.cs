using static PROTOCOL;

namespace GameStruct;

[Serializable]
public sealed class DuelRankingUser
{
    public int Rank, Rating;
    public long UserNo;
    public string UserName;
    public List<int> HeroIdList, HeroLevelList;
    public short PetId;
    public DateTime LastLogin;
}

[Serializable, Message(SEARCH_DUEL_TARGET_REQ)]
public struct SearchDuelTargetReqPacket;

[Serializable, Message(SEARCH_DUEL_TARGET_RES)]
public struct SearchDuelTargetSuccessResPacket { public List<DuelRankingUser> TargetList; }

[Serializable, Message(SEARCH_DUEL_TARGET_FAIL)]
public struct SearchDuelTargetFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(REQUEST_DUEL_REQ)]
public struct RequestDuelReqPacket { public long TargetUserNo; }

[Serializable, Message(REQUEST_DUEL_FAIL)]
public struct RequestDuelFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(FINISH_DUEL_REQ)]
public struct FinishDuelReqPacket { public long WinnerUserNo, LoserUserNo; }

[Serializable, Message(FINISH_DUEL_RES)]
public struct FinishDuelSuccessResPacket
{
    public long WinnerUserNo;
    public int CurrentRank;
    public long RewardDiamond;
}

[Serializable, Message(FINISH_DUEL_FAIL)]
public struct FinishDuelFailResPacket { public PACKET_RESULT Result; }

/// <summary>Tells a player that a challenger has won against them.</summary>
[Serializable, Message(FINISH_DUEL_NOTIFY)]
public struct FinishDuelNotifyPacket { public string ChallengerName; public int CurrentRank; }

[Serializable, Message(DUEL_RANKING_REQ)]
public struct DuelRankingReqPacket;

[Serializable, Message(DUEL_RANKING_RES)]
public struct DuelRankingSuccessResPacket { public List<DuelRankingUser> Ranking; }

[Serializable, Message(DUEL_RANKING_FAIL)]
public struct DuelRankingFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(GET_DUEL_RANKING_REWARD_REQ)]
public struct GetDuelRankingRewardReqPacket;

[Serializable, Message(GET_DUEL_RANKING_REWARD_RES)]
public struct GetDuelRankingRewardSuccessResPacket { public RewardData Reward; }

[Serializable, Message(GET_DUEL_RANKING_REWARD_FAIL)]
public struct GetDuelRankingRewardFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(REQUEST_LEAGUE_BATTLE_REQ)]
public struct RequestLeagueBattleReqPacket;

/// <summary>The parts of the opponent's state that a fight shows.</summary>
[Serializable, Message(REQUEST_LEAGUE_BATTLE_RES)]
public struct RequestLeagueBattleSuccessResPacket { public PropertyStorage TargetPropertyStorage; }

[Serializable, Message(REQUEST_LEAGUE_BATTLE_FAIL)]
public struct RequestLeagueBattleFailResPacket { public PACKET_RESULT Result; }
