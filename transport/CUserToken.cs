using System.Net.Sockets;

namespace Ostrel;

/// <summary>One open connection: queues frames and sends them together, parses received bytes and passes on the messages.</summary>
public sealed class CUserToken
{
    /// <summary>An open connection is <c>Idle</c>. <c>Connected</c> is not used.</summary>
    public enum State { Idle, Connected, Closed }

    /// <summary>Reserved for the end of a connection; never sent.</summary>
    public const short SYS_CLOSE_ACK = -1;
    public const short SYS_UPDATE_HEARTBEAT = -2;

    /// <summary>How many buffers may wait to be sent. A peer that reads too slowly is disconnected.</summary>
    const int PENDING_BUFFER_COUNT = 10;

    /// <summary>The time between two heartbeats of a client in seconds.</summary>
    const uint HeartbeatInterval = 30;

    readonly CMessageDispathcer dispatcher;
    readonly IPacketHandler packetHandler;
    readonly CMessageParser message_parser = new();
    readonly Lock cs_sending_queue = new();
    readonly TimeProvider clock;
    readonly FloodLimit? flood;
    readonly CHeartbeatSender? heartbeat_sender;
    List<ArraySegment<byte>> sending_list = [];
    List<ArraySegment<byte>> sending_out_list = [];
    long latest_message;
    int is_closed;
    int staged_count;
    long sent_count;
    long received_count;

    /// <param name="flood">The limit for a connection of the server; null on a client, which sends heartbeats instead.</param>
    internal CUserToken(CMessageDispathcer dispatcher, IPacketHandler packetHandler, Socket socket, TimeProvider clock, FloodLimit? flood = null)
    {
        (this.dispatcher, this.packetHandler, this.socket, this.clock, this.flood) = (dispatcher, packetHandler, socket, clock, flood);
        heartbeat_sender = flood == null ? new(this, HeartbeatInterval, clock) : null;
        update_heartbeat();
    }

    public delegate void ClosedDelegate(CUserToken token);

    public delegate void UserTokenLogHandler(string log);

    /// <summary>Raised when closing has failed, on the thread that closed the connection.</summary>
    public static event UserTokenLogHandler? UserTokenLogEvent;

    public event Action<CUserToken>? onRemoved;

    public Socket socket { get; }

    /// <summary>The contexts of the socket operations. Another connection may use them after this one has ended.</summary>
    public SocketAsyncEventArgs receive_event_args { get; private set; } = null!;
    public SocketAsyncEventArgs send_event_args { get; private set; } = null!;
    public bool IsClosed => Volatile.Read(ref is_closed) != 0;
    public State CurrentState => IsClosed ? State.Closed : State.Idle;

    /// <summary>Always false: there are no tokens without a connection.</summary>
    public bool IsDummy { get; }

    /// <summary>The local time of the last heartbeat or message, in ticks.</summary>
    public long latest_heartbeat_time { get; private set; }

    /// <summary>The time since the last heartbeat or message, however the clock was changed in between.</summary>
    public TimeSpan Silence => clock.GetElapsedTime(latest_message);

    /// <summary>On a server, the session data of the connection, such as its player.</summary>
    public object? Session { get; set; }
    internal ClosedDelegate? on_session_closed { get; set; }
    internal WaitingFrames Waiting { get; } = new();

    /// <summary>The number of frames sent and received. Frames that one end has sent and the other has not received are in transit.</summary>
    public long Sent => Interlocked.Read(ref sent_count);
    public long Received => Interlocked.Read(ref received_count);

    /// <summary>The number of frames that wait to be sent.</summary>
    internal int Staged => Volatile.Read(ref staged_count);

    internal bool IsSending
    {
        get
        {
            lock (cs_sending_queue)
                return sending_out_list.Count > 0;
        }
    }

    internal void set_event_args(SocketAsyncEventArgs receive, SocketAsyncEventArgs send)
    {
        (receive_event_args, send_event_args) = (receive, send);
        (receive.UserToken, send.UserToken) = (this, this);
    }

    /// <summary>Queues a packet for sending. The packet must not be used afterwards.</summary>
    public void send(CPacket msg)
    {
        var overflow = false;
        lock (cs_sending_queue)
        {
            if (!IsClosed && !msg.is_broken)
            {
                msg.record_size();
                overflow = !stage(msg.buffer.AsSpan(0, msg.position));
            }
        }

        msg.release();
        if (overflow)
        {
            Console.Error.WriteLine("the peer takes nothing any more");
            close();
        }
    }

