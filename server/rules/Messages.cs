using GameStruct;

namespace Server.Rules;

/// <summary>A message without a body has only its id.</summary>
readonly record struct Message(PROTOCOL Id, object? Body);

static class Messages
{
    /// <summary>Every refusal follows two ids after its request; a few requests can't be refused.</summary>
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
