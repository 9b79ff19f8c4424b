using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Ostrel;
using Server.Rules;

namespace Server.Hosts;

/// <summary>The game over TCP. One thread runs all of its rules and sleeps while nothing happens.</summary>
sealed class GameHost : IPacketHandler, IDisposable
{
    /// <summary>The client sends a line for everything it pays out, and much may come at once.</summary>
    const int MessagesASecond = 1000;

    /// <summary>Each takes a while to answer. A first start downloads all tables within about a second.</summary>
    const int RequestsASecond = 150;
    const int TickMilliseconds = 500;
    static readonly TimeSpan LongestTurn = TimeSpan.FromMilliseconds(50);

    readonly Game game;
    readonly CNetworkService network;
    readonly Socket listener;
    readonly BlockingCollection<Action> work = [];
    readonly Thread thread;
    int waiting;

    /// <param name="port">0 for any free one.</param>
    public GameHost(Game game, int port)
    {
        this.game = game;
        network = new(this) { FloodLimit = MessagesASecond, Clock = game.World.Clock };
        network.dispatcher.Arrived += OnArrived;
        listener = network.Listen(new(IPAddress.Loopback, port), token =>
        {
            var guest = new Guest(new(), new(RequestsASecond, game.World.Clock));
            token.Session = guest;
            token.onRemoved += _ => Post(() => game.Leave(guest.Player));
        });
        Place = (IPEndPoint)listener.LocalEndPoint!;
        thread = new(Run) { Name = "game", IsBackground = true };
        thread.Start();
    }

    public IPEndPoint Place { get; }
    public IReadOnlyList<CUserToken> Connections => network.user_manager.All;

    /// <summary>Runs on the game's thread, in turn.</summary>
    public void Post(Action action)
    {
        try
        {
            work.Add(action);
        }
        catch (InvalidOperationException)
        {
            // The last connections may still end while the host does.
        }
    }

    public void on_recv(CPacket msg)
    {
        var (guest, id) = ((Guest)msg.owner!.Session!, (PROTOCOL)msg.protocol_id);
        if (id != PROTOCOL.CLIENT_LOG_REQ && guest.Requests.IsExceeded())
            throw new InvalidDataException("more requests than a player makes");
        var number = msg.seq_no;
        if (MessageBodies.Read(msg) is { } body && game.Handle(guest.Player, body, number) is not PACKET_RESULT.SUCCESS and var reason)
            Console.Error.WriteLine($"{id} refused: {reason}");
    }

    /// <summary>Finishes what has arrived, and lets everyone go.</summary>
    public void Dispose()
    {
        listener.Dispose();
        foreach (var token in network.user_manager.All)
            token.close();
        work.CompleteAdding();
        if (Thread.CurrentThread != thread)
            thread.Join();
    }

    // One wish for a turn is enough for all that arrives before it comes.
    void OnArrived()
    {
        if (Interlocked.Exchange(ref waiting, 1) == 0)
            Post(Answer);
    }

    // Answers leave after every turn: there is another one for those who ask on and on.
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

    // Whatever fails, players get their answers.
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
            if (player.IsDismissed)
                token.close();
        }
    }

    // Whoever waits for an answer that fits into no frame is told at least that there is none.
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
