using System.Collections.Concurrent;
using System.Net;
using Engine;
using Engine.Objects;
using Ostrel;

namespace OstrelVantor;

public enum NETWORK_EVENT : byte { connected, disconnected, end }

/// <summary>Joins the transport to the engine. Every frame, it raises one connection event on the game thread and sends the queued packets.</summary>
public sealed class COstrelVantorService : Component
{
    readonly ConcurrentQueue<NETWORK_EVENT> network_events = new();

    /// <summary>Guards <see cref="service"/>: only the latest attempt may become the connection.</summary>
    readonly Lock attempts = new();
    volatile CUserToken? gameserver;
    volatile CNetworkService? service;

    public delegate void StatusChangedHandler(NETWORK_EVENT status);

    public event StatusChangedHandler? appcallback_on_status_changed;

    /// <summary>Starts to connect. May be called from any thread.</summary>
    /// <param name="host">A numeric address.</param>
    public void connect(string host, int port, IPacketHandler packetHandler)
    {
        var attempt = new CNetworkService(packetHandler) { Clock = Game.Setup.Clock };
        lock (attempts)
            service = attempt;
        var answer = new TaskCompletionSource();
        Attempt = answer.Task;
        new CConnector(attempt)
        {
            connected_callback = token =>
            {
                on_connected_gameserver(attempt, token);
                answer.TrySetResult();
            },
        }.connect(new(IPAddress.Parse(host), port));
    }

    /// <summary>Completes when the latest attempt has succeeded or failed.</summary>
    public Task Attempt { get; private set; } = Task.CompletedTask;

    /// <summary>True until the end of the connection has been reported.</summary>
    public bool is_connected() => gameserver != null;

    /// <summary>The current connection, or null.</summary>
    public CUserToken? Connection => gameserver;

    public void send(CPacket msg)
    {
        if (gameserver is { } server)
            server.send(msg);
        else
            msg.release();
    }

    public void disconnect() => gameserver?.close();

    /// <summary>Passes all received messages to the packet handler.</summary>
    public void dispatch_all() => service?.dispatcher.dispatch_all();

    protected override void Created() => Game.Ending += Leave;

    protected override void Frame()
    {
        if (network_events.TryDequeue(out var happened))
        {
            if (happened == NETWORK_EVENT.disconnected && gameserver?.IsClosed == true)
                gameserver = null;
            appcallback_on_status_changed?.Invoke(happened);
        }

        gameserver?.update_heartbeat_manually(Game.Time.Delta);
        gameserver?.start_send();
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
    void on_connected_gameserver(CNetworkService attempt, CUserToken? token)
    {
        lock (attempts)
        {
            if (attempt != service)
            {
                token?.close();
                return;
            }

            if (token == null)
            {
                network_events.Enqueue(NETWORK_EVENT.disconnected);
                return;
            }

            gameserver = token;
        }

        network_events.Enqueue(NETWORK_EVENT.connected);
        var told = 0;
        token.onRemoved += Tell;
        if (token.IsClosed)
            Tell(token);

        void Tell(CUserToken _)
        {
            if (Interlocked.Exchange(ref told, 1) == 0)
                network_events.Enqueue(NETWORK_EVENT.disconnected);
        }
    }
}
