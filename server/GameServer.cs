using System.Net.Sockets;
using Server.Hosts;
using Server.Rules;
using Server.Store;

namespace Server;

/// <summary>Everything that a client reaches, on one data folder.</summary>
sealed class GameServer : IDisposable
{
    readonly Database database;
    readonly GameHost host;
    readonly List<WebHost> webs = [];
    readonly TimeProvider clock;
    readonly TimeSpan? endAfter;
    long lastSeen;

    public GameServer(Options options, TimeProvider clock, Random random)
    {
        (this.clock, endAfter, lastSeen) = (clock, options.EndAfter, clock.GetTimestamp());
        Directory.CreateDirectory(options.Data);
        database = new(Path.Combine(options.Data, "sardove.db"));
        Game = new(database, new(Path.Combine(options.Content, "tables")), clock, random);
        host = Open("--port", () => new GameHost(Game, options.Port));
        Inquiry = $"{host.Place}";
        var inquiry = Web("--inquiry", options.Inquiry, answer: _ => See(Inquiry));
        var translation = Web("--translation", options.Translation, answer: Translate);
        var terms = Web("--terms", options.Terms, "terms.html");
        var privacy = Web("--privacy", options.Privacy, "privacy.html");
        Note = $"game={host.Place} inquiry={inquiry} translation={translation} terms={terms} privacy={privacy}";
    }

    public Game Game { get; }

    /// <summary>Where everything is.</summary>
    public string Note { get; }

    /// <summary>What the inquiry answers: the game's address, unless a client is to see something else. Null for silence.</summary>
    public string? Inquiry { get; set; }

    /// <summary>Nobody has been here for the time that was given.</summary>
    public bool IsForsaken
    {
        get
        {
            if (host.Connections > 0)
                See("");
            return endAfter is { } time && clock.GetElapsedTime(Volatile.Read(ref lastSeen)) >= time;
        }
    }

    public void Dispose()
    {
        foreach (var web in webs)
            web.Dispose();
        host.Dispose();
        database.Dispose();
    }

    /// <summary>Runs on the game's thread.</summary>
    public void Post(Action action) => host.Post(action);

    string? See(string? answer)
    {
        Volatile.Write(ref lastSeen, clock.GetTimestamp());
        return answer;
    }

    // Nobody here knows other languages, so everyone reads what was written.
    static string Translate(string request) => request[..Math.Max(0, request.LastIndexOf('&'))];

    int Web(string name, int port, string? page = null, Func<string, string?>? answer = null)
    {
        var web = Open(name, () => new WebHost(port) { Page = page == null ? "" : Read(page), Answer = answer ?? (static _ => null) });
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
