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
    volatile CUserToken? gameserver;
    CNetworkService? service;

    public delegate void StatusChangedHandler(NETWORK_EVENT status);

    public event StatusChangedHandler? appcallback_on_status_changed;

    /// <summary>Begins one attempt. Also from another thread.</summary>
    /// <param name="host">A numeric address.</param>
    public void connect(string host, int port, IPacketHandler packetHandler)
    {
        service = new(packetHandler);
        new CConnector(service) { connected_callback = on_connected_gameserver }.connect(new(IPAddress.Parse(host), port));
    }

    /// <summary>From the connection until its end has been reported.</summary>
    public bool is_connected() => gameserver != null;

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

    protected override void Created() => Game.Ending += disconnect;

    protected override void Frame()
    {
        if (network_events.TryDequeue(out var happened))
        {
            if (happened == NETWORK_EVENT.disconnected)
                gameserver = null;
            appcallback_on_status_changed?.Invoke(happened);
        }

        gameserver?.update_heartbeat_manually(Game.Time.Delta);
        gameserver?.start_send();
    }

    protected override void Destroyed() => disconnect();

    void on_connected_gameserver(CUserToken? token)
    {
        if (token != null)
        {
            gameserver = token;
            token.onRemoved += _ => network_events.Enqueue(NETWORK_EVENT.disconnected);
            network_events.Enqueue(NETWORK_EVENT.connected);
            if (token.IsClosed)
                network_events.Enqueue(NETWORK_EVENT.disconnected);
        }
        else
        {
            network_events.Enqueue(NETWORK_EVENT.disconnected);
        }
    }
}
