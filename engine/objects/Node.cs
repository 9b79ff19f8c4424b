using Engine.Layouts;

namespace Engine.Objects;

/// <summary>A named place in the tree of a scene: a transform, ordered children and components.</summary>
public sealed partial class Node(string name)
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool activeSelf = true;

    public string Name { get; set; } = name;

    /// <summary>A word by which units recognise each other, such as "Monster".</summary>
    public string Tag { get; set; } = "Untagged";

    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The layout element that it was made from.</summary>
    internal Blueprint? Blueprint { get; init; }

    /// <summary>False once destroyed. Ask it before using a reference that was kept.</summary>
    public bool Exists { get; private set; } = true;

    /// <summary>Active together with all that stand above it, in a scene.</summary>
    public bool Active { get; private set; }

    /// <summary>The node's own switch, whatever its parents say.</summary>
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

    /// <summary>The first one on this node or below it, depth first; hidden nodes only where asked for.</summary>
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

    /// <summary>The nearest one on this node or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
        {
            if (node.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The child at a path such as "BG/Top/Text", hidden or not; null where there is none.</summary>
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

    /// <summary>Ends this node and all below it, at once or after some scaled seconds.</summary>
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

    // A moment may hide, show, add or destroy anything: every loop here asks again before each call.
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
