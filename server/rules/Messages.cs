using GameStruct;

namespace Server.Rules;

/// <summary>An outgoing message. The body is null for messages that consist only of an id.</summary>
readonly record struct Message(PROTOCOL Id, object? Body);

static class Messages
{
    /// <summary>The refusal of a request, whose id is the request's id plus 2. Null for requests that have no refusal.</summary>
    public static Message? Refusal(PROTOCOL request, PACKET_RESULT result)
    {
        var id = request + 2;
        if (!Enum.GetName(id)?.EndsWith("_FAIL", StringComparison.Ordinal) ?? true)
            return null;
        if (!MessageTypes.All.TryGetValue(id, out var type))
            return new(id, null);

        var body = Activator.CreateInstance(type)!;
        type.GetField("Result")!.SetValue(body, result);
        return new(id, body);
    }
}
