using Microsoft.Xna.Framework.Graphics;

namespace Desktop;

/// <summary>
/// The textures of everything that is drawn. Small things share some; what nobody has seen for a while gives its place back.
/// </summary>
sealed class Sheets(GraphicsDevice device) : IDisposable
{
    /// <summary>Pixels of all textures together. Before there are more, whatever is not seen at this moment makes room.</summary>
    const int Most = 8 * Sheet.Side * Sheet.Side;

    /// <summary>Whatever is wider or higher has a texture of its own.</summary>
    const int LongestShared = Sheet.Side / 2;

    /// <summary>Half a minute, counted in the window's pictures.</summary>
    const int Patience = 900;

    readonly List<Sheet> sheets = [];
    readonly List<Piece> pieces = [];
    Sheet? leaving;
    long shown;
    int pixels;

    /// <summary>What all textures take.</summary>
    public int Bytes => pixels * 4;

    /// <summary>Before each picture.</summary>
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

    /// <summary>It is drawn now, and keeps its place.</summary>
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

        return null;
    }

    /// <summary>Whatever was not seen since that picture.</summary>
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

    /// <summary>Its pieces move to the others one by one, each as it is painted anew: all at once would be seen.</summary>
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

    /// <summary>The emptiest sheet goes where the others have room for what lies on it.</summary>
    void Gather()
    {
        if (sheets.Sum(static sheet => sheet.Taken) <= (sheets.Count - 1) * Sheet.Usable)
            leaving ??= sheets.MinBy(static sheet => sheet.Taken);
    }
}
