using System.Buffers.Binary;
using System.Formats.Nrbf;
using System.Runtime.CompilerServices;
using System.Text;
using static System.Formats.Nrbf.SerializationRecordType;

namespace Ostrel;

/// <summary>
/// Writes one object graph as MS-NRBF. Objects are numbered in the order in which they are met. Referenced objects follow after the record that
/// refers to them; values are written in place, under negative numbers.
/// </summary>
sealed class WireWriter
{
    readonly Dictionary<WireType, int> known = [];
    readonly Dictionary<object, int> numbers = new(ReferenceEqualityComparer.Instance);
    readonly Queue<(WireType Type, object Value, int Number)> waiting = new();
    byte[] buffer = new byte[16_384];
    int length;
    int next;
    int library;
    object? latest;

    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, length);

    /// <summary>Writes a root object in place of what was written before.</summary>
    public void Write<T>(T root)
    {
        known.Clear();
        numbers.Clear();
        waiting.Clear();
        (length, next, library, latest) = (0, 1, 0, null);
        Record(SerializedStreamHeader);
        Int32(1);
        Int32(-1);
        Int32(1);
        Int32(0);
        WireTypes.Of<T>().WriteRecord(this, root, Number());
        while (waiting.TryDequeue(out var due))
            due.Type.WriteObject(this, due.Value, due.Number);
        Record(MessageEnd);
    }

    public int Number() => next++;

    /// <summary>Writes a reference to an object. The object itself follows later if it has not been written yet.</summary>
    public void Reference(WireType type, object value)
    {
        if (NumberOf(value, out var number))
            waiting.Enqueue((type, value, number));
        Record(MemberReference);
        Int32(number);
    }

    /// <summary>Writes the head of an object's record: a full description for the first object of a type, later a reference to that one.</summary>
    public void Head(WireType type, int number)
    {
        if (known.TryGetValue(type, out var first))
        {
            Record(ClassWithId);
            Int32(number);
            Int32(first);
            return;
        }

        known[type] = number;
        if (type.NeedsLibrary)
            Library();
        Record(type.IsModel ? ClassWithMembersAndTypes : SystemClassWithMembersAndTypes);
        Int32(number);
        Text(type.Name);
        Int32(type.Members.Count);
        foreach (var (name, _) in type.Members)
            Text(name);
        foreach (var (_, member) in type.Members)
            Byte(member.Kind);
        foreach (var (_, member) in type.Members)
            Detail(member);
        if (type.IsModel)
            Int32(library);
    }

    /// <summary>Writes the details that some kinds of members need: the code of a primitive or the name of a type.</summary>
    public void Detail(WireType member)
    {
        switch (member.Kind)
        {
            case WireType.Primitive or WireType.PrimitiveArray:
                Byte(member.Code);
                break;
            case WireType.System:
                Text(member.Name);
                break;
            case WireType.Model:
                Text(member.Name);
                Int32(library);
                break;
        }
    }

    /// <summary>Writes the name of the model's assembly, before its first type.</summary>
    public void Library()
    {
        if (library != 0)
            return;

        library = Number();
        Record(BinaryLibrary);
        Int32(library);
        Text(WireTypes.ModelAssembly);
    }

    public void String(string? value)
    {
        if (value == null)
        {
            Record(ObjectNull);
        }
        else if (NumberOf(value, out var number))
        {
            Record(BinaryObjectString);
            Int32(number);
            Text(value);
        }
        else
        {
            Record(MemberReference);
            Int32(number);
        }
    }

    public void Nulls(int count)
    {
        switch (count)
        {
            case 0: break;
            case 1: Record(ObjectNull); break;
            case < 256: Record(ObjectNullMultiple256); Byte((byte)count); break;
            default: Record(ObjectNullMultiple); Int32(count); break;
        }
    }

    // In this format, a repeated reference skips a number, unless the same object was the last one referred to.
    bool NumberOf(object value, out int number)
    {
        var isNew = !numbers.TryGetValue(value, out number);
        if (isNew)
            numbers[value] = number = Number();
        else if (value != latest)
            next++;
        latest = value;
        return isNew;
    }

    /// <summary>Begins a record with the byte that says what it is.</summary>
    public void Record(SerializationRecordType type) => Byte((byte)type);

    public void Byte(byte value) => Room(1)[0] = value;
    public void Int32(int value) => BinaryPrimitives.WriteInt32LittleEndian(Room(4), value);

    public void Value<T>(T value) where T : unmanaged => Unsafe.WriteUnaligned(ref Room(Unsafe.SizeOf<T>())[0], value);

    void Text(string text)
    {
        var bytes = Encoding.UTF8.GetByteCount(text);
        var rest = (uint)bytes;
        for (; rest >= 0x80; rest >>= 7)
            Byte((byte)(rest | 0x80));
        Byte((byte)rest);
        Encoding.UTF8.GetBytes(text, Room(bytes));
    }

    Span<byte> Room(int count)
    {
        if (length + count > buffer.Length)
            Array.Resize(ref buffer, Math.Max(buffer.Length * 2, length + count));
        length += count;
        return buffer.AsSpan(length - count, count);
    }
}
