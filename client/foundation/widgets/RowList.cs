namespace Kestrune;

/// <summary>
/// A row for each thing. The first stands in the layout, the others are its copies; those that are no longer needed wait for the next things.
/// </summary>
public sealed class RowList : Component
{
    /// <summary>Stays where it is, whatever is shown.</summary>
    public void Show<TRow, T>(IReadOnlyList<T> things, Action<TRow, T> fill) where TRow : Component
    {
        var rows = Make<TRow>(things.Count);
        for (var i = 0; i < rows.Length; i++)
            fill(rows[i], things[i]);
    }

    /// <summary>The same for whoever wants to keep the rows.</summary>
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

    /// <summary>Scrolls to the first row that a player comes for, if there is one.</summary>
    public void ShowFirst<TRow>(Func<TRow, bool> isSought) where TRow : Component
    {
        if (Node.Children.FirstOrDefault(row => row.ActiveSelf && isSought(row.Get<TRow>()!)) is { } first)
            first.GetAbove<ScrollView>()!.ShowChild(first);
    }
}
