namespace Ostrel;

/// <summary>
/// A frame: int32 length of the whole frame, int32 sequence number, int16 protocol id, and for a message with a body an int32
/// body length and the body. All little-endian.
/// </summary>
public static class Defines
{
    /// <summary>The size of the length field in bytes.</summary>
    public const short HEADERSIZE = 4;

    /// <summary>The size of a frame without a body: length, sequence number and protocol id.</summary>
    public const int SmallestFrame = 10;

    /// <summary>Longer frames are refused by the receiver.</summary>
    public const int LargestFrame = CNetworkService.PACKET_BUFFER_SIZE - HEADERSIZE - 1;
}

/// <summary>Receives every message of the connections, on the game thread.</summary>
public interface IPacketHandler
{
    void on_recv(CPacket msg);
}
