using System.Reflection;
using System.Reflection.Emit;
using Engine.Objects;

namespace Engine.Layouts;

/// <summary>
/// Finds the component fields that a layout has to set but hasn't: <c>Text title = null!</c> must be
/// set, <c>Text? title</c> may stay null. Fields that the component's own code assigns are ignored.
/// </summary>
sealed class MissingFields
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    readonly NullabilityInfoContext nullability = new();
    readonly Dictionary<Type, FieldInfo[]> wanted = [];

    public IEnumerable<FieldInfo> Of(Component component)
    {
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
        {
            if (!wanted.TryGetValue(type, out var fields))
                wanted[type] = fields = [.. type.GetFields(Own).Where(IsWanted)];
            foreach (var field in fields)
            {
                if (field.GetValue(component) is null or Array { Length: 0 })
                    yield return field;
            }
        }
    }

    bool IsWanted(FieldInfo field)
    {
        var type = field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType;
        return !field.IsStatic && (type == typeof(Node) || type.IsSubclassOf(typeof(Component)))
            && nullability.Create(field).ReadState == NullabilityState.NotNull && !IsAssigned(field);
    }

    static bool IsAssigned(FieldInfo field) => MethodsOf(field.DeclaringType!).Any(method =>
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
            return false;

        var store = new byte[5];
        store[0] = (byte)OpCodes.Stfld.Value;
        BitConverter.TryWriteBytes(store.AsSpan(1), field.MetadataToken);
        return code.AsSpan().IndexOf(store) >= 0;
    });

    // Includes nested types, which contain the code of lambdas and routines. Constructors are left out: they only set initial values.
    static IEnumerable<MethodInfo> MethodsOf(Type type) =>
        type.GetMethods(Own).Concat(type.GetNestedTypes(BindingFlags.NonPublic).SelectMany(MethodsOf));
}
