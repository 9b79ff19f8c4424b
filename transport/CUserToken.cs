using System.Net.Sockets;

namespace Ostrel;

/// <summary>
/// One open connection: it stages outgoing frames and sends them together, passes received bytes to its parser and messages to the
/// handler, and closes once, from whatever thread.
/// </summary>
public sealed class CUserToken
{
    /// <summary>The message that a connection gives itself when it closes; it never travels.</summary>
    public const short SYS_CLOSE_ACK = -1;
    public const short SYS_UPDATE_HEARTBEAT = -2;

    /// <summary>Full buffers that may wait for the socket; a peer that does not read them is cut off.</summary>
    const int PENDING_BUFFER_COUNT = 10;

    readonly CMessageDispathcer dispatcher;
    readonly IPacketHandler packetHandler;
    readonly CMessageParser message_parser = new();
    readonly Lock cs_sending_queue = new();
    readonly FloodLimit? flood;
    List<ArraySegment<byte>> sending_list = [];
    List<ArraySegment<byte>> sending_out_list = [];
    int is_closed;
    int staged_count;
    long sent_count;
    long received_count;

    internal CUserToken(CMessageDispathcer dispatcher, IPacketHandler packetHandler, Socket socket, FloodLimit? flood = null)
    {
        (this.dispatcher, this.packetHandler, this.socket, this.flood) = (dispatcher, packetHandler, socket, flood);
        heartbeat_sender = flood == null ? new(this) : null;
    }

    /// <summary>Tells when closing has failed, on the thread that closed.</summary>
    public static event Action<string>? UserTokenLogEvent;

    public event Action<CUserToken>? onRemoved;

    public Socket socket { get; }
    public bool IsClosed => Volatile.Read(ref is_closed) != 0;

    /// <summary>Whoever this connection belongs to, for a server.</summary>
    public object? Session { get; set; }
    internal Action<CUserToken>? on_session_closed { get; set; }
    internal CHeartbeatSender? heartbeat_sender { get; }
    internal WaitingFrames Waiting { get; } = new();

    /// <summary>Frames that were given to the socket, and that came out of it. What one end has sent and the other has not received is under way.</summary>
    public long Sent => Interlocked.Read(ref sent_count);
    public long Received => Interlocked.Read(ref received_count);

    /// <summary>Frames that wait for the socket to take those before them.</summary>
    internal int Staged => Volatile.Read(ref staged_count);

    /// <summary>Stages a frame. The packet must not be used afterwards.</summary>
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

    /// <summary>Sends all that is staged in one go, unless the last one is still on its way.</summary>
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

        _ = process_send();
    }

    /// <summary>False when the stream is broken.</summary>
    internal bool on_receive(ReadOnlySpan<byte> received)
    {
        // The network joins frames as it likes, so more may come at once than the parser holds.
        while (received.Length > 0)
        {
            var part = Math.Min(received.Length, message_parser.Room);
            if (!message_parser.on_receive(received[..part], Take))
                return false;
            received = received[part..];
        }

        return true;

        void Take(byte[] frame)
        {
            dispatcher.on_message(this, frame);
            Interlocked.Increment(ref received_count);
        }
    }

    /// <summary>On the game's thread.</summary>
    internal void on_message(CPacket msg)
    {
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
                // Without it the system drops what it has not delivered yet: the player's last save.
                socket.Shutdown(SocketShutdown.Both);
            }
            catch (SocketException)
            {
                // The peer was faster.
            }

            socket.Dispose();
            lock (cs_sending_queue)
                give_back(sending_list);
            on_session_closed?.Invoke(this);
            onRemoved?.Invoke(this);
        }
        catch (Exception e)
        {
            // Whoever closes it can't help those who are told.
            var log = "CUserToken close crash " + e.Message + e.StackTrace;
            Console.Error.WriteLine(log);
            UserTokenLogEvent?.Invoke(log);
        }

        Console.WriteLine("CUserToken socket close");
    }

    /// <summary>Counts seconds of the game; no time passes while it stands still.</summary>
    public void update_heartbeat_manually(float time) => heartbeat_sender?.update(time);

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

    // A send that moved less than all of it leaves a stream that nobody can read on.
    async Task process_send()
    {
        var whole = sending_out_list.Sum(static part => part.Count);
        try
        {
            if (await socket.SendAsync(sending_out_list).ConfigureAwait(false) != whole)
                throw new SocketException((int)SocketError.ConnectionReset);
        }
        catch (Exception e) when (e is ObjectDisposedException or SocketException)
        {
            if (!IsClosed)
                Console.Error.WriteLine("Failed to send. error " + e.Message);
            close();
        }

        lock (cs_sending_queue)
            give_back(sending_out_list);
        if (flood != null)
            start_send();
    }

    static void give_back(List<ArraySegment<byte>> parts)
    {
        foreach (var part in parts)
            CPacketBufferManager.push(part.Array!);
        parts.Clear();
    }
}
