using GameStruct;
using Ostrel;

namespace Server.Store;

/// <summary>The latest chat lines of every room, for players who log in later.</summary>
sealed class Talk
{
    /// <summary>The number of lines kept for a room, which is what the client shows.</summary>
    const int Kept = 15;

    readonly Database database;

    public Talk(Database database)
    {
        this.database = database;
        database.Table("talk",
            "line_no INTEGER PRIMARY KEY, room INTEGER NOT NULL, guild_no INTEGER NOT NULL, user_no INTEGER NOT NULL, row BLOB NOT NULL");
        database.Run($"CREATE INDEX IF NOT EXISTS talk_room ON talk (room, guild_no)");
    }

    /// <summary>The number of the newest line; 0 if there is none.</summary>
    public long Last => database.Read($"SELECT coalesce(max(line_no), 0) FROM talk", static row => row.GetInt64(0))[0];

    /// <param name="guildNo">0 for a room that is open to all players.</param>
    public void Keep(Chat line, long guildNo)
    {
        var room = (int)line.Type;
        database.Run($"""
            INSERT INTO talk (line_no, room, guild_no, user_no, row)
            VALUES ({line.Index}, {room}, {guildNo}, {line.UserNo}, {MessageCodec.Serialize(line)})
            """);
        database.Run($"""
            DELETE FROM talk WHERE room = {room} AND guild_no = {guildNo} AND line_no NOT IN (
                SELECT line_no FROM talk WHERE room = {room} AND guild_no = {guildNo} ORDER BY line_no DESC LIMIT {Kept})
            """);
    }

    /// <summary>The stored lines of a room, the newest last.</summary>
    public List<Chat> Of(ChatType room, long guildNo = 0) => database.Read(
        $"SELECT row FROM talk WHERE room = {(int)room} AND guild_no = {guildNo} ORDER BY line_no",
        static row => MessageCodec.Deserialize<Chat>(new MemoryStream((byte[])row["row"])));

    public void Forget(long userNo) => database.Run($"DELETE FROM talk WHERE user_no = {userNo}");
    public void Close(long guildNo) => database.Run($"DELETE FROM talk WHERE guild_no = {guildNo}");
}
