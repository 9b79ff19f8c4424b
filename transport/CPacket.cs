using System.Buffers.Binary;

namespace Ostrel;

/// <summary>A message that is being built or read, in a pooled buffer with the layout of a frame.</summary>
public sealed class CPacket
{
    byte[]? lent;

    /// <summary>A packet without a buffer; <see cref="setBuffer"/> gives it one.</summary>
    public CPacket() { }

    /// <summary>Reads the header of a received frame.</summary>
    internal CPacket(byte[] buffer, CUserToken? owner)
    {
        (lent, this.owner) = (buffer, owner);
        position = Defines.HEADERSIZE;
        seq_no = pop_seq_no();
        protocol_id = pop_protocol_id();
    }

    /// <summary>The connection that the message came from; null for an outgoing message.</summary>
    public CUserToken? owner { get; private set; }

    /// <summary>Throws once the packet has been sent or its body has been read.</summary>
    public byte[] buffer => lent ?? throw new InvalidOperationException("the packet has no buffer");

    /// <summary>Where the next value is written or read.</summary>
    public int position { get; private set; }

    /// <summary>Always 0. Only <see cref="ToString"/> shows it.</summary>
    public int size { get; }
    public short protocol_id { get; private set; }
    public int seq_no { get; private set; }

    /// <summary>True if the body could not be written, for instance because it is too long. Such a packet is not sent.</summary>
    public bool is_broken { get; private set; }

    public static CPacket create(short protocol_id, int seq_no = 0)
    {
        var packet = new CPacket();
        packet.setBuffer(CPacketBufferManager.pop());
        packet.set_protocol(seq_no, protocol_id);
        return packet;
    }

    public void setBuffer(byte[] buffer) => lent = buffer;

    /// <summary>Writes the header at the start of the frame; the body comes next.</summary>
    public void set_protocol(int seq_no, short protocol_id)
    {
        (this.seq_no, this.protocol_id, position) = (seq_no, protocol_id, Defines.HEADERSIZE);
        push(seq_no);
        push(protocol_id);
    }

    public void push(int data)
    {
        BinaryPrimitives.WriteInt32LittleEndian(buffer.AsSpan(position), data);
        position += sizeof(int);
    }

    public void push(short data)
    {
        BinaryPrimitives.WriteInt16LittleEndian(buffer.AsSpan(position), data);
        position += sizeof(short);
    }

    public int pop_int32()
    {
        position += sizeof(int);
        return BinaryPrimitives.ReadInt32LittleEndian(buffer.AsSpan(position - sizeof(int)));
    }

    public short pop_int16()
    {
        position += sizeof(short);
        return BinaryPrimitives.ReadInt16LittleEndian(buffer.AsSpan(position - sizeof(short)));
    }

    public int pop_seq_no() => pop_int32();
    public short pop_protocol_id() => pop_int16();

    /// <summary>Writes the message's body. Returns false if it is too long for a frame; the packet is not sent then.</summary>
    public bool push<T>(T data)
    {
        try
        {
            var body = MessageCodec.Pack(data);
            if (position + 4 + body.Length > Defines.LargestFrame)
                throw new InvalidDataException($"{typeof(T).Name} with {body.Length} bytes does not fit into a frame");

            push(body.Length);
            body.CopyTo(buffer, position);
            position += body.Length;
            return true;
        }
        catch (Exception e) when (e is InvalidDataException or NotSupportedException)
        {
            Console.Error.WriteLine("ex:" + e.Message);
            is_broken = true;
            return false;
        }
    }

    /// <summary>Reads the body and returns the buffer to the pool. Invalid bytes give a default value.</summary>
    public T pop_object<T>() where T : struct
    {
        try
        {
            var frame = BinaryPrimitives.ReadInt32LittleEndian(buffer);
            if (position + 4 > frame)
                return default;

            var length = pop_int32();
            if (length < 0 || length > frame - position)
                return default;

            var data = MessageCodec.Unpack<T>(buffer, position, length);
            position += length;
            return data;
        }
        catch (InvalidDataException)
        {
            return default;
        }
        finally
        {
            release();
        }
    }

    public void record_size() => BinaryPrimitives.WriteInt32LittleEndian(buffer, position);

    /// <summary>Returns the buffer to the pool. Calling it again does nothing.</summary>
    public void release()
    {
        if (lent == null)
            return;

        CPacketBufferManager.push(lent);
        lent = null;
    }

    /// <summary>Forgets the connection and the buffer, without returning the buffer to the pool.</summary>
    public void Clear() => (owner, lent) = (null, null);

    public override string ToString() =>
        $"owner : {owner?.socket}\nbuffer : {lent}\nposition : {position}\nsize : {size}\nseq_no : {seq_no}protocol_id : {protocol_id}";
}
