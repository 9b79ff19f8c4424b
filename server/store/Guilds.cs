using System.Runtime.CompilerServices;
using GameStruct;
using Microsoft.Data.Sqlite;
using Ostrel;

namespace Server.Store;

/// <summary>A player applies to a guild, or a guild invites a player.</summary>
enum GuildLetter { Application, Invitation }

sealed record GuildMember(GuildMemberProperty Row, string Name, int Stage);

sealed record GuildRank(int Rank, GuildProperty Guild, double Sum);

/// <summary>Stores the guilds, their members, applications, invitations and buffs, and the scores in the tower.</summary>
sealed class Guilds
{
    /// <summary>
    /// Selects the raid records of this day with the guilds that they count for. In this order, SQLite reads only the index of the raid ranking,
    /// not all accounts.
    /// </summary>
    public const string RaidPoints =
        $"SELECT guild_no, raid AS points FROM account CROSS JOIN guild_member USING (user_no) WHERE {Accounts.HasRaided}";

    readonly Database database;

    public Guilds(Database database)
    {
        this.database = database;
        database.Table("guild", """
            guild_no INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL UNIQUE COLLATE NOCASE,
            open_type INTEGER NOT NULL DEFAULT 0, leader INTEGER NOT NULL DEFAULT 0, row BLOB NOT NULL DEFAULT x''
            """);
        database.Table("guild_member", "user_no INTEGER PRIMARY KEY, guild_no INTEGER NOT NULL, row BLOB NOT NULL");
        database.Run($"CREATE INDEX IF NOT EXISTS guild_members ON guild_member (guild_no)");
        database.Table("guild_letter", """
            kind INTEGER NOT NULL, guild_no INTEGER NOT NULL, user_no INTEGER NOT NULL, sent INTEGER NOT NULL, PRIMARY KEY (kind, guild_no, user_no)
            """);
        database.Table("guild_buff",
            "guild_no INTEGER NOT NULL, data_id INTEGER NOT NULL, expired INTEGER NOT NULL, PRIMARY KEY (guild_no, data_id)");
        database.Table("tower", "user_no INTEGER NOT NULL, region INTEGER NOT NULL, score INTEGER NOT NULL, PRIMARY KEY (user_no, region)");
    }

    public bool Exist => database.Read($"SELECT 1 FROM guild LIMIT 1", static _ => true).Count > 0;

    /// <summary>Stores a new guild and sets its number.</summary>
    public void Create(GuildProperty guild)
    {
        guild.GuildNo = database.Read(
            $"INSERT INTO guild (name) VALUES ({guild.GuildName}) RETURNING guild_no", static row => row.GetInt64(0))[0];
        Save(guild);
    }

    public void Save(GuildProperty guild) => database.Run($"""
        UPDATE guild SET open_type = {guild.OpenType}, leader = {guild.LeaderUserNo}, row = {MessageCodec.Serialize(guild)}
        WHERE guild_no = {guild.GuildNo}
        """);

    public GuildProperty? Find(long guildNo) =>
        database.Read($"SELECT row FROM guild WHERE guild_no = {guildNo}", Row<GuildProperty>).FirstOrDefault();

    public GuildProperty? FindByName(string name) =>
        database.Read($"SELECT row FROM guild WHERE name = {name}", Row<GuildProperty>).FirstOrDefault();

    /// <summary>Whether a guild has this name, even if its row is damaged and can't be read.</summary>
    public bool IsTaken(string name) => database.Read($"SELECT 1 FROM guild WHERE name = {name}", static _ => true).Count > 0;

    /// <summary>The public guilds after a given number, in the order in which they were founded.</summary>
    public List<GuildProperty> Public(long after, int most) => database.Read(
        $"""
        SELECT row FROM guild WHERE guild_no > {after} AND open_type = {(int)GuildOpenType.OPEN_PUBLIC} ORDER BY guild_no LIMIT {most}
        """, Row<GuildProperty>);

    public void Remove(long guildNo)
    {
        database.Run($"DELETE FROM guild WHERE guild_no = {guildNo}");
        database.Run($"DELETE FROM guild_letter WHERE guild_no = {guildNo}");
        database.Run($"DELETE FROM guild_buff WHERE guild_no = {guildNo}");
    }

    /// <summary>The player's member row, which is kept after leaving a guild. Null if the player has never been in one.</summary>
    public GuildMemberProperty? MemberRow(long userNo) =>
        database.Read($"SELECT row FROM guild_member WHERE user_no = {userNo}", Row<GuildMemberProperty>).FirstOrDefault();

    /// <summary>Returns 0 for a player without a guild.</summary>
    public long GuildOf(long userNo) =>
        database.Read($"SELECT guild_no FROM guild_member WHERE user_no = {userNo}", static row => row.GetInt64(0)).FirstOrDefault();

    public void Save(GuildMemberProperty member) => database.Run(
        $"INSERT OR REPLACE INTO guild_member (user_no, guild_no, row) VALUES ({member.UserNo}, {member.GuildNo}, {MessageCodec.Serialize(member)})");

