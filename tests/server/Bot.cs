using System.Net;
using System.Threading.Channels;
using GameStruct;
using Ostrel;
using Server.Rules;

namespace Tests.Server;

/// <summary>A client on the wire without a game behind it.</summary>
sealed class Bot : IPacketHandler, IDisposable
{
    readonly Channel<Message> received = Channel.CreateUnbounded<Message>();
    readonly TaskCompletionSource ended = new();

    public static async Task<Bot> Connect(IPEndPoint place)
    {
        var bot = new Bot();
        var service = new CNetworkService(bot) { Clock = new MovedClock() };
        var connected = new TaskCompletionSource<CUserToken?>();
        service.dispatcher.Arrived += service.dispatcher.dispatch_all;
        new CConnector(service) { connected_callback = token => connected.TrySetResult(token) }.connect(place);
        bot.Connection = await connected.Task ?? throw new IOException($"nobody listens at {place}");
        bot.Connection.onRemoved += _ =>
        {
            bot.received.Writer.TryComplete();
            bot.ended.TrySetResult();
        };
        return bot;
    }

    public CUserToken Connection { get; private set; } = null!;

    /// <summary>What the account logs in with.</summary>
    public string Id { get; private set; } = "";

    /// <summary>The account's, as the last login brought it.</summary>
    public PropertyStorage State { get; private set; } = new(false);

    /// <summary>Comes back when the server has let this one go.</summary>
    public Task Ended => ended.Task;

    public void on_recv(CPacket msg)
    {
        var id = (PROTOCOL)msg.protocol_id;
        received.Writer.TryWrite(new(id, MessageBodies.Read(msg)));
    }

    public void Send<T>(T body) where T : struct => Send(MessageBodies.Write(MessageTypes.IdOf(typeof(T)), body));

    public void Send(CPacket packet)
    {
        Connection.send(packet);
        Connection.start_send();
    }

    /// <summary>The next message of a kind; what comes before it is dropped.</summary>
    public async Task<T> Receive<T>() where T : struct
    {
        while (true)
        {
            if ((await received.Reader.ReadAsync()).Body is T body)
                return body;
        }
    }

    public Task<T> Ask<T>(object request) where T : struct
    {
        Send(MessageBodies.Write(MessageTypes.IdOf(request.GetType()), request));
        return Receive<T>();
    }

    /// <summary>Makes an account where it has none, and logs in, as soon as the server has noticed that the last connection is gone.</summary>
    public async Task<(string Id, PropertyStorage State)> Enter(string? id = null, string name = "")
    {
        await Ask<VersionSuccessResPacket>(new VersionReqPacket { PacketVer = VersionReqPacket.Current, CommonDataCount = 88, UserId = id });
        id ??= (await Ask<CreateUserSuccessResPacket>(new CreateUserReqPacket { Name = name })).Guid;
        Id = id;
        while (true)
        {
            Send(new ConnectReqPacket { Guid = id });
            var answer = (await received.Reader.ReadAsync()).Body;
            if (answer is ConnectUserNotifyPacket user)
            {
                await Receive<ConnectSuccessResPacket>();
                return (id, State = new(false) { UserProp = user.UserProperty });
            }

            if (answer is not ConnectFailResPacket { Result: PACKET_RESULT.CONNECT_DUPLICATED })
                throw new InvalidDataException($"the login brought {answer}");
            // Whoever asks on and on floods the server.
            await Task.Delay(20);
        }
    }

    public void Dispose() => Connection.close();
}
