using System.Text;
using SkiaSharp;

namespace Art.Ink;

/// <summary>Writes painted sprites, each into a file of its own, with a list of them.</summary>
sealed class Album
{
    /// <summary>The longest side in pixels that fits a texture on every machine.</summary>
    const int Longest = 2000;

    readonly List<Sprite> files = [];
    readonly List<(string Atlas, string Name, int File)> names = [];

    public void Add(string atlas, IEnumerable<string> known, Sprite sprite)
    {
        names.AddRange(known.Select(name => (atlas, name, files.Count)));
        if (sprite.Image.Width > Longest || sprite.Image.Height > Longest)
            throw new InvalidOperationException($"{atlas}/{names[^1].Name} is {sprite.Image.Width} x {sprite.Image.Height}, more than {Longest}");

        files.Add(sprite);
    }

    public void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.png"))
            File.Delete(old);
        Parallel.For(0, files.Count, number => Save(files[number].Image, Path.Combine(folder, $"{number}.png")));

        var index = new StringBuilder();
        foreach (var (atlas, name, file) in names.OrderBy(n => n.Atlas, StringComparer.Ordinal).ThenBy(n => n.Name, StringComparer.Ordinal))
        {
            var s = files[file];
            index.AppendJoin('\t', FormattableString.Invariant($"{atlas}\t{name}\t{file}\t{s.Image.Width}\t{s.Image.Height}"),
                FormattableString.Invariant($"{s.X}\t{s.Y}\t{s.Scale}\t{s.Corner}\n"));
        }
        File.WriteAllText(Path.Combine(folder, "index.txt"), index.ToString());
    }

    public override string ToString() => $"{names.Count} sprites in {files.Count} files";

    static void Save(SKImage image, string file)
    {
        using var pixels = image.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 5));
        using var stream = File.Create(file);
        data!.SaveTo(stream);
    }
}
