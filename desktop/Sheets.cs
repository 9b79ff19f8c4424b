using System.Globalization;
using Engine.Drawing;
using Engine.Scenes;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>The painter's pictures on a few textures. Each is read and put there when it is first seen.</summary>
sealed class Sheets(GraphicsDevice device, string folder) : IDisposable
{
    /// <summary>With so many full ones, the one begins anew that nobody has seen for the longest time.</summary>
    const int Most = 10;

    /// <summary>Transparent pixels round a picture, so that its neighbours don't shine in.</summary>
    const int Border = 1;

    /// <summary>A picture is put there piece by piece: no page of it lies in memory whole.</summary>
    const int StripRows = 64;

    static readonly long Patience = TimeSpan.FromSeconds(30).Ticks;

    readonly List<Sheet> sheets = [];
    readonly Dictionary<int, Spot> spots = [];
    readonly uint[] strip = new uint[Sheet.Largest * StripRows];
    Scene? seen;
    long tidied, shown;
    bool grown;

    /// <summary>Where a picture's left top corner lies.</summary>
    public (Texture2D Texture, int X, int Y) this[Sprite sprite]
    {
        get
        {
            if (!spots.TryGetValue(sprite.File, out var spot))
                spots[sprite.File] = spot = Load(sprite);
            spot.Sheet.Seen = shown;
            return (spot.Sheet.Texture, spot.X, spot.Y);
        }
    }

    /// <summary>Before each picture. What a scene has shown goes with it.</summary>
    public void Advance(long now)
    {
        shown++;
        var scene = Engine.Game.Scenes.Active;
        if (scene == seen && (!grown || now - tidied < Patience))
            return;

        if (scene != seen || sheets.Count > Most)
            Dispose();
        (seen, tidied, grown) = (scene, now, false);
        Sdl.GiveBackMemory();
    }

    public void Dispose()
    {
        foreach (var sheet in sheets)
            sheet.Texture.Dispose();
        sheets.Clear();
        spots.Clear();
    }

    Spot Load(Sprite sprite)
    {
        var file = Path.Combine(folder, sprite.File.ToString(CultureInfo.InvariantCulture) + ".png");
        var (width, height) = (sprite.Width + 2 * Border, sprite.Height + 2 * Border);
        grown = true;
        var (sheet, x, y) = Place(width, height);
        var place = new Rectangle(x, y, width, height);
        try
        {
            using var picture = new PictureFile(file);
            if ((picture.Width, picture.Height) != (sprite.Width, sprite.Height))
                throw new InvalidDataException($"it is {picture.Width} x {picture.Height}, expected {sprite.Width} x {sprite.Height}");
            Fill(sheet.Texture, place, picture);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Engine.Game.Log($"error: {file}: {e.Message}");
            Fill(sheet.Texture, place, null);
        }

        return new(sheet, x + Border, y + Border);
    }

    /// <summary>With a picture and its border, or with nothing.</summary>
    void Fill(Texture2D texture, Rectangle place, PictureFile? picture)
    {
        for (var top = 0; top < place.Height; top += StripRows)
        {
            var rows = Math.Min(StripRows, place.Height - top);
            strip.AsSpan(0, rows * place.Width).Clear();
            for (var row = 0; row < rows; row++)
            {
                if (top + row >= Border && top + row < place.Height - Border)
                    picture?.Read(strip.AsSpan(row * place.Width + Border, place.Width - 2 * Border), premultiplied: true);
            }

            texture.SetData(0, place with { Y = place.Y + top, Height = rows }, strip, 0, rows * place.Width);
        }
    }

    Spot Place(int width, int height)
    {
        foreach (var sheet in sheets)
        {
            if (sheet.Take(width, height) is var (x, y))
                return new(sheet, x, y);
        }

        if (sheets.Count >= Most && sheets.MinBy(static sheet => sheet.Seen) is { } unseen && unseen.Seen < shown)
        {
            foreach (var (file, _) in spots.Where(spot => spot.Value.Sheet == unseen))
                spots.Remove(file);
            unseen.Empty();
            if (unseen.Take(width, height) is var (x, y))
                return new(unseen, x, y);

            unseen.Texture.Dispose();
            sheets.Remove(unseen);
        }

        if (Math.Max(width, height) > Sheet.Largest)
            throw new InvalidDataException($"a picture of {width} x {height} is larger than a texture");

        sheets.Add(new(new(device, Sheet.SideFor(width), Sheet.SideFor(height))));
        return Place(width, height);
    }

    readonly record struct Spot(Sheet Sheet, int X, int Y);

    /// <summary>A texture that fills from the top.</summary>
    sealed class Sheet(Texture2D texture)
    {
        public const int Largest = 2048;

        const int Side = 1024;

        /// <summary>Pixels in a column.</summary>
        const int Step = 8;

        /// <summary>How far down each column is used.</summary>
        readonly int[] used = new int[texture.Width / Step];

        public Texture2D Texture => texture;

        /// <summary>When it was part of what the window shows, counted in its pictures.</summary>
        public long Seen { get; set; }

        /// <summary>A larger picture gets a larger texture.</summary>
        public static int SideFor(int length) => Math.Max(Side, (length + Step - 1) / Step * Step);

        public void Empty() => used.AsSpan().Clear();

        /// <summary>The highest free place for something of this size; null where there is none.</summary>
        public (int X, int Y)? Take(int width, int height)
        {
            var columns = (width + Step - 1) / Step;
            var (best, top) = (0, int.MaxValue);
            for (var column = 0; column + columns <= used.Length; column++)
            {
                var lowest = 0;
                foreach (var depth in used.AsSpan(column, columns))
                    lowest = Math.Max(lowest, depth);
                if (lowest < top)
                    (best, top) = (column, lowest);
            }

            if (top > texture.Height - height)
                return null;

            used.AsSpan(best, columns).Fill(top + height);
            return (best * Step, top);
        }
    }
}
