using System.Diagnostics;
using System.Net;
using GameStruct;
using Ostrel;

namespace Bench.Transport;

/// <summary>Measures round trips of messages to a server on the loopback device.</summary>
static class TripBench
{
    const int Trips = 20_000;

    public static void Run()
    {
        Console.SetOut(TextWriter.Synchronized(Console.Out));
        foreach (var connections in new[] { 1, 10, 100 })
            Measure(connections);
    }

    static void Measure(int connections)
    {
        using var work = new SemaphoreSlim(0);
        var server = new CNetworkService(new Echo()) { FloodLimit = int.MaxValue };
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

        var share = Trips / connections;
        using var all = new CountdownEvent(connections);
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < connections; i++)
        {
            var client = new Client(share, all);
            var service = new CNetworkService(client);
            service.dispatcher.Arrived += service.dispatcher.dispatch_all;
            new CConnector(service) { connected_callback = token => Client.Send(token!) }.connect((IPEndPoint)listener.LocalEndPoint!);
        }

        all.Wait();
        Report.Line($"{connections} connections, round trips a second", $"{share * connections / watch.Elapsed.TotalSeconds:N0}");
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

    sealed class Client(int left, CountdownEvent all) : IPacketHandler
    {
        public void on_recv(CPacket msg)
        {
            msg.pop_object<ConnectReqPacket>();
            if (Interlocked.Decrement(ref left) > 0)
                Send(msg.owner!);
            else
                all.Signal();
        }

        public static void Send(CUserToken token)
        {
            var packet = CPacket.create(7);
            packet.push(new ConnectReqPacket { Guid = "0123456789abcdef", Language = Language.ENGLISH });
            token.send(packet);
            token.start_send();
        }
    }
}
