using Microsoft.Data.Sqlite;

namespace Tarvex.Server;

/// <summary>
/// Keeps a copy of the server's file, and renews it at each start and each hour if the file is sound. A start that finds the file damaged goes on
/// from the copy.
/// </summary>
internal sealed class DatabaseCopy(string path, IQzLogger logger)
{
    /// <summary>The file holds the accounts' secrets.</summary>
    public const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    // Error codes of SQLite for a damaged page, and for a file that is no database.
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    private readonly string _copy = path + ".copy";

    /// <summary>
    /// Opens the file, or the copy in its place. Waits until no other program holds it, since SQLite would open a held file for reading only. Once it
    /// is open, nobody else can begin to hold it.
    /// </summary>
    public SqliteConnection Begin()
    {
        foreach (var log in new[] { path + "-wal", path + "-shm" }.Where(File.Exists))
            OpenToWrite(log).Dispose();

        var connection = OpenFirst();
        if (!IsSound(connection))
        {
            // All that is written to a damaged file could be lost.
            connection.Dispose();
            GoOnFromCopy();
            connection = OpenFirst();
        }

        Renew();
        return connection;
    }

    /// <summary>Writing goes on meanwhile. The copy shows the moment at which it was begun.</summary>
    public void Renew()
    {
        var fresh = _copy + ".new";
        try
        {
            if (!IsSound(path))
                throw new IOException("it is damaged, and the next start goes on from the earlier copy");

            File.Delete(fresh);

            // The copy gets its permissions before its content. On Windows it inherits them, and a virus scanner would hold the empty file at once.
            if (!OperatingSystem.IsWindows())
                OpenToWrite(fresh).Dispose();

            using (var connection = Database.Open(path))
            using (var command = connection.CreateCommand())
            {
                command.CommandText = "VACUUM INTO $1";
                command.Parameters.AddWithValue("$1", fresh);
                command.ExecuteNonQuery();
            }

            Replace(_copy, fresh);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            logger.LogError($"{path} has no new copy: {e.Message}");
            TryDelete(fresh);
        }
    }

    /// <summary>
    /// As long as the result is open, no other program can begin to hold the file. Never call this while SQLite has the file open: on Linux, SQLite's
    /// locks would end when the result is closed.
    /// </summary>
    private static FileStream OpenToWrite(string file)
    {
        var options = new FileStreamOptions
        {
            Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, Share = FileShare.ReadWrite | FileShare.Delete,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = Owner;
        return HeldFile.WaitFor(() => new FileStream(file, options));
    }

    private static void TryDelete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // On Windows, a virus scanner may still hold what has just been written. It is deleted before the next copy.
        }
    }

    private SqliteConnection OpenFirst()
    {
        using (OpenToWrite(path))
            return Database.Open(path);
    }

    private void GoOnFromCopy()
    {
        if (!File.Exists(_copy) || !IsSound(_copy))
            throw new IOException($"{Path.GetFileName(path)} is damaged, and there is no sound copy of it");

        // Whatever ends this half-way, the next start finds the damaged file or the copy, never nothing.
        var aside = $"{path}.damaged-{DateTime.Now:yyyy-MM-dd-HHmmss}";
        var log = path + "-wal";
        File.Copy(path, aside);
        if (File.Exists(log))
            File.Copy(log, aside + "-wal");

        var fresh = path + ".new";
        File.Copy(_copy, fresh, overwrite: true);
        File.Delete(log);
        File.Delete(path + "-shm");
        Replace(path, fresh);
        logger.LogError($"{path} is damaged, and kept as {aside}. All goes on from the copy of {File.GetLastWriteTime(_copy):g}");
    }

    private static void Replace(string file, string fresh)
    {
        // Waits until no other program holds the file: on Windows, replacing a held one only fails with "access denied".
        if (OperatingSystem.IsWindows() && File.Exists(file))
            OpenToWrite(file).Dispose();

        using var stream = OpenToWrite(fresh);
        stream.Flush(flushToDisk: true);
        File.Move(fresh, file, overwrite: true);
    }

    private static bool IsSound(string file)
    {
        using var connection = Database.Open(file);
        return IsSound(connection);
    }

    private static bool IsSound(SqliteConnection connection)
    {
        try
        {
            using var command = connection.CreateCommand();
            command.CommandText = "PRAGMA quick_check(1)";
            return command.ExecuteScalar() is "ok";
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return false;
        }
    }
}
