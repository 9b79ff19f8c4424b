using System.Globalization;
using Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>The painter's pictures. Each is read when it is first seen.</summary>
sealed class Sprites(Sheets sheets, string folder)
{
    /// <summary>Transparent pixels round a picture, so that its neighbours don't shine in.</summary>
    const int Border = 1;

    /// <summary>A picture is put there piece by piece: no page of it lies in memory whole.</summary>
    const int StripPixels = 65_536;

    readonly Dictionary<int, Piece> pieces = [];
    readonly uint[] strip = new uint[StripPixels];

    /// <summary>Where a picture's left top corner lies.</summary>
    public (Texture2D Texture, int X, int Y) this[Sprite sprite]
    {
        get
        {
            if (!pieces.TryGetValue(sprite.File, out var piece) || piece.IsGone)
                pieces[sprite.File] = piece = Load(sprite);
            sheets.See(piece);
            return (piece.Texture, piece.Place.X + Border, piece.Place.Y + Border);
        }
    }

    Piece Load(Sprite sprite)
    {
        var file = Path.Combine(folder, sprite.File.ToString(CultureInfo.InvariantCulture) + ".png");
        var piece = sheets.Take(sprite.Width + 2 * Border, sprite.Height + 2 * Border);
        try
        {
            using var picture = new PictureFile(file);
            if ((picture.Width, picture.Height) != (sprite.Width, sprite.Height))
                throw new InvalidDataException($"it is {picture.Width} x {picture.Height}, expected {sprite.Width} x {sprite.Height}");
            Fill(piece, picture);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Engine.Game.Log($"error: {file}: {e.Message}");
            Fill(piece, null);
        }

        return piece;
    }

    /// <summary>With a picture and its border, or with nothing.</summary>
    void Fill(Piece piece, PictureFile? picture)
    {
        var place = piece.Place;
        var most = StripPixels / place.Width;
        for (var top = 0; top < place.Height; top += most)
        {
            var rows = Math.Min(most, place.Height - top);
            strip.AsSpan(0, rows * place.Width).Clear();
            for (var row = 0; row < rows; row++)
            {
                if (top + row >= Border && top + row < place.Height - Border)
                    picture?.Read(strip.AsSpan(row * place.Width + Border, place.Width - 2 * Border), premultiplied: true);
            }

            piece.Texture.SetData(0, new Rectangle(place.X, place.Y + top, place.Width, rows), strip, 0, rows * place.Width);
        }
    }
}
