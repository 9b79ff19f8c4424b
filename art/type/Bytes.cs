using System.Buffers.Binary;

namespace Art.Type;

/// <summary>A buffer of big-endian numbers.</summary>
sealed class Bytes
{
    readonly MemoryStream stream = new();

    public int Length => (int)stream.Length;

    /// <summary>Adds 16-bit numbers, signed or unsigned.</summary>
    public Bytes Short(params ReadOnlySpan<int> values)
    {
        Span<byte> two = stackalloc byte[2];
        foreach (var value in values)
        {
            BinaryPrimitives.WriteUInt16BigEndian(two, unchecked((ushort)value));
            stream.Write(two);
        }
        return this;
    }

    public Bytes Long(params ReadOnlySpan<uint> values)
    {
        Span<byte> four = stackalloc byte[4];
        foreach (var value in values)
        {
            BinaryPrimitives.WriteUInt32BigEndian(four, value);
            stream.Write(four);
        }
        return this;
    }

    public Bytes Raw(ReadOnlySpan<byte> bytes)
    {
        stream.Write(bytes);
        return this;
    }

    public Bytes Align()
    {
        while (stream.Length % 4 != 0)
            stream.WriteByte(0);
        return this;
    }

    public byte[] ToArray() => stream.ToArray();
}
