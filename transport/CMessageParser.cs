using System.Buffers.Binary;

namespace Ostrel;

/// <summary>Cuts the received stream into frames and rejects invalid ones.</summary>
public sealed class CMessageParser
{
    readonly byte[] message_buffer = new byte[CNetworkService.PACKET_BUFFER_SIZE];
    int current_position;

    public delegate void CompletedMessageCallback(byte[] frame);

    /// <summary>How many bytes the next call of <c>on_receive</c> may pass. Never 0 while the stream is valid.</summary>
    public int Room => CNetworkService.PACKET_BUFFER_SIZE - 1 - current_position;

    /// <summary>Returns false when the connection has to be closed.</summary>
    public bool on_receive(ReadOnlySpan<byte> received, CompletedMessageCallback callback)
    {
        if (received.Length > Room)
            return false;

        received.CopyTo(message_buffer.AsSpan(current_position));
        current_position += received.Length;
        var start = 0;
        while (current_position - start >= Defines.HEADERSIZE)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(message_buffer.AsSpan(start));
            if (length is < Defines.SmallestFrame or > Defines.LargestFrame)
                return false;
            if (length > current_position - start)
                break;

            // Copy the frame into an array of its own size: ten thousand tiny frames in pooled buffers would take a gigabyte.
            callback(message_buffer.AsSpan(start, length).ToArray());
            start += length;
        }

        current_position -= start;
        message_buffer.AsSpan(start, current_position).CopyTo(message_buffer);
        return true;
    }

    public void clear_buffer() => current_position = 0;
}