    /// <summary>Sends all queued frames together, unless the previous send is still running.</summary>
    public void start_send()
    {
        lock (cs_sending_queue)
        {
            if (IsClosed || sending_out_list.Count > 0 || sending_list.Count == 0)
                return;

            (sending_list, sending_out_list) = (sending_out_list, sending_list);
            sent_count += staged_count;
            staged_count = 0;
        }

        try
        {
            send_event_args.BufferList = sending_out_list;
            if (socket.SendAsync(send_event_args))
                return;
        }
        catch (Exception e)
        {
            if (!IsClosed)
                Console.Error.WriteLine("send error!! close socket. " + e.Message);
            close();
        }

        process_send();
    }

    /// <summary>
    /// Called when a send has ended. After a partial send the receiver can't read the stream any more, so the connection is closed.
    /// </summary>
    internal void process_send()
    {
        var args = send_event_args;
        if (!IsClosed && (args.SocketError != SocketError.Success || args.BytesTransferred != sending_out_list.Sum(static part => part.Count)))
        {
            Console.Error.WriteLine($"Failed to send. error {args.SocketError}, transferred {args.BytesTransferred}");
            close();
        }

        lock (cs_sending_queue)
            give_back(sending_out_list);
        if (flood != null)
            start_send();
    }

    /// <summary>Returns false when the stream is invalid.</summary>
    internal bool on_receive(ReadOnlySpan<byte> received)
    {
        // One receive may bring more bytes than the parser has room for.
        while (received.Length > 0)
        {
            var part = Math.Min(received.Length, message_parser.Room);
            if (!message_parser.on_receive(received[..part], on_message_completed))
                return false;
            received = received[part..];
        }

        return true;
    }

    void on_message_completed(byte[] frame)
    {
        dispatcher.on_message(this, frame);
        Interlocked.Increment(ref received_count);
    }

    /// <summary>Handles a message on the game thread.</summary>
    internal void on_message(CPacket msg)
    {
        update_heartbeat();
        if (msg.protocol_id == SYS_UPDATE_HEARTBEAT || IsClosed)
        {
            msg.release();
            return;
        }

        try
        {
            packetHandler.on_recv(msg);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine("Exception : " + e);
            close();
        }

        if (flood?.IsExceeded() == true)
        {
            Console.Error.WriteLine("packets exceeded, count:" + flood.Limit);
            close();
        }
    }

    public void close()
    {
        if (Interlocked.Exchange(ref is_closed, 1) != 0)
            return;

        try
        {
            try
            {
                // Without the shutdown, the system drops data that is not yet delivered, such as the player's last save.
                socket.Shutdown(SocketShutdown.Both);
            }
            catch (SocketException)
            {
                // The peer has already closed the connection.
            }

            socket.Dispose();
            heartbeat_sender?.Dispose();
            lock (cs_sending_queue)
                give_back(sending_list);
            on_session_closed?.Invoke(this);
            onRemoved?.Invoke(this);
        }
        catch (Exception e)
        {
            // An error in an event handler must not reach the caller.
            var log = "CUserToken close crash " + e.Message + e.StackTrace;
            Console.Error.WriteLine(log);
            UserTokenLogEvent?.Invoke(log);
        }

        Console.WriteLine("CUserToken socket close");
    }

    public void SetRemoveUser(Action<CUserToken> onRemoved) => this.onRemoved += onRemoved;

    /// <summary>Queues a heartbeat now and every 30 seconds, by the clock. Only <see cref="start_send"/> sends them.</summary>
    public void start_heartbeat() => heartbeat_sender?.play();

    public void stop_heartbeat() => heartbeat_sender?.stop();

    /// <summary>Leaves the heartbeat to <see cref="update_heartbeat_manually"/>.</summary>
    public void disable_auto_heartbeat() => stop_heartbeat();

    /// <summary>Advances the heartbeat by game time, in seconds.</summary>
    public void update_heartbeat_manually(float time) => heartbeat_sender?.update(time);

    void update_heartbeat() => (latest_heartbeat_time, latest_message) = (clock.GetLocalNow().Ticks, clock.GetTimestamp());

    bool stage(ReadOnlySpan<byte> frame)
    {
        var last = sending_list.Count > 0 ? sending_list[^1] : default;
        if (last.Array == null || last.Count + frame.Length >= last.Array.Length)
        {
            if (sending_list.Count + sending_out_list.Count >= PENDING_BUFFER_COUNT)
                return false;

            last = new(CPacketBufferManager.pop(), 0, 0);
            sending_list.Add(last);
        }

        frame.CopyTo(last.Array.AsSpan(last.Count));
        sending_list[^1] = new(last.Array!, 0, last.Count + frame.Length);
        staged_count++;
        return true;
    }

    static void give_back(List<ArraySegment<byte>> parts)
    {
        foreach (var part in parts)
            CPacketBufferManager.push(part.Array!);
        parts.Clear();
    }
}
