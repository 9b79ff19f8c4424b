using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Storage;
using Engine.Ui;
using Kestrune;
using Ostrel;
using OstrelVantor;
using Server;
using Tests.Engine;
using Tests.Server;

namespace Tests.Client;

/// <summary>For tests that play the whole game by pressing its visible buttons, without a window and with a server of its own.</summary>
public abstract class PlayTest : GameTest, IDisposable
{
    protected static readonly string Content = Path.Combine(SourceTree.Root, "content");
    protected static readonly string Assets = Path.Combine(SourceTree.Root, "artifacts", "assets");

    /// <summary>The timeout for work outside the game's frames. Only a failing test reaches it.</summary>
    protected static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(1);

    /// <summary>The test that runs at present. A process has only one running game, so static helpers can use it.</summary>
    static PlayTest running = null!;

    readonly string folder = Directory.CreateTempSubdirectory("play").FullName;
    readonly List<Line> lines = [];

    protected PlayTest()
    {
        running = this;
        // Many networks require a web proxy, which can't reach the game's own server.
        Environment.SetEnvironmentVariable("http_proxy", "http://127.0.0.1:9");
        Server = StartServer();
    }

    private protected MovedClock Clock { get; } = new();
    private protected GameServer Server { get; private set; }

    /// <summary>The game's log. Connections of tests that run in parallel write to it as well, from their own threads.</summary>
    protected ConcurrentQueue<string> Log { get; } = new();
    protected string Data => Path.Combine(folder, "player");
    protected string World => Path.Combine(folder, "world");

    public virtual void Dispose()
    {
        Game.End();
        Server.Dispose();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    GameServer StartServer() => new(new("--data", World, "--content", Content, "--port", "0"), Clock, new(1));

    /// <summary>Ends the game and restarts its server. In between, the files of both can be changed.</summary>
    protected void Restart(Action meanwhile)
    {
        Game.End();
        Server.Dispose();
        meanwhile();
        Server = StartServer();
    }

    /// <summary>Ends the game as a crash would: the next start finds the files as they are now.</summary>
    protected void Kill()
    {
        var disk = Data + "-killed";
        Directory.Move(Data, disk);
        Game.End();
        if (Directory.Exists(Data))
            Directory.Delete(Data, recursive: true);
        Directory.Move(disk, Data);
    }

    internal static GameSetup Setup => new() { Content = Content, Assets = Assets, Code = [ClientGame.Code] };

    /// <summary>Starts the game, with the files that earlier starts have saved.</summary>
    protected void Launch(DataFiles? files = null)
    {
        Game.End();
        Game.Start(Setup with { Data = Data, Files = files ?? new(Data) { WaitsForDisk = false }, Clock = Clock, Log = Log.Enqueue });
        var places = Server.Note.Split(' ').Select(static word => word.Split('='))
            .ToDictionary(static pair => pair[0], static pair => pair[1].Split(':')[^1]);
        ClientGame.Begin(new Deployment
        {
            InquiryPort = int.Parse(places["inquiry"], CultureInfo.InvariantCulture),
            GamePort = int.Parse(places["game"], CultureInfo.InvariantCulture),
            TranslationPort = int.Parse(places["translation"], CultureInfo.InvariantCulture),
        });
    }

    /// <summary>Starts the game and waits for the main scene. Confirms the language if the game asks for it.</summary>
    protected void Enter(DataFiles? files = null)
    {
        Launch(files);
        Until(static () => Find("SelectLanguage") != null || IsPlaying, "the language or the game");
        if (Find("SelectLanguage") != null)
            Press("SelectLanguage/Panel/Content/Confirm");
        Until(static () => IsPlaying, "the game scene");
    }

    protected static bool IsPlaying => Game.Scenes.Active.Name == "Main" && Player.Instance.ConnectSuccessReceived;

    protected void Until(Func<bool> happens, string what, float seconds = 60)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            if (happens())
                return;

            Frame();
        }

