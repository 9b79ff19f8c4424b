using System.Net;
using System.Net.Sockets;
using Ostrel;
using Tests.Server;

namespace Tests.Transport;

/// <summary>A server and its clients on the loopback device, in one process.</summary>
sealed class Peers : IDisposable
{
    readonly Socket listener;

    public Peers(Action<CPacket> onServer, int flood = 200)
    {
        // The clock stands still, because a slow machine could take longer than a second for the messages of a flood.
        Server = new() { FloodLimit = flood, Clock = new MovedClock() };
        Server.initialize(2, CNetworkService.PACKET_BUFFER_SIZE, new Handler(onServer));
        listener = Server.Listen(new(IPAddress.Loopback, 0));
        Place = (IPEndPoint)listener.LocalEndPoint!;
    }

    public CNetworkService Server { get; }
    public IPEndPoint Place { get; }

    public void Dispose()
    {
        listener.Dispose();
        foreach (var user in Server.user_manager.All)
            user.close();
    }

    public async Task<(CNetworkService Service, CUserToken Token)> Connect(Action<CPacket> onClient)
    {
        var service = Clients.Create(new Handler(onClient));
        return (service, await service.Connect(Place));
    }

    /// <summary>Sends and dispatches the messages of both sides until a condition holds.</summary>
    public async Task Until(Func<bool> happened, params (CNetworkService Service, CUserToken Token)[] clients)
    {
        for (var turns = 0; !happened(); turns++)
        {
            Assert.True(turns < 5000, "it did not happen");
            Server.dispatcher.dispatch_all();
            foreach (var user in Server.user_manager.All)
                user.start_send();
            foreach (var (service, token) in clients)
            {
                service.dispatcher.dispatch_all();
                token.start_send();
            }

            await Task.Delay(1);
        }
    }

    public sealed class Handler(Action<CPacket> handle) : IPacketHandler
    {
        public void on_recv(CPacket msg) => handle(msg);
    }
}
