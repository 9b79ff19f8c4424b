using System.Reflection;

namespace GameStruct;

/// <summary>Which body travels under which id.</summary>
public static class MessageTypes
{
    static readonly Dictionary<PROTOCOL, Type> Bodies = typeof(MessageTypes).Assembly.GetTypes()
        .Where(static type => type.IsDefined(typeof(MessageAttribute))).ToDictionary(IdOf);

    public static IReadOnlyDictionary<PROTOCOL, Type> All => Bodies;

    /// <summary>Those that bring the state at a login, a section each.</summary>
    public static IEnumerable<PROTOCOL> Snapshots =>
        Bodies.Keys.Where(static id => $"{id}" is var name && name.StartsWith("CONNECT_", StringComparison.Ordinal) && name.EndsWith("_NOTIFY", StringComparison.Ordinal)).Order();

    public static PROTOCOL IdOf(Type body) => body.GetCustomAttribute<MessageAttribute>()!.Id;
}
