using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>What all rules share: the stores, the tables, who is here and what time it is.</summary>
sealed class World
{
    readonly Database database;
    readonly Ledger ledger;

    public World(Database database, Tables tables, TimeProvider clock, Random random)
    {
        (this.database, Tables, Clock, Random) = (database, tables, clock, random);
        (Accounts, Mails, ledger) = (new(database), new(database), new(database));
        (Guilds, Complaints, Talk, Answers) = (new(database), new(database), new(database), new(database));
        State = ledger.World ?? new() { Created = Now, Day = Now.Date, Jackpot = Lottery.Stake };
        SaveState();
    }

    public Tables Tables { get; }
    public CommonData Data => Tables.Data;
    public Accounts Accounts { get; }
    public Mails Mails { get; }
    public Ledger Ledger => ledger;
    public Guilds Guilds { get; }
    public Complaints Complaints { get; }
    public Talk Talk { get; }
    public Answers Answers { get; }
    public WorldState State { get; private set; }
    public Random Random { get; }
    public TimeProvider Clock { get; }

    /// <summary>Moves the world's clock, to see what time brings.</summary>
    public TimeSpan ClockOffset { get; set; }

    /// <summary>The same for players everywhere, and without summer time.</summary>
    public DateTime Now => Clock.GetUtcNow().UtcDateTime + ClockOffset;

    /// <summary>Everyone who has logged in.</summary>
    public List<Player> Players { get; } = [];

    public bool InMaintenance { get; set; }

    /// <summary>Takes every request and answers none.</summary>
    public bool IsSilent { get; set; }

    public Player? PlayerOf(long userNo) => Players.Find(player => player.Account.UserNo == userNo);

    /// <summary>What the server itself says stands in the tables, as the game's own texts do.</summary>
    public string TextOf(string alias, Language language) =>
        Data.GetTextAlias().TryGetValue(alias, out var words) ? words.GetValueOrDefault(language, alias) : alias;

    public void TellAll<T>(T message) where T : struct
    {
        foreach (var player in Players)
            player.Send(message);
    }

    public void SaveState() => ledger.World = State;

    /// <summary>All that the action changes stays, here and in the store, or nothing where it throws, and nobody is told.</summary>
    public T Whole<T>(Func<T> action)
    {
        var told = Players.ConvertAll(static player => (player, player.Waiting));
        try
        {
            return database.Whole(action);
        }
        catch
        {
            foreach (var (player, waiting) in told)
                player.Unsay(waiting);
            Accounts.Restore();
            State = ledger.World!;
            throw;
        }
    }
}
