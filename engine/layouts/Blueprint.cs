using System.Reflection;
using Engine.Objects;
using Engine.Ui;

namespace Engine.Layouts;

/// <summary>One element of a layout file, read and checked once, from which any number of nodes are made.</summary>
sealed class Blueprint
{
    public required string Name { get; init; }
    public (string Uri, int Line) At { get; init; } = ("", 0);
    public bool Active { get; set; } = true;
    public string Tag { get; set; } = "Untagged";
    public Placement Placement { get; } = new();
    public List<Part> Parts { get; } = [];
    public List<Blueprint> Children { get; } = [];
    public List<Binding> Bindings { get; } = [];

    /// <summary>The file and line of the element.</summary>
    public string Source => LayoutLibrary.Place(At.Uri, At.Line);

    /// <summary>Reads an attribute that every element has; false if it belongs to a component.</summary>
    public bool TryPlace(string name, string text, out string? problem)
    {
        problem = null;
        switch (name)
        {
            case "name" or "field" or "with" or "slot":
                return true;
            case "active":
                Active = text == "true";
                problem = text is "true" or "false" ? null : $"'{text}' is neither true nor false";
                return true;
            case "tag":
                Tag = text;
                return true;
            default:
                return Placement.TryRead(name, text, out problem);
        }
    }

    /// <summary>A component and the values that the file sets.</summary>
    public sealed record Part(Type Type, List<Action<Component>> Values);

    /// <summary>A component's field, usually further up, that is set to this element.</summary>
    /// <param name="Up">How many levels further up the field's owner is; -1 if it is elsewhere in the scene.</param>
    /// <param name="Index">The index in the field's array, in the order of the file.</param>
    /// <param name="Count">
    /// The length of the field's array, in an object that all bindings of the array share: it is known only after the whole layout has been read.
    /// </param>
    public sealed record Binding(int Up, Type Owner, FieldInfo Field, int Index, int[] Count);

    /// <summary>Makes the nodes of the element and all below it, with all their fields set. They are in no scene and therefore inactive.</summary>
    internal Node MakeTree(Rect? room, List<(Binding, Node)>? elsewhere)
    {
        var node = MakeNode(null, room);
        Bind(node, 0, elsewhere);
        return node;
    }

    Node MakeNode(Node? parent, Rect? room)
    {
        var node = new Node(Name) { Tag = Tag, Blueprint = this, ActiveSelf = Active };
        var rect = node.Add(new Rect());
        if (parent != null)
            node.SetParent(parent);
        Placement.Apply(node, rect, room);
        foreach (var part in Parts)
        {
            var component = node.Add(ComponentTypes.Make(part.Type));
            foreach (var value in part.Values)
                value(component);
        }

        foreach (var child in Children)
            child.MakeNode(node, rect);
        return node;
    }

    void Bind(Node node, int depth, List<(Binding, Node)>? elsewhere)
    {
        foreach (var binding in Bindings)
        {
            if (binding.Up < 0)
                elsewhere?.Add((binding, node));
            else if (binding.Up <= depth)
                Fill(binding, Above(node, binding.Up), node);
        }

        for (var i = 0; i < Children.Count; i++)
            Children[i].Bind(node.Children[i], depth + 1, elsewhere);
    }

    internal static void Fill(Binding binding, Node owner, Node value)
    {
        foreach (var component in owner.Components)
        {
            if (!binding.Owner.IsInstanceOfType(component))
                continue;

            Fill(binding, component, value);
            return;
        }
    }

    internal static void Fill(Binding binding, Component owner, Node value)
    {
        var field = binding.Field;
        if (!field.FieldType.IsArray)
        {
            field.SetValue(owner, Value(field.FieldType, value));
            return;
        }

        var type = field.FieldType.GetElementType()!;
        if (field.GetValue(owner) is not Array array || array.Length != binding.Count[0])
            field.SetValue(owner, array = Array.CreateInstance(type, binding.Count[0]));
        array.SetValue(Value(type, value), binding.Index);
    }

    /// <summary>Whether setting the field would overwrite what another element has set.</summary>
    internal static bool HasOther(Binding binding, Component owner) => binding.Field.GetValue(owner) switch
    {
        Array array => array.Length > 0 && array.Length != binding.Count[0],
        var value => value != null,
    };

    static object? Value(Type type, Node node) =>
        type == typeof(Node) ? node : node.Components.FirstOrDefault(type.IsInstanceOfType);

    static Node Above(Node node, int levels)
    {
        for (; levels > 0; levels--)
            node = node.Parent!;
        return node;
    }
}
