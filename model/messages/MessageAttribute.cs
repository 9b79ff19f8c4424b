namespace GameStruct;

/// <summary>
/// Marks the body of a message with its id. The names, types and order of its fields are the wire format, misspelled names included. Messages
/// without a body consist only of the frame's header.
/// </summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class MessageAttribute(PROTOCOL id) : Attribute
{
    public PROTOCOL Id => id;
}
