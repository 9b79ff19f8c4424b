namespace Ostrel;

/// <summary>
/// Frames of one connection that have come and not been handled. One at a time stands in the queue of all, so that whoever sends many holds
/// up nobody else. While they are many, the network holds back the rest.
/// </summary>
sealed class WaitingFrames
{
    const int Most = 200;

    readonly Lock gate = new();
    readonly Queue<byte[]> behind = [];
    TaskCompletionSource? room;
    int count;

    /// <summary>False where it has to wait for those before it.</summary>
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

    /// <summary>One has been handled. Gives the next, whose turn it is now.</summary>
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
