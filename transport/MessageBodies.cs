using GameStruct;

namespace Ostrel;

/// <summary>Reads and writes message bodies whose type is only known by the message's id.</summary>
public static class MessageBodies
{
    static readonly Dictionary<PROTOCOL, Body> ById = MessageTypes.All.ToDictionary(
        static pair => pair.Key, static pair => (Body)Activator.CreateInstance(typeof(Body<>).MakeGenericType(pair.Value))!);

    /// <summary>Reads the body and releases the packet. Returns null for an id without a body.</summary>
    public static object? Read(CPacket packet)
    {
        if (ById.TryGetValue((PROTOCOL)packet.protocol_id, out var body))
            return body.Read(packet);
        packet.release();
        return null;
    }

    public static CPacket Write(PROTOCOL id, object? body, int number = 0)
    {
        var packet = CPacket.create((short)id, number);
        if (body != null)
            ById[id].Write(packet, body);
        return packet;
    }

    /// <summary>The bytes of a body for storing it; empty if there is no body.</summary>
    public static byte[] Pack(PROTOCOL id, object? body) => body == null ? [] : ById[id].Pack(body);

    /// <exception cref="InvalidDataException">The bytes are not a valid body of this message.</exception>
    public static object? Unpack(PROTOCOL id, byte[] stored) => stored.Length == 0 ? null : ById[id].Unpack(stored);

    /// <summary>Compiles the code for the login messages in the background: the first message of a type takes longer than many later ones.</summary>
    public static void PrepareLogin() => _ = Task.Run(static () =>
    {
        foreach (var (id, body) in MessageTypes.All)
        {
            if (id is <= PROTOCOL.CONNECT_EQUIPMENT_COLLECTION_NOTIFY or PROTOCOL.PROPERTY_SYNC_REQ)
                WireTypes.For(body).Prepare();
        }
    });

    abstract class Body
    {
        public abstract byte[] Pack(object body);
        public abstract object Unpack(byte[] stored);
        public abstract object Read(CPacket packet);
        public abstract void Write(CPacket packet, object body);
    }

    sealed class Body<T> : Body where T : struct
    {
        public override byte[] Pack(object body) => MessageCodec.Serialize((T)body);
        public override object Unpack(byte[] stored) => MessageCodec.Deserialize<T>(new MemoryStream(stored));
        public override object Read(CPacket packet) => packet.pop_object<T>();
        public override void Write(CPacket packet, object body) => packet.push((T)body);
    }
}
