using System.Net;
using System.Threading.Channels;
using GameStruct;
using Ostrel;
using Server.Rules;
using Tests.Transport;

namespace Tests.Server;

/// <summary>A network client that sends and receives single messages, without a game.</summary>
sealed class Bot : IPacketHandler, IDisposable
{
    readonly Channel<Message> received = Channel.CreateUnbounded<Message>();
    readonly TaskCompletionSource ended = new();

    public static async Task<Bot> Connect(IPEndPoint place)
    {
        var bot = new Bot();
        var service = Clients.Create(bot);
        service.dispatcher.Arrived += service.dispatcher.dispatch_all;
        bot.Connection = await service.Connect(place);
        bot.Connection.onRemoved += _ =>
        {
            bot.received.Writer.TryComplete();
            bot.ended.TrySetResult();
        };
        return bot;
    }

    public CUserToken Connection { get; private set; } = null!;

    /// <summary>The id with which the account logs in.</summary>
    public string Id { get; private set; } = "";

    /// <summary>The account as the last login returned it, with its user row only.</summary>
    public PropertyStorage State { get; private set; } = new(false);

    /// <summary>Completes when the server has closed the connection.</summary>
    public Task Ended => ended.Task;

    public void on_recv(CPacket msg)
    {
        var id = (PROTOCOL)msg.protocol_id;
        received.Writer.TryWrite(new(id, MessageBodies.Read(msg)));
    }

    public void Send<T>(T body) where T : struct => Send(MessageBodies.Write(MessageTypes.IdOf(typeof(T)), body));

    public void Send(CPacket packet) => Connection.SendNow(packet);

    /// <summary>Waits for the next message of this type and drops all others before it.</summary>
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

    /// <summary>Logs in, with a new account if no id is given. Tries again while the server still holds the account's last connection.</summary>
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
            // Without a pause, the server would take the attempts for a flood.
            await Task.Delay(20);
        }
    }

    public void Dispose() => Connection.close();
}
