using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>Where something lies on a texture, until it is gone from there.</summary>
sealed class Piece(Texture2D texture, Rectangle place, Sheet? sheet = null)
{
    public Texture2D Texture => texture;
    public Rectangle Place => place;

    /// <summary>Null for one that has a texture to itself.</summary>
    public Sheet? Sheet => sheet;

    /// <summary>When it was part of what the window shows, counted in its pictures.</summary>
    public long Seen { get; set; }
    public bool IsGone { get; set; }
}

/// <summary>A texture that many things share. Places are taken and given back in cells of 8 x 8 pixels.</summary>
sealed class Sheet(Texture2D texture)
{
    public const int Side = 1024;

    const int Cell = 8, Cells = Side / Cell;

    /// <summary>So many taken cells find room on one sheet, whatever their shapes.</summary>
    public const int Usable = Cells * Cells * 3 / 4;

    /// <summary>A bit for each cell of a row.</summary>
    readonly UInt128[] taken = new UInt128[Cells];

    public Texture2D Texture => texture;

    /// <summary>Of its 128 x 128 cells.</summary>
    public int Taken { get; private set; }

    /// <summary>The highest free place for something of this size; null where there is none.</summary>
    public Piece? Take(int width, int height)
    {
        var (columns, rows) = (InCells(width), InCells(height));
        for (var top = 0; top + rows <= Cells; top++)
        {
            var free = UInt128.MaxValue;
            foreach (var row in taken.AsSpan(top, rows))
                free &= ~row;
            // Only the cells stay at which enough free ones begin.
            for (var length = 1; length < columns; length *= 2)
                free &= free >> Math.Min(length, columns - length);
            if (free == 0)
                continue;

            var piece = new Piece(texture, new((int)UInt128.TrailingZeroCount(free) * Cell, top * Cell, width, height), this);
            Mark(piece.Place, isTaken: true);
            return piece;
        }

        return null;
    }

    public void GiveBack(Piece piece) => Mark(piece.Place, isTaken: false);

    void Mark(Rectangle place, bool isTaken)
    {
        var (columns, rows) = (InCells(place.Width), InCells(place.Height));
        var cells = ((UInt128.One << columns) - 1) << (place.X / Cell);
        foreach (ref var row in taken.AsSpan(place.Y / Cell, rows))
            row ^= cells;
        Taken += isTaken ? columns * rows : -columns * rows;
    }

    static int InCells(int length) => (length + Cell - 1) / Cell;
}
