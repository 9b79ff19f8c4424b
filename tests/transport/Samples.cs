using System.Collections;
using System.Reflection;
using System.Text.Json;
using GameStruct;

namespace Tests.Transport;

/// <summary>Makes objects of the model whose values all differ, so that swapped values are noticed.</summary>
public sealed class Samples(int seed = 1)
{
    static readonly JsonSerializerOptions Json = new() { IncludeFields = true };
    int next = seed * 1000;

    /// <summary>Every type that travels as a message's body.</summary>
    public static IEnumerable<Type> Messages { get; } = typeof(PROTOCOL).Assembly.GetTypes()
        .Where(type => type.GetCustomAttributes().Any(attribute => attribute.GetType().Name == "MessageAttribute"));

    public static string Show(object? value) => JsonSerializer.Serialize(value, Json);

    public object Make(Type type)
    {
        next++;
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(next % Enum.GetValues(type).Length)!;
        if (type == typeof(string))
            return next % 5 == 0 ? "" : $"text {next} 글";
        if (type == typeof(DateTime))
            return new DateTime(next * 1_000_000_000L, (DateTimeKind)(next % 3));
        if (type == typeof(bool))
            return next % 2 == 0;
        if (type.IsPrimitive)
            return Convert.ChangeType(next % 120 + (type == typeof(double) ? 0.25 : 0), type);
        if (type.IsArray)
            return Fill(Array.CreateInstance(type.GetElementType()!, 3), type.GetElementType()!);
        if (type.IsGenericType)
            return MakeCollection(type);

        var value = type == typeof(PropertyStorage) ? new PropertyStorage(false) : Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields())
        {
            if (!field.IsInitOnly && !field.IsStatic)
                field.SetValue(value, next % 11 == 0 && field.FieldType is { IsGenericType: true } ? null : Make(field.FieldType));
        }

        return value;
    }

    object MakeCollection(Type type)
    {
        var arguments = type.GetGenericArguments();
        var made = Activator.CreateInstance(type)!;
        for (var count = next % 4; count > 0; count--)
        {
            if (made is IList list)
                list.Add(Make(arguments[0]));
            else
                ((IDictionary)made)[Make(arguments[0])] = Make(arguments[1]);
        }

        return made;
    }

    Array Fill(Array array, Type element)
    {
        for (var i = 0; i < array.Length; i++)
            array.SetValue(Make(element), i);
        return array;
    }
}
