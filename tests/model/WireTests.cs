using System.Reflection;
using GameStruct;

namespace Tests.Model;

/// <summary>Client and server must agree on the names, kinds, fields, field types and field order of everything in a message.</summary>
public sealed class WireTests
{
    [Fact]
    public void The_wire_finds_the_model_under_its_own_assembly_name() =>
        Assert.Equal("GameStruct", typeof(RewardData).Assembly.GetName().Name);

    [Fact]
    public void Messages_and_saved_types_match_wire_txt()
    {
        var onFile = File.ReadAllLines(Path.Combine(SourceTree.Root, "tests", "model", "wire.txt"));
        var built = Schema().ToArray();
        var changes = onFile.Except(built).Select(line => "gone: " + line)
            .Concat(built.Except(onFile).Select(line => "new:  " + line)).ToArray();
        Assert.True(changes.Length == 0, "wire.txt says otherwise:\n" + string.Join('\n', changes));
    }

    /// <summary>One line for each message, by id, and then one for each type that they contain, by name.</summary>
    static IEnumerable<string> Schema()
    {
        var messages = typeof(MessageAttribute).Assembly.GetTypes()
            .Where(type => type.IsDefined(typeof(MessageAttribute)))
            .OrderBy(type => type.GetCustomAttribute<MessageAttribute>()!.Id).ToArray();
        var seen = messages.ToHashSet();
        var carried = new List<Type>();
        var open = new Stack<Type>(messages.SelectMany(Carried));
        while (open.TryPop(out var type))
        {
            if (!seen.Add(type))
                continue;
            if (type.Assembly == typeof(MessageAttribute).Assembly)
                carried.Add(type);
            foreach (var inner in Carried(type))
                open.Push(inner);
        }
        return messages.Concat(carried.OrderBy(type => type.FullName, StringComparer.Ordinal)).Select(Line);
    }

    static IEnumerable<Type> Carried(Type type) =>
        type.IsGenericType ? type.GenericTypeArguments
        : type.IsEnum || type.Namespace == "System" ? []
        : Fields(type).Select(field => field.FieldType);

    static FieldInfo[] Fields(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    static string Line(Type type)
    {
        if (type.IsEnum)
        {
            var names = type.GetFields(BindingFlags.Static | BindingFlags.Public)
                .Select(field => $"{field.Name} {field.GetRawConstantValue()}");
            return $"enum {type.FullName} : {Enum.GetUnderlyingType(type).Name} {{ {string.Join(", ", names)} }}";
        }
        Assert.True(type.IsDefined(typeof(SerializableAttribute)), $"{type} is not marked serialisable");
        var id = type.GetCustomAttribute<MessageAttribute>()?.Id;
        var fields = Fields(type).Select(field => $"{Name(field.FieldType)} {field.Name}");
        return (id == null ? "" : $"{(int)id} {id} ") + (type.IsValueType ? "struct " : "class ") +
            $"{type.FullName} {{ {string.Join(", ", fields)} }}";
    }

    static string Name(Type type) => type.IsGenericType
        ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GenericTypeArguments.Select(Name))}>" : type.Name;
}
