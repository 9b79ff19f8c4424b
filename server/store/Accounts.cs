using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using GameStruct;
using Microsoft.Data.Sqlite;
using Ostrel;

namespace Server.Store;

enum Ranking { Stage, BattlePower, RaidDamage, Duel }

sealed record RankedUser(int Rank, long UserNo, string Name, int Stage, double BattlePower, short PetId, double RaidDamage);

/// <summary>
/// Stores all accounts: the whole state as one blob, and the values for the rankings as columns. A player logs in with a secret id, of which
/// only the hash is stored.
/// </summary>
sealed class Accounts
{
    /// <summary>Selects the accounts with a raid record of this day: that of a player who has not returned since the end of a day is older.</summary>
    public const string HasRaided = "raid <> 0 AND user_no NOT IN (SELECT user_no FROM day_end)";

    const int IdLength = 32;

    readonly Database database;
    readonly Dictionary<long, Account> held = [];

    public Accounts(Database database)
    {
        this.database = database;
        database.Table("account", """
            user_no INTEGER PRIMARY KEY AUTOINCREMENT,
            id_hash BLOB NOT NULL UNIQUE,
            name TEXT NOT NULL,
            bot INTEGER NOT NULL,
            duel INTEGER NOT NULL,
            stage INTEGER NOT NULL DEFAULT 0,
            power REAL NOT NULL DEFAULT 0,
            raid REAL NOT NULL DEFAULT 0,
            pet INTEGER NOT NULL DEFAULT 0,
            state BLOB NOT NULL DEFAULT x''
            """);
        database.Run($"CREATE UNIQUE INDEX IF NOT EXISTS account_name ON account (name COLLATE NOCASE) WHERE name <> 'knight'");
        // Without these indexes, every request for a ranking would read and sort all accounts.
        foreach (var by in Enum.GetValues<Ranking>())
            database.Run(FormattableStringFactory.Create($"CREATE INDEX IF NOT EXISTS account_by_{by} ON account ({Order(by)}, bot)"));
        database.Table("day_end", "user_no INTEGER PRIMARY KEY, duel INTEGER NOT NULL, raid INTEGER NOT NULL, guild INTEGER NOT NULL");
    }

    /// <summary>Stores a new account, last in the duel ranking. Only this method returns its secret id.</summary>
    /// <param name="oldId">The id of an earlier account that the client remembers. It is used again unless an account has it.</param>
    public (Account Account, string Id) Create(PropertyStorage state, bool isBot = false, string? oldId = null)
    {
        var id = oldId is { Length: IdLength } && oldId.All(char.IsAsciiHexDigitLower) && FindById(oldId) == null
            ? oldId : RandomNumberGenerator.GetHexString(IdLength, lowercase: true);
        // A damaged account with this id is deleted. The new account takes over its number, and with it the mails and the guild.
        var before = database.Read(
            $"DELETE FROM account WHERE id_hash = {Hash(id)} RETURNING user_no", static row => (long?)row.GetInt64(0)).FirstOrDefault();
        state.UserProp.UserNo = database.Read(
            $"""
            INSERT INTO account (user_no, id_hash, name, bot, duel)
            VALUES ({before}, {Hash(id)}, {state.UserProp.UserName}, {isBot}, (SELECT coalesce(max(duel), 0) + 1 FROM account)) RETURNING user_no
            """,
            static row => row.GetInt64(0))[0];
        var account = new Account(state.UserProp.UserNo, state);
        Save(account);
        return (account, id);
    }

    public Account? Find(long userNo) => held.GetValueOrDefault(userNo) ?? Stored(userNo);

    public Account? FindById(string id) => database.Read(
        $"SELECT user_no FROM account WHERE id_hash = {Hash(id)}", static row => row.GetInt64(0)) is [var userNo] ? Find(userNo) : null;

    /// <param name="besides">The secret id of an account to ignore.</param>
    public long? FindByName(string name, string? besides = null) => database.Read(
        $"SELECT user_no FROM account WHERE name = {name} COLLATE NOCASE AND name <> {GameLogic.Unnamed} AND id_hash <> {Hash(besides ?? "")}",
        static row => (long?)row.GetInt64(0)).FirstOrDefault();

    /// <summary>Keeps an account in memory. Until it is released, every search returns the same object.</summary>
    public void Hold(Account account) => held[account.UserNo] = account;

    public void Release(Account account) => held.Remove(account.UserNo);

    /// <summary>Resets all accounts in memory to their stored state.</summary>
    public void Restore()
    {
        foreach (var account in held.Values)
            account.State = Stored(account.UserNo)?.State ?? account.State;
    }

