using System.Collections.Concurrent;

namespace Ostrel;

/// <summary>A pool of equally large buffers for building and sending packets.</summary>
public static class CPacketBufferManager
{
    static ConcurrentQueue<byte[]> pool = new();
    static int pool_capacity = 100;

    public static int Count => pool.Count;

    public static void Init(int capacity)
    {
        (pool, pool_capacity) = (new(), Math.Max(capacity, 1));
        allocate();
    }

    public static byte[] pop()
    {
        while (true)
        {
            if (pool.TryDequeue(out var buffer))
                return buffer;

            Console.WriteLine("reallocate.");
            allocate();
        }
    }

    /// <summary>Returns a buffer to the pool. Ignores received frames, which have arrays of their own length.</summary>
    public static void push(byte[] buffer)
    {
        if (buffer.Length == CNetworkService.PACKET_BUFFER_SIZE)
            pool.Enqueue(buffer);
    }

    static void allocate()
    {
        for (var i = 0; i < pool_capacity; i++)
            pool.Enqueue(new byte[CNetworkService.PACKET_BUFFER_SIZE]);
    }
}
