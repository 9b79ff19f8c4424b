namespace Ostrel;

/// <summary>Frames that have come and not been handled. While they are many, the network holds back the rest.</summary>
sealed class WaitingFrames
{
    const int Most = 200;

    readonly Lock gate = new();
    TaskCompletionSource? room;
    int count;

    public void Enter()
    {
        lock (gate)
            count++;
    }

    public void Leave()
    {
        lock (gate)
        {
            if (--count >= Most)
                return;

            room?.SetResult();
            room = null;
        }
    }

    public Task Room()
    {
        lock (gate)
            return count < Most ? Task.CompletedTask : (room = new(TaskCreationOptions.RunContinuationsAsynchronously)).Task;
    }
}
