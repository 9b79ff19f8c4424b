using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>
/// Allocates texture space for pictures and letters. Small ones share a texture; those that were not drawn for a while are released.
/// </summary>
sealed class Sheets(GraphicsDevice device) : IDisposable
{
    /// <summary>The limit for the pixels of all textures. Before it is exceeded, all pieces that are not on screen are released.</summary>
    const int Most = 8 * Sheet.Side * Sheet.Side;

    /// <summary>Whatever is wider or higher has a texture of its own.</summary>
    const int LongestShared = Sheet.Side / 2;

    /// <summary>The frames after which unused pieces are released: half a minute at 30 frames a second.</summary>
    const int Patience = 900;

    readonly List<Sheet> sheets = [];
    readonly List<Piece> pieces = [];
    Sheet? leaving;
    long shown;
    int pixels;

    /// <summary>The memory that all textures take.</summary>
    public int Bytes => pixels * 4;

    /// <summary>Call before each frame.</summary>
    public void Advance()
    {
        shown++;
        if (leaving != null)
            Leave(leaving);
        if (shown % Patience != 0)
            return;

        GiveBack(shown - Patience);
        Gather();
        Sdl.ReturnMemory();
    }

    /// <summary>Marks a piece as used in this frame, so that it is not released.</summary>
    public Piece See(Piece piece)
    {
        piece.Seen = shown;
        return piece;
    }

    public Piece Take(int width, int height)
    {
        var isShared = Math.Max(width, height) <= LongestShared;
        var size = isShared ? Sheet.Side * Sheet.Side : width * height;
        var piece = isShared ? FindRoom(width, height) : null;
        if (piece == null && pixels + size > Most)
        {
            GiveBack(shown - 1);
            piece = isShared ? FindRoom(width, height) : null;
        }

        if (piece == null)
        {
            pixels += size;
            if (isShared)
            {
                sheets.Add(new(new(device, Sheet.Side, Sheet.Side)));
                piece = sheets[^1].Take(width, height)!;
            }
            else
            {
                piece = new(new(device, width, height), new(0, 0, width, height));
            }
        }

        pieces.Add(piece);
        return See(piece);
    }

    public void Dispose()
    {
        GiveBack(long.MaxValue);
    }

    Piece? FindRoom(int width, int height)
    {
        foreach (var sheet in sheets)
        {
            if (sheet != leaving && sheet.Take(width, height) is { } piece)
                return piece;
        }

        // Stop clearing a sheet whose pieces have no room elsewhere: if they went to a new one, sheets would be cleared again and again.
        var rest = leaving;
        leaving = null;
        return rest?.Take(width, height);
    }

    /// <summary>Releases all pieces that were last drawn before the given frame.</summary>
    void GiveBack(long since)
    {
        foreach (var piece in pieces)
        {
            if (piece.Seen < since)
                GiveBack(piece);
        }

        pieces.RemoveAll(static piece => piece.IsGone);
        foreach (var sheet in sheets.FindAll(static sheet => sheet.Taken == 0))
            Remove(sheet);
    }

    void GiveBack(Piece piece)
    {
        piece.IsGone = true;
        piece.Sheet?.GiveBack(piece);
        if (piece.Sheet != null)
            return;

        pixels -= piece.Place.Width * piece.Place.Height;
        piece.Texture.Dispose();
    }

    /// <summary>Releases one piece of a sheet, which moves to another sheet when it is next drawn. Moving all at once would cause a delay.</summary>
    void Leave(Sheet sheet)
    {
        if (pieces.FindIndex(piece => piece.Sheet == sheet) is >= 0 and var next)
        {
            GiveBack(pieces[next]);
            pieces.RemoveAt(next);
            return;
        }

        Remove(sheet);
        Gather();
    }

    void Remove(Sheet sheet)
    {
        sheet.Texture.Dispose();
        sheets.Remove(sheet);
        pixels -= Sheet.Side * Sheet.Side;
        if (leaving == sheet)
            leaving = null;
    }

    /// <summary>Starts to clear the emptiest sheet if the others have room for its pieces.</summary>
    void Gather()
    {
        if (sheets.Sum(static sheet => sheet.Taken) <= (sheets.Count - 1) * Sheet.Usable)
            leaving ??= sheets.MinBy(static sheet => sheet.Taken);
    }
}
