using System.Net;
using Engine;
using Engine.Objects;
using Ostrel;

namespace OstrelVantor;

/// <summary>Joins the transport to the engine. Every frame, it raises one connection event on the game thread and sends the queued packets.</summary>
public sealed class COstrelVantorService : Component
{
    readonly COstrelEventManager event_manager = new();

    /// <summary>Guards <see cref="service"/>: only the latest attempt may become the connection.</summary>
    readonly Lock attempts = new();
    volatile CRemoteServerPeer? gameserver;
    volatile CNetworkService? service;

    public delegate void StatusChangedHandler(NETWORK_EVENT status);

    public event StatusChangedHandler? appcallback_on_status_changed;

    /// <summary>Starts to connect. May be called from any thread.</summary>
    /// <param name="host">A numeric address.</param>
    public void connect(string host, int port, IPacketHandler packetHandler)
    {
        var place = new IPEndPoint(IPAddress.Parse(host), port);
        var attempt = new CNetworkService { Clock = Game.Setup.Clock };
        attempt.initializeForClient(packetHandler);
        lock (attempts)
            service = attempt;
        var answer = new TaskCompletionSource();
        Attempt = answer.Task;
        new CConnector(attempt)
        {
            connected_callback = token =>
            {
                on_connected_gameserver(token, attempt);
                answer.TrySetResult();
            },
        }.connect(place);
    }

    /// <summary>Completes when the latest attempt has succeeded or failed.</summary>
    public Task Attempt { get; private set; } = Task.CompletedTask;

    /// <summary>True until the end of the connection has been reported.</summary>
    public bool is_connected() => gameserver != null;

    /// <summary>1 while connected, otherwise 0.</summary>
    public int current_state() => is_connected() ? 1 : 0;

    /// <summary>The current connection, or null.</summary>
    public CUserToken? Connection => gameserver?.token;

    /// <summary>Without a connection the packet is dropped.</summary>
    public void send(CPacket msg)
    {
        try
        {
            if (gameserver is { } server)
                server.send(msg);
            else
                msg.release();
        }
        catch (InvalidOperationException)
        {
            // The packet was already sent and has no buffer any more.
        }
    }

    public void disconnect() => gameserver?.disconnect();

    /// <summary>Passes all received messages to the packet handler.</summary>
    public void dispatch_all() => service?.dispatcher.dispatch_all();

    protected override void Created() => Game.Ending += Leave;

    protected override void Frame()
    {
        if (event_manager.has_event())
        {
            var happened = event_manager.dequeue_network_event();
            if (happened == NETWORK_EVENT.disconnected && gameserver?.token.IsClosed == true)
                gameserver = null;
            appcallback_on_status_changed?.Invoke(happened);
        }

        gameserver?.update_heartbeat(Game.Time.Delta);
        gameserver?.token.start_send();
    }

    protected override void Destroyed()
    {
        Game.Ending -= Leave;
        Leave();
    }

    void Leave()
    {
        lock (attempts)
            service = null;
        disconnect();
    }

    // An attempt reports its failure twice, the second time when a later one may already have succeeded.
    void on_connected_gameserver(CUserToken? token, CNetworkService attempt)
    {
        CRemoteServerPeer peer;
        lock (attempts)
        {
            if (attempt != service)
            {
                token?.close();
                return;
            }

            if (token == null)
            {
                event_manager.enqueue_network_event(NETWORK_EVENT.disconnected);
                return;
            }

            gameserver = peer = new(token);
        }

        token.disable_auto_heartbeat();
        Game.Log("connected server");
        event_manager.enqueue_network_event(NETWORK_EVENT.connected);
        // Set after that event, so that the end of a connection is never reported before its beginning.
        peer.set_eventmanager(event_manager);
    }
}
