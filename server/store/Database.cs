using System.Globalization;
using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace Server.Store;

/// <summary>The SQLite file with all data of the server. Values interpolated into a statement are passed as parameters, never as SQL.</summary>
sealed class Database : IDisposable
{
    const int Damaged = 11, Foreign = 26;

    readonly SqliteConnection connection;

    /// <param name="path">":memory:" for a temporary database.</param>
    public Database(string path)
    {
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        try
        {
            Run($"PRAGMA journal_mode = WAL");
            // A commit survives a crash of this process. A power cut may lose the latest commits, but only as a whole.
            Run($"PRAGMA synchronous = NORMAL");
        }
        catch (SqliteException)
        {
            // A damaged file can only be renamed once it is closed.
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Opens the database and saves a copy beside it. If the file is damaged or missing, the copy of the last start is used.</summary>
    public static Database Keep(string path)
    {
        var copy = path + ".copy";
        if (File.Exists(path))
            MakePrivate(path);
        var database = Sound(path);
        if (database == null && File.Exists(copy))
        {
            File.Copy(copy, path);
            database = Sound(path);
        }

        database ??= new(MakePrivate(path));
        database.CopyTo(copy);
        return database;
    }

    /// <summary>Creates a table, or adds missing columns to one of an earlier version. New columns need a default value for existing rows.</summary>
    public void Table(string name, string columns, string options = "")
    {
        Define($"CREATE TABLE IF NOT EXISTS {name} ({columns}) {options}");
        Define($"CREATE TEMP TABLE wanted ({columns})");
        var missing = Read(
            $"""
            SELECT name || ' ' || type || iif("notnull", ' NOT NULL', '') || ' DEFAULT ' || coalesce(dflt_value, 'NULL')
            FROM pragma_table_info('wanted') WHERE name NOT IN (SELECT name FROM pragma_table_info({name}))
            """, static row => row.GetString(0));
        foreach (var column in missing)
            Define($"ALTER TABLE {name} ADD COLUMN {column}");
        Define("DROP TABLE wanted");
    }

    public int Run(FormattableString sql)
    {
        using var command = Command(sql);
        return command.ExecuteNonQuery();
    }

    public List<T> Read<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var command = Command(sql);
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            try
            {
                rows.Add(read(reader));
            }
            catch (InvalidDataException e)
            {
                // Skip the damaged row and read the others.
                Console.Error.WriteLine($"error: a damaged row was skipped: {e.Message}");
            }
        }

        return rows;
    }

    /// <summary>Runs an action in a transaction, which is rolled back if the action throws.</summary>
    public T Whole<T>(Func<T> action)
    {
        using var transaction = connection.BeginTransaction(deferred: true);
        var result = action();
        transaction.Commit();
        return result;
    }

    public void Dispose() => connection.Dispose();

    /// <summary>Returns null if there is no file, or if it is damaged; a damaged file is renamed.</summary>
    static Database? Sound(string path)
    {
        Database? database = null;
        try
        {
            if (new FileInfo(path) is { Exists: true, Length: > 0 })
                database = new(path);
            if (database?.Read($"PRAGMA quick_check(1)", static row => row.GetString(0)) is ["ok"])
                return database;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Damaged or Foreign)
        {
        }

        database?.Dispose();
        foreach (var part in new[] { "", "-wal", "-shm" })
        {
            if (!File.Exists(path + part))
                continue;

            Console.Error.WriteLine($"error: {path}{part} is damaged and was renamed");
            File.Move(path + part, $"{path}.broken{part}", overwrite: true);
        }

        return null;
    }

    /// <summary>
    /// Lets only the owner of this process read the file, which is created if it is missing. SQLite gives its journals the same rights.
    /// </summary>
    static string MakePrivate(string path)
    {
        if (OperatingSystem.IsWindows())
            return path;

        if (!File.Exists(path))
            File.Create(path).Dispose();
        try
        {
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        catch (UnauthorizedAccessException)
        {
            // On some drives, such as those shared with Windows, all files belong to root, but everyone can write them.
        }

        return path;
    }

    void CopyTo(string path)
    {
        var fresh = path + ".new";
        File.Delete(fresh);
        Run($"VACUUM INTO {MakePrivate(fresh)}");
        File.Move(fresh, path, overwrite: true);
    }

    void Define(string sql) => Run(FormattableStringFactory.Create(sql));

    SqliteCommand Command(FormattableString sql)
    {
        var command = connection.CreateCommand();
        var names = new object[sql.ArgumentCount];
        for (var i = 0; i < names.Length; i++)
        {
            names[i] = $"@p{i}";
            command.Parameters.AddWithValue($"@p{i}", sql.GetArgument(i) ?? DBNull.Value);
        }

        command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, names);
        return command;
    }
}