    /// <summary>The members of a guild, the leader first.</summary>
    public List<GuildMember> MembersOf(long guildNo)
    {
        var members = database.Read(
            $"SELECT row, name, stage FROM guild_member JOIN account USING (user_no) WHERE guild_no = {guildNo}",
            static row => new GuildMember(Row<GuildMemberProperty>(row), row.GetString(1), row.GetInt32(2)));
        return [.. members.OrderBy(static member => member.Row.Grade).ThenBy(static member => member.Row.RegistrationDate)];
    }

    public HashSet<long> UsersOf(long guildNo) =>
        [.. database.Read($"SELECT user_no FROM guild_member WHERE guild_no = {guildNo}", static row => row.GetInt64(0))];

    public void Send(GuildLetter kind, long guildNo, long userNo, DateTime now) =>
        database.Run($"INSERT OR REPLACE INTO guild_letter (kind, guild_no, user_no, sent) VALUES ({(int)kind}, {guildNo}, {userNo}, {now.Ticks})");

    /// <summary>Returns false if there is no such application or invitation.</summary>
    public bool Withdraw(GuildLetter kind, long guildNo, long userNo) =>
        database.Run($"DELETE FROM guild_letter WHERE kind = {(int)kind} AND guild_no = {guildNo} AND user_no = {userNo}") > 0;

    public List<(long UserNo, DateTime Sent)> LettersOf(GuildLetter kind, long guildNo) => database.Read(
        $"SELECT user_no, sent FROM guild_letter WHERE kind = {(int)kind} AND guild_no = {guildNo} ORDER BY sent", Letter);

    public List<(long GuildNo, DateTime Sent)> LettersWith(GuildLetter kind, long userNo) => database.Read(
        $"SELECT guild_no, sent FROM guild_letter WHERE kind = {(int)kind} AND user_no = {userNo} ORDER BY sent", Letter);

    static (long Number, DateTime Sent) Letter(SqliteDataReader row) => (row.GetInt64(0), new(row.GetInt64(1)));

    /// <summary>Applications to guilds whose leader is a bot, sent at the given time or earlier.</summary>
    public List<(long GuildNo, long UserNo)> WaitingForBots(DateTime since) => database.Read(
        $"""
        SELECT guild_no, letter.user_no FROM guild_letter AS letter JOIN guild USING (guild_no) JOIN account ON account.user_no = leader
        WHERE kind = {(int)GuildLetter.Application} AND sent <= {since.Ticks} AND bot
        """, static row => (row.GetInt64(0), row.GetInt64(1)));

    public List<GuildBuffProperty> BuffsOf(long guildNo, DateTime now) => database.Read(
        $"SELECT data_id, expired FROM guild_buff WHERE guild_no = {guildNo} AND expired > {now.Ticks} ORDER BY data_id",
        row => new GuildBuffProperty { GuildNo = guildNo, DataId = row.GetInt16(0), BuffExpiredTime = new(row.GetInt64(1)) });

    public void Save(GuildBuffProperty buff) => database.Run($"""
        INSERT OR REPLACE INTO guild_buff (guild_no, data_id, expired) VALUES ({buff.GuildNo}, {buff.DataId}, {buff.BuffExpiredTime.Ticks})
        """);

    /// <summary>Stores a player's score on a floor of the tower if it is higher than before.</summary>
    public void SaveTower(long userNo, int region, long score) => database.Run($"""
        INSERT INTO tower (user_no, region, score) VALUES ({userNo}, {region}, {score})
        ON CONFLICT DO UPDATE SET score = max(score, excluded.score)
        """);

    /// <summary>The guilds by the sum of their members' scores on a floor.</summary>
    public List<GuildRank> RankedInTower(int region) => Ranked(
        $"SELECT guild_no, score AS points FROM guild_member JOIN tower USING (user_no) WHERE region = {region}");

    /// <summary>The guilds by the sum of their members' highest raid damage since the last daily settlement.</summary>
    public List<GuildRank> RankedInRaid() => Ranked(FormattableStringFactory.Create(RaidPoints));

    public void Forget(long userNo)
    {
        database.Run($"DELETE FROM guild_member WHERE user_no = {userNo}");
        database.Run($"DELETE FROM guild_letter WHERE user_no = {userNo}");
        database.Run($"DELETE FROM tower WHERE user_no = {userNo}");
    }

    List<GuildRank> Ranked(FormattableString points)
    {
        var sql = $"""
            SELECT row, sum(points) AS total FROM ({points.Format}) JOIN guild USING (guild_no)
            GROUP BY guild_no HAVING total > 0 ORDER BY total DESC, guild_no
            """;
        var guilds = database.Read(
            FormattableStringFactory.Create(sql, points.GetArguments()),
            static row => (Guild: Row<GuildProperty>(row), Sum: row.GetDouble(1)));
        return [.. guilds.Select(static (entry, i) => new GuildRank(i + 1, entry.Guild, entry.Sum))];
    }

    static T Row<T>(SqliteDataReader row) => MessageCodec.Deserialize<T>(new MemoryStream((byte[])row["row"]));
}
