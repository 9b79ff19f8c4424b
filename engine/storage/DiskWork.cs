namespace Engine.Storage;

/// <summary>Writes files on another thread, so that no frame waits for the disk. A request during a write causes one more write afterwards.</summary>
sealed class DiskWork(Action work)
{
    readonly object gate = new();
    bool isAsked;
    bool isWorking;

    public void Ask()
    {
        lock (gate)
        {
            isAsked = true;
            if (isWorking)
                return;

            isWorking = true;
        }

        Task.Run(Run);
    }

    /// <summary>Waits until all requested writes are done.</summary>
    public void Finish()
    {
        lock (gate)
        {
            while (isWorking)
                Monitor.Wait(gate);
        }
    }

    void Run()
    {
        while (IsDue())
            work();
    }

    bool IsDue()
    {
        lock (gate)
        {
            (isWorking, isAsked) = (isAsked, false);
            Monitor.PulseAll(gate);
            return isWorking;
        }
    }
}
