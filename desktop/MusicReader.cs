using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Concentus;

namespace Desktop;

/// <summary>
/// Reads a piece of music, half a second at a time and again and again. In a published game it is an Opus file, whose packets have to be shorter than
/// 255 bytes; otherwise it is a WAV file.
/// </summary>
sealed class MusicReader
{
    const int FileHead = 44, PageHead = 27, PacketsPerSecond = 50;

    readonly string file;
    readonly IOpusDecoder? decoder;
    long place;

    public MusicReader(string file)
    {
        this.file = file;
        var head = new byte[FileHead];
        using var stream = File.OpenRead(file);
        stream.ReadExactly(head);
        var isOpus = head.AsSpan().StartsWith("OggS"u8);
        Rate = BitConverter.ToInt32(head, isOpus ? 40 : 24);
        if (!isOpus)
            return;

        // Otherwise the package would look for a native library of the system first.
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        decoder = OpusCodecFactory.CreateDecoder(Rate, 1);
    }

    public int Rate { get; }

    /// <summary>Returns the next samples of 16 bits. After the end of the piece, its beginning follows without a gap.</summary>
    public byte[] Next()
    {
        using var stream = File.OpenRead(file);
        // A build may replace the file: after a failure, begin again.
        (stream.Position, place) = (place, 0);
        var sound = decoder == null ? ReadWave(stream) : ReadPage(stream, decoder);
        place = stream.Position < stream.Length ? stream.Position : 0;
        return sound;
    }

    byte[] ReadWave(FileStream stream)
    {
        stream.Position = Math.Max(stream.Position, FileHead);
        var sound = new byte[Rate / 2 * sizeof(short)];
        return sound[..(stream.Read(sound) / sizeof(short) * sizeof(short))];
    }

    byte[] ReadPage(FileStream stream, IOpusDecoder decoder)
    {
        Span<byte> head = stackalloc byte[PageHead], table = stackalloc byte[byte.MaxValue], packet = stackalloc byte[byte.MaxValue];
        while (true)
        {
            stream.ReadExactly(head);
            var lengths = table[..head[^1]];
            stream.ReadExactly(lengths);
            // The pages before the sound end at position 0.
            if (BinaryPrimitives.ReadInt64LittleEndian(head[6..]) == 0)
            {
                stream.Position += lengths[0];
                continue;
            }

            var samples = Rate / PacketsPerSecond;
            var sound = new byte[lengths.Length * samples * sizeof(short)];
            for (var i = 0; i < lengths.Length; i++)
            {
                stream.ReadExactly(packet[..lengths[i]]);
                decoder.Decode(packet[..lengths[i]], MemoryMarshal.Cast<byte, short>(sound.AsSpan())[(i * samples)..], samples);
            }

            return sound;
        }
    }
}
