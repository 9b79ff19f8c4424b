using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;
using Engine.Objects;
using Engine.Ui;

namespace Engine.Layouts;

/// <summary>
/// Screens, templates and scenes as XML files. A mistake in one is reported with file and line; the rest of it is built
/// all the same, so that it never stops the player's game.
/// </summary>
public sealed class LayoutLibrary
{
    readonly Dictionary<string, Lazy<XElement?>> files = [];
    readonly ConcurrentDictionary<string, Lazy<Blueprint>> blueprints = [];
    readonly Dictionary<string, XElement> styles = [];
    readonly SortedSet<string> problems = new(StringComparer.Ordinal);

    /// <summary>The layouts' names, such as "ui/shop/UIShopDraw".</summary>
    public IEnumerable<string> Names => files.Keys;

    /// <summary>Everything found wrong so far, a line each, with file and line.</summary>
    public IReadOnlyCollection<string> Problems => problems;

    /// <summary>Attributes that stand for a component's field: "alias" for "UIText.alias".</summary>
    public Dictionary<string, string> Shorthands { get; } = [];

    /// <summary>What checks values that the engine knows nothing about, such as text keys: null, or what is wrong.</summary>
    public Func<string, string, string?>? CheckValue { get; set; }

    internal IReadOnlyDictionary<string, XElement> Styles => styles;

    /// <summary>Finds all files of a folder; their names begin with <paramref name="prefix"/>. Each is read when it is needed.</summary>
    public void Read(string folder, string prefix = "")
    {
        if (!Directory.Exists(folder))
            return;

        foreach (var file in Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = prefix + Path.GetRelativePath(folder, file)[..^".xml".Length].Replace('\\', '/');
            if (name == "Styles")
                ReadStyles(Parse(file));
            else
                files[name] = new(() => Parse(file));
        }
    }

    /// <summary>Begins to read layouts on another core. Whoever needs one of them earlier waits until it is there.</summary>
    public void Prepare(params string[] names) => _ = Task.Run(() => Array.ForEach(names, name => Of(name)));

    public bool Has(string layout) => files.ContainsKey(layout);

    /// <summary>Makes a layout's nodes under a parent, or outside of any scene without one.</summary>
    public Node Make(string layout, Node? parent = null)
    {
        var node = Of(layout).MakeTree(parent?.Get<Rect>(), elsewhere: null);
        node.SetParent(parent);
        return node;
    }

    /// <summary>
    /// A fresh copy of a node that came from a layout, beside it as the last one, in the same place and as active as it is.
    /// Handlers and values that code has given the original are not copied.
    /// </summary>
    public Node Copy(Node original, Node? parent = null)
    {
        if (original.Blueprint is not { } blueprint)
            throw new InvalidOperationException($"'{original}' came from no layout and can't be copied");

        var room = parent ?? original.Parent;
        var copy = blueprint.MakeTree(room?.Get<Rect>(), elsewhere: null);
        copy.ActiveSelf = original.ActiveSelf;
        copy.LocalPosition = original.LocalPosition;
        copy.LocalAngles = original.LocalAngles;
        copy.LocalScale = original.LocalScale;
        if (original.Get<Rect>() is { } size)
            copy.Get<Rect>()!.Size = size.Size;
        copy.SetParent(room);
        return copy;
    }

    /// <summary>Reads and makes every layout; afterwards <see cref="Problems"/> names all there are.</summary>
    public void CheckAll()
    {
        foreach (var name in files.Keys)
            Of(name);

        // What is part of another layout is whole only there.
        var used = files.Keys.SelectMany(name => FileOf(name)?.DescendantsAndSelf("Use") ?? []).Select(static use => (string?)use.Attribute("layout")).ToHashSet();
        var components = new List<Component>();
        foreach (var name in files.Keys.Where(name => !used.Contains(name)))
        {
            foreach (var root in name.Split('/') is ["scenes", var scene] ? MakeScene(scene) : [Make(name)])
                root.GetAllBelow(components, alsoHidden: true);
        }

        var missing = new MissingFields();
        foreach (var component in components)
        {
            foreach (var field in missing.Of(component))
                Report($"{component.Node.Blueprint!.Source}: {component.GetType().Name}.{field.Name} is filled by no element");
        }
    }

    internal IReadOnlyList<Node> MakeScene(string name)
    {
        var elsewhere = new List<(Blueprint.Binding, Node)>();
        var scene = Of($"scenes/{name}");
        var nodes = scene.Children.Select(root => root.MakeTree(null, elsewhere)).ToList();
        var components = new List<Component>();
        foreach (var root in nodes)
            root.GetAllBelow(components, alsoHidden: true);
        foreach (var (binding, value) in elsewhere)
        {
            var owners = components.FindAll(binding.Owner.IsInstanceOfType);
            if (owners.Count == 0)
                Report($"{value.Blueprint!.Source}: the scene '{name}' has no {binding.Owner.Name}");
            if (owners.Exists(owner => Blueprint.HasOther(binding, owner)))
                Report($"{value.Blueprint!.Source}: {binding.Owner.Name}.{binding.Field.Name} is filled in its own layout");
            owners.ForEach(owner => Blueprint.Fill(binding, owner, value));
        }

        return nodes;
    }

    /// <summary>Null where there is none, or none that can be read.</summary>
    internal XElement? FileOf(string layout) => files.TryGetValue(layout, out var file) ? file.Value : null;

    internal void Report(XObject at, string message) => Report($"{Place(at.BaseUri, ((IXmlLineInfo)at).LineNumber)}: {message}");

    void Report(string problem)
    {
        lock (problems)
        {
            if (problems.Add(problem))
                Game.Log($"error: {problem}");
        }
    }

    internal static string Place(string uri, int line) => $"{(uri == "" ? "" : new Uri(uri).LocalPath)}({line})";

    XElement? Parse(string file)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root;
        }
        catch (XmlException e)
        {
            Report($"{file}({e.LineNumber}): {e.Message}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Report($"{file}: {e.Message}");
        }

        return null;
    }

    void ReadStyles(XElement? sheet)
    {
        foreach (var style in sheet?.Elements() ?? [])
        {
            if ((string?)style.Attribute("name") is not { } known || style.Name != "Style" || !style.IsEmpty || !styles.TryAdd(known, style))
                Report(style, "this is no style with a name of its own");
        }
    }

    Blueprint Of(string name) => blueprints.GetOrAdd(name, static (name, library) => new(() => library.Read(name)), this).Value;

    Blueprint Read(string name)
    {
        if (FileOf(name) is { } root)
            return new BlueprintReader(this).Read(LayoutElement.Read(root, this), name.Split('/')[^1]);

        Report($"there is no layout '{name}'");
        return new() { Name = name };
    }
}
