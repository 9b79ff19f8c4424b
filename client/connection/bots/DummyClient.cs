using Ostrel;
using OstrelVantor;

namespace Kestrune;

/// <summary>Handles the messages that a bot receives.</summary>
public interface IMessageDummyReceiver
{
    void on_recv(DummyClient client, CPacket msg);
}

/// <summary>A bot that only logs in, to put load on a server.</summary>
public sealed class DummyClient : IPacketHandler
{
    readonly Queue<CPacket> sending_queue = new();
    readonly List<CPacket> recvPacketList = [];
    readonly DummyProcessPacket message_receiver = new();
    readonly COstrelVantorService service;
    int lastRecvSeqNo;

    public DummyClient(Node owner, string userId, int userIndex)
    {
        (this.userId, userName) = (userId, $"bot{userIndex + 1}");
        service = owner.Add<COstrelVantorService>();
        service.appcallback_on_status_changed += on_status_changed;
    }

    /// <summary>Empty until it has an account.</summary>
    public string userId { get; set; }
    public string userName { get; }

    /// <summary>Null until the server has sent it.</summary>
    public UserProperty? User { get; set; }

    public bool IsConnected() => service.is_connected();

    public void Connect()
    {
        sending_queue.Clear();
        if (!IsConnected())
            service.connect(Deployment.Current.GameAddress, Deployment.Current.GamePort, this);
    }

    public void Send(CPacket msg)
    {
        if (IsConnected())
            sending_queue.Enqueue(msg);
        else
            msg.release();
    }

    public void Behavior()
    {
        if (!IsConnected())
            return;

        service.dispatch_all();
        while (sending_queue.TryDequeue(out var msg))
            service.send(msg);
    }

    /// <summary>Numbered messages are handed on in their order, others at once.</summary>
    public void on_recv(CPacket msg)
    {
        if (msg.seq_no == 0)
        {
            message_receiver.on_recv(this, msg);
            return;
        }

        recvPacketList.Add(msg);
        while (recvPacketList.Find(waiting => waiting.seq_no == lastRecvSeqNo + 1) is { } next)
        {
            message_receiver.on_recv(this, next);
            lastRecvSeqNo++;
            recvPacketList.Remove(next);
        }
    }

    void on_status_changed(NETWORK_EVENT status)
    {
        if (status != NETWORK_EVENT.connected)
            return;

        if (userId == "")
            DummySendPacket.Connect.CreateUserReq(this, userName);
        else
            DummySendPacket.Connect.ConnectReq(this, userId);
    }
}

public static class DummySendPacket
{
    public static class Connect
    {
        public static void CreateUserReq(DummyClient client, string name) =>
            client.Send(MessageBodies.Write(PROTOCOL.CREATE_USER_REQ, new CreateUserReqPacket { Name = name }));

        public static void ConnectReq(DummyClient client, string guid) => client.Send(MessageBodies.Write(
            PROTOCOL.CONNECT_REQ, new ConnectReqPacket { Guid = guid, Language = DataGame.Instance.ClientStoredData.Language }));
    }
}

public sealed class DummyProcessPacket : IMessageDummyReceiver
{
    public void on_recv(DummyClient client, CPacket msg)
    {
        switch (MessageBodies.Read(msg))
        {
            case CreateUserSuccessResPacket { Guid: { Length: > 0 } guid }:
                client.userId = guid;
                DummyClientManager.Instance.AddNewUserId(guid);
                break;
            case ConnectUserNotifyPacket user:
                client.User = user.UserProperty;
                break;
        }
    }
}
