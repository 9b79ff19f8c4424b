using System.Net;
using System.Net.Sockets;

namespace Ostrel;

/// <summary>The connections of a client or a server: accepts them, receives their data and holds what they share.</summary>
public sealed class CNetworkService
{
    public const int PACKET_BUFFER_SIZE = 100_000;

    /// <summary>The pause before a listener retries after a failed accept.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(100);

    SocketAsyncEventArgsPool receive_event_args_pool = null!;
    SocketAsyncEventArgsPool send_event_args_pool = null!;
    BufferManager buffers = null!;
    int buffer_size;

    public delegate void NetworkServerLogHandler(string log);

    public delegate void SessionHandler(CUserToken token);

    public static event NetworkServerLogHandler? NetworkServerLogEvent;

    /// <summary>Called for every new connection before anything is received from it, on a socket thread.</summary>
    public SessionHandler? session_created_callback { private get; set; }

    // initialize sets these three.
    public IPacketHandler PacketHandler { get; private set; } = null!;
    public CServerUserManager user_manager { get; private set; } = null!;
    public CMessageDispathcer dispatcher { get; private set; } = null!;

    /// <summary>How many messages per second a server accepts from one connection.</summary>
    public int FloodLimit { get; init; } = 200;
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public void initializeForClient(IPacketHandler packetHandler) => initialize(1, PACKET_BUFFER_SIZE, packetHandler);

    /// <summary>Has to be called before the first connection.</summary>
    /// <param name="max_connections">
    /// For how many connections contexts and buffers are created in advance. Further connections create their own.
    /// </param>
    public void initialize(int max_connections, int buffer_size, IPacketHandler packetHandler)
    {
        (PacketHandler, user_manager, this.buffer_size) = (packetHandler, new(), buffer_size);
        dispatcher = new(user_manager);
        buffers = new(max_connections * buffer_size, buffer_size);
        buffers.InitBuffer();
        (receive_event_args_pool, send_event_args_pool) = (new(max_connections), new(max_connections));
        for (var i = 0; i < max_connections; i++)
        {
            receive_event_args_pool.Push(ReceiveContext());
            send_event_args_pool.Push(SendContext());
        }
    }

    /// <summary>Accepts connections until the returned listener is disposed.</summary>
    public Socket Listen(IPEndPoint place)
    {
        var listen_socket = new Socket(place.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        listen_socket.Bind(place);
        listen_socket.Listen();
        _ = Accept(listen_socket);
        return listen_socket;
    }

    async Task Accept(Socket listen_socket)
    {
        while (true)
        {
            try
            {
                var socket = await listen_socket.AcceptAsync().ConfigureAwait(false);
                socket.NoDelay = true;
                on_connect_completed(new(dispatcher, PacketHandler, socket, Clock, new(FloodLimit, Clock)));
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

    /// <summary>Registers a new connection and starts to receive from it.</summary>
    internal void on_connect_completed(CUserToken token)
    {
        token.set_event_args(receive_event_args_pool.Pop() ?? ReceiveContext(), send_event_args_pool.Pop() ?? SendContext());
        session_created_callback?.Invoke(token);
        NetworkServerLogEvent?.Invoke("connected");
        token.on_session_closed = user_manager.remove;
        user_manager.add(token);
        _ = process_receive(token, isCompleted: false);
    }

    SocketAsyncEventArgs ReceiveContext()
    {
        var args = new SocketAsyncEventArgs();
        args.Completed += receive_completed;
        if (!buffers.SetBuffer(args))
            args.SetBuffer(new byte[buffer_size]);
        return args;
    }

    static SocketAsyncEventArgs SendContext()
    {
        var args = new SocketAsyncEventArgs();
        args.Completed += send_completed;
        return args;
    }

    void receive_completed(object? sender, SocketAsyncEventArgs args) => _ = process_receive((CUserToken)args.UserToken!, isCompleted: true);

    static void send_completed(object? sender, SocketAsyncEventArgs args) => ((CUserToken)args.UserToken!).process_send();

    /// <summary>
    /// Handles what was received and receives again. Returns when a receive has to wait for data; <see cref="receive_completed"/> then continues.
    /// </summary>
    /// <param name="isCompleted">False if nothing has been received yet.</param>
    async Task process_receive(CUserToken token, bool isCompleted)
    {
        var args = token.receive_event_args;
        try
        {
            while (!isCompleted || (args is { SocketError: SocketError.Success, BytesTransferred: > 0 }
                && token.on_receive(args.MemoryBuffer.Span[..args.BytesTransferred])))
            {
                await token.Waiting.Room().ConfigureAwait(false);
                isCompleted = !token.socket.ReceiveAsync(args);
                if (!isCompleted)
                    return;
            }
        }
        catch (ObjectDisposedException)
        {
            // This side has closed the connection.
        }
        catch (Exception e)
        {
            Console.Error.WriteLine("receive failed, message:" + e.Message);
        }

        token.close();
        Release(args, receive_event_args_pool);
        // The context of a send that is still running must not be used again.
        if (!token.IsSending)
            Release(token.send_event_args, send_event_args_pool);
    }

    static void Release(SocketAsyncEventArgs args, SocketAsyncEventArgsPool pool)
    {
        args.UserToken = null;
        pool.Push(args);
    }
}

/// <summary>Connects to a server. The attempt fails after two seconds.</summary>
public sealed class CConnector(CNetworkService network_service)
{
    static readonly TimeSpan Patience = TimeSpan.FromMilliseconds(2000);

    public delegate void ConnectedHandler(CUserToken? token);

    /// <summary>Called on a socket thread with the connection or null. A refusal is reported twice: at once and after two seconds.</summary>
    public ConnectedHandler? connected_callback { get; init; }

    /// <param name="remote_endpoint">A numeric address; names are not looked up.</param>
    public void connect(IPEndPoint remote_endpoint) => _ = Connect(remote_endpoint);

    async Task Connect(IPEndPoint remote_endpoint)
    {
        var client = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        using var patience = new CancellationTokenSource(Patience, network_service.Clock);
        try
        {
            await client.ConnectAsync(remote_endpoint, patience.Token).ConfigureAwait(false);
            var token = new CUserToken(network_service.dispatcher, network_service.PacketHandler, client, network_service.Clock);
            network_service.on_connect_completed(token);
            connected_callback?.Invoke(token);
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException or NotSupportedException)
        {
            var error = e switch
            {
                SocketException failed => failed.SocketErrorCode,
                OperationCanceledException => SocketError.TimedOut,
                _ => SocketError.AddressFamilyNotSupported,
            };
            Console.Error.WriteLine($"Failed to connect. {error}");
            client.Dispose();
            connected_callback?.Invoke(null);
            if (e is not SocketException)
                return;

            await Task.Delay(Patience, network_service.Clock).ConfigureAwait(false);
            connected_callback?.Invoke(null);
        }
    }
}
