using Server.Store;

namespace Server.Rules;

/// <summary>The whole game server without its sockets: requests go in, and every player's outbox holds what came of them.</summary>
sealed class Game
{
    readonly Database database;
    readonly Logins logins;

    public Game(Database database, Tables tables, TimeProvider clock, Random random)
    {
        this.database = database;
        World = database.Whole(() => new World(database, tables, clock, random));
        var names = new Names(World);
        logins = new(World, names);
        Bans = new(World);
        Requests = new(database, logins, names, new States(World), new Lottery(World));
    }

    public World World { get; }
    public Requests Requests { get; }
    public Bans Bans { get; }

    public PACKET_RESULT Handle(Player player, object request) => Requests.Handle(player, request);

    public void Leave(Player player) => database.Whole(() =>
    {
        logins.Leave(player);
        return true;
    });
}
