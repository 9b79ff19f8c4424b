using System.Net;
using System.Net.Sockets;
using System.Reflection;
using GameStruct;
using Ostrel;
using Tests.Server;

namespace Tests.Transport;

public sealed class ConnectionTests
{
    static readonly MethodInfo Push =
        typeof(CPacket).GetMethods().Single(static method => method is { Name: nameof(CPacket.push), IsGenericMethod: true });
    static readonly MethodInfo Pop = typeof(CPacket).GetMethod(nameof(CPacket.pop_object))!;

    static CPacket Packet(short id, object body)
    {
        var packet = CPacket.create(id);
        Push.MakeGenericMethod(body.GetType()).Invoke(packet, [body]);
        return packet;
    }

    [Fact]
    public async Task Client_and_server_exchange_every_message_of_the_protocol()
    {
        var types = Samples.Messages.ToList();
        using var peers = new Peers(packet => packet.owner!.send(Packet(packet.protocol_id, Body(packet))), flood: 1000);
        var back = new List<string>();
        var client = await peers.Connect(packet => back.Add(Samples.Show(Body(packet))));
        var samples = new Samples(3);
        var sent = new List<string>();
        for (short id = 0; id < types.Count; id++)
        {
            var body = samples.Make(types[id]);
            sent.Add(Samples.Show(body));
            client.Token.send(Packet(id, body));
        }

        await peers.Until(() => back.Count == types.Count, client);
        Assert.Equal(sent, back);

        object Body(CPacket packet) => Pop.MakeGenericMethod(types[packet.protocol_id]).Invoke(packet, null)!;
    }

    [Fact]
    public async Task Heartbeats_are_consumed_and_a_flood_or_a_failing_handler_ends_only_its_connection()
    {
        var got = 0;
        using var peers = new Peers(packet =>
        {
            got++;
            if (packet.protocol_id == 99)
                throw new InvalidOperationException("handler");
        }, flood: 20);
        var clients = new[] { await peers.Connect(_ => { }), await peers.Connect(_ => { }), await peers.Connect(_ => { }) };
        var ended = 0;
        foreach (var client in clients)
            client.Token.onRemoved += _ => Interlocked.Increment(ref ended);

        clients[0].Token.update_heartbeat_manually(30);
        clients[0].Token.send(CPacket.create(1));
        clients[1].Token.send(CPacket.create(99));
        for (var i = 0; i < 30; i++)
            clients[2].Token.send(CPacket.create(2));
        const int Heard = 1 + 1 + 21;
        await peers.Until(() => ended == 2 && got >= Heard, clients);
        Assert.False(clients[0].Token.IsClosed);
        Assert.Equal(Heard, got);
        clients[0].Token.close();
        clients[0].Token.close();
        Assert.Equal(3, ended);
    }

    [Fact]
    public async Task Heartbeats_are_also_sent_by_a_timer_until_it_is_stopped()
    {
        using var peers = new Peers(_ => { });
        var (service, token) = await peers.Connect(_ => { });
        var clock = (MovedClock)service.Clock;
        token.start_heartbeat();
        clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal(1, token.Staged);
        token.start_heartbeat();
        token.disable_auto_heartbeat();
        clock.Now += TimeSpan.FromSeconds(60);
        Assert.Equal(1, token.Staged);
        Assert.Equal(CUserToken.State.Idle, token.CurrentState);
        token.close();
        Assert.Equal(CUserToken.State.Closed, token.CurrentState);
    }

    [Fact]
    public async Task Connections_that_are_closed_at_random_end_once_and_mix_no_messages() =>
        Assert.NotEqual(0, (await Closings.Run(200, seed: 1)).Messages);

    [Fact]
    public async Task A_later_connection_uses_the_contexts_of_a_closed_one()
    {
        using var peers = new Peers(_ => { });
        var service = Clients.Create(new Peers.Handler(_ => { }));
        var closed = await service.Connect(peers.Place);
        closed.close();
        // The contexts return to the pool shortly after.
        var next = await service.Connect(peers.Place);
        for (var tries = 0; tries < 100 && next.receive_event_args != closed.receive_event_args; tries++)
            next = await service.Connect(peers.Place);
        Assert.Same(closed.receive_event_args, next.receive_event_args);
    }

    [Fact]
    public void A_context_is_pooled_once_and_the_prepared_buffers_are_limited()
    {
        using var args = new SocketAsyncEventArgs();
        var pool = new SocketAsyncEventArgsPool(1);
        pool.Push(args);
        Assert.Equal("Already exist item.", Assert.Throws<InvalidOperationException>(() => pool.Push(args)).Message);
        Assert.Equal("Items added to a SocketAsyncEventArgsPool cannot be null",
            Assert.Throws<ArgumentNullException>(() => pool.Push(null!)).Message);

        var buffers = new BufferManager(100_000, 100_000);
        buffers.InitBuffer();
        Assert.True(buffers.SetBuffer(args));
        Assert.False(buffers.SetBuffer(args));
    }

    [Fact]
    public async Task An_exception_in_a_handler_for_closed_connections_is_logged()
    {
        using var peers = new Peers(_ => { });
        var client = await peers.Connect(_ => { });
        var log = new List<string>();
        CUserToken.UserTokenLogEvent += log.Add;
        client.Token.onRemoved += static _ => throw new InvalidOperationException("no note taken");
        client.Token.close();
        CUserToken.UserTokenLogEvent -= log.Add;
        Assert.True(client.Token.IsClosed);
        Assert.Contains(log, static line => line.StartsWith("CUserToken close crash no note taken", StringComparison.Ordinal));
    }

    [Fact]
    public async Task What_was_sent_before_closing_arrives()
    {
        using var listener = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
        var connected = Clients.Create(new Peers.Handler(_ => { })).Connect((IPEndPoint)listener.LocalEndPoint!);
        using var server = await listener.AcceptAsync(TestContext.Current.CancellationToken);
        var client = await connected;
        client.send(CPacket.create(1));
        client.start_send();
        client.close();

        var bytes = new byte[100];
        Assert.Equal(10, await server.ReceiveAsync(bytes, TestContext.Current.CancellationToken));
        Assert.Equal(0, await server.ReceiveAsync(bytes, TestContext.Current.CancellationToken));
    }

    [Fact]
    public async Task A_peer_that_reads_nothing_is_disconnected()
    {
        using var peers = new Peers(static _ => { });
        using var silent = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        await silent.ConnectAsync(peers.Place, TestContext.Current.CancellationToken);
        await peers.Until(() => peers.Server.user_manager.All.Length == 1);
        var token = peers.Server.user_manager.All[0];
        for (var sent = 0; !token.IsClosed; sent++)
        {
            Assert.True(sent < 10_000, "it is still connected");
            token.send(Packet((short)PROTOCOL.CHAT_REQ, new ChatReqPacket { Message = new('a', 50_000) }));
            token.start_send();
        }

        Assert.Empty(peers.Server.user_manager.All);
    }

    [Fact]
    public async Task A_refused_connection_is_reported_without_a_token()
    {
        using var closed = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        closed.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        await Assert.ThrowsAsync<IOException>(() => Clients.Create(new Peers.Handler(_ => { })).Connect((IPEndPoint)closed.LocalEndPoint!));
    }
}
