using Server.Store;

namespace Server.Rules;

/// <summary>The game server without its network: handles requests and puts the answers into the players' outboxes.</summary>
sealed class Game
{
    readonly Logins logins;
    readonly GuildBots guildBots;

    public Game(Database database, Tables tables, TimeProvider clock, Random random)
    {
        World = database.Whole(() => new World(database, tables, clock, random));
        var guilds = new GuildHall(World);
        var names = new Names(World, guilds);
        Bans = new(World);
        var chats = new Chats(World, Bans);
        logins = new(World, names, guilds, chats);
        Mailbox = new(World);
        Premium = new(World);
        Lottery = new(World, Mailbox);
        guildBots = new(World, guilds);
        Days = new(World, Lottery, guildBots);
        if (!World.Accounts.HasBots)
            Do(new Bots(World).Settle);
        if (!World.Guilds.Exist)
            Do(guildBots.Settle);
        Requests = new(
            World, logins, names, new States(World, guilds, Premium, new(World, chats)), Mailbox, new Coupons(World), Lottery, new Rankings(World),
            new Opponents(World), new Duels(World), new Raids(World), guilds, chats);
    }

    public World World { get; }
    public Requests Requests { get; }
    public Bans Bans { get; }
    public Mailbox Mailbox { get; }
    public PremiumBuffs Premium { get; }
    public Lottery Lottery { get; }
    public Days Days { get; }

    public PACKET_RESULT Handle(Player player, object request, int number = 0) => Requests.Handle(player, request, number);

    /// <summary>Runs everything that depends on time. Called at least twice a second.</summary>
    public void Tick()
    {
        if (Days.IsOver)
            Do(Days.End);
        if (guildBots.HaveLetters)
            Do(guildBots.Answer);
        Premium.Tell();
    }

    /// <summary>Runs an action in one transaction, like a request.</summary>
    public void Do(Action action) => World.Whole(() =>
    {
        action();
        return true;
    });

    public void Leave(Player player) => Do(() => logins.Leave(player));
}
