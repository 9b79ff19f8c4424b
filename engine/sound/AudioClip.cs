using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>A sound file. The engine only knows how long it is; the window plays it.</summary>
public sealed record AudioClip(string Label, string File, float Seconds)
{
    /// <summary>Reads the length from a WAV file's header, or from an Opus file's last page.</summary>
    public static AudioClip Read(string label, string file)
    {
        Span<byte> head = stackalloc byte[44];
        using var stream = System.IO.File.OpenRead(file);
        var isWhole = stream.ReadAtLeast(head, 44, throwOnEndOfStream: false) == 44;
        if (isWhole && head[..4].SequenceEqual("OggS"u8))
            return new(label, file, OpusSeconds(stream));
        if (!isWhole || !head[..4].SequenceEqual("RIFF"u8))
            throw new InvalidDataException($"{file} is neither a WAV nor an Opus file");

        var bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(head[28..]);
        if (bytesPerSecond <= 0)
            throw new InvalidDataException($"{file} has an impossible number of bytes per second in its header: {bytesPerSecond}");

        return new(label, file, (stream.Length - 44f) / bytesPerSecond);
    }

    /// <summary>Each page of an Opus file has the position of its end, in samples of 1/48000 s.</summary>
    static float OpusSeconds(FileStream stream)
    {
        const int LongestPage = 1 << 13, Position = 6;
        Span<byte> end = stackalloc byte[LongestPage];
        stream.Position = Math.Max(0, stream.Length - LongestPage);
        end = end[..stream.ReadAtLeast(end, LongestPage, throwOnEndOfStream: false)];
        var page = end.LastIndexOf("OggS"u8);
        return page >= 0 && BinaryPrimitives.TryReadInt64LittleEndian(end[(page + Position)..], out var samples)
            ? samples / 48000f
            : throw new InvalidDataException($"{stream.Name} has no last page, so its length is unknown");
    }
}
