namespace Kestrune;

/// <summary>
/// A scrolling list that has rows only for its visible part, and refills them as it scrolls. All rows are as high as the first one, which
/// is part of the layout; the column's padding takes the place of the rows that are not visible.
/// </summary>
public sealed class LongList : Component
{
    Column column = null!;
    ScrollView view = null!;
    Vector4 padding;
    Action<Node, int> fill = static (_, _) => { };
    int count;
    int first;

    public void Show<TRow, T>(IReadOnlyList<T> things, Action<TRow, T> fill) where TRow : Component
    {
        EnsureBuilt();
        this.fill = (row, place) => fill(row.Get<TRow>()!, things[place]);
        (count, first) = (things.Count, -1);
        Follow();
    }

    protected override void Built()
    {
        (column, view) = (Get<Column>()!, Node.GetAbove<ScrollView>()!);
        padding = column.Padding;
    }

    protected override void LateFrame() => Follow();

    void Follow()
    {
        var height = Node.Children[0].Get<Rect>()!.Height + column.Spacing;
        // Two more rows for partly visible ones at both ends, and one for the frame in which the list scrolls.
        var rows = Math.Min(count, (int)(view.Get<Rect>()!.Height / height) + 3);
        var start = Math.Clamp((int)(view.Above / height) - 1, 0, count - rows);
        if (start == first)
            return;

        first = start;
        while (Node.Children.Count < rows)
            Game.Layouts.Copy(Node.Children[0]);
        for (var i = 0; i < Node.Children.Count; i++)
        {
            Node.Children[i].ActiveSelf = i < rows;
            if (i < rows)
                fill(Node.Children[i], first + i);
        }

        column.Padding = padding + new Vector4(0, first * height, 0, (count - rows - first) * height);
        Game.Layout.Now(Node);
    }
}
