using System.Collections.Concurrent;

namespace Ostrel;

/// <summary>Hands messages from the socket's threads to the game's: each connection's in the order of their arrival, and the connections in turn.</summary>
public sealed class CMessageDispathcer(CServerUserManager userMgr)
{
    readonly ConcurrentQueue<CPacket> queueList = new();

    /// <summary>A message has come, on a socket's thread: for a server that sleeps in between.</summary>
    public event Action? Arrived;

    internal void on_message(CUserToken owner, byte[] frame)
    {
        if (owner.Waiting.Enter(frame))
            queueList.Enqueue(new(owner, frame));
        Arrived?.Invoke();
    }

    public void dispatch_all()
    {
        while (dispatch_next())
        {
        }
    }

    /// <summary>False where nothing has come.</summary>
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
            queueList.Enqueue(new(owner, next));
        return true;
    }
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
