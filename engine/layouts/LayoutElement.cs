using System.Xml.Linq;

namespace Engine.Layouts;

/// <summary>One attribute, and where it was written.</summary>
readonly record struct LayoutValue(string Name, string Text, XAttribute At);

/// <summary>An element of a layout file, with shared layouts and styles already put in their places.</summary>
sealed class LayoutElement
{
    readonly XElement source;
    readonly List<LayoutValue> values = [];
    readonly List<LayoutElement> children = [];

    LayoutElement(XElement source) => this.source = source;

    public string Tag => source.Name.LocalName;
    public XElement Source => source;

    /// <summary>In rising order of their weight: the last one of a name counts.</summary>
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

    // What stands inside a <Use> changes the shared layout's elements (<Set at="...">) or is put into its slot.
    static LayoutElement ReadUse(XElement element, LayoutLibrary library, List<XElement> within)
    {
        var layout = (string?)element.Attribute("layout") ?? "";
        if (!library.Files.TryGetValue(layout, out var used) || within.Contains(used))
        {
            library.Report(element, used == null ? $"there is no layout '{layout}'" : $"'{layout}' uses itself");
            return new(new XElement("Box"));
        }

        var root = Read(used, library, [.. within, used]);
        if (root.Name == null)
            root.values.Add(new("name", layout.Split('/')[^1], new("name", "")));

        root.Take(element, library);
        var slot = root.Slot() ?? root;
        slot.values.RemoveAll(value => value.Name == "slot");
        foreach (var child in element.Elements())
        {
            if (child.Name != "Set")
                slot.children.Add(Read(child, library, within));
            else if (root.Find((string?)child.Attribute("at") ?? "") is { } target)
                target.Take(child, library);
            else
                library.Report(child, $"'{layout}' has no element '{(string?)child.Attribute("at")}'");
        }

        return root;
    }

    void Take(XElement element, LayoutLibrary library)
    {
        foreach (var name in ((string?)element.Attribute("style") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (library.Styles.TryGetValue(name, out var style))
                values.AddRange(style.Attributes().Where(value => value.Name != "name").Select(Value));
            else
                library.Report(element, $"there is no style '{name}'");
        }

        values.AddRange(element.Attributes().Where(value => value.Name.LocalName is not ("style" or "at" or "layout")).Select(Value));
    }

    static LayoutValue Value(XAttribute attribute) => new(attribute.Name.LocalName, attribute.Value, attribute);

    LayoutElement? Slot() =>
        Last("slot") != null ? this : children.Select(child => child.Slot()).FirstOrDefault(found => found != null);

    LayoutElement? Find(string path)
    {
        var element = this;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            element = element?.children.Find(child => child.Name == name);
        return element;
    }
}
