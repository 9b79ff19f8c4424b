using System.Net;
using Ostrel;
using Tests.Server;

namespace Tests.Transport;

/// <summary>The client side of a connection, without a game.</summary>
static class Clients
{
    /// <summary>The clock stands still, so that a slow machine has any time to connect.</summary>
    public static CNetworkService Create(IPacketHandler handler)
    {
        var service = new CNetworkService { Clock = new MovedClock() };
        service.initializeForClient(handler);
        return service;
    }

    public static async Task<CUserToken> Connect(this CNetworkService service, IPEndPoint place)
    {
        var connected = new TaskCompletionSource<CUserToken?>();
        new CConnector(service) { connected_callback = token => connected.TrySetResult(token) }.connect(place);
        return await connected.Task ?? throw new IOException($"nobody listens at {place}");
    }

    /// <summary>Sends a packet at once; a game sends it with its next frame.</summary>
    public static void SendNow(this CUserToken token, CPacket packet)
    {
        token.send(packet);
        // While an earlier send is still running, start_send does nothing.
        SpinWait.SpinUntil(() =>
        {
            token.start_send();
            return token.Staged == 0 || token.IsClosed;
        });
    }
}
