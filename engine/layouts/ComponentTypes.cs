using System.Collections.Concurrent;
using System.Reflection;
using Engine.Objects;

namespace Engine.Layouts;

/// <summary>
/// The component classes that layouts may name: the engine's and the game's. Abstract ones are included, because layouts may refer to their fields.
/// </summary>
static class ComponentTypes
{
    const BindingFlags Members =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Assembly, Dictionary<string, Type>> Known = [];

    public static Type? Find(string name)
    {
        if (In(typeof(Component).Assembly).TryGetValue(name, out var own))
            return own;

        foreach (var assembly in Game.Setup.Code)
        {
            if (In(assembly).TryGetValue(name, out var found))
                return found;
        }

        return null;
    }

    public static Component Make(Type type) => (Component)Activator.CreateInstance(type, nonPublic: true)!;

    /// <summary>The type and the setter of a property or field. A layout may write its first letter in lower case.</summary>
    public static (Type Type, Action<object, object?> Set)? Setter(Type component, string name)
    {
        for (var type = component; type != null && type != typeof(object); type = type.BaseType)
        {
            if (type.GetProperty(name, Members) is { CanWrite: true } exact)
                return (exact.PropertyType, exact.SetValue);
            if (type.GetField(name, Members) is { } field)
                return (field.FieldType, field.SetValue);
            if (type.GetProperty(char.ToUpperInvariant(name[0]) + name[1..], Members) is { CanWrite: true } property)
                return (property.PropertyType, property.SetValue);
        }

        return null;
    }

    static Dictionary<string, Type> In(Assembly assembly) => Known.GetOrAdd(assembly, static assembly => assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Component)) && !type.IsGenericType).ToDictionary(static type => type.Name));
}
