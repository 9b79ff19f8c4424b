using GameStruct;
using Server.Store;

namespace Server.Rules;

/// <summary>What all rules share: the stores, the tables, the players and the clock.</summary>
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

    /// <summary>Shifts the server clock; changed by the console command <c>clock</c>.</summary>
    public TimeSpan ClockOffset { get; set; }

    /// <summary>The server clock in UTC, so that it is the same for all players and has no summer time.</summary>
    public DateTime Now => Clock.GetUtcNow().UtcDateTime + ClockOffset;

    /// <summary>All players who are logged in.</summary>
    public List<Player> Players { get; } = [];

    public bool InMaintenance { get; set; }

    /// <summary>True to ignore all requests; set by the console command <c>mute</c>.</summary>
    public bool IsSilent { get; set; }

    public Player? PlayerOf(long userNo) => Players.Find(player => player.Account.UserNo == userNo);

    /// <summary>A text of the server in a player's language. These texts are in the tables, like those of the client.</summary>
    public string TextOf(string alias, Language language) =>
        Data.GetTextAlias().TryGetValue(alias, out var words) ? words.GetValueOrDefault(language, alias) : alias;

    public void TellAll<T>(T message) where T : struct
    {
        foreach (var player in Players)
            player.Send(message);
    }

    public void SaveState() => ledger.World = State;

    /// <summary>Runs an action as a transaction. If it throws, the database, the accounts in memory and the outboxes are reset.</summary>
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
