using Art.Ink;
using SkiaSharp;

namespace Art.Sheets;

/// <summary>Writes contact sheets to the folder for temporary files.</summary>
static class Sheet
{
    static readonly string Folder = Path.Combine(Path.GetTempPath(), "art-sheets");

    public static void Save(string name, int width, int height, Hue back, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(back);
        paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        Directory.CreateDirectory(Folder);
        var file = Path.Combine(Folder, name + ".png");
        using var stream = File.Create(file);
        data.SaveTo(stream);
        Console.WriteLine(file);
    }

    /// <summary>Pictures in equal cells with their names below.</summary>
    public static void Grid(string name, int columns, int cell, IEnumerable<Piece> pieces, Hue back)
    {
        const float Name = 11;
        var all = pieces.ToList();
        Save(name, columns * cell, (all.Count + columns - 1) / columns * cell, back, canvas =>
        {
            foreach (var (i, piece) in all.Index())
            {
                var sprite = piece.Bake();
                float room = cell - 24, size = Math.Min(1.3f, Math.Min(room / sprite.Image.Width, room / sprite.Image.Height) * sprite.Scale);
                float x = i % columns * cell + cell / 2f, y = i / columns * cell + cell / 2f - 6;
                var (midX, midY) = (sprite.X + sprite.Image.Width / 2f, sprite.Y + sprite.Image.Height / 2f);
                sprite.Draw(canvas, x - midX * size / sprite.Scale, y - midY * size / sprite.Scale, size);
                Write(canvas, piece.Name, x, (i / columns + 1) * cell - 5, Math.Min(Name, cell * 1.35f / piece.Name.Length), Sketch.Ink, .5f);
            }
        });
    }

    public static void Write(SKCanvas canvas, string text, float x, float y, float size, Hue hue, float align = 0, float outline = 0)
    {
        var line = Letters.Write(text, size, align).Move(x, y);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Sketch.Ink,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = outline * 2,
            StrokeJoin = SKStrokeJoin.Round,
        };
        if (outline > 0)
        {
            canvas.DrawPath(line, paint);
            canvas.DrawPath(line.Move(0, outline * .6f), paint);
        }
        paint.Style = SKPaintStyle.Fill;
        paint.Color = hue;
        canvas.DrawPath(line, paint);
    }
}
