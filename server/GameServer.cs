using System.Net.Sockets;
using Ostrel;
using Server.Hosts;
using Server.Rules;
using Server.Store;

namespace Server;

/// <summary>Everything that a client reaches, on one data folder.</summary>
sealed class GameServer : IDisposable
{
    /// <summary>A slow machine takes a while from the server's word that it is ready to the game's first connection.</summary>
    static readonly TimeSpan FirstComes = TimeSpan.FromMinutes(1);

    readonly Database database;
    readonly GameHost host;
    readonly List<WebHost> webs = [];
    readonly TimeProvider clock;
    readonly TimeSpan? endAfter;
    long lastSeen;
    volatile bool hasBegun;

    // The console changes these two on the game's thread; others read them.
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
        Note = $"game={host.Place} inquiry={inquiry} translation={translation} terms={terms} privacy={privacy}";
        lastSeen = clock.GetTimestamp();
    }

    public Game Game { get; }
    public Commands Commands { get; }

    public IReadOnlyList<CUserToken> Connections => host.Connections;

    /// <summary>Where everything is.</summary>
    public string Note { get; }

    /// <summary>Somebody ended it, or nobody has been here for the time that was given.</summary>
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

    [Command("changes what the inquiry tells clients: inquiry game, inquiry silence, inquiry 1.2.3.4:5")]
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

    // Nobody here knows other languages, so everyone reads what was written.
    static string Translate(string request) => request[..Math.Max(0, request.LastIndexOf('&'))];

    int Web(string name, int port, string? page = null, Func<string, string?>? answer = null)
    {
        var web = Open(name, () => new WebHost(port, page == null ? "" : Read(page), answer ?? (static _ => null)));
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
            throw new IOException($"{name}: {e.Message}; another port may be free", e);
        }
    }
}
