using System.Xml.Linq;

namespace Engine.Layouts;

/// <summary>One attribute and its place in the file.</summary>
readonly record struct LayoutValue(string Name, string Text, XAttribute At);

/// <summary>An element of a layout file, after the layouts and styles that it uses have been inserted.</summary>
sealed class LayoutElement
{
    readonly XElement source;
    readonly List<LayoutValue> values = [];
    readonly List<LayoutElement> children = [];

    LayoutElement(XElement source) => this.source = source;

    public string Tag => source.Name.LocalName;
    public XElement Source => source;

    /// <summary>If a name occurs several times, its last value applies. Only <c>with</c> and <c>field</c> apply with all their values.</summary>
    public IReadOnlyList<LayoutValue> Values => values;
    public IReadOnlyList<LayoutElement> Children => children;
    public string? Name => Last("name");

    public string? Last(string name)
    {
        for (var i = values.Count - 1; i >= 0; i--)
        {
            if (values[i].Name == name)
                return values[i].Text;
        }

        return null;
    }

    public static LayoutElement Read(XElement element, LayoutLibrary library) => Read(element, library, []);

    static LayoutElement Read(XElement element, LayoutLibrary library, List<XElement> within)
    {
        if (element.Name == "Use")
            return ReadUse(element, library, within);

        var result = new LayoutElement(element);
        result.Take(element, library);
        foreach (var child in element.Elements())
            result.children.Add(Read(child, library, within));
        return result;
    }

    static LayoutElement ReadUse(XElement element, LayoutLibrary library, List<XElement> within)
    {
        var layout = (string?)element.Attribute("layout") ?? "";
        if (library.FileOf(layout) is not { } used || within.Contains(used))
        {
            library.Report(element, library.FileOf(layout) == null ? $"there is no layout '{layout}'" : $"'{layout}' uses itself");
            return new(new XElement("Box"));
        }

        var root = Read(used, library, [.. within, used]);
        if (root.Name == null)
            root.values.Add(new("name", layout.Split('/')[^1], new("name", "")));

        root.Take(element, library);
        var slots = root.Slots().ToList();
        if (slots.Count > 1)
            library.Report(slots[1].source, "a layout can have only one slot");
        var slot = slots.FirstOrDefault(root);
        slot.values.RemoveAll(value => value.Name == "slot");
        root.Change(element, slot, library, within);
        return root;
    }

    // Applies the children of a <Use> or <Set>: a <Set at="..."> changes an existing element, anything else is added to the slot.
    void Change(XElement element, LayoutElement slot, LayoutLibrary library, List<XElement> within)
    {
        foreach (var child in element.Elements())
        {
            if (child.Name != "Set")
            {
                slot.children.Add(Read(child, library, within));
            }
            else if (Find((string?)child.Attribute("at") ?? "") is { } target)
            {
                target.Take(child, library);
                target.Change(child, target, library, within);
            }
            else
            {
                library.Report(child, $"'{Name}' has no element '{(string?)child.Attribute("at")}'");
            }
        }
    }

    void Take(XElement element, LayoutLibrary library)
    {
        foreach (var text in element.Nodes().OfType<XText>())
            library.Report(text, $"text outside of an attribute: '{text.Value.Trim()}'");
        foreach (var name in ((string?)element.Attribute("style") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (library.Styles.TryGetValue(name, out var style))
                values.AddRange(style.Attributes().Where(value => value.Name != "name").Select(Value));
            else
                library.Report(element, $"there is no style '{name}'");
        }

        var read = element.Name.LocalName switch { "Use" => "layout", "Set" => "at", _ => "" };
        values.AddRange(element.Attributes().Where(value => value.Name.LocalName is var name && name != "style" && name != read).Select(Value));
    }

    static LayoutValue Value(XAttribute attribute) => new(attribute.Name.LocalName, attribute.Value, attribute);

    IEnumerable<LayoutElement> Slots() =>
        (Last("slot") != null ? [this] : Enumerable.Empty<LayoutElement>()).Concat(children.SelectMany(child => child.Slots()));

    LayoutElement? Find(string path)
    {
        if (path == "")
            return null;

        var element = this;
        foreach (var name in path.Split('/'))
            element = element?.children.Find(child => child.Name == name);
        return element;
    }
}
