using GameStruct;

namespace Ostrel;

/// <summary>Reads and writes a message's body by its id, for those who don't know its type beforehand.</summary>
public static class MessageBodies
{
    static readonly Dictionary<PROTOCOL, Body> ById = MessageTypes.All.ToDictionary(
        static pair => pair.Key, static pair => (Body)Activator.CreateInstance(typeof(Body<>).MakeGenericType(pair.Value))!);

    /// <summary>Null for an id without a body. The packet is used up either way.</summary>
    public static object? Read(CPacket packet)
    {
        if (ById.TryGetValue((PROTOCOL)packet.protocol_id, out var body))
            return body.Read(packet);
        packet.release();
        return null;
    }

    public static CPacket Write(PROTOCOL id, object? body)
    {
        var packet = CPacket.create((short)id);
        if (body != null)
            ById[id].Write(packet, body);
        return packet;
    }

    abstract class Body
    {
        public abstract object Read(CPacket packet);
        public abstract void Write(CPacket packet, object body);
    }

    sealed class Body<T> : Body where T : struct
    {
        public override object Read(CPacket packet) => packet.pop_object<T>();
        public override void Write(CPacket packet, object body) => packet.push((T)body);
    }
}
