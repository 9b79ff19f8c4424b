using Ostrel;
using Server.Rules;

namespace Server.Hosts;

/// <summary>Turns the rules' messages into packets and back.</summary>
static class Bodies
{
    static readonly Dictionary<short, Body> ById = Messages.All.ToDictionary(
        static pair => (short)pair.Key, static pair => (Body)Activator.CreateInstance(typeof(Body<>).MakeGenericType(pair.Value))!);

    /// <summary>Null for an id without a body. The packet is used up either way.</summary>
    public static object? Read(CPacket packet)
    {
        if (ById.TryGetValue(packet.protocol_id, out var body))
            return body.Read(packet);
        packet.release();
        return null;
    }

    public static CPacket Write(Message message)
    {
        var packet = CPacket.create((short)message.Id);
        if (message.Body != null)
            ById[(short)message.Id].Write(packet, message.Body);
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
