namespace Ostrel;

/// <summary>Writes and reads the values of one type. There is one instance for each type that messages contain.</summary>
abstract class WireType
{
    public const byte Primitive = 0, Str = 1, System = 3, Model = 4, StringArray = 6, PrimitiveArray = 7;

    public required byte Kind { get; init; }

    /// <summary>The format's code for a primitive type, or for the element type of an array.</summary>
    public byte Code { get; init; }
    public string Name { get; init; } = "";

    /// <summary>True for types of the model's assembly.</summary>
    public bool IsModel { get; init; }
    public IReadOnlyList<(string Name, WireType Type)> Members { get; protected set; } = [];

    /// <summary>True if the first record of this type names types of the model, which requires the assembly's record before it.</summary>
    public bool NeedsLibrary => IsModel || Members.Any(static member => member.Type.Kind == Model);

    public abstract void WriteObject(WireWriter writer, object value, int number);

    /// <summary>Compiles the code for this type before its first use.</summary>
    public virtual void Prepare()
    {
        foreach (var (_, type) in Members)
            type.Prepare();
    }
}

/// <inheritdoc/>
abstract class WireType<T> : WireType
{
    /// <summary>Writes a value as a member of a record or as an element of an array.</summary>
    public abstract void Write(WireWriter writer, T value);

    /// <summary>Converts what the decoder returns for a member: a boxed primitive, a string, a record or null.</summary>
    public abstract T Read(object? raw);

    /// <summary>Writes the record of an object that is referred to.</summary>
    public virtual void WriteRecord(WireWriter writer, T value, int number) => throw new NotSupportedException($"{typeof(T)} has no record");

    public override void WriteObject(WireWriter writer, object value, int number) => WriteRecord(writer, (T)value, number);

    protected static InvalidDataException Unexpected(object? raw) => new($"{raw?.GetType().Name ?? "null"} where {typeof(T)} is expected");
}
