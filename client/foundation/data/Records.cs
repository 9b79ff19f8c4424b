namespace Kestrune;

/// <summary>The draws whose costs are summed up: of equipment, skills, heroes, artifacts, tattoos, assist options, bagua and rings.</summary>
public enum ClientLoggingSubType { NONE, CD_DE, CD_DS, CD_DH, CD_DAF, CD_DTT, CD_DAS, CD_DBG, CD_DRC }

/// <summary>The totals of several draws that are sent as one log line.</summary>
public sealed class ClientLoggingInfo
{
    public int ShopId;
    public long Cost;
    public long Before;
    public long Current;
    public long Count;
    public DateTime Updated;
}

/// <summary>The totals that the low-power screen shows.</summary>
public sealed class PlayInfoData
{
    public float TotalTime;
    public int WinningCount;
    public double TotalGold;
    public double TotalExp;
}

/// <summary>The rewards for the time away from the game.</summary>
public struct OfflineRewardData
{
    /// <summary>The seconds that are rewarded.</summary>
    public double OfflineTime;
    public double Gold;
    public double Exp;
    public List<RewardData> results;
}

/// <summary>A monster race: its map, its monsters and the one that the player has chosen.</summary>
public sealed class MonsterRaceInfo
{
    public int MapId;
    public List<int> MonsterIdList = [];
    public int SelectedIndex;
}

/// <summary>A skill from a draw, and how many of it were drawn.</summary>
public sealed class SkillDrawInfo
{
    public SkillData skillData = null!;
    public int count;
}

/// <summary>A piece of equipment from a draw, and how many of it were drawn.</summary>
public sealed class EquipmentDrawInfo
{
    public EquipmentData data = null!;
    public int count;
}
