using Ostrel;

namespace Server.Store;

/// <summary>Stores the players' mails until their attachments are taken.</summary>
sealed class Mails
{
    /// <summary>The most mails in a mailbox. More would not fit into the login message.</summary>
    public const int MostInABox = 500;

    readonly Database database;

    public Mails(Database database)
    {
        this.database = database;
        database.Table("mail",
            "instance_id INTEGER PRIMARY KEY AUTOINCREMENT, user_no INTEGER NOT NULL, expired INTEGER NOT NULL, row BLOB NOT NULL");
        database.Run($"CREATE INDEX IF NOT EXISTS mail_box ON mail (user_no)");
        database.Table("posted",
            "user_no INTEGER NOT NULL, number INTEGER NOT NULL, expired INTEGER NOT NULL, PRIMARY KEY (user_no, number)", "WITHOUT ROWID");
    }

    /// <summary>Records the number that the sender has given to a mail. Returns false if it is known already; 0 is no number.</summary>
    public bool IsNew(long userNo, MailProperty mail) => mail.InstanceId == 0 || database.Read(
        $"INSERT OR IGNORE INTO posted (user_no, number, expired) VALUES ({userNo}, {mail.InstanceId}, {mail.ExpiredTime.Ticks}) RETURNING number",
        static row => row.GetInt64(0)).Count > 0;

    /// <summary>Stores a mail and sets its id.</summary>
    public MailProperty Put(long userNo, MailProperty mail)
    {
        mail.UserNo = userNo;
        mail.InstanceId = database.Read(
            $"""
            INSERT INTO mail (user_no, expired, row)
            VALUES ({userNo}, {mail.ExpiredTime.Ticks}, {MessageCodec.Serialize(mail)}) RETURNING instance_id
            """,
            static row => row.GetInt64(0))[0];
        return mail;
    }

    public List<MailProperty> Of(long userNo, DateTime now) =>
        database.Read($"SELECT instance_id, row FROM mail WHERE user_no = {userNo} AND expired > {now.Ticks} ORDER BY instance_id", static row =>
        {
            var mail = MessageCodec.Deserialize<MailProperty>(new MemoryStream((byte[])row["row"]));
            mail.InstanceId = row.GetInt64(0);
            return mail;
        });

    /// <summary>The number of mails in a mailbox, including expired ones that are not deleted yet.</summary>
    public int CountOf(long userNo) => database.Read($"SELECT count(*) FROM mail WHERE user_no = {userNo}", static row => row.GetInt32(0))[0];

    public void Remove(long userNo, long instanceId) =>
        database.Run($"DELETE FROM mail WHERE user_no = {userNo} AND instance_id = {instanceId}");

    public void RemoveExpired(DateTime now)
    {
        database.Run($"DELETE FROM mail WHERE expired <= {now.Ticks}");
        database.Run($"DELETE FROM posted WHERE expired <= {now.Ticks}");
    }

    public void RemoveAll(long userNo) => database.Run($"DELETE FROM mail WHERE user_no = {userNo}");
}
