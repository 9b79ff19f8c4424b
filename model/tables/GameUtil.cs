using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace GameStruct;

/// <summary>Reads cells as the types of their fields, packs tables, and draws the model's random numbers.</summary>
public static class GameUtil
{
    /// <summary>The largest size of an unpacked table in bytes.</summary>
    public const int BUFFER_SIZE = 2_000_000;

    static Random random = new(Guid.NewGuid().GetHashCode());

    /// <summary>Makes the random numbers repeatable, for a test or a simulation.</summary>
    public static void Seed(int seed) => random = new(seed);

    public static double GetDouble(TableRow row, string name) => row.GetNumber(name);
    public static float GetFloat(TableRow row, string name) => (float)GetDouble(row, name);
    public static long GetLong(TableRow row, string name) => (long)GetDouble(row, name);
    public static int GetInt(TableRow row, string name) => (int)GetDouble(row, name);
    public static short GetShort(TableRow row, string name) => unchecked((short)GetInt(row, name));
    public static string GetString(TableRow row, string name) => row[name] ?? "";
    public static bool GetBool(TableRow row, string name) => row[name] == "y";
    public static T GetEnum<T>(TableRow row, string name) where T : struct, Enum => (T)GetEnum(typeof(T), row, name);

    /// <summary>A member by its exact name, or by its number; the value 0 for an empty cell.</summary>
    internal static object GetEnum(Type type, TableRow row, string name)
    {
        var text = row[name];
        if (string.IsNullOrEmpty(text))
            return Enum.ToObject(type, 0);
        return !text.Contains(',') && Enum.TryParse(type, text, out var member) ? member! : throw row.Wrong(name, $"a member of {type.Name}");
    }

    /// <summary>Packs a table for sending and storing: the length of the text in UTF-8, then the text compressed with gzip.</summary>
    public static byte[] Compress(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var blob = new MemoryStream();
        blob.Write(BitConverter.GetBytes(bytes.Length));
        using (var gzip = new GZipStream(blob, CompressionLevel.Optimal))
            gzip.Write(bytes);
        return blob.ToArray();
    }

    public static string Decompress(byte[] blob) => new StreamReader(Open(blob)).ReadToEnd();

    /// <summary>The unpacked text as a stream. A wrong length is only logged, but nothing beyond <see cref="BUFFER_SIZE"/> is read.</summary>
    public static Stream Open(byte[] blob)
    {
        if (blob.Length < 4)
            throw new InvalidDataException("a table blob has at least 4 bytes");

        var dataLength = BinaryPrimitives.ReadInt32LittleEndian(blob);
        using var gzip = new GZipStream(new MemoryStream(blob, 4, blob.Length - 4), CompressionMode.Decompress);
        // One byte more than announced shows whether the text is longer.
        var text = new byte[Math.Clamp(dataLength, 0, BUFFER_SIZE - 1) + 1];
        var readBytes = gzip.ReadAtLeast(text, text.Length, throwOnEndOfStream: false);
        if (readBytes == text.Length)
        {
            Array.Resize(ref text, BUFFER_SIZE);
            readBytes += gzip.ReadAtLeast(text.AsSpan(readBytes), BUFFER_SIZE - readBytes, throwOnEndOfStream: false);
        }

        if (readBytes != dataLength)
            Debug.LogError($"decompress fail, dataLength:{dataLength}, readBytes:{readBytes}");
        return new MemoryStream(text, 0, readBytes);
    }

    /// <summary>Like <see cref="Open"/>, but unpacks only as much as is read.</summary>
    public static Stream Peek(byte[] blob) => blob.Length >= 4
        ? new GZipStream(new MemoryStream(blob, 4, blob.Length - 4), CompressionMode.Decompress)
        : throw new InvalidDataException("a table blob has at least 4 bytes");

    /// <summary>
    /// Whether a time was saved while the machine's clock was days ahead. It then counts as long ago, as otherwise a daily action would be
    /// blocked until that day.
    /// </summary>
    public static bool IsFromFuture(DateTime time, DateTime now) => time > now.AddDays(1);

    /// <summary>Whether something that may be done once a day may be done again.</summary>
    public static bool WasBeforeToday(DateTime time, DateTime now) => time < now.Date || IsFromFuture(time, now);

    /// <summary>At least min and less than max; 0 if max is below min.</summary>
    public static int Random(int min, int max) => max < min ? 0 : random.Next(min, max);

    public static double Random(double min, double max) => (max - min) * random.NextDouble() + min;
}
