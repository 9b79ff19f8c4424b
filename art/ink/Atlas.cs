using System.Text;
using SkiaSharp;

namespace Art.Ink;

/// <summary>Packs painted sprites onto square pages and writes them with a list of where each one lies.</summary>
sealed class Atlas(int side)
{
    const int Gap = 2;

    readonly record struct Place(string Atlas, string Name, Sprite Sprite, int Page, int X, int Y);

    readonly List<Place> places = [];
    int pages, x = int.MaxValue / 2, y = int.MaxValue / 2, row;

    /// <summary>Rows of falling height: simple, and tight enough for sprites of a few sizes.</summary>
    public void Pack(string atlas, IEnumerable<(string[] Names, Sprite Sprite)> sprites)
    {
        foreach (var (names, sprite) in sprites
            .OrderByDescending(s => s.Sprite.Image.Height).ThenBy(s => s.Names[0], StringComparer.Ordinal))
        {
            var (width, height) = (sprite.Image.Width, sprite.Image.Height);
            if (width > side || height > side)
                throw new InvalidOperationException($"{atlas}/{names[0]} is {width} x {height}, more than a page of {side}");
            if (x + width > side)
                (x, y, row) = (0, y + row, 0);
            if (y + height > side)
                (x, y, row, pages) = (0, 0, 0, pages + 1);
            row = Math.Max(row, height + Gap);
            places.AddRange(names.Select(name => new Place(atlas, name, sprite, pages - 1, x, y)));
            x += width + Gap;
        }
    }

    public void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.png"))
            File.Delete(old);
        Parallel.For(0, pages, page => SavePage(page, Path.Combine(folder, $"{page}.png")));

        var index = new StringBuilder();
        foreach (var p in places.OrderBy(p => p.Atlas, StringComparer.Ordinal).ThenBy(p => p.Name,
            StringComparer.Ordinal))
        {
            var s = p.Sprite;
            index.AppendJoin('\t', FormattableString.Invariant($"{p.Atlas}\t{p.Name}\t{p.Page}\t{p.X}\t{p.Y}"),
                FormattableString.Invariant($"{s.Image.Width}\t{s.Image.Height}\t{s.X}\t{s.Y}\t{s.Scale}\t{s.Corner}\n"));
        }
        File.WriteAllText(Path.Combine(folder, "index.txt"), index.ToString());
    }

    public override string ToString() => $"{places.Count} sprites on {pages} pages of {side}";

    void SavePage(int page, string file)
    {
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        foreach (var p in places.Where(p => p.Page == page))
            surface.Canvas.DrawImage(p.Sprite.Image, p.X, p.Y, default(SKSamplingOptions));
        using var image = surface.Snapshot();
        using var pixels = image.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 5));
        using var stream = File.Create(file);
        data!.SaveTo(stream);
    }
}
