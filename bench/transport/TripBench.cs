using System.Diagnostics;
using System.Net;
using GameStruct;
using Ostrel;
using Tests.Transport;

namespace Bench.Transport;

/// <summary>Measures round trips of messages to a server on the loopback device.</summary>
static class TripBench
{
    const int Trips = 20_000;

    public static void Run()
    {
        Console.SetOut(TextWriter.Synchronized(Console.Out));
        foreach (var connections in new[] { 1, 10, 100 })
            Measure(connections).GetAwaiter().GetResult();
    }

    static async Task Measure(int connections)
    {
        using var work = new SemaphoreSlim(0);
        var server = new CNetworkService { FloodLimit = int.MaxValue };
        server.initialize(connections, CNetworkService.PACKET_BUFFER_SIZE, new Echo());
        server.dispatcher.Arrived += () => work.Release();
        using var listener = server.Listen(new(IPAddress.Loopback, 0));
        var ended = false;
        var serving = new Thread(() =>
        {
            while (!Volatile.Read(ref ended))
            {
                work.Wait(20);
                server.dispatcher.dispatch_all();
                foreach (var user in server.user_manager.All)
                    user.start_send();
            }
        });
        serving.Start();

        var clients = Enumerable.Range(0, connections).Select(_ => new Client(Trips / connections)).ToList();
        await Task.WhenAll(clients.Select(client => client.Connect((IPEndPoint)listener.LocalEndPoint!)));
        var watch = Stopwatch.StartNew();
        await Task.WhenAll(clients.Select(static client => client.Run()));
        Report.Line($"{connections} connections, round trips a second", $"{Trips / watch.Elapsed.TotalSeconds:N0}");
        Volatile.Write(ref ended, true);
        serving.Join();
        foreach (var user in server.user_manager.All)
            user.close();
    }

    sealed class Echo : IPacketHandler
    {
        public void on_recv(CPacket msg)
        {
            var reply = CPacket.create(msg.protocol_id);
            reply.push(msg.pop_object<ConnectReqPacket>());
            msg.owner!.send(reply);
        }
    }

    /// <summary>Sends the next message when the last one has come back.</summary>
    sealed class Client(int left) : IPacketHandler
    {
        readonly TaskCompletionSource done = new();
        CUserToken token = null!;

        public async Task Connect(IPEndPoint place)
        {
            var service = Clients.Create(this);
            service.dispatcher.Arrived += service.dispatcher.dispatch_all;
            token = await service.Connect(place);
            token.onRemoved += _ => done.TrySetException(new IOException("the connection was lost"));
        }

        public Task Run()
        {
            Send();
            return done.Task;
        }

        public void on_recv(CPacket msg)
        {
            msg.pop_object<ConnectReqPacket>();
            if (--left > 0)
                Send();
            else
                done.TrySetResult();
        }

        void Send()
        {
            var packet = CPacket.create(7);
            packet.push(new ConnectReqPacket { Guid = "0123456789abcdef", Language = Language.ENGLISH });
            token.SendNow(packet);
        }
    }
}
