using System.Collections.Concurrent;

namespace Ostrel;

/// <summary>Finds the <see cref="WireType"/> of a type. Only the model's types and the types of their fields are supported.</summary>
static class WireTypes
{
    public const string ModelAssembly = "GameStruct, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null";
    const string SystemAssembly = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    static readonly ConcurrentDictionary<Type, WireType> Known = [];

    public static WireType<T> Of<T>() => Cache<T>.Type;

    static class Cache<T>
    {
        public static readonly WireType<T> Type = (WireType<T>)For(typeof(T));
    }

    // Make calls this for the types of the fields. It can't recurse endlessly, as no record of the model contains its own type.
    public static WireType For(Type type)
    {
        if (Known.TryGetValue(type, out var known))
            return known;
        return Known.GetOrAdd(type, Make(type));
    }

    /// <summary>The type's name in the format, in which platform types always belong to mscorlib.</summary>
    public static string NameOf(Type type)
    {
        if (type.IsArray)
            return $"{NameOf(type.GetElementType()!)}[]";
        if (!type.IsGenericType)
            return type.FullName!;

        var arguments = type.GetGenericArguments()
            .Select(argument => $"[{NameOf(argument)}, {(IsModel(argument) ? ModelAssembly : SystemAssembly)}]");
        return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(',', arguments)}]";
    }

    public static bool IsModel(Type type) => type.Assembly == typeof(PROTOCOL).Assembly;

    static WireType Make(Type type)
    {
        if (PrimitiveWire.Make(type) is { } primitive)
            return primitive;
        if (type == typeof(string))
            return new StringWire();
        if (type.IsArray)
            return Generic(typeof(ArrayWire<>), type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Generic(typeof(ListWire<>), type.GetGenericArguments());
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>))
            return Generic(typeof(MapWire<,>), type.GetGenericArguments());
        if (!IsModel(type))
            throw new NotSupportedException($"{type} does not travel");
        return Generic(type.IsEnum ? typeof(EnumWire<>) : typeof(RecordWire<>), type);
    }

    static WireType Generic(Type definition, params Type[] arguments) =>
        (WireType)Activator.CreateInstance(definition.MakeGenericType(arguments))!;
}
