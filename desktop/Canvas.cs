using System.Numerics;
using Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using Color = Engine.Drawing.Color;
using Pixels = Microsoft.Xna.Framework.Color;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Desktop;

/// <summary>Draws the engine's draw list, with the page scaled to fit the window.</summary>
sealed class Canvas : IDisposable
{
    /// <summary>The number of triangles in a full circle; a multiple of 8, so that the corners of the box are vertices.</summary>
    const int FanParts = 32;

    static readonly Pixels Around = new(92, 88, 108);

    readonly Quads quads;
    readonly Sheets sheets;
    readonly Sprites sprites;
    readonly Letters letters;
    readonly Fades fades;
    readonly Stack<Rectangle> clips = new();

    public Canvas(GraphicsDevice device, string pictures)
    {
        quads = new(device);
        sheets = new(device);
        sprites = new(sheets, pictures);
        letters = new(quads, sheets);
        fades = new(device);
    }

    /// <summary>Returns the transform from the page to a window of this size in pixels: the page is scaled to fit, and centred.</summary>
    public static Matrix3x2 Fit(int width, int height)
    {
        var scale = MathF.Min(width / Page.Width, height / Page.Height);
        return Matrix3x2.CreateScale(scale)
            * Matrix3x2.CreateTranslation((width - Page.Width * scale) / 2, (height - Page.Height * scale) / 2);
    }

    /// <summary>Premultiplies a colour by its alpha, as in the textures. With an alpha of 0 it is added to the background.</summary>
    public static Pixels Tint(Color color, bool glows) =>
        new(color.R * color.A, color.G * color.A, color.B * color.A, glows ? 0 : color.A);

    /// <summary>The texture memory that pictures and letters take.</summary>
    public int TextureBytes => sheets.Bytes;

    /// <param name="around">The picture in the bars beside the page; null leaves them black.</param>
    public void Draw(DrawList list, int width, int height, Sprite? around)
    {
        sheets.Advance();
        var view = Fit(width, height);
        fades.Begin(width, height);
        for (var i = 0; i < list.Count; i++)
        {
            if (list.Items[i].Kind != DrawKind.Fade || !fades.TryOpen())
                continue;

            var end = Fades.EndOf(list.Items, i);
            Draw(list.Items[(i + 1)..end], view);
            i = end;
        }

        fades.Close();
        if (around != null)
            Surround(around, Bounds(view, new(0, 0, Page.Width, Page.Height)), width, height);
        Draw(list.Items, view);
    }

    /// <summary>Fills the bars beside the page with a dimmed picture that covers the window.</summary>
    void Surround(Sprite sprite, Rectangle page, int width, int height)
    {
        ReadOnlySpan<Rectangle> bars = page.Width < width
            ? [new(0, 0, page.Left, height), new(page.Right, 0, width - page.Right, height)]
            : [new(0, 0, width, page.Top), new(0, page.Bottom, width, height - page.Bottom)];
        foreach (var bar in bars)
        {
            if (bar.Width * bar.Height == 0)
                continue;

            var (texture, x, y, _) = sprites.Find(sprite);
            var (size, texel) = (new Vector2(sprite.Width, sprite.Height), new Vector2(1f / texture.Width, 1f / texture.Height));
            var cover = size * MathF.Max(width / size.X, height / size.Y);
            var corner = new Vector2((width - cover.X) / 2, height - cover.Y);
            quads.Begin(bar);
            quads.Add(texture, Matrix3x2.Identity, corner, corner + cover, new Vector2(x, y) * texel, (new Vector2(x, y) + size) * texel, Around);
            quads.Flush();
        }
    }

    void Draw(ReadOnlySpan<DrawItem> items, in Matrix3x2 view)
    {
        clips.Clear();
        clips.Push(Bounds(view, new(0, 0, Page.Width, Page.Height)));
        quads.Begin(clips.Peek());
        for (var i = 0; i < items.Length; i++)
        {
            ref readonly var item = ref items[i];
            var place = item.Place * view;
            switch (item.Kind)
            {
                case DrawKind.Text when item.Text != null:
                    letters.Draw(item.Text, place, item.Color);
                    break;
                case DrawKind.Clip:
                    clips.Push(Rectangle.Intersect(clips.Peek(), Bounds(place, item.Box)));
                    quads.Clip(clips.Peek());
                    break;
                case DrawKind.EndClip:
                    clips.Pop();
                    quads.Clip(clips.Peek());
                    break;
                case DrawKind.Fade:
                    if (fades.TryNext() is { } picture)
                    {
                        var size = new Vector2(picture.Width, picture.Height);
                        quads.Add(picture, Matrix3x2.Identity, Vector2.Zero, size, Vector2.Zero, Vector2.One, Tint(item.Color, false));
                    }

                    i = Fades.EndOf(items, i);
                    break;
                case DrawKind.Filled when item.Way == FillWay.Clock:
                    Fan(item, place);
                    break;
                default:
                    Picture(item, place);
                    break;
            }
        }

        quads.Flush();
    }

    public void Dispose()
    {
        fades.Dispose();
        sheets.Dispose();
        quads.Dispose();
    }

