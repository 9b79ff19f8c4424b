using static PROTOCOL;

namespace GameStruct;

[Serializable]
public sealed class RaidRankingUser
{
    public long UserNo;
    public string UserName;
    public double MaxDamage;
    public short PetId;
}

[Serializable]
public sealed class GuildRaidRankingInfo
{
    public long GuildNo;
    public string GuildName;
    public double TotalDamage;
    public short EmblemId;
}

[Serializable, Message(GET_RAID_RANKING_REWARD_REQ)]
public struct GetRaidRankingRewardReqPacket
{
    public byte RaidType; // RaidType
}

[Serializable, Message(GET_RAID_RANKING_REWARD_RES)]
public struct GetRaidRankingRewardSuccessResPacket { public byte RaidType; public RewardData Reward; }

[Serializable, Message(GET_RAID_RANKING_REWARD_FAIL)]
public struct GetRaidRankingRewardFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(RAID_RANKING_REQ)]
public struct RaidRankingReqPacket;

[Serializable, Message(RAID_RANKING_RES)]
public struct RaidRankingSuccessResPacket { public List<RaidRankingUser> Ranking; }

[Serializable, Message(RAID_RANKING_FAIL)]
public struct RaidRankingFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(RAID_RESULT_REQ)]
public struct RaidResultReqPacket { public double Damage; }

[Serializable, Message(RAID_RESULT_RES)]
public struct RaidResultSuccessResPacket { public double Damage; public long RewardDiamond; }

[Serializable, Message(RAID_RESULT_FAIL)]
public struct RaidResultFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(GUILD_RAID_RANKING_REQ)]
public struct GuildRaidRankingReqPacket;

[Serializable, Message(GUILD_RAID_RANKING_RES)]
public struct GuildRaidRankingSuccessResPacket { public List<GuildRaidRankingInfo> Ranking; }

[Serializable, Message(GUILD_RAID_RANKING_FAIL)]
public struct GuildRaidRankingFailResPacket { public PACKET_RESULT Result; }
