namespace Kestrune;

/// <summary>
/// A list with a row for each item. The first row is part of the layout, the others are copies of it; surplus rows are hidden and reused.
/// </summary>
public sealed class RowList : Component
{
    /// <summary>Fills a row for each item. The scroll position does not change.</summary>
    public void Show<TRow, T>(IReadOnlyList<T> things, Action<TRow, T> fill) where TRow : Component
    {
        var rows = Make<TRow>(things.Count);
        for (var i = 0; i < rows.Length; i++)
            fill(rows[i], things[i]);
    }

    /// <summary>Shows a number of rows and returns them for the caller to fill.</summary>
    public TRow[] Make<TRow>(int count) where TRow : Component
    {
        while (Node.Children.Count < count)
            Game.Layouts.Copy(Node.Children[0]);
        var rows = new TRow[count];
        for (var i = 0; i < Node.Children.Count; i++)
        {
            Node.Children[i].ActiveSelf = i < count;
            if (i < count)
                rows[i] = Node.Children[i].Get<TRow>()!;
        }

        return rows;
    }

    /// <summary>Scrolls to the first row for which <paramref name="isSought"/> returns true, if there is one.</summary>
    public void ShowFirst<TRow>(Func<TRow, bool> isSought) where TRow : Component
    {
        if (Node.Children.FirstOrDefault(row => row.ActiveSelf && isSought(row.Get<TRow>()!)) is { } first)
            first.GetAbove<ScrollView>()!.ShowChild(first);
    }
}
