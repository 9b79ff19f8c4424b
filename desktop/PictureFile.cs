using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Desktop;

/// <summary>Reads a PNG row by row, so that the pixels of a large picture are never in memory all at once.</summary>
sealed class PictureFile : IDisposable
{
    readonly byte[] lent;
    readonly Stream rows;
    readonly uint[] coded;
    readonly uint[] above;

    public PictureFile(string file)
    {
        using var stream = File.OpenRead(file);
        lent = ArrayPool<byte>.Shared.Rent((int)stream.Length);
        var bytes = lent.AsSpan(0, (int)stream.Length);
        stream.ReadExactly(bytes);
        if (bytes.Length < 33 || !bytes[1..4].SequenceEqual("PNG"u8) || (bytes[24], bytes[25], bytes[28]) != (8, 6, 0))
            throw new InvalidDataException("expected a PNG with red, green, blue and alpha of 8 bits");

        (Width, Height) = (Number(bytes, 16), Number(bytes, 20));
        rows = new ZLibStream(new MemoryStream(lent, 0, Gather(bytes)), CompressionMode.Decompress);
        (coded, above) = (new uint[Width], new uint[Width]);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The next rows, as many as fit; a pixel's red is its lowest byte.</summary>
    /// <param name="premultiplied">Whether to multiply the colours by their alpha, as textures need it.</param>
    public void Read(Span<uint> pixels, bool premultiplied)
    {
        for (; pixels.Length >= Width; pixels = pixels[Width..])
        {
            var filter = rows.ReadByte();
            rows.ReadExactly(MemoryMarshal.AsBytes(coded.AsSpan()));
            Restore(filter, coded, above);
            if (premultiplied)
                Darken(above, pixels);
            else
                above.CopyTo(pixels);
        }
    }

    public void Dispose()
    {
        rows.Dispose();
        ArrayPool<byte>.Shared.Return(lent);
    }

    /// <summary>Joins the chunks of compressed pixels at the beginning of the buffer, and returns their total length.</summary>
    static int Gather(Span<byte> bytes)
    {
        var length = 0;
        for (int at = 8, size; at + 12 <= bytes.Length; at += size + 12)
        {
            size = Number(bytes, at);
            if (size < 0 || size > bytes.Length - at - 12)
                throw new InvalidDataException("the PNG ends too early");
            if (!bytes.Slice(at + 4, 4).SequenceEqual("IDAT"u8))
                continue;

            bytes.Slice(at + 8, size).CopyTo(bytes[length..]);
            length += size;
        }

        return length;
    }

    static int Number(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32BigEndian(bytes[at..]);

    /// <summary>Decodes a row over the one above it. Pixels are stored as differences from a value predicted from their neighbours.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Restore(int filter, ReadOnlySpan<uint> coded, Span<uint> row)
    {
        var (left, corner) = (Vector128<short>.Zero, Vector128<short>.Zero);
        for (var x = 0; x < row.Length; x++)
        {
            var up = Widen(row[x]);
            var expected = filter switch
            {
                0 => Vector128<short>.Zero,
                1 => left,
                2 => up,
                3 => (left + up) >> 1,
                _ => Nearest(left, up, corner),
            };
            left = (Widen(coded[x]) + expected) & Vector128.Create((short)0xff);
            corner = up;
            row[x] = Narrow(left);
        }
    }

    /// <summary>Whichever of the three comes nearest to left + up - corner.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<short> Nearest(Vector128<short> left, Vector128<short> up, Vector128<short> corner)
    {
        var (fromLeft, fromUp) = (Vector128.Abs(up - corner), Vector128.Abs(left - corner));
        var fromCorner = Vector128.Abs(left + up - corner - corner);
        var upOrCorner = Vector128.ConditionalSelect(Vector128.LessThanOrEqual(fromUp, fromCorner), up, corner);
        return Vector128.ConditionalSelect(Vector128.LessThanOrEqual(fromLeft, Vector128.Min(fromUp, fromCorner)), left, upOrCorner);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Darken(ReadOnlySpan<uint> row, Span<uint> pixels)
    {
        for (var x = 0; x < row.Length; x++)
        {
            var alpha = row[x] >> 24;
            if (alpha is 0 or 255)
            {
                pixels[x] = alpha == 0 ? 0 : row[x];
                continue;
            }

            var light = Widen((row[x] & 0xffffff) | 0xff000000).AsUInt16() * (ushort)alpha + Vector128.Create((ushort)128);
            pixels[x] = Narrow(((light + (light >> 8)) >> 8).AsInt16());
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<short> Widen(uint pixel) => Vector128.WidenLower(Vector128.CreateScalar(pixel).AsByte()).AsInt16();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint Narrow(Vector128<short> pixel) => Vector128.Narrow(pixel.AsUInt16(), pixel.AsUInt16()).AsUInt32().ToScalar();
}
