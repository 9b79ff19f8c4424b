using static PROTOCOL;

namespace GameStruct;

[Serializable, Message(VERSION_REQ)]
public struct VersionReqPacket
{
    /// <summary>The protocol version of this model. The server tells clients with another version to update.</summary>
    public const string Current = "0.11";

    public string PacketVer;
    public int CommonDataCount;
    public string? UserId;
}

/// <summary>The server's version of every table.</summary>
[Serializable, Message(VERSION_RES)]
public struct VersionSuccessResPacket
{
    public List<VersionInfo> CommonDataVersions;

    [Serializable]
    public struct VersionInfo { public int Version; public CommonDataType Type; }
}

[Serializable, Message(VERSION_FAIL)]
public struct VersionFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(DOWNLOAD_DATA_REQ)]
public struct DownloadDataReqPacket { public CommonDataType Type; }

[Serializable, Message(DOWNLOAD_DATA_RES)]
public struct DownloadDataSuccessResPacket
{
    public CommonDataType Type;
    public byte[] Data; // length of the text in UTF-8, then the text compressed with gzip
}

[Serializable, Message(CREATE_USER_REQ)]
public struct CreateUserReqPacket
{
    public string Name; // empty at start-up, when the player has not chosen one
    public MarketType MarketType;
    public Language Language;
    public string CountryCode;
}

[Serializable, Message(CREATE_USER_RES)]
public struct CreateUserSuccessResPacket
{
    public PACKET_RESULT Result;
    public string Guid;
    public short ServerLevel;
    public int ServerNo;
}

[Serializable, Message(CREATE_USER_FAIL)]
public struct CreateUserFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(CONNECT_REQ)]
public struct ConnectReqPacket { public string Guid; public Language Language; }

/// <summary>Sent after the messages that contain the player's state.</summary>
[Serializable, Message(CONNECT_RES)]
public struct ConnectSuccessResPacket
{
    public DateTime ServerTime;
    public ServerProperty ServerProp;
    public ServerMergerReservationProperty ServerMergerProp;
}

[Serializable, Message(CONNECT_FAIL)]
public struct ConnectFailResPacket { public PACKET_RESULT Result; }

[Serializable, Message(USER_BLOCK_NOTIFY)]
public struct UserBlockNotifyPakcet { public BlockReasonType Type; public DateTime BlockTime; }

/// <summary>The user row, the mails and the sections that changed; everything else is null.</summary>
[Serializable, Message(PROPERTY_SYNC_REQ)]
public struct PropertySyncReqPacket { public PropertyStorage Storage; }

[Serializable, Message(CLIENT_LOG_REQ)]
public struct ClientLogReqPacket
{
    public string ClientLog;
    public int LogType; // ClientLoggingType
    public long LogValue1, LogValue2, LogValue3, LogValue4, LogValue5;
}

/// <summary>The achievements just rewarded with diamonds.</summary>
[Serializable, Message(ACHIEVEMENT_ALL_REQ)]
public struct AchievementAllReqPacket
{
    public List<AchievementInfo> AchievementInfoList;

    [Serializable]
    public struct AchievementInfo { public int Id, SubId; public long Value; }
}

[Serializable, Message(SERVER_MAINTENANCE_NOTIFY)]
public struct ServerMaintenanceNotifyPacket { public int LeftMinutes; }
