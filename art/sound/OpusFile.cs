using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Concentus;
using Concentus.Enums;

namespace Art.Sound;

/// <summary>Writes music as an Opus file.</summary>
static class OpusFile
{
    public const int PacketsPerSecond = 50;

    /// <summary>The game decodes a page at a time.</summary>
    const int PacketsPerPage = PacketsPerSecond / 2;

    const int BitsPerSecond = 64000, LongestPacket = 254;

    /// <summary>
    /// With 0, the beginnings of notes would be blurred. From 5 on, a filter connects the packets, and some pieces would click when they repeat.
    /// </summary>
    const int Complexity = 4;

    /// <summary>Positions in Opus files count samples at this rate, whatever the rate of the sound is.</summary>
    const int PositionsPerSecond = 48000;

    /// <summary>Writes the music of a folder of painted sounds as Opus files. This is done for publishing only, because it takes long.</summary>
    public static void Pack(string sounds, string folder)
    {
        Directory.CreateDirectory(folder);
        Parallel.ForEach(Directory.GetFiles(sounds, "*BGM*.wav"), piece =>
        {
            var old = Path.Combine(folder, Path.GetFileName(piece));
            Save(piece, Path.ChangeExtension(old, ".opus"));
            // The folder may contain the unpacked music of an earlier version, which would be played instead.
            File.Delete(old);
        });
    }

    /// <param name="wave">A mono WAV file of 16 bits that repeats, and is a whole number of packets long.</param>
    /// <param name="file">The Opus file to write.</param>
    public static void Save(string wave, string file)
    {
        var bytes = File.ReadAllBytes(wave);
        var rate = BitConverter.ToInt32(bytes, 24);
        var packets = Encode(MemoryMarshal.Cast<byte, short>(bytes.AsSpan(44)), rate, out var delay);

        using var stream = File.Create(file);
        var pages = 0;
        Write(2, 0, [[.. "OpusHead"u8, 1, 1, .. Bytes((short)(delay * PositionsPerSecond / rate)), .. Bytes(rate), 0, 0, 0]]);
        Write(0, 0, [[.. "OpusTags"u8, .. Bytes(0), .. Bytes(0)]]);
        for (var at = 0; at < packets.Count; at += PacketsPerPage)
        {
            var end = Math.Min(at + PacketsPerPage, packets.Count);
            Write((byte)(end == packets.Count ? 4 : 0), end * (long)PositionsPerSecond / PacketsPerSecond, packets[at..end]);
        }

        void Write(byte kind, long position, List<byte[]> packets)
        {
            byte[] page =
            [
                .. "OggS"u8, 0, kind, .. Bytes(position), .. Bytes(1), .. Bytes(pages++), .. Bytes(0),
                (byte)packets.Count, .. packets.Select(packet => (byte)packet.Length), .. packets.SelectMany(packet => packet),
            ];
            BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(22), Checksum(page));
            stream.Write(page);
        }
    }

    /// <summary>
    /// Each packet overlaps its neighbours, and the first one is also played after the last one. So the end of the sound is encoded before it, and
    /// the first packet uses no values of earlier ones.
    /// </summary>
    static List<byte[]> Encode(ReadOnlySpan<short> sound, int rate, out int delay)
    {
        // Otherwise the package would look for a native library of the system first.
        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        using var encoder = OpusCodecFactory.CreateEncoder(rate, 1, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
        (encoder.Bitrate, encoder.UseVBR, encoder.Complexity) = (BitsPerSecond, true, Complexity);
        delay = encoder.Lookahead;
        var samples = rate / PacketsPerSecond;
        var packet = new byte[LongestPacket];
        encoder.Encode(sound[^samples..], samples, packet, packet.Length);
        var packets = new List<byte[]>();
        for (var at = 0; at < sound.Length; at += samples)
        {
            encoder.PredictionDisabled = at == 0;
            packets.Add(packet[..encoder.Encode(sound.Slice(at, samples), samples, packet, packet.Length)]);
        }

        return packets;
    }

    static byte[] Bytes(short value) => BitConverter.GetBytes(value);
    static byte[] Bytes(int value) => BitConverter.GetBytes(value);
    static byte[] Bytes(long value) => BitConverter.GetBytes(value);

    /// <summary>The CRC of an Ogg page, taken while its own field is zero.</summary>
    static uint Checksum(byte[] page)
    {
        uint sum = 0;
        foreach (var value in page)
        {
            sum ^= (uint)value << 24;
            for (var bit = 0; bit < 8; bit++)
                sum = sum << 1 ^ (sum >> 31) * 0x04c11db7;
        }

        return sum;
    }
}
