using GameStruct;
using static GameStruct.CommonDataType;

namespace Server.Rules;

/// <summary>The files of the data tables: their versions, their compressed form for clients, and the tables that the server itself reads.</summary>
sealed class Tables
{
    static readonly CommonDataType[] Read =
    [
        RULE_SERVER, INSULT, PVP_REWARD, BATTLE_CONTENTS, SKILL_TRANSCENDENCE, PREMIUM_BUFF, DUEL_RANKING_REWARD, RAID_CHALLENGE_REWARD,
        RAID_RANKING_REWARD, DIMENSION_TOWER, LEAGUE, DUMMY_INFO, DUMMY_NAME, CONTENT_QUOTA, GUILD_EMBLEM, GUILD_LEVEL, GUILD_BUFF,
        SYSTEM_CHAT, EQUIPMENT, SKILL, GROCERY, COSTUME, PET, TEXT_REF, TEXT_REF_FIELD, TEXT_REF_SHOP,
    ];

    readonly string folder;
    readonly Dictionary<CommonDataType, byte[]> packed = [];

    public Tables(string folder)
    {
        this.folder = folder;
        for (var type = TEXT_REF; type <= COUNT; type++)
            Versions.Add(new() { Type = type, Version = Open(type, versionOnly: !Read.Contains(type)) });
    }

    public CommonData Data { get; } = new();
    public List<VersionSuccessResPacket.VersionInfo> Versions { get; } = [];

    public byte[] Pack(CommonDataType type)
    {
        if (!packed.TryGetValue(type, out var blob))
            packed[type] = blob = GameUtil.Compress(File.ReadAllText(PathOf(type)));
        return blob;
    }

    // Returns the version of a table, or 0 if there is no file. Clients also use 0 for a missing table.
    int Open(CommonDataType type, bool versionOnly)
    {
        var path = PathOf(type);
        if (!File.Exists(path))
            return 0;
        try
        {
            using var document = File.OpenRead(path);
            return Data.ReaderOf(type)(document, versionOnly);
        }
        catch (InvalidDataException e)
        {
            throw new InvalidDataException($"{path}: {e.Message}", e);
        }
    }

    string PathOf(CommonDataType type) => Path.Combine(folder, CommonData.NameOf(type) + ".xml");
}
