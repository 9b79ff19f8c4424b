using System.Collections.Concurrent;
using System.Net;
using Engine;
using Engine.Objects;
using Ostrel;

namespace OstrelVantor;

public enum NETWORK_EVENT : byte { connected, disconnected, end }

/// <summary>
/// Joins the transport to the engine: events of the connection come on the game's thread, one a frame, and what was staged leaves
/// with every frame.
/// </summary>
public sealed class COstrelVantorService : Component
{
    readonly ConcurrentQueue<NETWORK_EVENT> network_events = new();

    /// <summary>Held where the attempt that counts changes, and where a connection asks whether it is still wanted.</summary>
    readonly Lock attempts = new();
    volatile CUserToken? gameserver;
    volatile CNetworkService? service;

    public delegate void StatusChangedHandler(NETWORK_EVENT status);

    public event StatusChangedHandler? appcallback_on_status_changed;

    /// <summary>Begins one attempt. Also from another thread.</summary>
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

    /// <summary>Over as soon as the last attempt has led to a connection or to none.</summary>
    public Task Attempt { get; private set; } = Task.CompletedTask;

    /// <summary>From the connection until its end has been reported.</summary>
    public bool is_connected() => gameserver != null;

    /// <summary>Null while there is none.</summary>
    public CUserToken? Connection => gameserver;

    public void send(CPacket msg)
    {
        if (gameserver is { } server)
            server.send(msg);
        else
            msg.release();
    }

    public void disconnect() => gameserver?.close();

    /// <summary>Gives all messages that have come to the handler.</summary>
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
