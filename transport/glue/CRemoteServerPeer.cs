using Ostrel;

namespace OstrelVantor;

/// <summary>The open connection to the server. Reports its end once.</summary>
public sealed class CRemoteServerPeer
{
    /// <summary>Where the end will be reported; null before <see cref="set_eventmanager"/> and after the report.</summary>
    COstrelEventManager? ostrel_eventmanager;

    public CRemoteServerPeer(CUserToken token)
    {
        this.token = token;
        token.SetRemoveUser(on_removed);
    }

    public CUserToken token { get; }

    /// <summary>Sets where the end of the connection is reported. If it has already ended, that is reported at once.</summary>
    public void set_eventmanager(COstrelEventManager event_manager)
    {
        Interlocked.Exchange(ref ostrel_eventmanager, event_manager);
        if (token.IsClosed)
            on_removed(token);
    }

    /// <summary>Called on the thread that has closed the connection.</summary>
    public void on_removed(CUserToken token) =>
        Interlocked.Exchange(ref ostrel_eventmanager, null)?.enqueue_network_event(NETWORK_EVENT.disconnected);

    public void update_heartbeat(float time) => token.update_heartbeat_manually(time);
    public void send(CPacket msg) => token.send(msg);
    public void disconnect() => token.close();
}