        Assert.Fail($"{what} did not come within {seconds} s. {string.Join('\n', Log.TakeLast(8))}");
    }

    protected void Wait(float seconds)
    {
        for (var frame = 0; frame < seconds * 60; frame++)
            Frame();
    }

    /// <summary>Runs frames of the game, and moves the clock with them.</summary>
    protected static new void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            running.Frame();
    }

    void Frame()
    {
        Game.Step();
        BinaryLog.Instance?.FinishSaving();
        Clock.Now += TimeSpan.FromSeconds(1 / 60.0);
        LetMessagesArrive();
    }

    /// <summary>
    /// Waits until no connection and no message is under way. The game then runs the same way in every test run, however busy the machine is.
    /// </summary>
    void LetMessagesArrive()
    {
        var network = NetworkManager.Instance;
        var service = network?.Get<COstrelVantorService>();
        Task.WaitAll(network?.Inquiry ?? Task.CompletedTask, service?.Attempt ?? Task.CompletedTask);
        if (service?.Connection is { } own && !lines.Exists(line => line.Client == own))
            lines.Add(new(own, Accepted(own)));
        while (true)
        {
            var wasQuiet = lines.TrueForAll(static line => line.IsQuiet);
            // After each action, the server does its periodic work and sends its messages. A second action waits for the end of that.
            Server.Run("", static _ => { });
            AtServer(static () => { });
            if (wasQuiet && lines.TrueForAll(static line => line.IsQuiet))
                return;

            Thread.Sleep(Breath);
        }
    }

    /// <summary>Connects a second player. The game's frames also wait for this player's messages.</summary>
    /// <param name="id">The account, if the player has been connected before.</param>
    private protected async Task<Bot> Invite(string name = "", string? id = null)
    {
        var place = IPEndPoint.Parse(Server.Note.Split("game=")[1].Split(' ')[0]);
        var guest = await Bot.Connect(place).WaitAsync(Patience, TestContext.Current.CancellationToken);
        lines.Add(new(guest.Connection, Accepted(guest.Connection)));
        await guest.Enter(id, name).WaitAsync(Patience, TestContext.Current.CancellationToken);
        return guest;
    }

    /// <summary>The server's end of a connection.</summary>
    CUserToken? Accepted(CUserToken client)
    {
        while (!client.IsClosed)
        {
            if (Server.Connections.FirstOrDefault(other => Equals(Place(other, isClient: false), Place(client, isClient: true))) is { } accepted)
                return accepted;

            Thread.Sleep(Breath);
        }

        return null;

        static EndPoint? Place(CUserToken token, bool isClient)
        {
            try
            {
                return isClient ? token.socket.LocalEndPoint : token.socket.RemoteEndPoint;
            }
            catch (ObjectDisposedException)
            {
                return null;
            }
        }
    }

    /// <summary>Runs an action on the server's thread, the only one that may use the server's state.</summary>
    protected void AtServer(Action act)
    {
        var turn = new Task(act);
        Server.Run("", _ => turn.RunSynchronously());
        turn.GetAwaiter().GetResult();
    }

    protected static Node? Find(string path)
    {
        var parts = path.Split('/', 2);
        return Game.Scenes.Find(parts[0]) is { } node ? parts.Length > 1 ? node.Find(parts[1]) : node : null;
    }

    /// <summary>Clicks a button after it has been visible for a frame.</summary>
    protected static void Press(string path)
    {
        Step();
        (Find(path) ?? throw new InvalidOperationException($"there is no {path}")).Get<Button>()!.Click();
    }

    protected static Vector2 PlaceOf(string path)
    {
        Step(2);
        return PlaceOf(Find(path)!);
    }

    protected static Vector2 PlaceOf(Node node)
    {
        var place = node.WorldPosition / Page.CanvasUnit;
        return new(Page.Width / 2 + place.X, Page.Height / 2 - place.Y);
    }

    protected static void Tap(string path) => TapAt(PlaceOf(path));

    protected static void TapAt(Vector2 place)
    {
        Game.Input.Press(place);
        Step();
        Game.Input.Release(place);
        Step();
    }

    /// <summary>Stops the fights, because their rewards would change the amounts that a test compares.</summary>
    protected static void HoldFights() => Battle.Instance.Enabled = false;

    /// <summary>Enters the game without the story and the greeting for new players.</summary>
    protected void EnterAgain()
    {
        Enter();
        DialoguePopup.WasSeen = true;
        Find("Canvas Dialogue")!.ActiveSelf = false;
    }

    /// <summary>Enters the game and taps through the story and the greeting for new players.</summary>
    protected void EnterAndListen()
    {
        Enter();
        for (var taps = 0; !DialoguePopup.WasSeen; taps++)
        {
            Assert.True(taps < 1000);
            TapAt(new(Page.Width / 2, Page.Height / 2));
        }

        Until(static () => Find("Canvas Dialogue/Prologue")?.Active != true, "the end of the story");
    }

    protected static string Shown(string path) => Find(path)!.Get<Text>()!.Value;

    /// <summary>Both ends of a connection.</summary>
    /// <param name="Server">Null if the connection was closed before the server accepted it.</param>
    sealed record Line(CUserToken Client, CUserToken? Server)
    {
        /// <summary>Whether no message is under way, and both ends agree whether the connection is closed.</summary>
        public bool IsQuiet => Server == null || Client.IsClosed == Server.IsClosed &&
            (Client.IsClosed || Server.Staged == 0 && Client.Sent == Server.Received && Server.Sent == Client.Received);
    }
}
