using System.Diagnostics.CodeAnalysis;
using System.Formats.Nrbf;
using System.Runtime.InteropServices;
using static System.Formats.Nrbf.SerializationRecordType;

namespace Ostrel;

/// <summary>An array, also the one inside a list.</summary>
sealed class ArrayWire<T> : WireType<T[]?>
{
    readonly WireType<T> element = WireTypes.Of<T>();

    [SetsRequiredMembers]
    public ArrayWire()
    {
        Name = $"{element.Name}[]";
        (Kind, Code) = element.Kind switch
        {
            Primitive when typeof(T) == typeof(DateTime) => (System, element.Code),
            Primitive => (PrimitiveArray, element.Code),
            Str => (StringArray, (byte)0),
            _ => (element.Kind, (byte)0),
        };
    }

    public override void Write(WireWriter writer, T[]? value)
    {
        if (value == null)
            writer.Nulls(1);
        else
            writer.Reference(this, value);
    }

    public override void WriteRecord(WireWriter writer, T[]? value, int number)
    {
        ElementBudget.Spend(value!.Length);
        if (element.Kind == Model)
            writer.Library();
        writer.Record(element.Kind switch { Primitive => ArraySinglePrimitive, Str => ArraySingleString, _ => BinaryArray });
        writer.Int32(number);
        if (element.Kind is not (Primitive or Str))
        {
            // A simple array of one dimension.
            writer.Byte(0);
            writer.Int32(1);
        }

        writer.Int32(value.Length);
        if (element.Kind is not (Primitive or Str))
            writer.Byte(element.Kind);
        if (element.Kind != Str)
            writer.Detail(element);

        var nulls = 0;
        foreach (var item in value)
        {
            if (item == null)
            {
                nulls++;
                continue;
            }

            writer.Nulls(nulls);
            nulls = 0;
            element.Write(writer, item);
        }

        writer.Nulls(nulls);
    }

    public override void Prepare() => element.Prepare();

    public override T[]? Read(object? raw)
    {
        switch (raw)
        {
            case null:
                return null;
            case SZArrayRecord<T> ready:
                ElementBudget.Spend(ready.Length);
                return ready.GetArray()!;
            case SZArrayRecord<SerializationRecord> records:
                ElementBudget.Spend(records.Length);
                return Array.ConvertAll(records.GetArray(), element.Read);
            default:
                throw Unexpected(raw);
        }
    }
}

sealed class ListWire<T> : WireType<List<T>?>
{
    readonly WireType<T[]?> items = WireTypes.Of<T[]?>();

    [SetsRequiredMembers]
    public ListWire()
    {
        (Kind, Name) = (System, WireTypes.NameOf(typeof(List<T>)));
        Members = [("_items", items), ("_size", WireTypes.Of<int>()), ("_version", WireTypes.Of<int>())];
    }

    public override void Write(WireWriter writer, List<T>? value)
    {
        if (value == null)
            writer.Nulls(1);
        else
            writer.Reference(this, value);
    }

    public override void WriteRecord(WireWriter writer, List<T>? value, int number)
    {
        writer.Head(this, number);
        items.Write(writer, [.. value!]);
        writer.Int32(value.Count);
        writer.Int32(value.Count);
    }

    // The array may be longer than the list.
    public override List<T>? Read(object? raw)
    {
        if (raw == null)
            return null;
        if (raw is not ClassRecord record || items.Read(record.GetRawValue("_items")) is not { } array)
            throw Unexpected(raw);
        var size = record.GetInt32("_size");
        if (size < 0 || size > array.Length)
            throw Unexpected(raw);

        var list = new List<T>(size);
        CollectionsMarshal.SetCount(list, size);
        array.AsSpan(0, size).CopyTo(CollectionsMarshal.AsSpan(list));
        return list;
    }
}

sealed class MapWire<TKey, TValue> : WireType<Dictionary<TKey, TValue>?> where TKey : notnull
{
    readonly WireType comparer = new ComparerWire<TKey>();
    readonly WireType<KeyValuePair<TKey, TValue>[]?> pairs = new PairsWire<TKey, TValue>();
    readonly EmptyMapWire empty;

    [SetsRequiredMembers]
    public MapWire()
    {
        (Kind, Name) = (System, WireTypes.NameOf(typeof(Dictionary<TKey, TValue>)));
        var number = WireTypes.Of<int>();
        Members = [("Version", number), ("Comparer", comparer), ("HashSize", number), ("KeyValuePairs", pairs)];
        empty = new(Name, [.. Members.Take(3)]);
    }

