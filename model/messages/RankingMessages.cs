using static PROTOCOL;

namespace GameStruct;

[Serializable]
public sealed class StageRankingUser
{
    public long UserNo;
    public string UserName;
    public int MaxStageNo;
    public short PetId;
}

[Serializable, Message(STAGE_RANKING_REQ)]
public struct StageRankingReqPacket;

[Serializable, Message(STAGE_RANKING_RES)]
public struct StageRankingSuccessResPacket { public List<StageRankingUser> Ranking; public int MyRank; }

[Serializable, Message(STAGE_RANKING_FAIL)]
public struct StageRankingFailResPacket { public PACKET_RESULT Result; }

[Serializable]
public sealed class BattlePowerRankingUser
{
    public long UserNo;
    public string UserName;
    public double BattlePower;
    public short PetId;
}

[Serializable, Message(BATTLE_POWER_RANKING_REQ)]
public struct BattlePowerRankingReqPacket;

[Serializable, Message(BATTLE_POWER_RANKING_RES)]
public struct BattlePowerRankingSuccessResPacket { public List<BattlePowerRankingUser> Ranking; public int MyRank; }

[Serializable, Message(BATTLE_POWER_RANKING_FAIL)]
public struct BattlePowerRankingFailResPacket { public PACKET_RESULT Result; }
