using GameStruct;
using Ostrel;
using static GameStruct.CommonDataType;

namespace Server.Rules;

/// <summary>The data tables: their rows, their versions, and the compressed form of their files for clients.</summary>
sealed class Tables
{
    readonly string folder;
    readonly Dictionary<CommonDataType, byte[]> packed = [];

    public Tables(string folder)
    {
        this.folder = folder;
        // The server does not need all tables, but a mistake in one would keep the clients from using it.
        for (var type = TEXT_REF; type <= COUNT; type++)
        {
            Versions.Add(new() { Type = type, Version = Open(type) });
            // A client that needs such a table would wait for it for ever.
            if (!Fits(type))
                throw new InvalidDataException($"{PathOf(type)}: the table is too large for clients");
        }
    }

    public CommonData Data { get; } = new();
    public List<VersionSuccessResPacket.VersionInfo> Versions { get; } = [];

    public byte[] Pack(CommonDataType type)
    {
        if (!packed.TryGetValue(type, out var blob))
            packed[type] = blob = GameUtil.Compress(File.ReadAllText(PathOf(type)));
        return blob;
    }

    bool Fits(CommonDataType type)
    {
        if (new FileInfo(PathOf(type)) is not { Exists: true, Length: > Defines.LargestFrame and var length })
            return true;
        if (length > GameUtil.BUFFER_SIZE || Pack(type).Length > Defines.LargestFrame)
            return false;

        var body = MessageCodec.Pack(new DownloadDataSuccessResPacket { Type = type, Data = Pack(type) });
        return Defines.SmallestFrame + sizeof(int) + body.Length <= Defines.LargestFrame;
    }

    // Returns the version of a table, or 0 if there is no file. Clients also use 0 for a missing table.
    int Open(CommonDataType type)
    {
        var path = PathOf(type);
        if (!File.Exists(path))
            return 0;
        try
        {
            using var document = File.OpenRead(path);
            return Data.ReaderOf(type)(document, versionOnly: false);
        }
        catch (InvalidDataException e)
        {
            throw new InvalidDataException($"{path}: {e.Message}", e);
        }
    }

    string PathOf(CommonDataType type) => Path.Combine(folder, CommonData.NameOf(type) + ".xml");
}
