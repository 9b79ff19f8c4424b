using System.Collections;
using System.Reflection;

namespace GameStruct;

/// <summary>Creates the records of one table. Which columns fill which fields is determined only once.</summary>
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

/// <summary>Finds out how to read a field's value from the cells of a row.</summary>
static class TableCells
{
    public static Func<TableRow, object>? Reader(FieldInfo field)
    {
        if (field.GetCustomAttribute<ColumnAttribute>() is { } column)
        {
            var name = column.Names[0];
            if (column.AnyCase)
                return row => GameUtil.GetString(row, name).Equals("y", StringComparison.OrdinalIgnoreCase);

            var read = Reader(field.FieldType, column.Names, column.As);
            if (!column.Needed)
                return read;

            var mayBeEmpty = field.FieldType == typeof(string);
            return row => row[name] != null && (mayBeEmpty || !row.IsEmpty(name)) ? read(row) : throw row.Wrong(name, "a value");
        }

        return field.GetCustomAttribute<SeriesAttribute>() is { } series ? Series(field.FieldType, series) : null;
    }

    static Func<TableRow, object> Reader(Type type, IReadOnlyList<string> names, Type? narrow)
    {
        var name = names[0];
        var number = Number(narrow);
        return Type.GetTypeCode(type) switch
        {
            _ when type.IsEnum => row => GameUtil.GetEnum(type, row, name),
            TypeCode.Int32 => row => (int)number(row, name),
            TypeCode.Int16 => row => GameUtil.GetShort(row, name),
            TypeCode.Int64 => row => GameUtil.GetLong(row, name),
            TypeCode.Single => row => GameUtil.GetFloat(row, name),
            TypeCode.Double => row => number(row, name),
            TypeCode.Boolean => row => GameUtil.GetBool(row, name),
            TypeCode.String => row => GameUtil.GetString(row, name),
            _ when type == typeof(RewardData) => row => new RewardData
            {
                ItemType = GameUtil.GetEnum<ItemType>(row, name),
                DataId = GameUtil.GetInt(row, names[1]),
                Value = number(row, names[2]),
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

    static Func<TableRow, string, double> Number(Type? narrow) =>
        narrow == typeof(int) ? static (row, name) => GameUtil.GetInt(row, name)
        : narrow == typeof(short) ? static (row, name) => GameUtil.GetShort(row, name)
        : narrow == typeof(float) ? static (row, name) => GameUtil.GetFloat(row, name)
        : GameUtil.GetDouble;

    static Func<TableRow, object> Series(Type list, SeriesAttribute series)
    {
        var type = list.GetGenericArguments()[0];
        var steps = Enumerable.Range(1, series.Most)
            .Select(number => series.Formats.Select(format => format.Replace("{0}", $"{number}", StringComparison.Ordinal)).ToArray())
            .Select(names => (Read: Reader(type, names, series.As), Needed: type == typeof(RewardData) ? names[..1] : names))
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
