using Microsoft.Data.Sqlite;

namespace Tarvex.Server;

/// <summary>
/// The server's one file. Every write is a transaction of its own, so a kill at any moment leaves the state before or after it. Only
/// the main thread writes; what waits for the disk happens on a thread of its own.
/// </summary>
public sealed class Database : IDisposable
{
    private const string Schema = """
        CREATE TABLE IF NOT EXISTS accounts (
            id BLOB PRIMARY KEY, secret BLOB NOT NULL, login TEXT, tokenHash BLOB, nick TEXT NOT NULL, level INTEGER NOT NULL,
            createdMs INTEGER NOT NULL, hasPlayed INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS saves (kind INTEGER, id BLOB, state BLOB NOT NULL, PRIMARY KEY (kind, id)) WITHOUT ROWID;
        """;

    private static readonly TimeSpan FlushInterval = TimeSpan.FromSeconds(2);

    private readonly string _path;
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private readonly CancellationTokenSource _closing = new();
    private readonly Task _flushing;

    public Database(string folder)
    {
        // It holds the accounts' secrets.
        var owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        _path = Path.Combine(folder, "server.db");
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
        {
            Directory.CreateDirectory(folder, owner | UnixFileMode.UserExecute);
            var options = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = owner };
            new FileStream(_path, options).Dispose();
        }

        _connection = Open();
        Execute("PRAGMA journal_mode = WAL");
        Execute("PRAGMA wal_autocheckpoint = 0");
        Execute("PRAGMA synchronous = NORMAL");
        Execute(Schema);
        _flushing = Task.Run(Flush);
    }

    public int Execute(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        var rows = new List<T>();
        using var reader = Prepare(sql, values).ExecuteReader();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>All or nothing of what the action writes.</summary>
    public void Write(Action action)
    {
        Execute("BEGIN");
        try
        {
            action();
            Execute("COMMIT");
        }
        catch
        {
            Execute("ROLLBACK");
            throw;
        }
    }

    public void Dispose()
    {
        _closing.Cancel();
        _flushing.Wait();
        foreach (var command in _commands.Values)
            command.Dispose();
        _connection.Dispose();
    }

    private SqliteConnection Open()
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = _path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    private SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!_commands.TryGetValue(sql, out var command))
        {
            command = _connection.CreateCommand();
            command.CommandText = sql;
            _commands.Add(sql, command);
        }

        command.Parameters.Clear();
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    /// <summary>Moves what is written into the main file. That waits for the disk, which no tick should do.</summary>
    private async Task Flush()
    {
        using var connection = Open();
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA wal_checkpoint(PASSIVE)";
        while (!_closing.IsCancellationRequested)
        {
            await Task.Delay(FlushInterval, _closing.Token).ContinueWith(_ => { });
            command.ExecuteNonQuery();
        }
    }
}
