using System.Net;
using System.Net.Sockets;
using Engine;
using Ostrel;
using OstrelVantor;
using Tests.Engine;
using Tests.Server;

namespace Tests.Transport;

public sealed class GlueTests : GameTest
{
    readonly List<NETWORK_EVENT> events = [];
    readonly MovedClock clock = new();
    readonly Peers.Handler handler = new(static _ => { });

    COstrelVantorService Begin()
    {
        var service = Start(new GameSetup { Content = "", Assets = "", Clock = clock }).AddNode("network").Add<COstrelVantorService>();
        service.appcallback_on_status_changed += events.Add;
        return service;
    }

    static async Task Until(Func<bool> happened)
    {
        for (var turns = 0; !happened(); turns++)
        {
            Assert.True(turns < 5000, "it did not happen");
            Step();
            await Task.Delay(1);
        }
    }

    [Fact]
    public async Task A_refusal_is_reported_twice_unless_a_later_attempt_has_begun()
    {
        using var peers = new Peers(static _ => { });
        using var closed = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        closed.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var refusing = ((IPEndPoint)closed.LocalEndPoint!).Port;
        var service = Begin();

        service.connect("127.0.0.1", refusing, handler);
        await Until(() => events.Count == 1 && clock.Waiting == 2);
        clock.Now += TimeSpan.FromSeconds(2);
        await Until(() => events.Count == 2);
        service.connect("127.0.0.1", refusing, handler);
        await Until(() => events.Count == 3 && clock.Waiting == 2);
        service.connect("127.0.0.1", peers.Place.Port, handler);
        await Until(() => events.Count == 4);
        clock.Now += TimeSpan.FromSeconds(2);
        var turns = 0;
        await Until(() => ++turns == 50);
        Assert.Equal([NETWORK_EVENT.disconnected, NETWORK_EVENT.disconnected, NETWORK_EVENT.disconnected, NETWORK_EVENT.connected], events);
        Assert.True(service.is_connected());
    }

    [Fact]
    public async Task A_lost_connection_is_reported_once_and_nothing_stays_open_behind_the_game()
    {
        using var peers = new Peers(static _ => { });
        var service = Begin();
        service.connect("127.0.0.1", peers.Place.Port, handler);
        await Until(() => events.Count == 1 && peers.Server.user_manager.All.Length == 1);
        peers.Server.user_manager.All[0].close();
        await Until(() => !service.is_connected());
        service.send(CPacket.create(1));
        Step(10);
        Assert.Equal([NETWORK_EVENT.connected, NETWORK_EVENT.disconnected], events);

        using var listener = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
        service.connect("127.0.0.1", ((IPEndPoint)listener.LocalEndPoint!).Port, handler);
        Game.End();
        using var late = await listener.AcceptAsync(TestContext.Current.CancellationToken);
        Assert.Equal(0, await late.ReceiveAsync(new byte[10], TestContext.Current.CancellationToken));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_end_of_a_connection_is_reported_once_however_early_it_comes(bool early)
    {
        using var peers = new Peers(static _ => { });
        var peer = new CRemoteServerPeer((await peers.Connect(static _ => { })).Token);
        var reports = new COstrelEventManager();
        if (early)
            peer.disconnect();
        peer.set_eventmanager(reports);
        peer.disconnect();
        Assert.True(reports.has_event());
        Assert.Equal(NETWORK_EVENT.disconnected, reports.dequeue_network_event());
        Assert.False(reports.has_event());
    }

    [Fact]
    public async Task Simultaneous_events_are_reported_one_per_frame_in_their_order()
    {
        using var peers = new Peers(static _ => { });
        var service = Begin();
        service.connect("127.0.0.1", peers.Place.Port, handler);
        // No frame runs until the connection has been opened and closed, so that both events are waiting.
        for (var turns = 0; peers.Server.user_manager.All.Length == 0 || !service.is_connected(); turns++)
        {
            Assert.True(turns < 5000, "it did not connect");
            await Task.Delay(1, TestContext.Current.CancellationToken);
        }

        service.disconnect();
        var told = 0;
        await Until(() =>
        {
            Assert.InRange(events.Count - told, 0, 1);
            told = events.Count;
            return told == 2;
        });
        Assert.Equal([NETWORK_EVENT.connected, NETWORK_EVENT.disconnected], events);
        Assert.False(service.is_connected());
    }
}
