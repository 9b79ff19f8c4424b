using System.Text.Json;
using GameStruct;

namespace Server.Store;

/// <summary>The data of the server that belongs to no account.</summary>
sealed record WorldState
{
    public DateTime Created { get; set; }

    /// <summary>The date of the last daily settlement.</summary>
    public DateTime Day { get; set; }
    public DateTime PremiumBuffExpired { get; set; }
    public int Jackpot { get; set; }
    public int LastJackpot { get; set; }
    public int LastNumber { get; set; }
    public List<string> LastWinners { get; set; } = [];
}

/// <summary>Stores the state of the world, the lottery tickets of the day and the used coupons.</summary>
sealed class Ledger
{
    readonly Database database;

    public Ledger(Database database)
    {
        this.database = database;
        database.Table("world", "state TEXT NOT NULL");
        database.Table("ticket", $"user_no INTEGER PRIMARY KEY, number INTEGER NOT NULL, language INTEGER NOT NULL DEFAULT {(int)Language.ENGLISH}");
        database.Table("coupon", "user_no INTEGER NOT NULL, code TEXT NOT NULL, PRIMARY KEY (user_no, code)");
    }

    public WorldState? World
    {
        get => database.Read($"SELECT state FROM world", static row => JsonSerializer.Deserialize<WorldState>(row.GetString(0))).FirstOrDefault();
        set
        {
            var state = JsonSerializer.Serialize(value);
            if (database.Run($"UPDATE world SET state = {state}") == 0)
                database.Run($"INSERT INTO world (state) VALUES ({state})");
        }
    }

    /// <summary>Returns false if the player already has a ticket.</summary>
    /// <param name="language">The player's language, so that the draw need not read the winners' accounts.</param>
    public bool TakeTicket(long userNo, int number, Language language) =>
        database.Run($"INSERT OR IGNORE INTO ticket (user_no, number, language) VALUES ({userNo}, {number}, {(int)language})") > 0;

    public int TicketOf(long userNo) =>
        database.Read($"SELECT number FROM ticket WHERE user_no = {userNo}", static row => row.GetInt32(0)).FirstOrDefault();

    public List<(long UserNo, string Name, Language Language)> HoldersOf(int number) =>
        database.Read(
            $"SELECT user_no, name, language FROM ticket JOIN account USING (user_no) WHERE number = {number}",
            static row => (row.GetInt64(0), row.GetString(1), (Language)row.GetInt32(2)));

    public void ClearTickets() => database.Run($"DELETE FROM ticket");

    /// <summary>Returns false if the player has already used the coupon.</summary>
    public bool UseCoupon(long userNo, string code) => database.Run($"INSERT OR IGNORE INTO coupon (user_no, code) VALUES ({userNo}, {code})") > 0;

    public void Forget(long userNo)
    {
        database.Run($"DELETE FROM ticket WHERE user_no = {userNo}");
        database.Run($"DELETE FROM coupon WHERE user_no = {userNo}");
    }
}
