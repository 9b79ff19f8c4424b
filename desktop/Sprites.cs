using System.Globalization;
using Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>The game's pictures as textures. Each is loaded when it is first drawn.</summary>
sealed class Sprites(Sheets sheets, string folder)
{
    /// <summary>Transparent pixels round a picture, so that its neighbours don't shine in.</summary>
    const int Border = 1;

    /// <summary>The pixels that are copied to a texture at a time, so that a large picture is never in memory all at once.</summary>
    const int StripPixels = 65_536;

    /// <summary>
    /// How often a picture has to be drawn much reduced before a smaller copy of it is made: an opening popup is small only for a moment. A copy
    /// that was released is made again at once.
    /// </summary>
    const int Patience = 40;

    readonly Dictionary<(int File, int Halvings), Piece> pieces = [];
    readonly Dictionary<(int File, int Halvings), int> missed = [];
    readonly uint[] strip = new uint[StripPixels];
    uint[] square = [];

    /// <summary>Returns the texture with a picture, the position of its top left corner, and its scale there.</summary>
    /// <param name="shrink">How much the picture is reduced on screen. Above 2.2 a smaller copy is used: the graphics card would skip pixels.</param>
    public (Texture2D Texture, int X, int Y, float Scale) Find(Sprite sprite, float shrink = 1)
    {
        var key = (sprite.File, Halvings: shrink > 4.4f ? 2 : shrink > 2.2f ? 1 : 0);
        if (key.Halvings > 0 && !pieces.ContainsKey(key) && (missed[key] = missed.GetValueOrDefault(key) + 1) < Patience)
            key.Halvings = 0;
        if (!pieces.TryGetValue(key, out var piece) || piece.IsGone)
        {
            pieces[key] = piece = Load(sprite, key.Halvings);
            missed.Remove(key);
        }

        sheets.See(piece);
        return (piece.Texture, piece.Place.X + Border, piece.Place.Y + Border, 1f / (1 << key.Halvings));
    }

    Piece Load(Sprite sprite, int halvings)
    {
        var file = Path.Combine(folder, sprite.File.ToString(CultureInfo.InvariantCulture) + ".png");
        var piece = sheets.Take(Halve(sprite.Width, halvings) + 2 * Border, Halve(sprite.Height, halvings) + 2 * Border);
        try
        {
            using var picture = new PictureFile(file);
            if ((picture.Width, picture.Height) != (sprite.Width, sprite.Height))
                throw new InvalidDataException($"the picture is {picture.Width} x {picture.Height}, expected {sprite.Width} x {sprite.Height}");
            Fill(piece, picture, halvings);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Engine.Game.Log($"error: {file}: {e.Message}");
            Fill(piece, null, 0);
        }

        return piece;
    }

    /// <summary>Fills a piece with a picture and its border, or with transparent pixels if there is no picture.</summary>
    void Fill(Piece piece, PictureFile? picture, int halvings)
    {
        var place = piece.Place;
        var most = StripPixels / place.Width;
        for (var top = 0; top < place.Height; top += most)
        {
            var rows = Math.Min(most, place.Height - top);
            strip.AsSpan(0, rows * place.Width).Clear();
            for (var row = 0; row < rows; row++)
            {
                if (picture != null && top + row >= Border && top + row < place.Height - Border)
                    Read(picture, top + row - Border, halvings, strip.AsSpan(row * place.Width + Border, place.Width - 2 * Border));
            }

            piece.Texture.SetData(0, new Rectangle(place.X, place.Y + top, place.Width, rows), strip, 0, rows * place.Width);
        }
    }

    static int Halve(int length, int times) => (length + (1 << times) - 1) >> times;

    /// <summary>Reads the next row of a copy; each pixel is the average of a square of the picture's pixels.</summary>
    void Read(PictureFile picture, int row, int halvings, Span<uint> pixels)
    {
        if (halvings == 0)
        {
            picture.Read(pixels, premultiplied: true);
            return;
        }

        var side = 1 << halvings;
        if (square.Length < side * picture.Width)
            square = new uint[side * picture.Width];
        var read = square.AsSpan(0, Math.Min(side, picture.Height - row * side) * picture.Width);
        picture.Read(read, premultiplied: true);
        for (var x = 0; x < pixels.Length; x++)
        {
            // Each number sums up two of the four channels, with room between them for the sums.
            var (even, odd) = (0u, 0u);
            for (var from = x * side; from < read.Length; from += picture.Width)
            {
                foreach (var pixel in read.Slice(from, Math.Min(side, picture.Width - x * side)))
                    (even, odd) = (even + (pixel & 0xff00ff), odd + (pixel >> 8 & 0xff00ff));
            }

            pixels[x] = even >> 2 * halvings & 0xff00ff | (odd >> 2 * halvings & 0xff00ff) << 8;
        }
    }
}
