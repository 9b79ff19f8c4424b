using Engine.Objects;

namespace Engine.Scenes;

/// <summary>A loaded scene with its root nodes, in order.</summary>
public sealed class Scene(string name)
{
    readonly List<Node> roots = [];

    public string Name => name;
    public IReadOnlyList<Node> Roots => roots;

    public void Add(Node node)
    {
        if (node.Parent != null)
            throw new InvalidOperationException($"'{node}' hangs under another node");

        node.Scene?.Remove(node);
        roots.Add(node);
        node.Scene = this;
        node.Refresh(); // no callbacks for a node that was active in another scene: it stays active
    }

    public Node AddNode(string nodeName)
    {
        var node = new Node(nodeName);
        Add(node);
        return node;
    }

    internal void Remove(Node node)
    {
        roots.Remove(node);
        node.Scene = null;
    }

    internal void End()
    {
        while (roots.Count > 0)
            roots[^1].Destroy();
    }
}
