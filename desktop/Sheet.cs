using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>The area of a picture or letter on a texture, valid until <see cref="IsGone"/> is set.</summary>
sealed class Piece(Texture2D texture, Rectangle place, Sheet? sheet = null)
{
    public Texture2D Texture => texture;
    public Rectangle Place => place;

    /// <summary>Null for one that has a texture to itself.</summary>
    public Sheet? Sheet => sheet;

    /// <summary>The number of the last frame in which the piece was drawn.</summary>
    public long Seen { get; set; }
    public bool IsGone { get; set; }
}

/// <summary>A texture that several pieces share. Areas are allocated in cells of 8 x 8 pixels.</summary>
sealed class Sheet(Texture2D texture)
{
    public const int Side = 1024;

    const int Cell = 8, Cells = Side / Cell;

    /// <summary>The number of cells that can be expected to fit on one sheet, whatever the shapes of the pieces.</summary>
    public const int Usable = Cells * Cells * 3 / 4;

    /// <summary>A bit for each cell of a row.</summary>
    readonly UInt128[] taken = new UInt128[Cells];

    public Texture2D Texture => texture;

    /// <summary>The number of allocated cells, of 128 x 128.</summary>
    public int Taken { get; private set; }

    /// <summary>Allocates the topmost free area of this size; returns null if there is none.</summary>
    public Piece? Take(int width, int height)
    {
        var (columns, rows) = (InCells(width), InCells(height));
        for (var top = 0; top + rows <= Cells; top++)
        {
            var free = UInt128.MaxValue;
            foreach (var row in taken.AsSpan(top, rows))
                free &= ~row;
            // Keep only the bits of cells at which enough free cells begin.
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
