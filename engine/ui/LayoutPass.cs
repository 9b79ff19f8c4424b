using Engine.Objects;

namespace Engine.Ui;

/// <summary>Runs the arrangements whose children or sizes have changed since the last frame, innermost first.</summary>
public sealed class LayoutPass
{
    readonly List<Arrangement> touched = [];

    internal void Touch(Node? node)
    {
        if (node?.Get<Arrangement>() is { } arrangement && !touched.Contains(arrangement))
            touched.Add(arrangement);
    }

    /// <summary>Arranges a node and all below it at once, for code that needs the final sizes.</summary>
    public void Now(Node node)
    {
        for (var i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i].ActiveSelf)
                Now(node.Children[i]);
        }

        if (node.Get<Arrangement>() is { } arrangement)
        {
            touched.Remove(arrangement);
            arrangement.Arrange();
        }
    }

    /// <summary>Runs until none is left, because an arrangement that changes its own size also marks the one above it.</summary>
    internal void Run()
    {
        for (var turns = 0; touched.Count > 0 && turns < 10_000; turns++)
        {
            var deepest = 0;
            for (var i = 1; i < touched.Count; i++)
            {
                if (Depth(touched[i].Node) > Depth(touched[deepest].Node))
                    deepest = i;
            }

            var arrangement = touched[deepest];
            touched.RemoveAt(deepest);
            if (!arrangement.Node.Active)
                continue;

            arrangement.Arrange();
            // Resizing itself or its children has marked it again; it needs no second run.
            touched.Remove(arrangement);
        }
    }

    static int Depth(Node node)
    {
        var depth = 0;
        for (var above = node.Parent; above != null; above = above.Parent)
            depth++;
        return depth;
    }
}
