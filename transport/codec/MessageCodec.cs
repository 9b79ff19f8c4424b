using System.Formats.Nrbf;
using System.IO.Compression;

namespace Ostrel;

/// <summary>Serialises the model's objects as MS-NRBF. Messages are also compressed with raw Deflate.</summary>
public static class MessageCodec
{
    /// <summary>The largest size of an unpacked message.</summary>
    public const int MostBytes = 16 * 1024 * 1024;

    /// <summary>A larger unpacking buffer is not kept for reuse.</summary>
    const int MostKept = 1024 * 1024;

    [ThreadStatic] static WireWriter? writer;
    [ThreadStatic] static MemoryStream? room;

    public static byte[] Serialize<T>(T value) => Write(value).ToArray();

    /// <exception cref="InvalidDataException">The bytes are not a valid object of this type.</exception>
    public static T Deserialize<T>(Stream bytes)
    {
        try
        {
            ElementBudget.Renew();
            return WireTypes.Of<T>().Read(NrbfDecoder.Decode(bytes, leaveOpen: true));
        }
        catch (Exception e) when (e is not (InvalidDataException or OutOfMemoryException))
        {
            throw new InvalidDataException($"no {typeof(T).Name}: {e.Message}", e);
        }
    }

    public static byte[] Pack<T>(T message)
    {
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            deflate.Write(Write(message));
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are not a valid message of this type.</exception>
    public static T Unpack<T>(byte[] bytes, int offset, int count)
    {
        using var deflate = new DeflateStream(new MemoryStream(bytes, offset, count), CompressionMode.Decompress);
        var unpacked = room ?? new();
        room = null;
        unpacked.SetLength(0);
        Span<byte> part = stackalloc byte[8192];
        for (int read; (read = deflate.Read(part)) > 0;)
        {
            unpacked.Write(part[..read]);
            if (unpacked.Length > MostBytes)
                throw new InvalidDataException("the message unpacks to more than any message has");
        }

        unpacked.Position = 0;
        var message = Deserialize<T>(unpacked);
        if (unpacked.Capacity <= MostKept)
            room = unpacked;
        return message;
    }

    static ReadOnlySpan<byte> Write<T>(T value)
    {
        // Writing has the same limits as reading: a stored account that can't be read again would be lost.
        ElementBudget.Renew();
        writer ??= new();
        writer.Write(value);
        return writer.Written.Length <= MostBytes ? writer.Written : throw new InvalidDataException("it is larger than any object of the model");
    }
}
