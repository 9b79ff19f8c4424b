using Ostrel;
using Server.Rules;

namespace Server.Store;

/// <summary>The latest answers to each player. If an answer was lost, the client repeats its request and gets the same answer again.</summary>
sealed class Answers
{
    /// <summary>The number of answers kept for a player. A client never has more than a few open requests.</summary>
    const int Kept = 20;

    readonly Database database;

    public Answers(Database database)
    {
        this.database = database;
        database.Table("answer", "user_no INTEGER NOT NULL, request INTEGER NOT NULL, number INTEGER NOT NULL, body BLOB NOT NULL");
        database.Run($"CREATE INDEX IF NOT EXISTS answers ON answer (user_no)");
    }

    /// <summary>Returns null if the request has not been carried out.</summary>
    public Message? Find(long userNo, PROTOCOL request, int number) => database.Read(
        $"SELECT body FROM answer WHERE user_no = {userNo} AND request = {(int)request} AND number = {number}",
        row => (Message?)new Message(request + 1, MessageBodies.Unpack(request + 1, (byte[])row["body"]))).FirstOrDefault();

    public void Keep(long userNo, PROTOCOL request, int number, object? answer)
    {
        var body = MessageBodies.Pack(request + 1, answer);
        database.Run($"INSERT INTO answer (user_no, request, number, body) VALUES ({userNo}, {(int)request}, {number}, {body})");
        database.Run($"""
            DELETE FROM answer WHERE user_no = {userNo}
            AND rowid NOT IN (SELECT rowid FROM answer WHERE user_no = {userNo} ORDER BY rowid DESC LIMIT {Kept})
            """);
    }

    public void Forget(long userNo) => database.Run($"DELETE FROM answer WHERE user_no = {userNo}");
}
