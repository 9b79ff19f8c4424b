using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>A sound file. The engine only knows how long it is; the window plays it.</summary>
public sealed record AudioClip(string Label, string File, float Seconds)
{
    /// <summary>Reads the length from a WAV file's header.</summary>
    public static AudioClip Read(string label, string file)
    {
        Span<byte> head = stackalloc byte[44];
        using var stream = System.IO.File.OpenRead(file);
        if (stream.ReadAtLeast(head, 44, throwOnEndOfStream: false) < 44 || !head[..4].SequenceEqual("RIFF"u8))
            throw new InvalidDataException($"{file} is no WAV file");

        var bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(head[28..]);
        if (bytesPerSecond <= 0)
            throw new InvalidDataException($"{file} says that a second of it has {bytesPerSecond} bytes");

        return new(label, file, (stream.Length - 44f) / bytesPerSecond);
    }
}
