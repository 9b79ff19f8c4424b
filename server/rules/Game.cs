using Server.Store;

namespace Server.Rules;

/// <summary>The whole game server without its sockets: requests go in, and every player's outbox holds what came of them.</summary>
sealed class Game
{
    readonly Logins logins;

    public Game(Database database, Tables tables, TimeProvider clock, Random random)
    {
        World = database.Whole(() => new World(database, tables, clock, random));
        var names = new Names(World);
        logins = new(World, names);
        Bans = new(World);
        Mailbox = new(World);
        Premium = new(World);
        Lottery = new(World, Mailbox);
        Days = new(World, Lottery);
        if (!World.Accounts.HasBots)
            Do(new Bots(World).Settle);
        Requests = new(
            World, logins, names, new States(World, Premium), Mailbox, new Coupons(World), Lottery, new Rankings(World),
            new Opponents(World), new Duels(World), new Raids(World));
    }

    public World World { get; }
    public Requests Requests { get; }
    public Bans Bans { get; }
    public Mailbox Mailbox { get; }
    public PremiumBuffs Premium { get; }
    public Lottery Lottery { get; }
    public Days Days { get; }

    public PACKET_RESULT Handle(Player player, object request) => Requests.Handle(player, request);

    /// <summary>What happens by itself, a few times a second.</summary>
    public void Tick()
    {
        if (Days.IsOver)
            Do(Days.End);
    }

    /// <summary>Stored whole, like a request.</summary>
    public void Do(Action action) => World.Whole(() =>
    {
        action();
        return true;
    });

    public void Leave(Player player) => Do(() => logins.Leave(player));
}
