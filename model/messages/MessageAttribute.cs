namespace GameStruct;

/// <summary>
/// Marks the body of a message with the id it travels under. A body is the wire: its name, its fields, their types and
/// their order, misspelled ones included. Ids without a body are sent as a bare frame.
/// </summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class MessageAttribute(PROTOCOL id) : Attribute
{
    public PROTOCOL Id => id;
}
