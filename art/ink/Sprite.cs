using SkiaSharp;

namespace Art.Ink;

/// <summary>A painted picture, and the position of its top left corner relative to the origin, in pixels.</summary>
public sealed record Sprite(SKImage Image, float X, float Y, float Scale, float Corner = 0)
{
    public static Sprite Bake(Sketch picture, float scale, float corner = 0, SKRect? frame = null)
    {
        var box = picture.Bounds;
        box.Inflate(1 / scale, 1 / scale);
        if (frame is { } edge)
            box.Intersect(edge);
        var area = SKRectI.Ceiling(new SKRect(box.Left * scale, box.Top * scale, box.Right * scale, box.Bottom * scale));
        using var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.Scale(scale);
        picture.Paint(surface.Canvas);
        return new(surface.Snapshot(), area.Left, area.Top, scale, corner);
    }

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public void Draw(SKCanvas canvas, float x = 0, float y = 0, float size = 1, SKPaint? paint = null)
    {
        var s = size / Scale;
        canvas.DrawImage(Image, SKRect.Create(x + X * s, y + Y * s, Image.Width * s, Image.Height * s), Smooth, paint);
    }

    /// <summary>Draws the picture stretched over a box; the corners keep their size.</summary>
    public void Stretch(SKCanvas canvas, SKRect box)
    {
        var c = (int)(Corner * Scale);
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(1 / Scale);
        var cy = Math.Min(c, Image.Height / 2 - 1);
        canvas.DrawImageNinePatch(Image, new SKRectI(c, cy, Image.Width - c, Image.Height - cy),
            SKRect.Create(0, 0, box.Width * Scale, box.Height * Scale), SKFilterMode.Linear, null);
        canvas.Restore();
    }
}
