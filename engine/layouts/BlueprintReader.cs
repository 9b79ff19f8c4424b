using System.Reflection;
using Engine.Objects;

namespace Engine.Layouts;

/// <summary>
/// Checks the elements of a layout and turns them into blueprints. An element's tag is the class of its component, or Box for none.
/// </summary>
sealed class BlueprintReader(LayoutLibrary library)
{
    const BindingFlags Fields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly Dictionary<(Blueprint Owner, Type Type, FieldInfo Field), int[]> counts = [];
    readonly List<Blueprint> above = [];

    public Blueprint Read(LayoutElement element, string? name = null)
    {
        var blueprint = new Blueprint
        {
            Name = element.Name ?? name ?? element.Tag,
            At = (element.Source.BaseUri, ((System.Xml.IXmlLineInfo)element.Source).LineNumber),
        };
        AddParts(blueprint, element);
        foreach (var value in element.Values)
        {
            if (value.Name == "field")
                Bind(blueprint, value);
        }

        above.Add(blueprint);
        foreach (var child in element.Children)
        {
            if (child.Name != null && blueprint.Children.Exists(other => other.Name == child.Name))
                library.Report(child.Source, $"there are two '{child.Name}' side by side");
            blueprint.Children.Add(Read(child));
        }

        above.RemoveAt(above.Count - 1);
        return blueprint;
    }

    void AddParts(Blueprint blueprint, LayoutElement element)
    {
        if (element.Tag is not ("Box" or "Scene"))
            PartOf(blueprint, element.Tag, element.Source);
        foreach (var name in element.Values.Where(value => value.Name == "with").SelectMany(value => value.Text.Split(' ')))
            PartOf(blueprint, name, element.Source);

        foreach (var value in element.Values)
        {
            if (blueprint.TryPlace(value.Name, value.Text, out var problem))
            {
                if (problem != null)
                    library.Report(value.At, problem);
                continue;
            }

            var name = library.Shorthands.GetValueOrDefault(value.Name, value.Name);
            var dot = name.IndexOf('.');
            var part = dot > 0 ? PartOf(blueprint, name[..dot], value.At) : blueprint.Parts.FirstOrDefault();
            if (part != null)
                AddValue(part, name[(dot + 1)..], value);
            else if (dot < 0)
                library.Report(value.At, $"<{element.Tag}> has no attribute '{name}'");
        }
    }

    Blueprint.Part? PartOf(Blueprint blueprint, string name, System.Xml.Linq.XObject at)
    {
        if (ComponentTypes.Find(name) is not { } type)
        {
            library.Report(at, $"there is no component '{name}'");
            return null;
        }

        if (blueprint.Parts.Find(part => type.IsAssignableFrom(part.Type)) is { } known)
            return known;

        if (type.IsAbstract)
        {
            library.Report(at, $"'{name}' is abstract: name one of its kinds");
            return null;
        }

        var part = new Blueprint.Part(type, []);
        blueprint.Parts.Add(part);
        return part;
    }

    void AddValue(Blueprint.Part part, string name, LayoutValue value)
    {
        if (ComponentTypes.Setter(part.Type, name) is not var (type, set))
        {
            library.Report(value.At, $"{part.Type.Name} has no '{name}'");
            return;
        }

        if (!Values.TryRead(type, value.Text, out var result))
        {
            library.Report(value.At, $"{part.Type.Name}.{name}: '{value.Text}' is no {type.Name}");
            return;
        }

        if (library.CheckValue?.Invoke($"{part.Type.Name}.{name}", value.Text) is { } wrong)
            library.Report(value.At, wrong);
        part.Values.Add(component => set(component, result));
    }

    void Bind(Blueprint blueprint, LayoutValue value)
    {
        foreach (var name in value.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var dot = name.IndexOf('.');
            if (Owner(dot < 0 ? null : name[..dot], name[(dot + 1)..]) is not var (up, type, field))
            {
                library.Report(value.At, $"no component above has a field '{name}'");
                continue;
            }

            var wanted = field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType;
            if (wanted != typeof(Node) && wanted != typeof(Ui.Rect) && !blueprint.Parts.Exists(part => wanted.IsAssignableFrom(part.Type)))
                library.Report(value.At, $"{type.Name}.{field.Name} expects {wanted.Name}, but '{blueprint.Name}' has none");

            var key = (up > 0 ? above[^up] : above.FirstOrDefault(blueprint), type, field);
            if (!counts.TryGetValue(key, out var count))
                counts[key] = count = [0];
            if (count[0] > 0 && !field.FieldType.IsArray)
                library.Report(value.At, $"{type.Name}.{field.Name} is already set to another element");
            blueprint.Bindings.Add(new(up, type, field, count[0]++, count));
        }
    }

    // Finds the nearest component above that has the field. One elsewhere in the scene (-1) is found only if its class is named.
    (int Up, Type Type, FieldInfo Field)? Owner(string? wanted, string name)
    {
        for (var up = 1; up <= above.Count; up++)
        {
            foreach (var part in above[^up].Parts)
            {
                if ((wanted == null || IsKind(part.Type, wanted)) && FieldOf(part.Type, name) is { } field)
                    return (up, part.Type, field);
            }
        }

        return wanted != null && ComponentTypes.Find(wanted) is { } type && FieldOf(type, name) is { } elsewhere
            ? (-1, type, elsewhere)
            : null;
    }

    static bool IsKind(Type? type, string name)
    {
        while (type != null && type.Name != name)
            type = type.BaseType;
        return type != null;
    }

    static FieldInfo? FieldOf(Type? type, string name)
    {
        for (; type != null && type != typeof(Component); type = type.BaseType)
        {
            if (type.GetField(name, Fields) is { } field)
                return field;
        }

        return null;
    }
}
