namespace Kestrune;

/// <summary>
/// A row for each thing. The first stands in the layout, the others are its copies; those that are no longer needed wait for the next things.
/// </summary>
public sealed class RowList : Component
{
    /// <summary>Stays where it is, whatever is shown.</summary>
    public void Show<TRow, T>(IReadOnlyList<T> things, Action<TRow, T> fill) where TRow : Component
    {
        while (Node.Children.Count < things.Count)
            Game.Layouts.Copy(Node.Children[0]);
        for (var i = 0; i < Node.Children.Count; i++)
        {
            Node.Children[i].ActiveSelf = i < things.Count;
            if (i < things.Count)
                fill(Node.Children[i].Get<TRow>()!, things[i]);
        }
    }
}
