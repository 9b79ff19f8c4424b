using System.Diagnostics.CodeAnalysis;
using System.Formats.Nrbf;
using System.Linq.Expressions;
using System.Reflection;

namespace Ostrel;

/// <summary>
/// A class or struct of the model, field by field. Structs are written in place, classes as references. Data of another version can be read: a
/// missing field keeps its initial value, an unknown one is ignored.
/// </summary>
sealed class RecordWire<T> : WireType<T>
{
    readonly FieldInfo[] fields =
    [
        .. typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).OrderBy(static field => field.MetadataToken),
    ];

    // Compiled when first needed, as most types are only written or only read.
    Action<WireWriter, T>? write;
    Func<ClassRecord, T>? read;

    [SetsRequiredMembers]
    public RecordWire()
    {
        (Kind, IsModel, Name) = (Model, true, WireTypes.NameOf(typeof(T)));
        Members = [.. fields.Select(static field => (field.Name, WireTypes.For(field.FieldType)))];
    }

    public override void Write(WireWriter writer, T value)
    {
        if (typeof(T).IsValueType)
            WriteRecord(writer, value, -writer.Number());
        else if (value == null)
            writer.Nulls(1);
        else
            writer.Reference(this, value);
    }

    public override void WriteRecord(WireWriter writer, T value, int number)
    {
        writer.Head(this, number);
        (write ??= CompileWrite())(writer, value);
    }

    public override T Read(object? raw) => raw switch
    {
        null when !typeof(T).IsValueType => default!,
        ClassRecord record when record.TypeName.FullName == Name => (read ??= CompileRead())(record),
        _ => throw Unexpected(raw),
    };

    public override void Prepare()
    {
        write ??= CompileWrite();
        read ??= CompileRead();
        base.Prepare();
    }

    Action<WireWriter, T> CompileWrite()
    {
        var (writer, value) = (Expression.Parameter(typeof(WireWriter)), Expression.Parameter(typeof(T)));
        var calls = fields.Select(field => Expression.Call(TypeOf(field), "Write", null, writer, Expression.Field(value, field)));
        return Expression.Lambda<Action<WireWriter, T>>(Expression.Block([.. calls, Expression.Empty()]), writer, value).Compile();
    }

    Func<ClassRecord, T> CompileRead()
    {
        var (record, value) = (Expression.Parameter(typeof(ClassRecord)), Expression.Variable(typeof(T)));
        var make = typeof(T).GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is { } constructor
            ? Expression.New(constructor)
            : (Expression)Expression.Default(typeof(T));
        var steps = fields.Select(field =>
        {
            var name = Expression.Constant(field.Name);
            var read = Expression.Call(TypeOf(field), "Read", null, Expression.Call(record, nameof(ClassRecord.GetRawValue), null, name));
            var take = Expression.Assign(Expression.Field(value, field), read);
            return Expression.IfThen(Expression.Call(record, nameof(ClassRecord.HasMember), null, name), take);
        });
        var body = Expression.Block([value], [Expression.Assign(value, make), .. steps, value]);
        return Expression.Lambda<Func<ClassRecord, T>>(body, record).Compile();
    }

    static ConstantExpression TypeOf(FieldInfo field) =>
        Expression.Constant(WireTypes.For(field.FieldType), typeof(WireType<>).MakeGenericType(field.FieldType));
}

/// <summary>An enum value: a record, written in place, with its number.</summary>
sealed class EnumWire<T> : WireType<T> where T : unmanaged, Enum
{
    [SetsRequiredMembers]
    public EnumWire()
    {
        (Kind, IsModel, Name) = (Model, true, WireTypes.NameOf(typeof(T)));
        Members = [("value__", WireTypes.For(Enum.GetUnderlyingType(typeof(T))))];
    }

    public override void Write(WireWriter writer, T value)
    {
        writer.Head(this, -writer.Number());
        writer.Value(value);
    }

    public override T Read(object? raw) =>
        raw is ClassRecord record && record.TypeName.FullName == Name && record.GetRawValue("value__") is { } number
            ? (T)Enum.ToObject(typeof(T), number)
            : throw Unexpected(raw);
}
