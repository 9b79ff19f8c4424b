using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Ostrel;
using Server.Rules;

namespace Server.Hosts;

/// <summary>Serves the game over TCP. A single thread runs all rules and sleeps while there is nothing to do.</summary>
sealed class GameHost : IPacketHandler, IDisposable
{
    /// <summary>The limit for one connection. It is high because the client sends a log message for every reward and may send many at once.</summary>
    const int MessagesASecond = 1000;

    /// <summary>The limit for requests that need an answer. The first start of a client downloads all tables within about a second.</summary>
    const int RequestsASecond = 150;

    /// <summary>For how many connections buffers are allocated at the start. There may be more.</summary>
    const int PreparedConnections = 16;
    const int TickMilliseconds = 500;
    static readonly TimeSpan LongestTurn = TimeSpan.FromMilliseconds(50);

    /// <summary>A client sends a heartbeat every 30 seconds.</summary>
    static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(45);

    readonly Game game;
    readonly CNetworkService network;
    readonly Socket listener;
    readonly BlockingCollection<Action> work = [];
    readonly Thread thread;
    int waiting;

    /// <param name="port">0 for any free port.</param>
    public GameHost(Game game, int port)
    {
        this.game = game;
        network = new() { FloodLimit = MessagesASecond, Clock = game.World.Clock, session_created_callback = OnConnected };
        network.initialize(PreparedConnections, CNetworkService.PACKET_BUFFER_SIZE, this);
        network.dispatcher.Arrived += OnArrived;
        listener = network.Listen(new(IPAddress.Loopback, port));
        Place = (IPEndPoint)listener.LocalEndPoint!;
        thread = new(Run) { Name = "game", IsBackground = true };
        thread.Start();
    }

    public IPEndPoint Place { get; }
    public IReadOnlyList<CUserToken> Connections => network.user_manager.All;

    /// <summary>Queues an action for the game thread.</summary>
    public void Post(Action action)
    {
        try
        {
            work.Add(action);
        }
        catch (InvalidOperationException)
        {
            // The host is closing, and a connection has ended meanwhile.
        }
    }

    public void on_recv(CPacket msg)
    {
        var (guest, id) = ((Guest)msg.owner!.Session!, (PROTOCOL)msg.protocol_id);
        if (id != PROTOCOL.CLIENT_LOG_REQ && guest.Requests.IsExceeded())
            throw new InvalidDataException("too many requests");
        var number = msg.seq_no;
        if (MessageBodies.Read(msg) is { } body && game.Handle(guest.Player, body, number) is not PACKET_RESULT.SUCCESS and var reason)
            Console.Error.WriteLine($"{id} refused: {reason}");
    }

    /// <summary>Closes all connections and finishes the queued work.</summary>
    public void Dispose()
    {
        listener.Dispose();
        foreach (var token in network.user_manager.All)
            token.close();
        work.CompleteAdding();
        if (Thread.CurrentThread != thread)
            thread.Join();
    }

    void OnConnected(CUserToken token)
    {
        var guest = new Guest(new(), new(RequestsASecond, game.World.Clock));
        token.Session = guest;
        token.onRemoved += _ => Post(() => game.Leave(guest.Player));
    }

    // One queued call of Answer handles everything that arrives before it runs.
    void OnArrived()
    {
        if (Interlocked.Exchange(ref waiting, 1) == 0)
            Post(Answer);
    }

    // Stops after LongestTurn and queues another call, so that answers are sent in between.
    void Answer()
    {
        Volatile.Write(ref waiting, 0);
        var began = network.Clock.GetTimestamp();
        while (network.dispatcher.dispatch_next())
        {
            if (network.Clock.GetElapsedTime(began) > LongestTurn)
            {
                OnArrived();
                return;
            }
        }
    }

    void Run()
    {
        while (!work.IsCompleted)
        {
            Try(Act);
            Try(game.Tick);
            Try(Flush);
        }
    }

    void Act()
    {
        if (work.TryTake(out var action, TickMilliseconds))
            action();
    }

    // Logs an exception and goes on, so that an error never stops the game thread.
    static void Try(Action act)
    {
        try
        {
            act();
        }
        catch (Exception e)
        {
            Console.Error.WriteLine(e);
        }
    }

    void Flush()
    {
        foreach (var token in network.user_manager.All)
        {
            var player = ((Guest)token.Session!).Player;
            foreach (var message in player.TakeOutbox())
                Send(token, message);
            token.start_send();
            player.IsSilent = token.Silence > LongestSilence;
            if (player.IsDismissed)
                token.close();
        }
    }

    // If an answer does not fit into a frame, a refusal is sent instead, so that the client does not wait for ever.
    static void Send(CUserToken token, Message message)
    {
        var packet = MessageBodies.Write(message.Id, message.Body);
        if (packet.is_broken && Messages.Refusal(message.Id - 1, PACKET_RESULT.ERROR) is { } refusal)
        {
            packet.release();
            packet = MessageBodies.Write(refusal.Id, refusal.Body);
        }

        token.send(packet);
    }

    sealed record Guest(Player Player, FloodLimit Requests);
}
