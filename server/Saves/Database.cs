using System.Diagnostics;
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

    // A changed row writes its whole page. Ours are small: usual pages, four times as large, would write three times as much.
    private const int PageSize = 1024;

    private static readonly TimeSpan FlushInterval = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan CopyInterval = TimeSpan.FromHours(1);

    // A game's own server saves and ends only after the game. Whoever closes the game and starts another server at once has to wait for that.
    private static readonly TimeSpan EndingTime = TimeSpan.FromSeconds(5);

    private readonly string _path;
    private readonly DatabaseCopy _copy;
    private readonly ProcessLock _lock;
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private readonly CancellationTokenSource _closing = new();
    private readonly Task _flushing;

    /// <exception cref="StartException">Another server holds the folder.</exception>
    /// <exception cref="IOException">The file is damaged and has no copy.</exception>
    public Database(string folder, IQzLogger logger)
    {
        this.logger = logger;
        _path = Path.Combine(folder, "server.db");
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, DatabaseCopy.Owner | UnixFileMode.UserExecute);

        _lock = ServerFolder.TryTake(folder, EndingTime)
            ?? throw new StartException($"Another server keeps its things in {folder}; if the game is open, close it first", ServerExit.FolderInUse);
        _copy = new DatabaseCopy(_path, logger);
        _connection = _copy.Begin();
        EnsurePageSize();
        Execute("PRAGMA journal_mode = WAL");
        Execute("PRAGMA wal_autocheckpoint = 0");
        Execute("PRAGMA synchronous = NORMAL");
        Execute(Schema);
        _flushing = Task.Run(Flush);
    }

    public IQzLogger logger { get; }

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
            TryRollBack();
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
        _lock.Dispose();
    }

    internal static SqliteConnection Open(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>Files of earlier builds are written anew, once.</summary>
    private void EnsurePageSize()
    {
        if (Query("PRAGMA page_size", row => row.GetInt32(0)) is [PageSize])
            return;

        try
        {
            Execute("PRAGMA journal_mode = DELETE");
            Execute($"PRAGMA page_size = {PageSize}");
            Execute("VACUUM");
        }
        catch (SqliteException e)
        {
            // Without room for it, the pages stay large.
            logger.LogError($"{_path} keeps its large pages: {e.Message}");
        }
    }

    private void TryRollBack()
    {
        try
        {
            Execute("ROLLBACK");
        }
        catch (SqliteException)
        {
            // A full disk has ended the transaction already. The first error is the one to report.
        }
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

    /// <summary>Moves what is written from the log into the main file, and copies that. Both wait for the disk, which no tick should do.</summary>
    private async Task Flush()
    {
        using var connection = Open(_path);
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA wal_checkpoint(PASSIVE)";
        var sinceCopy = Stopwatch.StartNew();
        for (var isFailing = false; !_closing.IsCancellationRequested;)
        {
            await Task.Delay(FlushInterval, _closing.Token).ContinueWith(_ => { });
            if (sinceCopy.Elapsed > CopyInterval)
            {
                _copy.Renew();
                sinceCopy.Restart();
            }

            try
            {
                command.ExecuteNonQuery();
                isFailing = false;
            }
            catch (SqliteException e)
            {
                // What is written stays where it is until the disk has room again.
                if (!isFailing)
                    logger.LogError($"{_path} cannot be written: {e.Message}");
                isFailing = true;
            }
        }
    }
}
