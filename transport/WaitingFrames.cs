namespace Ostrel;

/// <summary>
/// Received frames of one connection that have not been handled yet. Only one of them is in the shared queue at a time, so that a connection
/// that sends many frames does not delay the others. While too many are waiting, nothing more is received.
/// </summary>
sealed class WaitingFrames
{
    const int Most = 200;

    readonly Lock gate = new();
    readonly Queue<byte[]> behind = [];
    TaskCompletionSource? room;
    int count;

    /// <summary>Adds a frame. Returns false if it has to wait for earlier ones.</summary>
    public bool Enter(byte[] frame)
    {
        lock (gate)
        {
            if (++count == 1)
                return true;

            behind.Enqueue(frame);
            return false;
        }
    }

    /// <summary>Called when a frame has been handled. Returns the next one, or null.</summary>
    public byte[]? Leave()
    {
        lock (gate)
        {
            if (--count < Most)
            {
                room?.SetResult();
                room = null;
            }

            return behind.TryDequeue(out var next) ? next : null;
        }
    }

    public Task Room()
    {
        lock (gate)
            return count < Most ? Task.CompletedTask : (room = new(TaskCreationOptions.RunContinuationsAsynchronously)).Task;
    }
}
