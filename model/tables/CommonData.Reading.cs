using System.Xml;
using static GameStruct.CommonDataType;

namespace GameStruct;

/// <summary>Finds the reader for each table, and contains what all readers share.</summary>
public sealed partial class CommonData
{
    /// <summary>What happens to a row whose key already exists.</summary>
    enum Repeat { Fails, FirstCounts, LastCounts }

    /// <summary>Reads a table's rows into the repository, or only its version. Returns the version.</summary>
    public delegate int ReadData(Stream document, bool versionOnly);

    /// <summary>The order in which all tables are read. Tables that need others come after them, and all achievement tables come together.</summary>
    public static IEnumerable<CommonDataType> ReadOrder { get; } =
    [
        .. Range(TEXT_REF, ACHIEVEMENT), ACHIEVEMENT_PASS, ACHIEVEMENT_EVENT, .. Range(CONTENT_QUOTA, PVP_REWARD), TRAINING_TIME,
        TRAINING_ABILITY, TRAINING_INFO, .. Range(ARTIFACT_ABILITY, DUNGEON_REWARD), .. Range(VIP, DUMMY_NAME),
    ];

    /// <summary>The name of a table's file: "random_box".</summary>
    public static string NameOf(CommonDataType type) => type switch
    {
        PVP_REWARD => "pvp_data",
        EQUIPMENT_ENHANCEMENT_PROB => "equipment_enhancement_prop",
        LEVEL_EXP_CALCULATION => "level_calculation",
        _ => $"{type}".ToLowerInvariant(),
    };

    public ReadData ReaderOf(CommonDataType type) => type switch
    {
        TEXT_REF or TEXT_REF_FIELD or TEXT_REF_SHOP or TEXT_REF_HELP => ReadText,
        ACHIEVEMENT or ACHIEVEMENT_PASS or ACHIEVEMENT_EVENT => ReadAchievement,
        LEVEL_EXP => ReadLevel,
        PVP_REWARD => ReadPVP,
        LEVEL_EXP_CALCULATION => ReadLevelCalculation,
        _ => typeof(CommonData).GetMethod($"Read{CamelCase(type)}")!.CreateDelegate<ReadData>(this),
    };

    static IEnumerable<CommonDataType> Range(CommonDataType first, CommonDataType last)
    {
        for (var type = first; type <= last; type++)
            yield return type;
    }

    static string CamelCase(CommonDataType type) =>
        string.Concat($"{type}".Split('_').Select(static word => word[..1] + word[1..].ToLowerInvariant()));

    static int Read(Stream document, bool versionOnly, Action<TableRow> read)
    {
        var version = 0;
        TableRow? current = null;
        try
        {
            foreach (var row in TableRow.ReadAll(document))
            {
                current = row;
                if (row.Number == 1)
                {
                    version = GameUtil.GetInt(row, "version");
                    Debug.Log($"version:{version}", true);
                    if (versionOnly)
                        return version;
                }

                read(row);
            }
        }
        catch (Exception e) when (e is FormatException or ArgumentException or KeyNotFoundException)
        {
            throw new InvalidDataException($"row {current?.Number}: {e.Message}", e);
        }
        catch (XmlException e)
        {
            throw new InvalidDataException(e.Message, e);
        }

        return current != null ? version : throw new InvalidDataException("the table has no rows");
    }

    static int Read<T>(Stream document, bool versionOnly, Action<T> store) where T : new() =>
        Read(document, versionOnly, row => store(TableRecord<T>.Read(row)));

    static int Listed<T>(Stream document, bool versionOnly, ref List<T> rows) where T : new() =>
        Read<T>(document, versionOnly, (rows = []).Add);

    static int Keyed<TKey, T>(
        Stream document, bool versionOnly, ref Dictionary<TKey, T> rows, Func<T, TKey> key, Repeat repeat, Func<T, bool>? keep = null)
        where TKey : notnull where T : new()
    {
        var map = rows = [];
        return Read<T>(document, versionOnly, row =>
        {
            if (keep == null || keep(row))
                Store(map, key(row), row, repeat);
        });
    }

    static int Grouped<TKey, T>(
        Stream document, bool versionOnly, ref Dictionary<TKey, List<T>> rows, Func<T, TKey> key, Func<T, bool>? keep = null)
        where TKey : notnull where T : new()
    {
        var map = rows = [];
        return Read<T>(document, versionOnly, row =>
        {
            if (keep == null || keep(row))
                Within(map, key(row)).Add(row);
        });
    }

    /// <param name="hasAll">Whether an outer key is created even if all its rows are left out.</param>
    static int Nested<TOuter, TKey, T>(
        Stream document, bool versionOnly, ref Dictionary<TOuter, Dictionary<TKey, T>> rows, Func<T, TOuter> outer, Func<T, TKey> key,
        Repeat repeat, Func<T, bool>? keep = null, bool hasAll = false)
        where TOuter : notnull where TKey : notnull where T : new()
    {
        var map = rows = [];
        return Read<T>(document, versionOnly, row =>
        {
            var isKept = keep == null || keep(row);
            if (!isKept && !hasAll)
                return;

            var inner = Within(map, outer(row));
            if (isKept)
                Store(inner, key(row), row, repeat);
        });
    }

    static void Store<TKey, T>(Dictionary<TKey, T> map, TKey key, T row, Repeat repeat) where TKey : notnull
    {
        if (repeat == Repeat.LastCounts)
            map[key] = row;
        else if (!map.TryAdd(key, row) && repeat == Repeat.Fails)
            throw new ArgumentException($"there is a row {key} already");
    }

    static T Within<TKey, T>(Dictionary<TKey, T> map, TKey key) where TKey : notnull where T : new()
    {
        if (!map.TryGetValue(key, out var inner))
            map[key] = inner = new();
        return inner;
    }
}
