using Engine.Assets;
using static GameStruct.CommonDataType;

namespace Kestrune;

/// <summary>A table's version here and on the server.</summary>
public sealed class CommonDataInfo
{
    public int ClientVersion { get; set; }
    public int ServerVersion { get; set; }

    public bool IsMatched() => ClientVersion == ServerVersion;
}

/// <summary>
/// Each table is cached in a file, compressed as the server sends it. The first start fills the cache with the built-in tables; tables
/// whose version differs from the server's are downloaded.
/// </summary>
public sealed partial class DataGame
{
    const string baseDataPath = "act";

    readonly SortedDictionary<CommonDataType, CommonDataInfo> commonDataInfoList =
        new(Enumerable.Range(1, (int)COUNT).ToDictionary(static number => (CommonDataType)number, static _ => new CommonDataInfo()));

    /// <summary>Reads all tables on another thread while the client asks for the server's versions. Its result is null if one is damaged.</summary>
    Task<CommonData?>? ahead;

    /// <summary>Reads one table or all of them; with <paramref name="versionOnly"/>, only their versions.</summary>
    public void LoadCommonData(CommonDataType type, bool versionOnly)
    {
        if (type != ALL)
        {
            if (commonDataInfoList.ContainsKey(type))
                readCommonData(type, versionOnly);
            return;
        }

        if (!versionOnly && TakeAhead())
            return;

        if (!versionOnly)
            commonData.ForgetAchievements();
        foreach (var each in CommonData.ReadOrder)
            readCommonData(each, versionOnly);
    }

    /// <summary>
    /// Stores a table as the server sent it; returns false if the file can't be written. An unreadable table is replaced by the built-in one,
    /// and downloaded again if that is out of date.
    /// </summary>
    public bool UpdateCommonData(CommonDataType type, byte[] compressedData)
    {
        // Windows does not replace a file that is being read.
        Task.WaitAny(ahead ?? Task.CompletedTask);
        ahead = null;
        var isKept = Game.Files.Write(getDataPath(type), compressedData);
        LoadCommonData(type, versionOnly: true);
        return isKept;
    }

    public void SetCommonDataServerVersion(CommonDataType type, int version)
    {
        if (commonDataInfoList.TryGetValue(type, out var info))
            info.ServerVersion = version;
    }

    /// <summary>
    /// Returns true if all tables match the server's versions; otherwise requests the first one that does not. The server has no copy of a table with
    /// version 0, so the local one is used.
    /// </summary>
    public bool CheckCommonDataVersions()
    {
        foreach (var (type, info) in commonDataInfoList)
        {
            if (info.IsMatched() || info.ServerVersion == 0)
                continue;

            SendPacket.Connect.DownloadDataReqPacket(type);
            return false;
        }

        return true;
    }

    public CommonDataInfo GetCommonDataInfo(CommonDataType type) => commonDataInfoList[type];

    public void ResetCommonDataClientVersion()
    {
        foreach (var info in commonDataInfoList.Values)
            info.ClientVersion = 0;
    }

    void ReadAhead()
    {
        var files = Game.Files;
        ahead = Task.Run(() =>
        {
            var tables = new CommonData();
            foreach (var type in CommonData.ReadOrder)
            {
                try
                {
                    if (files.Read(getDataPath(type)) is { Length: > 0 } blob)
                        Read(tables, type, blob, versionOnly: false);
                }
                catch (Exception e) when (e is InvalidDataException or System.Xml.XmlException)
                {
                    return null;
                }
            }

            return tables;
        });
    }

    bool TakeAhead()
    {
        if (ahead?.GetAwaiter().GetResult() is not { } tables)
            return false;

        ahead = null;
        commonData.Take(tables);
        DataText.Instance.ReadTextRef();
        return true;
    }

    void readCommonData(CommonDataType type, bool versionOnly)
    {
        var file = getDataPath(type);
        var blob = Game.Files.Read(file);
        if (Read(type, blob, versionOnly) is not { } version)
        {
            // An empty file does not change the version, which is 0 at the start, so the table is requested from the server.
            if (Game.Files.Has(file) && blob is not { Length: > 0 })
                return;

            // This is the first start, or the file is damaged: use the built-in table. Without room for it, the version stays 0 at first, so that the
            // download tells the player about the full disk.
            Game.Files.SetAside(file);
            if (BuiltIn(type) is not { } builtIn || !Game.Files.Write(file, builtIn) && versionOnly)
                return;

            version = Read(type, builtIn, versionOnly) ?? 0;
        }

        commonDataInfoList[type].ClientVersion = version;
        if (type == TEXT_REF_HELP && !versionOnly)
            DataText.Instance.ReadTextRef();
    }

    int? Read(CommonDataType type, byte[]? blob, bool versionOnly)
    {
        if (blob is not { Length: > 0 })
            return null;

        try
        {
            // Some tables share a map. A damaged one must fail before any of its rows are in it.
            if (!versionOnly)
                Read(new(), type, blob, versionOnly);
            return Read(commonData, type, blob, versionOnly);
        }
        catch (Exception e) when (e is InvalidDataException or System.Xml.XmlException)
        {
            Game.Log($"error: {getDataPath(type)} ({CommonData.NameOf(type)}): {e.Message}");
            return null;
        }
    }

    static int Read(CommonData tables, CommonDataType type, byte[] blob, bool versionOnly)
    {
        using var document = versionOnly ? GameUtil.Peek(blob) : GameUtil.Open(blob);
        return tables.ReaderOf(type)(document, versionOnly);
    }

    // A table without a built-in copy does not exist on the server either; both versions are 0.
    static byte[]? BuiltIn(CommonDataType type) =>
        ResourceManager.Instance.GetResource<TextAsset>($"Data/{CommonData.NameOf(type)}") is { } table ? GameUtil.Compress(table.Text) : null;

    static string getDataPath(CommonDataType type) => $"{baseDataPath}data{type:D}";
}
