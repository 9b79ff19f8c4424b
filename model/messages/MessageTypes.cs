using System.Reflection;

namespace GameStruct;

/// <summary>Which body travels under which id.</summary>
public static class MessageTypes
{
    static readonly Dictionary<PROTOCOL, Type> Bodies = typeof(MessageTypes).Assembly.GetTypes()
        .Where(static type => type.IsDefined(typeof(MessageAttribute))).ToDictionary(IdOf);

    public static IReadOnlyDictionary<PROTOCOL, Type> All => Bodies;

    public static PROTOCOL IdOf(Type body) => body.GetCustomAttribute<MessageAttribute>()!.Id;
}
