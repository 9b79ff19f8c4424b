using SkiaSharp;

namespace Art.Ink;

/// <summary>The program icon: square, and painted separately for each size.</summary>
static class IconFile
{
    const int Largest = 256;

    static readonly int[] Sizes = [16, 24, 32, 48, 64, 128, Largest];

    public static byte[] Paint(Sketch picture, int size)
    {
        var box = picture.Bounds;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(size / 2f, size / 2f);
        surface.Canvas.Scale((size - 1) / Math.Max(box.Width, box.Height));
        surface.Canvas.Translate(-box.MidX, -box.MidY);
        picture.Paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    /// <summary>All sizes in one file, as Windows wants it.</summary>
    public static void Save(Sketch picture, string path)
    {
        using var file = new BinaryWriter(File.Create(path));
        var pictures = Array.ConvertAll(Sizes, size => Paint(picture, size));
        file.Write([0, 0, 1, 0, (byte)Sizes.Length, 0]);
        var start = 6 + 16 * Sizes.Length;
        foreach (var (size, png) in Sizes.Zip(pictures))
        {
            // The largest is written as 0.
            file.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            file.Write(png.Length);
            file.Write(start);
            start += png.Length;
        }

        foreach (var png in pictures)
            file.Write(png);
    }
}
