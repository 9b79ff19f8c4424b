using System.Collections;
using System.Reflection;

namespace GameStruct;

/// <summary>Makes the records of one table: which cells fill which fields is worked out once.</summary>
static class TableRecord<T> where T : new()
{
    static readonly (FieldInfo Field, Func<TableRow, object> Read)[] Fields =
        [.. typeof(T).GetFields().Select(field => (field, TableCells.Reader(field)!)).Where(pair => pair.Item2 != null)];

    public static T Read(TableRow row)
    {
        object record = new T();
        foreach (var (field, read) in Fields)
            field.SetValue(record, read(row));
        return (T)record;
    }
}

/// <summary>How the cells of a row become the value of a field.</summary>
static class TableCells
{
    public static Func<TableRow, object>? Reader(FieldInfo field)
    {
        if (field.GetCustomAttribute<ColumnAttribute>() is { } column)
        {
            return column.AnyCase
                ? row => GameUtil.GetString(row, column.Names[0]).Equals("y", StringComparison.OrdinalIgnoreCase)
                : Reader(field.FieldType, column.Names);
        }

        return field.GetCustomAttribute<SeriesAttribute>() is { } series ? Series(field.FieldType, series) : null;
    }

    static Func<TableRow, object> Reader(Type type, IReadOnlyList<string> names)
    {
        var name = names[0];
        return Type.GetTypeCode(type) switch
        {
            _ when type.IsEnum => row => GameUtil.GetEnum(type, row, name),
            TypeCode.Int32 => row => GameUtil.GetInt(row, name),
            TypeCode.Int16 => row => GameUtil.GetShort(row, name),
            TypeCode.Int64 => row => GameUtil.GetLong(row, name),
            TypeCode.Single => row => GameUtil.GetFloat(row, name),
            TypeCode.Double => row => GameUtil.GetDouble(row, name),
            TypeCode.Boolean => row => GameUtil.GetBool(row, name),
            TypeCode.String => row => GameUtil.GetString(row, name),
            _ when type == typeof(RewardData) => row => new RewardData
            {
                ItemType = GameUtil.GetEnum<ItemType>(row, name),
                DataId = GameUtil.GetInt(row, names[1]),
                Value = GameUtil.GetDouble(row, names[2]),
            },
            _ when type == typeof(AbilityInfo) => row => new AbilityInfo
            {
                Type = GameUtil.GetEnum<AbilityType>(row, name),
                FormulaType = names.Count > 2 ? GameUtil.GetEnum<AbilityFormulaType>(row, names[1]) : default,
                Value = GameUtil.GetDouble(row, names[^1]),
            },
            _ => throw new NotSupportedException($"no column can fill a {type.Name}"),
        };
    }

    static Func<TableRow, object> Series(Type list, SeriesAttribute series)
    {
        var type = list.GetGenericArguments()[0];
        var steps = Enumerable.Range(1, series.Most)
            .Select(number => series.Formats.Select(format => format.Replace("{0}", $"{number}", StringComparison.Ordinal)).ToArray())
            .Select(names => (Read: Reader(type, names), Needed: type == typeof(RewardData) ? names[..1] : names))
            .ToArray();
        return row =>
        {
            var values = (IList)Activator.CreateInstance(list)!;
            foreach (var (read, needed) in steps)
            {
                if (Array.Exists(needed, row.IsEmpty))
                    break;
                values.Add(read(row));
            }

            return values;
        };
    }
}
