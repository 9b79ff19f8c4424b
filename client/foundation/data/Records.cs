namespace Kestrune;

/// <summary>The draws whose costs are summed up: of equipment, skills, heroes, artifacts, tattoos, assist options, bagua and rings.</summary>
public enum ClientLoggingSubType { NONE, CD_DE, CD_DS, CD_DH, CD_DAF, CD_DTT, CD_DAS, CD_DBG, CD_DRC }

/// <summary>What an audit line sums up before it is sent.</summary>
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

/// <summary>What the time away from the game has earned.</summary>
public struct OfflineRewardData
{
    /// <summary>The seconds that counted.</summary>
    public double OfflineTime;
    public double Gold;
    public double Exp;
    public List<RewardData> results;
}

/// <summary>What the player has chosen for the monster race.</summary>
public sealed class MonsterRaceInfo
{
    public int MapId;
    public List<int> MonsterIdList = [];
    public int SelectedIndex;
}

/// <summary>One line of what a skill draw gave.</summary>
public sealed class SkillDrawInfo
{
    public SkillData skillData = null!;
    public int count;
}

/// <summary>One line of what an equipment draw gave.</summary>
public sealed class EquipmentDrawInfo
{
    public EquipmentData data = null!;
    public int count;
}
