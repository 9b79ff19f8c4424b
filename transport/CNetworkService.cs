using System.Net;
using System.Net.Sockets;

namespace Ostrel;

/// <summary>The connections of a client or a server: accepts them, receives their data and holds what they share.</summary>
public sealed class CNetworkService
{
    public const int PACKET_BUFFER_SIZE = 100_000;

    /// <summary>The pause before a listener retries after a failed accept.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    readonly IPacketHandler packetHandler;

    public CNetworkService(IPacketHandler packetHandler) => (this.packetHandler, dispatcher) = (packetHandler, new(user_manager));

    public static event Action<string>? NetworkServerLogEvent;

    public CServerUserManager user_manager { get; } = new();
    public CMessageDispathcer dispatcher { get; }

    /// <summary>How many messages per second a server accepts from one connection.</summary>
    public int FloodLimit { get; init; } = 200;
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Registers a connected client socket and starts receiving.</summary>
    internal CUserToken Join(Socket socket) => Begin(new(dispatcher, packetHandler, socket, Clock));

    /// <summary>Accepts connections until the returned listener is disposed.</summary>
    public Socket Listen(IPEndPoint place, Action<CUserToken>? session_created_callback = null)
    {
        var listen_socket = new Socket(place.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        listen_socket.Bind(place);
        listen_socket.Listen();
        _ = Accept(listen_socket, session_created_callback);
        return listen_socket;
    }

    async Task Accept(Socket listen_socket, Action<CUserToken>? created)
    {
        while (true)
        {
            try
            {
                var socket = await listen_socket.AcceptAsync().ConfigureAwait(false);
                socket.NoDelay = true;
                var token = new CUserToken(dispatcher, packetHandler, socket, Clock, new(FloodLimit, Clock));
                created?.Invoke(token);
                Begin(token);
            }
            catch (Exception e) when (e is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException e)
            {
                // A client that has already disconnected or too many open files must not stop the listener.
                Console.Error.WriteLine("accept failed, message:" + e.Message);
                await Task.Delay(Pause, Clock).ConfigureAwait(false);
            }
        }
    }

    CUserToken Begin(CUserToken token)
    {
        NetworkServerLogEvent?.Invoke("connected");
        token.on_session_closed = user_manager.remove;
        user_manager.add(token);
        _ = Receive(token);
        return token;
    }

    static async Task Receive(CUserToken token)
    {
        var buffer = CPacketBufferManager.pop();
        try
        {
            int count;
            while ((count = await token.socket.ReceiveAsync(buffer).ConfigureAwait(false)) > 0 && token.on_receive(buffer.AsSpan(0, count)))
                await token.Waiting.Room().ConfigureAwait(false);
        }
        catch (Exception e) when (e is ObjectDisposedException or SocketException)
        {
            // One of the two sides has closed the connection.
        }
        finally
        {
            CPacketBufferManager.push(buffer);
            token.close();
        }
    }
}

/// <summary>Connects to a server. The attempt fails after two seconds.</summary>
public sealed class CConnector(CNetworkService network_service)
{
    static readonly TimeSpan Patience = TimeSpan.FromMilliseconds(2000);

    /// <summary>Called on a socket thread with the connection or null. A refusal is reported twice: at once and after two seconds.</summary>
    public Action<CUserToken?>? connected_callback { get; init; }

    /// <param name="remote_endpoint">A numeric address; names are not looked up.</param>
    public void connect(IPEndPoint remote_endpoint) => _ = Connect(remote_endpoint);

    async Task Connect(IPEndPoint remote_endpoint)
    {
        var client = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        using var patience = new CancellationTokenSource(Patience, network_service.Clock);
        try
        {
            await client.ConnectAsync(remote_endpoint, patience.Token).ConfigureAwait(false);
            connected_callback?.Invoke(network_service.Join(client));
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException)
        {
            Console.Error.WriteLine($"Failed to connect. {(e as SocketException)?.SocketErrorCode ?? SocketError.TimedOut}");
            client.Dispose();
            connected_callback?.Invoke(null);
            if (e is not SocketException)
                return;

            await Task.Delay(Patience, network_service.Clock).ConfigureAwait(false);
            connected_callback?.Invoke(null);
        }
    }
}
