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
/// Every account: its whole state in one piece, and beside it what all are ranked by. The id that logs in is a secret that only the
/// player has; here stands its hash.
/// </summary>
sealed class Accounts
{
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
    }

    /// <summary>Keeps a new account, last in the duel's order. Its id is told only here.</summary>
    /// <param name="oldId">The player's own from before, which goes on where it is free.</param>
    public (Account Account, string Id) Create(PropertyStorage state, bool isBot = false, string? oldId = null)
    {
        var id = oldId is { Length: IdLength } && oldId.All(char.IsAsciiHexDigitLower) && FindById(oldId) == null
            ? oldId : RandomNumberGenerator.GetHexString(IdLength, lowercase: true);
        // One that can't be read any more makes room for its player, who comes back to the letters and the guild of before.
        var before = database.Read($"DELETE FROM account WHERE id_hash = {Hash(id)} RETURNING user_no", static row => (long?)row.GetInt64(0)).FirstOrDefault();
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

    /// <param name="besides">The id of an account that does not count.</param>
    public long? FindByName(string name, string? besides = null) => database.Read(
        $"SELECT user_no FROM account WHERE name = {name} COLLATE NOCASE AND name <> {GameLogic.Unnamed} AND id_hash <> {Hash(besides ?? "")}",
        static row => (long?)row.GetInt64(0)).FirstOrDefault();

    /// <summary>While an account is held, everyone who looks for it gets the same one.</summary>
    public void Hold(Account account) => held[account.UserNo] = account;

    public void Release(Account account) => held.Remove(account.UserNo);

    /// <summary>Every account held is as it was last stored.</summary>
    public void Restore()
    {
        foreach (var account in held.Values)
            account.State = Stored(account.UserNo)?.State ?? account.State;
    }

    /// <summary>Gives the bytes that its state takes.</summary>
    public int Save(Account account)
    {
        var (user, state) = (account.User, account.State);
        // It comes from the client, and everybody reads it in the rankings.
        var pet = state.GetEquippedPetId() is > 0 and <= short.MaxValue and var id ? id : 0;
        var packed = MessageCodec.Pack(state);
        database.Run($"""
            UPDATE account SET name = {user.UserName}, stage = {user.MaxStageNo}, power = {user.BattlePower},
                raid = {state.RaidRankingProp.MaxDamage}, pet = {pet}, state = {packed}
            WHERE user_no = {account.UserNo}
            """);
        return packed.Length;
    }

    public void Delete(Account account) => database.Run($"DELETE FROM account WHERE user_no = {account.UserNo}");

    public List<long> Bots => database.Read($"SELECT user_no FROM account WHERE bot ORDER BY stage DESC", static row => row.GetInt64(0));
    public List<long> Players => database.Read($"SELECT user_no FROM account WHERE NOT bot", static row => row.GetInt64(0));
    public bool HasBots => database.Read($"SELECT 1 FROM account WHERE bot LIMIT 1", static _ => true).Count > 0;

    /// <summary>
    /// Everyone from one rank to another, both included. Whoever has nothing to show is not ranked, and bots stand behind their equals: the
    /// one at the ladder's end was there first.
    /// </summary>
    public List<RankedUser> Ranked(Ranking by, int first, int last) => Ranked(by, $"rank BETWEEN {first} AND {last}");

    /// <summary>0 for whoever is not ranked.</summary>
    public int RankOf(Ranking by, long userNo) => Ranked(by, $"user_no = {userNo}").FirstOrDefault()?.Rank ?? 0;

    public void SwapDuelRanks(long one, long other) => database.Run($"""
        UPDATE account SET duel = (SELECT sum(duel) FROM account WHERE user_no IN ({one}, {other})) - duel
        WHERE user_no IN ({one}, {other})
        """);

    List<RankedUser> Ranked(Ranking by, FormattableString wanted)
    {
        // The condition's own parameters come first, the ranking follows them.
        var sql = $$"""
            SELECT rank, user_no, name, stage, power, pet, raid FROM (
                SELECT *, row_number() OVER (ORDER BY score DESC, bot, user_no) AS rank FROM (
                    SELECT user_no, name, stage, power, pet, raid, bot,
                        CASE {{{wanted.ArgumentCount}}} WHEN 0 THEN stage WHEN 1 THEN power WHEN 2 THEN raid ELSE -duel END AS score
                    FROM account)
                WHERE score <> 0)
            WHERE {{wanted.Format}} ORDER BY rank
            """;
        return database.Read(FormattableStringFactory.Create(sql, [.. wanted.GetArguments(), (int)by]), static row => new RankedUser(
            row.GetInt32(0), row.GetInt64(1), row.GetString(2), row.GetInt32(3), row.GetDouble(4), row.GetInt16(5), row.GetDouble(6)));
    }

    Account? Stored(long userNo) => database.Read($"SELECT user_no, state FROM account WHERE user_no = {userNo}", Read).FirstOrDefault();

    static Account Read(SqliteDataReader row)
    {
        var state = (byte[])row["state"];
        return new(row.GetInt64(0), MessageCodec.Unpack<PropertyStorage>(state, 0, state.Length).Complete());
    }

    static byte[] Hash(string id) => SHA256.HashData(Encoding.UTF8.GetBytes(id));
}
