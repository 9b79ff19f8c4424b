namespace Server.Store;

/// <summary>Who has complained of whom in the chat.</summary>
sealed class Complaints
{
    readonly Database database;

    public Complaints(Database database)
    {
        this.database = database;
        database.Table("complaint", "user_no INTEGER NOT NULL, by_user INTEGER NOT NULL, made INTEGER NOT NULL, PRIMARY KEY (user_no, by_user)");
    }

    /// <summary>False where the same player has complained of him before.</summary>
    public bool Add(long userNo, long by, DateTime now) => database.Run($"INSERT OR IGNORE INTO complaint (user_no, by_user, made) VALUES ({userNo}, {by}, {now.Ticks})") > 0;

    public int CountOf(long userNo) => database.Read($"SELECT count(*) FROM complaint WHERE user_no = {userNo}", static row => row.GetInt32(0))[0];
    public int CountBy(long userNo) => database.Read($"SELECT count(*) FROM complaint WHERE by_user = {userNo}", static row => row.GetInt32(0))[0];

    public void RemoveOf(long userNo) => database.Run($"DELETE FROM complaint WHERE user_no = {userNo}");
    public void RemoveOld(DateTime before) => database.Run($"DELETE FROM complaint WHERE made < {before.Ticks}");
    public void Forget(long userNo) => database.Run($"DELETE FROM complaint WHERE {userNo} IN (user_no, by_user)");
}