    /// <summary>Stores an account and returns the size of its state in bytes.</summary>
    public int Save(Account account)
    {
        var (user, state) = (account.User, account.State);
        // The id comes from the client and has to fit into the short of the rankings.
        var pet = state.GetEquippedPetId() is > 0 and <= short.MaxValue and var id ? id : 0;
        var packed = MessageCodec.Pack(state);
        database.Run($"""
            UPDATE account SET name = {user.UserName}, stage = {user.MaxStageNo}, power = {user.BattlePower},
                raid = {state.RaidRankingProp.MaxDamage}, pet = {pet}, state = {packed}
            WHERE user_no = {account.UserNo}
            """);
        return packed.Length;
    }

    public void Delete(Account account)
    {
        database.Run($"DELETE FROM account WHERE user_no = {account.UserNo}");
        database.Run($"DELETE FROM day_end WHERE user_no = {account.UserNo}");
    }

    public List<long> Bots => database.Read($"SELECT user_no FROM account WHERE bot ORDER BY stage DESC", static row => row.GetInt64(0));
    public bool HasBots => database.Read($"SELECT 1 FROM account WHERE bot LIMIT 1", static _ => true).Count > 0;

    /// <summary>The accounts between two ranks, both included. Scores of 0 are not ranked. Bots come after players with the same score.</summary>
    public List<RankedUser> Ranked(Ranking by, int first, int last)
    {
        var rank = Math.Max(first, 1);
        var sql = $$"""
            SELECT user_no, name, stage, power, pet, raid FROM account
            WHERE {{Condition(by)}} ORDER BY {{Order(by)}}, bot, user_no LIMIT {0} OFFSET {1}
            """;
        return database.Read(FormattableStringFactory.Create(sql, Math.Max(last - rank + 1, 0), rank - 1), row => new RankedUser(
            rank++, row.GetInt64(0), row.GetString(1), row.GetInt32(2), row.GetDouble(3), row.GetInt16(4), row.GetDouble(5)));
    }

    /// <summary>Returns 0 for an account that is not ranked.</summary>
    public int RankOf(Ranking by, long userNo)
    {
        var sql = FormattableStringFactory.Create($"SELECT rank FROM ({Ranks(by)}) WHERE user_no = {{0}}", userNo);
        return database.Read(sql, static row => row.GetInt32(0)).FirstOrDefault();
    }

    /// <summary>
    /// Stores the ranks of all players at the end of a day until <see cref="TakeDayEnd"/>. Does not change the accounts themselves: reading and
    /// writing thousands of them would make all players wait.
    /// </summary>
    public void EndDay() => database.Run(FormattableStringFactory.Create($"""
        INSERT OR REPLACE INTO day_end (user_no, duel, raid, guild)
        SELECT user_no, duels.rank, coalesce(raids.rank, 0), coalesce(guilds.rank, 0)
        FROM ({Ranks(Ranking.Duel)}) AS duels LEFT JOIN ({Ranks(Ranking.RaidDamage)}) AS raids USING (user_no)
            LEFT JOIN guild_member USING (user_no) LEFT JOIN (
                SELECT guild_no, row_number() OVER (ORDER BY sum(points) DESC, guild_no) AS rank
                FROM ({Guilds.RaidPoints}) JOIN guild USING (guild_no) GROUP BY guild_no
            ) AS guilds USING (guild_no)
        WHERE NOT duels.bot
        """));

    /// <summary>Returns a player's ranks at the end of the last day, and removes them.</summary>
    public (int Duel, int Raid, int Guild)? TakeDayEnd(long userNo) => database.Read(
        $"DELETE FROM day_end WHERE user_no = {userNo} RETURNING duel, raid, guild",
        static row => ((int, int, int)?)(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2))).FirstOrDefault();

    public void SwapDuelRanks(long one, long other) => database.Run($"""
        UPDATE account SET duel = (SELECT sum(duel) FROM account WHERE user_no IN ({one}, {other})) - duel
        WHERE user_no IN ({one}, {other})
        """);

    static string Ranks(Ranking by) =>
        $"SELECT user_no, bot, row_number() OVER (ORDER BY {Order(by)}, bot, user_no) AS rank FROM account WHERE {Condition(by)}";

    static string Order(Ranking by) => by == Ranking.Duel ? "duel" : $"{Column(by)} DESC";

    static string Condition(Ranking by) => by == Ranking.RaidDamage ? HasRaided : $"{Column(by)} <> 0";

    static string Column(Ranking by) => by switch
    {
        Ranking.Stage => "stage",
        Ranking.BattlePower => "power",
        Ranking.RaidDamage => "raid",
        _ => "duel",
    };

    Account? Stored(long userNo) => database.Read($"SELECT user_no, state FROM account WHERE user_no = {userNo}", Read).FirstOrDefault();

    static Account Read(SqliteDataReader row)
    {
        var state = (byte[])row["state"];
        return new(row.GetInt64(0), MessageCodec.Unpack<PropertyStorage>(state, 0, state.Length).Complete());
    }

    static byte[] Hash(string id) => SHA256.HashData(Encoding.UTF8.GetBytes(id));
}
