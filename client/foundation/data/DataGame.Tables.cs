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
/// The tables are kept as they travel, one file each. The first start fills them from the copies that come with the game; the
/// server's versions decide which are fetched anew.
/// </summary>
public sealed partial class DataGame
{
    const string baseDataPath = "act";

    readonly SortedDictionary<CommonDataType, CommonDataInfo> commonDataInfoList =
        new(Enumerable.Range(1, (int)COUNT).ToDictionary(static number => (CommonDataType)number, static _ => new CommonDataInfo()));

    /// <summary>All tables, read on another core while the server is asked for its versions; null where one of them is damaged.</summary>
    Task<CommonData?>? ahead;

    /// <summary>Reads one table, or all; for the version only, nothing of it is kept.</summary>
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
    /// Keeps a table as the server sent it; false where the disk refuses it. What can't be read is dropped, so that the next start asks for
    /// it again.
    /// </summary>
    public bool UpdateCommonData(CommonDataType type, byte[] compressedData)
    {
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

    /// <summary>True once all agree; else the first outdated one has been asked for.</summary>
    public bool CheckCommonDataVersions()
    {
        foreach (var (type, info) in commonDataInfoList)
        {
            if (info.IsMatched())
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
        if (ReadCached(type, versionOnly) is not { } version)
        {
            // A file without anything in it has no version, for which the server is asked for the table.
            var file = getDataPath(type);
            if (Game.Files.Has(file) && Game.Files.Read(file) is not { Length: > 0 })
                return;

            // A first start, or a damaged file: begin with what came with the game.
            Game.Files.SetAside(file);
            if (!StoreBuiltIn(type))
                return;

            version = ReadCached(type, versionOnly) ?? 0;
        }

        commonDataInfoList[type].ClientVersion = version;
        if (type == TEXT_REF_HELP && !versionOnly)
            DataText.Instance.ReadTextRef();
    }

    int? ReadCached(CommonDataType type, bool versionOnly)
    {
        if (Game.Files.Read(getDataPath(type)) is not { Length: > 0 } blob)
            return null;

        try
        {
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

    // A table that was never built in exists on no side, which counts as version 0.
    static bool StoreBuiltIn(CommonDataType type) =>
        ResourceManager.Instance.GetResource<Engine.Assets.TextAsset>($"Data/{CommonData.NameOf(type)}") is { } table &&
        Game.Files.Write(getDataPath(type), GameUtil.Compress(table.Text));

    static string getDataPath(CommonDataType type) => $"{baseDataPath}data{type:D}";
}
