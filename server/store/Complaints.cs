namespace Server.Store;

/// <summary>Players' complaints about chat messages of other players.</summary>
sealed class Complaints
{
    readonly Database database;

    public Complaints(Database database)
    {
        this.database = database;
        database.Table("complaint", """
            user_no INTEGER NOT NULL, by_user INTEGER NOT NULL, made INTEGER NOT NULL, closed INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (user_no, by_user)
            """);
    }

    /// <summary>Returns false if there already is a complaint by the same player.</summary>
    public bool Add(long userNo, long by, DateTime now) =>
        database.Run($"INSERT OR IGNORE INTO complaint (user_no, by_user, made) VALUES ({userNo}, {by}, {now.Ticks})") > 0;

    /// <summary>The complaints that have not led to a ban yet.</summary>
    public int CountOf(long userNo) =>
        database.Read($"SELECT count(*) FROM complaint WHERE user_no = {userNo} AND NOT closed", static row => row.GetInt32(0))[0];

    public int CountBy(long userNo) =>
        database.Read($"SELECT count(*) FROM complaint WHERE by_user = {userNo}", static row => row.GetInt32(0))[0];

    /// <summary>Marks the complaints about a player as dealt with. They stay stored, so that the same players can't complain again at once.</summary>
    public void Close(long userNo) => database.Run($"UPDATE complaint SET closed = 1 WHERE user_no = {userNo}");

    public void RemoveOld(DateTime before) => database.Run($"DELETE FROM complaint WHERE made < {before.Ticks}");
    public void Forget(long userNo) => database.Run($"DELETE FROM complaint WHERE {userNo} IN (user_no, by_user)");
}
