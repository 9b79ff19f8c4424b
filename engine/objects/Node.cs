using Engine.Layouts;

namespace Engine.Objects;

/// <summary>A named node in the tree of a scene, with a transform, ordered children and components.</summary>
public sealed partial class Node(string name)
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool activeSelf = true;

    public string Name { get; set; } = name;

    /// <summary>A category for code that treats nodes differently, such as "Monster".</summary>
    public string Tag { get; set; } = "Untagged";

    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The layout element that the node was made from; null if code made it.</summary>
    internal Blueprint? Blueprint { get; init; }

    /// <summary>False once the node has been destroyed. Check it before using a stored reference.</summary>
    public bool Exists { get; private set; } = true;

    /// <summary>True if the node is in a scene and it and all its ancestors are switched on.</summary>
    public bool Active { get; private set; }

    /// <summary>The node's own switch, regardless of its ancestors.</summary>
    public bool ActiveSelf
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value || !Exists)
                return;

            activeSelf = value;
            Game.Layout.Touch(Parent);
            Refresh();
        }
    }

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent || SiblingIndex == value)
                return;

            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            Game.Layout.Touch(parent);
        }
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.Node = this;
        components.Add(component);
        if (Active)
            component.Appear();
        return component;
    }

    public Node AddChild(string name)
    {
        var child = new Node(name);
        child.SetParent(this);
        return child;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// The first component of a type on this node or below it, depth first. Inactive nodes are skipped unless <paramref name="alsoHidden"/> is true.
    /// </summary>
    public T? GetBelow<T>(bool alsoHidden = false) where T : class
    {
        if (!alsoHidden && !Active)
            return null;
        if (Get<T>() is { } own)
            return own;

        foreach (var child in children)
        {
            if (child.GetBelow<T>(alsoHidden) is { } found)
                return found;
        }

        return null;
    }

    public void GetAllBelow<T>(List<T> found, bool alsoHidden = false) where T : class
    {
        if (!alsoHidden && !Active)
            return;

        foreach (var component in components)
        {
            if (component is T wanted)
                found.Add(wanted);
        }

        foreach (var child in children)
            child.GetAllBelow(found, alsoHidden);
    }

    /// <summary>The nearest component of a type on this node or its ancestors.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
        {
            if (node.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The node at a child path such as "BG/Top/Text", active or not; null if there is none.</summary>
    public Node? Find(string path)
    {
        var node = this;
        var rest = path.AsSpan();
        while (node != null && rest.Length > 0)
        {
            var slash = rest.IndexOf('/');
            node = node.Child(slash < 0 ? rest : rest[..slash]);
            rest = slash < 0 ? [] : rest[(slash + 1)..];
        }

        return node;
    }

    public void SetParent(Node? parent, bool keepWorld = false)
    {
        if (parent == Parent || !Exists)
            return;

        for (var above = parent; above != null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"'{Name}' can't hang under itself");
        }

        var (world, scene) = (keepWorld ? World : default, Scene);
        Detach();
        Parent = parent;
        if (parent != null)
            parent.children.Add(this);
        else
            scene?.Add(this);

        Moved();
        if (keepWorld)
            PlaceInWorld(world);

        Game.Layout.Touch(parent);
        Refresh();
    }

    public void MoveToLast() => SiblingIndex = (Parent?.children.Count ?? 1) - 1;

    /// <summary>Destroys this node and all below it, at once or after a delay in scaled seconds.</summary>
    public void Destroy(float delay = 0)
    {
        if (delay > 0)
        {
            Game.Frames.DestroyLater(this, delay);
            return;
        }

        if (!Exists)
            return;

        var parent = Parent;
        End();
        Detach();
        Parent = null;
        Game.Layout.Touch(parent);
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";

    Node? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Name))
                return child;
        }

        return null;
    }

    void Detach()
    {
        if (Parent != null)
            Parent.children.Remove(this);
        else
            Scene?.Remove(this);
    }

    void End()
    {
        Exists = false;
        Active = false;
        for (var i = components.Count - 1; i >= 0; i--)
            components[i].Finish();
        for (var i = children.Count - 1; i >= 0; i--)
            children[i].End();
    }

    // Callbacks may hide, show, add or destroy any node, so every loop here checks the state again before each call.
    internal void Refresh()
    {
        var active = Exists && activeSelf && (Parent?.Active ?? Scene != null);
        if (active == Active)
            return;

        Active = active;
        for (var i = 0; i < components.Count && Active == active; i++)
        {
            if (active)
                components[i].Appear();
            else
                components[i].Disappear();
        }

        for (var i = 0; i < children.Count && Active == active; i++)
            children[i].Refresh();
    }
}
