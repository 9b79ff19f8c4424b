[Serializable]
public sealed class ServerProperty
{
    public short ServerLevel;
    public int ServerNo, MergedServerNo1, MergedServerNo2, ActiveUserCount;
    public DateTime Created, PremiumBuffExpiredTime;
}

/// <summary>Servers that are going to merge, and the one that results.</summary>
[Serializable]
public sealed class ServerMergerReservationProperty
{
    public short NewServerLevel;
    public int NewServerNo, MergedServerNo1, MergedServerNo2;
    public DateTime Created;
}
