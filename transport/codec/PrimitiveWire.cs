using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

static class PrimitiveWire
{
    public static WireType? Make(Type type) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => null,
        TypeCode.Boolean => new PrimitiveWire<bool>(1),
        TypeCode.Byte => new PrimitiveWire<byte>(2),
        TypeCode.Double => new PrimitiveWire<double>(6),
        TypeCode.Int16 => new PrimitiveWire<short>(7),
        TypeCode.Int32 => new PrimitiveWire<int>(8),
        TypeCode.Int64 => new PrimitiveWire<long>(9),
        TypeCode.Single => new PrimitiveWire<float>(11),
        TypeCode.DateTime => new DateWire(),
        _ => null,
    };
}

sealed class PrimitiveWire<T> : WireType<T> where T : unmanaged
{
    [SetsRequiredMembers]
    public PrimitiveWire(byte code) => (Kind, Code, Name) = (Primitive, code, typeof(T).FullName!);

    public override void Write(WireWriter writer, T value) => writer.Value(value);

    public override T Read(object? raw) => raw is T value ? value : throw Unexpected(raw);
}

/// <summary>The ticks of a date, with its kind in the top two bits.</summary>
sealed class DateWire : WireType<DateTime>
{
    [SetsRequiredMembers]
    public DateWire() => (Kind, Code, Name) = (Primitive, 13, typeof(DateTime).FullName!);

    public override void Write(WireWriter writer, DateTime value) => writer.Value(value.Ticks | ((long)value.Kind << 62));

    public override DateTime Read(object? raw) => raw is DateTime value ? value : throw Unexpected(raw);
}

sealed class StringWire : WireType<string?>
{
    [SetsRequiredMembers]
    public StringWire() => (Kind, Name) = (Str, typeof(string).FullName!);

    public override void Write(WireWriter writer, string? value) => writer.String(value);

    public override string? Read(object? raw) => raw switch
    {
        null => null,
        string value => value,
        global::System.Formats.Nrbf.PrimitiveTypeRecord<string> record => record.Value,
        _ => throw Unexpected(raw),
    };
}
