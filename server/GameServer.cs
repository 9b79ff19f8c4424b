using System.Net.Sockets;
using Ostrel;
using Server.Hosts;
using Server.Rules;
using Server.Store;

namespace Server;

/// <summary>The whole server for one data folder: the game over TCP and the small web servers beside it.</summary>
sealed class GameServer : IDisposable
{
    /// <summary>How long the server waits for its first client before it ends. On a slow machine the game takes a while to connect.</summary>
    static readonly TimeSpan FirstComes = TimeSpan.FromMinutes(1);

    readonly Database database;
    readonly GameHost host;
    readonly List<WebHost> webs = [];
    readonly TimeProvider clock;
    readonly TimeSpan? endAfter;
    long lastSeen;
    volatile bool hasBegun;

    // Set by console commands on the game thread, read by other threads.
    volatile bool isStopped;
    volatile string? inquiryAnswer;

    public GameServer(Options options, TimeProvider clock, Random random)
    {
        (this.clock, endAfter) = (clock, options.EndAfter);
        Directory.CreateDirectory(options.Data);
        database = Database.Keep(Path.Combine(options.Data, "sardove.db"));
        Game = new(database, new(Path.Combine(options.Content, "tables")), clock, random);
        Commands = new(Game.World.Accounts, new Operator(Game), this);
        host = Open("--port", () => new GameHost(Game, options.Port));
        inquiryAnswer = $"{host.Place}";
        var inquiry = Web("--inquiry", options.Inquiry, answer: _ => See(inquiryAnswer));
        var translation = Web("--translation", options.Translation, answer: Translate);
        var terms = Web("--terms", options.Terms, "terms.html");
        var privacy = Web("--privacy", options.Privacy, "privacy.html");
        var community = Web("--community", options.Community, "community.html");
        var store = Web("--store", options.Store, "store.html");
        Note = $"game={host.Place} inquiry={inquiry} translation={translation} terms={terms} privacy={privacy} community={community} store={store}";
        lastSeen = clock.GetTimestamp();
    }

    public Game Game { get; }
    public Commands Commands { get; }

    public IReadOnlyList<CUserToken> Connections => host.Connections;

    /// <summary>The addresses and ports of all services, in one line.</summary>
    public string Note { get; }

    /// <summary>True after the stop command, or when no client has been connected for the time set by --end-after.</summary>
    public bool IsOver
    {
        get
        {
            if (Connections.Count > 0)
                See("");
            return isStopped || endAfter is { } time && clock.GetElapsedTime(Volatile.Read(ref lastSeen)) >= (hasBegun ? time : FirstComes);
        }
    }

    public void Dispose()
    {
        foreach (var web in webs)
            web.Dispose();
        host.Dispose();
        database.Dispose();
    }

    [Command("changes the address that clients are given: inquiry game, inquiry silence, inquiry 1.2.3.4:5")]
    public void Inquiry(string answer) => inquiryAnswer = answer switch
    {
        "game" => $"{host.Place}",
        "silence" => null,
        _ => answer,
    };

    [Command("ends the server")]
    public void Stop() => isStopped = true;

    /// <summary>Runs a command on the game's thread.</summary>
    public void Run(string line, Action<string> answer) => host.Post(() => answer(Commands.Run(line)));

    string? See(string? answer)
    {
        Volatile.Write(ref lastSeen, clock.GetTimestamp());
        hasBegun = true;
        return answer;
    }

    // There is no translator: the answer is the text itself, without the language code after the last '&'.
    static string Translate(string request) => request[..Math.Max(0, request.LastIndexOf('&'))];

    int Web(string name, int port, string? page = null, Func<string, string?>? answer = null)
    {
        var web = Open(name, () =>
        {
            var html = page == null ? "" : Read("frame.html").Replace("<!-- page -->", Read(page), StringComparison.Ordinal);
            return new WebHost(port, html, answer ?? (static _ => null));
        });
        webs.Add(web);
        return web.Port;
    }

    static string Read(string page)
    {
        using var reader = new StreamReader(typeof(GameServer).Assembly.GetManifestResourceStream(page)!);
        return reader.ReadToEnd();
    }

    static T Open<T>(string name, Func<T> open)
    {
        try
        {
            return open();
        }
        catch (SocketException e)
        {
            throw new IOException($"{name}: {e.Message}; try another port", e);
        }
    }
}
