using System.Reflection;

namespace GameStruct;

/// <summary>Finds the type of a message's body by the message's id, and the other way round.</summary>
public static class MessageTypes
{
    static readonly Dictionary<PROTOCOL, Type> Bodies = typeof(MessageTypes).Assembly.GetTypes()
        .Where(static type => type.IsDefined(typeof(MessageAttribute))).ToDictionary(IdOf);

    public static IReadOnlyDictionary<PROTOCOL, Type> All => Bodies;

    /// <summary>The messages that contain the player's state at a login, one for each section.</summary>
    public static IEnumerable<PROTOCOL> Snapshots => Bodies.Keys.Where(IsSnapshot).Order();

    static bool IsSnapshot(PROTOCOL id) =>
        $"{id}" is var name && name.StartsWith("CONNECT_", StringComparison.Ordinal) && name.EndsWith("_NOTIFY", StringComparison.Ordinal);

    public static PROTOCOL IdOf(Type body) => body.GetCustomAttribute<MessageAttribute>()!.Id;
}
