namespace Ostrel;

/// <summary>How the values of one type stand on the wire. Made once for each type that messages are built of.</summary>
abstract class WireType
{
    public const byte Primitive = 0, Str = 1, System = 3, Model = 4, StringArray = 6, PrimitiveArray = 7;

    public required byte Kind { get; init; }

    /// <summary>The number of a primitive type, or of an array's elements.</summary>
    public byte Code { get; init; }
    public string Name { get; init; } = "";

    /// <summary>A record of the model's own assembly.</summary>
    public bool IsModel { get; init; }
    public IReadOnlyList<(string Name, WireType Type)> Members { get; protected set; } = [];

    /// <summary>Its first record names types of the model.</summary>
    public bool NeedsLibrary => IsModel || Members.Any(static member => member.Type.Kind == Model);

    public abstract void WriteObject(WireWriter writer, object value, int number);

    /// <summary>Does beforehand what the first of its kind would take time for.</summary>
    public virtual void Prepare()
    {
        foreach (var (_, type) in Members)
            type.Prepare();
    }
}

/// <inheritdoc/>
abstract class WireType<T> : WireType
{
    /// <summary>As a member of a record, or as an element of an array.</summary>
    public abstract void Write(WireWriter writer, T value);

    /// <summary>From what the decoder found there: a boxed primitive, a text, a record or null.</summary>
    public abstract T Read(object? raw);

    /// <summary>The record itself.</summary>
    public virtual void WriteRecord(WireWriter writer, T value, int number) => throw new NotSupportedException($"{typeof(T)} has no record");

    public override void WriteObject(WireWriter writer, object value, int number) => WriteRecord(writer, (T)value, number);

    protected static InvalidDataException Unexpected(object? raw) => new($"{raw?.GetType().Name ?? "null"} where {typeof(T)} is expected");
}