    public override void Write(WireWriter writer, Dictionary<TKey, TValue>? value)
    {
        if (value == null)
            writer.Nulls(1);
        else
            writer.Reference(this, value);
    }

    public override void WriteRecord(WireWriter writer, Dictionary<TKey, TValue>? value, int number)
    {
        // A dictionary without capacity is written without the member for its pairs.
        var size = value!.Count == 0 ? 0 : value.Capacity;
        writer.Head(size == 0 ? empty : this, number);
        writer.Int32(value.Count);
        writer.Reference(comparer, value.Comparer);
        writer.Int32(size);
        if (size > 0)
            pairs.Write(writer, [.. value]);
    }

    public override Dictionary<TKey, TValue>? Read(object? raw)
    {
        if (raw == null)
            return null;
        if (raw is not ClassRecord record)
            throw Unexpected(raw);

        var map = new Dictionary<TKey, TValue>();
        if (record.HasMember("KeyValuePairs"))
        {
            foreach (var (key, value) in pairs.Read(record.GetRawValue("KeyValuePairs")) ?? [])
                map.Add(key, value);
        }

        return map;
    }

    sealed class EmptyMapWire : WireType
    {
        [SetsRequiredMembers]
        public EmptyMapWire(string name, IReadOnlyList<(string, WireType)> members) => (Kind, Name, Members) = (System, name, members);

        public override void WriteObject(WireWriter writer, object value, int number) => throw new NotSupportedException();
    }
}

/// <summary>The key comparer of a dictionary: an object without members, of which only the type name is written.</summary>
sealed class ComparerWire<TKey> : WireType
{
    [SetsRequiredMembers]
    public ComparerWire()
    {
        var kind = typeof(TKey).IsEnum ? "Enum" : "Generic";
        var pair = WireTypes.NameOf(typeof(List<TKey>));
        (Kind, Name) = (System, $"System.Collections.Generic.{kind}EqualityComparer`1{pair[pair.IndexOf('[')..]}");
    }

    public override void WriteObject(WireWriter writer, object value, int number) => writer.Head(this, number);
}

sealed class PairWire<TKey, TValue> : WireType<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    readonly WireType<TKey> key = WireTypes.Of<TKey>();
    readonly WireType<TValue> value = WireTypes.Of<TValue>();

    [SetsRequiredMembers]
    public PairWire()
    {
        (Kind, Name) = (System, WireTypes.NameOf(typeof(KeyValuePair<TKey, TValue>)));
        Members = [("key", key), ("value", value)];
    }

    public override void Write(WireWriter writer, KeyValuePair<TKey, TValue> pair)
    {
        writer.Head(this, -writer.Number());
        key.Write(writer, pair.Key);
        value.Write(writer, pair.Value);
    }

    public override KeyValuePair<TKey, TValue> Read(object? raw) =>
        raw is ClassRecord record ? new(key.Read(record.GetRawValue("key")), value.Read(record.GetRawValue("value"))) : throw Unexpected(raw);
}

/// <summary>The array of key-value pairs inside a dictionary.</summary>
sealed class PairsWire<TKey, TValue> : WireType<KeyValuePair<TKey, TValue>[]?> where TKey : notnull
{
    readonly PairWire<TKey, TValue> pair = new();

    [SetsRequiredMembers]
    public PairsWire() => (Kind, Name) = (System, $"{pair.Name}[]");

    public override void Write(WireWriter writer, KeyValuePair<TKey, TValue>[]? pairs) => writer.Reference(this, pairs!);

    public override void WriteRecord(WireWriter writer, KeyValuePair<TKey, TValue>[]? pairs, int number)
    {
        ElementBudget.Spend(pairs!.Length);
        writer.Record(BinaryArray);
        writer.Int32(number);
        // A simple array of one dimension.
        writer.Byte(0);
        writer.Int32(1);
        writer.Int32(pairs.Length);
        writer.Byte(System);
        writer.Detail(pair);
        foreach (var item in pairs)
            pair.Write(writer, item);
    }

    public override void Prepare() => pair.Prepare();

    public override KeyValuePair<TKey, TValue>[]? Read(object? raw)
    {
        if (raw is not SZArrayRecord<SerializationRecord> records)
            throw Unexpected(raw);

        ElementBudget.Spend(records.Length);
        return Array.ConvertAll(records.GetArray(), pair.Read);
    }
}
