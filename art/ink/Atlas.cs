using System.Text;
using SkiaSharp;

namespace Art.Ink;

/// <summary>Packs painted sprites onto square pages and writes them with a list of where each one lies.</summary>
sealed class Atlas(int side)
{
    const int Gap = 2, Step = 4;

    readonly record struct Place(string Atlas, string Name, Sprite Sprite, int Page, int X, int Y);

    readonly List<Place> places = [];

    /// <summary>For each page, how far down its columns are used.</summary>
    readonly List<int[]> pages = [];

    /// <summary>The tallest first, each where it lies highest on the page; gaps are filled on the pages that this call has touched.</summary>
    public void Pack(string atlas, IEnumerable<(string[] Names, Sprite Sprite)> sprites)
    {
        var first = Math.Max(0, pages.Count - 1);
        foreach (var (names, sprite) in sprites
            .OrderByDescending(s => s.Sprite.Image.Height).ThenBy(s => s.Names[0], StringComparer.Ordinal))
        {
            var (width, height) = (sprite.Image.Width + Gap, sprite.Image.Height + Gap);
            if (width > side || height > side)
                throw new InvalidOperationException($"{atlas}/{names[0]} is {width} x {height}, more than a page of {side}");

            var page = first;
            (int X, int Y) at;
            while ((at = Lowest(page, width)).Y + height > side)
                page++;
            pages[page].AsSpan(at.X / Step, (width + Step - 1) / Step).Fill(at.Y + height);
            places.AddRange(names.Select(name => new Place(atlas, name, sprite, page, at.X, at.Y)));
        }
    }

    /// <summary>Where something so wide finds the most room below it.</summary>
    (int X, int Y) Lowest(int page, int width)
    {
        if (page == pages.Count)
            pages.Add(new int[side / Step]);
        var (columns, best) = ((width + Step - 1) / Step, (X: 0, Y: int.MaxValue));
        for (var x = 0; x + columns <= side / Step; x++)
        {
            var y = 0;
            foreach (var used in pages[page].AsSpan(x, columns))
                y = Math.Max(y, used);
            if (y < best.Y)
                best = (x * Step, y);
        }
        return best;
    }

    public void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.png"))
            File.Delete(old);
        Parallel.For(0, pages.Count, page => SavePage(page, Path.Combine(folder, $"{page}.png")));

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

    public override string ToString() => $"{places.Count} sprites on {pages.Count} pages of {side}";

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
