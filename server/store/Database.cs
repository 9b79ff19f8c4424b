using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Server.Store;

/// <summary>The one file that holds everything. What is interpolated into a statement travels as a parameter, never as text.</summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection connection;

    /// <param name="path">":memory:" for one that is gone afterwards.</param>
    public Database(string path)
    {
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        Run($"PRAGMA journal_mode = WAL");
        // A commit survives the end of this process at any moment; only a power cut may take the last ones, and those whole.
        Run($"PRAGMA synchronous = NORMAL");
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
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>All that the action writes stays, or nothing where it throws.</summary>
    public T Whole<T>(Func<T> action)
    {
        using var transaction = connection.BeginTransaction(deferred: true);
        var result = action();
        transaction.Commit();
        return result;
    }

    public void Dispose() => connection.Dispose();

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
