using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;
using Engine.Objects;
using Engine.Ui;

namespace Engine.Layouts;

/// <summary>
/// Screens, templates and scenes as XML files. An error in a file is logged with its
/// line and the rest of the layout is still built, so that it never stops the game.
/// </summary>
public sealed class LayoutLibrary
{
    readonly Dictionary<string, Lazy<XElement?>> files = [];
    readonly ConcurrentDictionary<string, Lazy<Blueprint>> blueprints = [];
    readonly Dictionary<string, XElement> styles = [];
    readonly SortedSet<string> problems = new(StringComparer.Ordinal);

    /// <summary>The layouts' names, such as "ui/shop/UIShopDraw".</summary>
    public IEnumerable<string> Names => files.Keys;

    /// <summary>All errors found so far, each with file and line.</summary>
    public IReadOnlyCollection<string> Problems => problems;

    /// <summary>Attributes that stand for a component's field: "alias" for "UIText.alias".</summary>
    public Dictionary<string, string> Shorthands { get; } = [];

    /// <summary>
    /// Checks values that only the game understands, such as text keys. Takes the field's name and the value; returns null or an error message.
    /// </summary>
    public Func<string, string, string?>? CheckValue { get; set; }

    internal IReadOnlyDictionary<string, XElement> Styles => styles;

    /// <summary>
    /// Registers all layouts of a folder under names that begin with <paramref name="prefix"/>. Each file is read when it is first needed.
    /// </summary>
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

    /// <summary>Reads layouts on another thread. Code that needs one of them earlier waits until it is ready.</summary>
    public void Prepare(params string[] names) => _ = Task.Run(() => Array.ForEach(names, name => Of(name)));

    public bool Has(string layout) => files.ContainsKey(layout);

    /// <summary>Makes a layout's nodes below a parent; without one they are in no scene.</summary>
    public Node Make(string layout, Node? parent = null)
    {
        var node = Of(layout).MakeTree(parent?.Get<Rect>(), elsewhere: null);
        node.SetParent(parent);
        return node;
    }

    /// <summary>
    /// Makes a node again from its layout, as the last child of <paramref name="parent"/> or of the original's
    /// parent. Position, size and active state are copied, but not the handlers and other values that code has set.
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

    /// <summary>Reads and makes every layout, so that <see cref="Problems"/> contains all errors.</summary>
    public void CheckAll()
    {
        foreach (var name in files.Keys)
            Of(name);

        // Layouts that others use are checked only there, because the others may set their fields.
        var used = files.Keys.SelectMany(name => FileOf(name)?.DescendantsAndSelf("Use") ?? [])
            .Select(static use => (string?)use.Attribute("layout")).ToHashSet();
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
                Report($"{component.Node.Blueprint!.Source}: {component.GetType().Name}.{field.Name} is not set by any element");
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
                Report($"{value.Blueprint!.Source}: {binding.Owner.Name}.{binding.Field.Name} is already set in its own layout");
            owners.ForEach(owner => Blueprint.Fill(binding, owner, value));
        }

        return nodes;
    }

    /// <summary>The root of a layout's XML; null if there is no such file or it can't be read.</summary>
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
                Report(style, "expected a Style without children and with a name that no other style has");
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
