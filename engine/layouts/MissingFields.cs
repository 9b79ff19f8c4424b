using System.Reflection;
using System.Reflection.Emit;
using Engine.Objects;

namespace Engine.Layouts;

/// <summary>
/// The fields of a component that a layout has to fill: <c>Text title = null!</c>, where <c>Text? title</c> may stay empty. What code
/// assigns is not the layout's.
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

    // Those of lambdas and routines stand in types within the type. A constructor only says where the field begins.
    static IEnumerable<MethodInfo> MethodsOf(Type type) =>
        type.GetMethods(Own).Concat(type.GetNestedTypes(BindingFlags.NonPublic).SelectMany(MethodsOf));
}
