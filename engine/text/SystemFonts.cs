using System.Buffers.Binary;
using System.Text;

namespace Engine.Text;

/// <summary>Finds the system's faces for Korean, Japanese and Chinese by their family names, bold ones first.</summary>
public static class SystemFonts
{
    /// <summary>Has no bold face, but is often installed when none of the others is.</summary>
    const string AnyHan = "Droid Sans Fallback";

    static readonly (string Language, string[] Families)[] Wanted =
    [
        ("ko", ["Noto Sans CJK KR", "Noto Sans KR", "Malgun Gothic", "Apple SD Gothic Neo", "NanumGothic"]),
        ("ja", ["Noto Sans CJK JP", "Noto Sans JP", "Yu Gothic", "Meiryo", "Hiragino Sans", "IPAGothic", AnyHan]),
        ("zh-Hans", ["Noto Sans CJK SC", "Noto Sans SC", "Microsoft YaHei", "PingFang SC", "Heiti SC", "WenQuanYi Zen Hei", AnyHan]),
        ("zh-Hant", ["Noto Sans CJK TC", "Noto Sans TC", "Microsoft JhengHei", "PingFang TC", "Heiti TC", AnyHan]),
        ("en", ["DejaVu Sans", "Segoe UI Symbol", "Apple Symbols"]),
    ];

    readonly record struct Found(string Family, bool Bold, string File, int Index);

    static readonly Lazy<List<Found>> Installed = new(() => [.. Folders().SelectMany(Files).SelectMany(FacesOf)]);

    /// <summary>Opened faces are kept, so that a change of language doesn't open them again.</summary>
    static readonly Dictionary<Found, Typeface?> Opened = [];

    /// <summary>The fonts of the language first, then those of the others, for the names of foreign players.</summary>
    public static IEnumerable<Typeface> For(string language)
    {
        foreach (var (_, families) in Wanted.OrderBy(wanted => wanted.Language != language))
        {
            var face = families.SelectMany(family => Installed.Value.Where(face => face.Family == family).OrderBy(face => !face.Bold))
                .Select(Open).FirstOrDefault(face => face != null);
            if (face != null)
                yield return face;
        }
    }

    static Typeface? Open(Found face)
    {
        if (Opened.TryGetValue(face, out var known))
            return known;

        try
        {
            return Opened[face] = new(face.Family, face.File, face.Index);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Game.Log($"error: {face.File}: {e.Message}");
            return Opened[face] = null;
        }
    }

    static IEnumerable<string> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string[] folders = OperatingSystem.IsWindows() ? [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)]
            : OperatingSystem.IsMacOS() ? ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")]
            : ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
        return folders.Where(Directory.Exists);
    }

    static IEnumerable<string> Files(string folder) =>
        Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true })
            .Where(static file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc" or ".otc");

    static IEnumerable<Found> FacesOf(string file)
    {
        try
        {
            using var reader = new Reader(File.OpenRead(file));
            return [.. reader.Faces().Select((face, index) => new Found(face.Family, face.Bold, file, index))];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return [];
        }
    }

    /// <summary>Reads only the names of the faces in a font file.</summary>
    sealed class Reader(Stream stream) : IDisposable
    {
        const int Windows = 3, English = 0x409;
        const int Family = 1, Style = 2;

        public IEnumerable<(string Family, bool Bold)> Faces()
        {
            var tag = U32(0);
            if (tag != 0x74746366) // "ttcf": several faces
            {
                yield return Names(0);
                yield break;
            }

            var count = U32(8);
            for (var i = 0u; i < Math.Min(count, 64); i++)
                yield return Names(U32(12 + i * 4));
        }

        (string Family, bool Bold) Names(long start)
        {
            for (var i = 0; i < U16(start + 4); i++)
            {
                var entry = start + 12 + i * 16;
                if (U32(entry) == 0x6e616d65) // "name"
                    return Read(U32(entry + 8));
            }

            return ("", false);
        }

        (string Family, bool Bold) Read(long table)
        {
            var (family, style) = ("", "");
            var texts = table + U16(table + 4);
            for (var i = 0; i < U16(table + 2); i++)
            {
                var entry = table + 6 + i * 12;
                var (platform, language, name) = (U16(entry), U16(entry + 4), U16(entry + 6));
                if (platform != Windows || language != English)
                    continue;
                if (name == Family)
                    family = Text(texts + U16(entry + 10), U16(entry + 8));
                else if (name == Style)
                    style = Text(texts + U16(entry + 10), U16(entry + 8));
            }

            return (family, style.Contains("Bold", StringComparison.Ordinal));
        }

        string Text(long at, int length) => Encoding.BigEndianUnicode.GetString(Bytes(at, length));
        uint U32(long at) => BinaryPrimitives.ReadUInt32BigEndian(Bytes(at, 4));
        int U16(long at) => BinaryPrimitives.ReadUInt16BigEndian(Bytes(at, 2));

        byte[] Bytes(long at, int length)
        {
            var bytes = new byte[length];
            stream.Position = at;
            stream.ReadExactly(bytes);
            return bytes;
        }

        public void Dispose() => stream.Dispose();
    }
}
