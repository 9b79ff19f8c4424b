using System.Collections.Concurrent;

namespace Ostrel;

/// <summary>Passes messages from the socket threads to the game thread: in order for each connection, taking the connections in turn.</summary>
public sealed class CMessageDispathcer(CServerUserManager userMgr)
{
    readonly ConcurrentQueue<CPacket> queueList = new();

    /// <summary>Raised on a socket thread when a message has arrived, to wake up a sleeping server.</summary>
    public event Action? Arrived;

    internal void on_message(CUserToken owner, byte[] frame)
    {
        if (owner.Waiting.Enter(frame))
            enqueue(new(frame, owner));
        Arrived?.Invoke();
    }

    public void dispatch_all()
    {
        while (dispatch_next())
        {
        }
    }

    /// <summary>Handles the next message. Returns false if none is waiting.</summary>
    public bool dispatch_next()
    {
        if (!queueList.TryDequeue(out var packet))
            return false;

        var owner = packet.owner!;
        if (userMgr.is_exist(owner))
            owner.on_message(packet);
        else
            packet.release();
        if (owner.Waiting.Leave() is { } next)
            enqueue(new(next, owner));
        return true;
    }

    void enqueue(CPacket packet) => queueList.Enqueue(packet);
}

/// <summary>The open connections.</summary>
public sealed class CServerUserManager
{
    readonly HashSet<CUserToken> users = [];
    readonly Lock cs_user = new();

    public CUserToken[] All
    {
        get
        {
            lock (cs_user)
                return [.. users];
        }
    }

    public void add(CUserToken user)
    {
        lock (cs_user)
            users.Add(user);
    }

    public void remove(CUserToken user)
    {
        lock (cs_user)
            users.Remove(user);
    }

    public bool is_exist(CUserToken user)
    {
        lock (cs_user)
            return users.Contains(user);
    }
}
