using static PROTOCOL;

namespace GameStruct;

[Serializable]
public sealed class TowerRankingGuildInfo { public string GuildName; public long Score; }

[Serializable, Message(TOWER_RANKING_REQ)]
public struct TowerRankingReqPacket { public short RegionId; }

[Serializable, Message(TOWER_RANKING_RES)]
public struct TowerRankingResPacket
{
    public int RegionId;
    public List<TowerRankingGuildInfo> Ranking;
    public long MyGuildScore;
}

[Serializable, Message(TOWER_RANKING_FAIL)]
public struct TowerRankingFailPacket { public PACKET_RESULT Result; }

[Serializable, Message(TOWER_RESULT_REQ)]
public struct TowerResultReqPacket
{
    public int RegionId;
    public long Score; // monsters killed
}

[Serializable, Message(TOWER_RESULT_RES)]
public struct TowerResultResPacket { public long Score; public RewardData Reward; }

[Serializable, Message(TOWER_RESULT_FAIL)]
public struct TowerResultFailPacket { public PACKET_RESULT Result; }
