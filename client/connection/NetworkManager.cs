using System.Collections.Concurrent;
using System.Net;
using Ostrel;
using OstrelVantor;

namespace Kestrune;

/// <summary>
/// The connection to the game server. Finds the server, and once a frame handles all received messages and sends all queued requests. When the
/// connection is lost, a dialog ends the game, as there is no way to reconnect.
/// </summary>
public sealed class NetworkManager : SingletonObject<NetworkManager>
{
    const float InquirySeconds = 10;
    const float AnswerSeconds = 15;
    const int PacketBuffers = 100;

    readonly ConcurrentQueue<CPacket> sending_queue = new();
    Layer? loadingScreen;
    Text? dataDownloadingText;
    COstrelVantorService? ostrel;
    Routine? procCircle;
    bool connect;
    volatile bool hasAsked;
    bool noResoponse = true;
    float waited;

    /// <summary>A development switch: load the server with bots instead of playing.</summary>
    public bool dummyMode;

    public override void PreInit() { }

    public override void Init()
    {
        CNetworkService.NetworkServerLogEvent += NetworkLogging;
        CUserToken.UserTokenLogEvent += NetworkLogging;
        IsInitialized = true;
    }

    public override void Release()
    {
        CNetworkService.NetworkServerLogEvent -= NetworkLogging;
        CUserToken.UserTokenLogEvent -= NetworkLogging;
        Disconnect();
        (connect, dummyMode) = (false, false);
        StopCircle();
    }

    /// <summary>Finds the server and connects. Later calls do nothing.</summary>
    public void ConnectToServer()
    {
        if (dummyMode)
        {
            Node.Add<DummyClientManager>().Init();
            return;
        }

        if (ostrel != null)
            return;

        ostrel = Node.Add<COstrelVantorService>();
        ostrel.appcallback_on_status_changed += on_status_changed;
        CPacketBufferManager.Init(PacketBuffers);
        var place = Deployment.Current;
        if (place.InquiryPort == 0)
        {
            Connect(place.GamePlace);
            return;
        }

        Inquiry = ServerInquiry.Ask(place.InquiryAddress, place.InquiryPort, VersionReqPacket.Current, () => hasAsked = true);
        StartRoutine(FindServer(Inquiry));
    }

    public void Connect(IPEndPoint server)
    {
        if (!IsConnected())
            ostrel!.connect($"{server.Address}", server.Port, new ProcessPacket());
        StartRoutine(CheckAnswer());
    }

    /// <summary>The request for the server's address. Its result is null if there is none.</summary>
    public Task<IPEndPoint?> Inquiry { get; private set; } = Task.FromResult<IPEndPoint?>(null);

    public bool IsConnected() => ostrel?.is_connected() == true;

    /// <summary>1 while connected.</summary>
    public int GetOstrelState() => ostrel?.current_state() ?? 0;

    public void Disconnect() => ostrel?.disconnect();

    /// <summary>Queues a request. Without a connection it is dropped.</summary>
    public void Send(CPacket msg)
    {
        if (!IsConnected())
        {
            msg.release();
            return;
        }

        NetworkLoading((PROTOCOL)msg.protocol_id);
        sending_queue.Enqueue(msg);
    }

    /// <summary>Shows the overlay while an answer is awaited, and notes that there was one.</summary>
    public void NetworkLoading(PROTOCOL protocol)
    {
        if (Overlay.Begins(protocol))
        {
            Loading(true);
        }
        else if (Overlay.Ends(protocol))
        {
            Loading(false);
            noResoponse = false;
        }
    }

    public void Loading(bool onoff)
    {
        if (loadingScreen == null)
            return;

        loadingScreen.Node.ActiveSelf = onoff;
        waited = 0;
        if (onoff)
            PlayCircle();
        else
            StopCircle();
    }

    public void PlayCircle() => procCircle ??= StartRoutine(Spin());

    public void StopCircle()
    {
        procCircle?.Stop();
        procCircle = null;
    }

    public void SetVisibleDownloadText(bool visible)
    {
        if (dataDownloadingText != null)
            dataDownloadingText.Node.ActiveSelf = visible;
    }

    /// <summary>Tells the player that the server can't be reached or is under maintenance. Both buttons end the game.</summary>
    public void ConnectedStatePopup(bool serverMaintenance)
    {
        var (title, desc) = serverMaintenance
            ? ("TEXT_SERVER_MAINTENANCE_TITLE", "TEXT_SERVER_MAINTENANCE_POPUP_NOTICE")
            : ("TEXT_NONE_CONNECTED_SERVER_TITLE", "TEXT_NONE_CONNECTED_SERVER_BODY");
        title = DataText.Instance.GetText(title);
        if (Game.Scenes.Find(title) is not { } open)
            StatePopup(title, DataText.Instance.GetText(desc));
        else if (IsConnected())
            open.Destroy();
    }

    protected override void Frame()
    {
        if (IsConnected())
        {
            connect = true;
            // Messages wait for the game scene, as only its screens handle some of them.
            if (Game.Scenes.Active.Name != SceneUtil.LoadingScene)
                ostrel!.dispatch_all();
            while (sending_queue.TryDequeue(out var msg))
                ostrel!.send(msg);
        }
        else if (connect)
        {
            connect = false;
            if (Game.Scenes.Active.Name != SceneUtil.TitleScene)
                ConnectedStatePopup(false);
        }
    }

    void StatePopup(string title, string desc)
    {
        Loading(false);
        BinaryLog.Instance.SaveAtLast();
        Game.Time.Scale = 0;
        Popup.ShowLast(Popup.DefaultSize, title, desc, onClickOK: static () => Links.OpenLast(Deployment.Current.CommunityPage),
            okAlias: "TEXT_HOMEPAGE", cancelAlias: "TEXT_CLOSE");
    }

    void on_status_changed(NETWORK_EVENT status)
    {
        if (status == NETWORK_EVENT.connected)
            SendPacket.Connect.VersionReq();
        else if (status == NETWORK_EVENT.disconnected)
            Lose("the connection to the server has ended");
    }

    void Lose(string reason)
    {
        Game.Log($"error: {reason}");
        ConnectedStatePopup(false);
    }

    IEnumerator<Wait> FindServer(Task<IPEndPoint?> answer)
    {
        var waited = 0f;
        while (!answer.IsCompletedSuccessfully || answer.GetAwaiter().GetResult() == null)
        {
            yield return Wait.Frame;
            // The timeout only counts once the question has been sent.
            waited += hasAsked || answer.IsCompleted ? Game.Time.Delta : 0;
            if (waited < InquirySeconds)
                continue;

            Connect(Deployment.Current.GamePlace);
            yield break;
        }

        Connect(answer.GetAwaiter().GetResult()!);
    }

    IEnumerator<Wait> CheckAnswer()
    {
        yield return Wait.Seconds(AnswerSeconds);
        if (noResoponse)
            Lose("the server does not answer");
    }

    IEnumerator<Wait> Spin()
    {
        var circle = loadingScreen?.Node.Find("Image");
        while (circle != null)
        {
            circle.LocalAngles += new Vector3(0, 0, -360 * Game.Time.RealDelta);
            waited += Game.Time.RealDelta;
            // If no answer comes, the overlay disappears, but only in the game scene: before it, the player can do nothing without the server.
            if (waited > AnswerSeconds && Game.Scenes.Active.Name == SceneUtil.GameScene)
                Loading(false);
            yield return Wait.Frame;
        }
    }

    static void NetworkLogging(string log) => Game.Log("network logging, " + log);
}