    void Picture(in DrawItem item, Matrix3x2 place)
    {
        if (item.Sprite is not { } sprite || item.Color.A <= 0)
            return;

        var (left, bottom, width, height) = (item.Box.X, item.Box.Y, item.Box.Z, item.Box.W);
        var corner = item.Kind == DrawKind.Sprite ? 0 : MathF.Min(sprite.Corner, MathF.Min(width, height) / 2);
        var inset = corner > 0 ? sprite.Corner * sprite.Scale : 0;
        var density = corner > 0 ? inset / corner : MathF.Min(sprite.Width / width, sprite.Height / height);
        var (page, x, y, scale) = sprites.Find(sprite, density / MathF.Sqrt(MathF.Abs(place.GetDeterminant())));
        var texel = new Vector2(1f / page.Width, 1f / page.Height);
        if (item.Kind != DrawKind.Sprite)
            place = ToWholePixels(place, item.Box);

        // The filled part of the box.
        var (from, to) = (new Vector2(left, bottom), new Vector2(left + width, bottom + height));
        switch (item.Way)
        {
            case FillWay.Left: from.X = to.X - width * item.Fill; break;
            case FillWay.Up: to.Y = from.Y + height * item.Fill; break;
            case FillWay.Down: from.Y = to.Y - height * item.Fill; break;
            default: to.X = from.X + width * item.Fill; break;
        }

        ReadOnlySpan<float> xs = [left, left + corner, left + width - corner, left + width];
        ReadOnlySpan<float> ys = [bottom + height, bottom + height - corner, bottom + corner, bottom];
        ReadOnlySpan<float> us = [x, x + inset * scale, x + (sprite.Width - inset) * scale, x + sprite.Width * scale];
        ReadOnlySpan<float> vs = [y, y + inset * scale, y + (sprite.Height - inset) * scale, y + sprite.Height * scale];
        var tint = Tint(item.Color, item.Glows);
        for (var row = 0; row < 3; row++)
        {
            var (top, low) = (MathF.Min(ys[row], to.Y), MathF.Max(ys[row + 1], from.Y));
            if (top <= low)
                continue;

            for (var column = 0; column < 3; column++)
            {
                var (near, far) = (MathF.Max(xs[column], from.X), MathF.Min(xs[column + 1], to.X));
                if (far <= near)
                    continue;

                var (u, v) = ((us[column + 1] - us[column]) / (xs[column + 1] - xs[column]), (vs[row + 1] - vs[row]) / (ys[row] - ys[row + 1]));
                quads.Add(page, place, new(near, top), new(far, low),
                    new Vector2(us[column] + (near - xs[column]) * u, vs[row] + (ys[row] - top) * v) * texel,
                    new Vector2(us[column] + (far - xs[column]) * u, vs[row] + (ys[row] - low) * v) * texel, tint);
            }
        }
    }

    /// <summary>Draws the filled sector of a picture, clockwise from the top.</summary>
    void Fan(in DrawItem item, in Matrix3x2 place)
    {
        if (item.Sprite is not { } sprite || item.Color.A <= 0)
            return;

        var (page, x, y, _) = sprites.Find(sprite);
        var tint = Tint(item.Color, item.Glows);
        var (box, view) = (item.Box, place);
        var middle = At(Vector2.Zero);
        var before = At(Edge(0));
        var end = item.Fill * FanParts;
        for (var part = 1f; part < end + 1; part++)
        {
            var next = At(Edge(MathF.Min(part, end) / FanParts));
            quads.Add(page, middle, before, next, tint);
            before = next;
        }

        // The point on the edge of the box at a part of a full turn: -1 to 1 from the centre, y up.
        static Vector2 Edge(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(sin, cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
        }

        (Vector2, Vector2) At(Vector2 corner)
        {
            var share = (corner + Vector2.One) / 2;
            return (Vector2.Transform(new Vector2(box.X + share.X * box.Z, box.Y + share.Y * box.W), view),
                new((x + share.X * sprite.Width) / page.Width, (y + (1 - share.Y) * sprite.Height) / page.Height));
        }
    }

    /// <summary>Upright panels begin and end on whole pixels: their edges are crisp and neighbours meet without a seam.</summary>
    static Matrix3x2 ToWholePixels(Matrix3x2 place, Vector4 box)
    {
        if (MathF.Abs(place.M12) + MathF.Abs(place.M21) > 0.0001f || box.Z <= 0 || box.W <= 0)
            return place;

        (place.M11, place.M31) = Whole(box.X, box.Z, place.M11, place.M31);
        (place.M22, place.M32) = Whole(box.Y, box.W, place.M22, place.M32);
        return place;

        static (float Scale, float Offset) Whole(float from, float length, float scale, float offset)
        {
            var (start, end) = (MathF.Round(from * scale + offset), MathF.Round((from + length) * scale + offset));
            var fitted = (end - start) / length;
            return (fitted, start - from * fitted);
        }
    }

    static Rectangle Bounds(in Matrix3x2 place, Vector4 box)
    {
        var one = Vector2.Transform(new Vector2(box.X, box.Y), place);
        var other = Vector2.Transform(new Vector2(box.X + box.Z, box.Y + box.W), place);
        var (left, right) = ((int)MathF.Round(MathF.Min(one.X, other.X)), (int)MathF.Round(MathF.Max(one.X, other.X)));
        var (top, bottom) = ((int)MathF.Round(MathF.Min(one.Y, other.Y)), (int)MathF.Round(MathF.Max(one.Y, other.Y)));
        return new(left, top, right - left, bottom - top);
    }
}
