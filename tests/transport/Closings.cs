using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Ostrel;

namespace Tests.Transport;

/// <summary>
/// Connections exchange numbered messages while several threads close them at random moments, from either end. Fails if a message is lost,
/// doubled or reaches another connection, or if a connection does not end exactly once on each side.
/// </summary>
sealed class Closings : IPacketHandler
{
    const int Threads = 8, OpenAtOnce = 40, LongestMessage = 20_000;
    const short Id = 1;

    readonly ConcurrentQueue<End> ends = [];
    readonly ConcurrentDictionary<int, bool> served = [];
    readonly ConcurrentDictionary<SocketAsyncEventArgs, bool> contexts = [];
    readonly CUserToken?[] open = new CUserToken?[OpenAtOnce];
    readonly CNetworkService clients;
    readonly CNetworkService server = new() { FloodLimit = int.MaxValue };
    int left, lastId, messages;

    Closings(int connections)
    {
        left = connections;
        clients = Clients.Create(this);
        clients.session_created_callback = token => Begin(token, new() { Id = Interlocked.Increment(ref lastId) });
        server.session_created_callback = token => Begin(token, new() { IsServer = true });
        server.initialize(OpenAtOnce / 2, CNetworkService.PACKET_BUFFER_SIZE, this);
        foreach (var service in new[] { clients, server })
            service.dispatcher.Arrived += service.dispatcher.dispatch_all;
    }

    /// <returns>The number of messages that arrived, and of socket contexts that all connections together have used.</returns>
    public static async Task<(int Messages, int Contexts)> Run(int connections, int seed)
    {
        var all = new Closings(connections);
        using var listener = all.server.Listen(new(IPAddress.Loopback, 0));
        await Task.WhenAll(Enumerable.Range(seed, Threads).Select(i => Task.Run(() => all.Work((IPEndPoint)listener.LocalEndPoint!, new(i)))));
        for (var turns = 0; all.ends.Count(static end => end.Ended > 0) < 2 * connections; turns++)
        {
            if (turns == 5000)
                throw new InvalidDataException($"{all.ends.Count(static end => end.Ended > 0)} of {2 * connections} ends were reported");
            all.server.user_manager.All.Concat(all.clients.user_manager.All).ToList().ForEach(static token => token.close());
            await Task.Delay(1);
        }

        if (all.ends.FirstOrDefault(static end => end.Fault != null || end.Ended != 1) is { } wrong)
            throw new InvalidDataException(wrong.Fault ?? $"the end of connection {wrong.Id} was reported {wrong.Ended} times");
        return (all.messages, all.contexts.Count);
    }

    public void on_recv(CPacket msg)
    {
        var end = (End)msg.owner!.Session!;
        var (id, number, length) = (msg.pop_int32(), msg.pop_int32(), msg.pop_int32());
        if (end.Id == 0 && served.TryAdd(id, true))
            end.Id = id;
        if (id != end.Id || number != end.Heard++)
            end.Fault ??= $"message {number} of connection {id} arrived as message {end.Heard - 1} of connection {end.Id}";
        for (var i = 0; i < length; i++)
        {
            if (msg.pop_int32() != id)
                end.Fault ??= $"message {number} of connection {id} contains something else";
        }

        Interlocked.Increment(ref messages);
        if (end.IsServer)
            Send(msg.owner, length);
        msg.release();
    }

    static void Send(CUserToken token, int length)
    {
        var end = (End)token.Session!;
        lock (end)
        {
            var packet = CPacket.create(Id);
            packet.push(end.Id);
            packet.push(end.Sent++);
            packet.push(length);
            for (var i = 0; i < length; i++)
                packet.push(end.Id);
            token.send(packet);
        }

        token.start_send();
    }

    void Begin(CUserToken token, End end)
    {
        token.Session = end;
        token.onRemoved += _ => Interlocked.Increment(ref end.Ended);
        ends.Enqueue(end);
        contexts.TryAdd(token.receive_event_args, true);
    }

    async Task Work(IPEndPoint place, Random random)
    {
        while (true)
        {
            var i = random.Next(OpenAtOnce);
            if (open[i] is not { IsClosed: false } token)
            {
                if (Interlocked.Decrement(ref left) < 0)
                    return;
                open[i] = await clients.Connect(place);
            }
            else if (random.Next(30) > 0)
            {
                Send(token, random.Next(LongestMessage) >> random.Next(15));
                // Lets the threads also receive.
                await Task.Yield();
            }
            else if (random.Next(2) == 0)
            {
                Parallel.Invoke(token.close, token.close);
            }
            else if (server.user_manager.All is { Length: > 0 } served)
            {
                served[random.Next(served.Length)].close();
            }
        }
    }

    /// <summary>One side of a connection.</summary>
    sealed class End
    {
        /// <summary>The same number on both sides. The server learns it from the first message.</summary>
        public int Id;
        public bool IsServer;
        public int Sent, Heard, Ended;
        public string? Fault;
    }
}
