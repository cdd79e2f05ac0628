using Microsoft.Data.Sqlite;

namespace Tarvex.Server;

/// <summary>
/// Each start keeps a copy of the server's file, and so does each hour: whenever the file is sound. A start that finds it damaged goes on from the
/// copy.
/// </summary>
internal sealed class DatabaseCopy(string path, IQzLogger logger)
{
    /// <summary>The file holds the accounts' secrets.</summary>
    public const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    // What the library says of a damaged page, and of a file that is none of its own.
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    private readonly string _copy = path + ".copy";

    public static void Create(string file)
    {
        var options = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = Owner;
        new FileStream(file, options).Dispose();
    }

    /// <summary>Only before anybody has the file open: all that he writes would be lost.</summary>
    public void Begin()
    {
        if (!IsSound(path))
            GoOnFromCopy();
        Renew();
    }

    /// <summary>Holds up nobody who writes meanwhile. The copy is of the moment at which it begins.</summary>
    public void Renew()
    {
        var fresh = _copy + ".new";
        try
        {
            if (!IsSound(path))
                throw new IOException("it is damaged, and the next start goes on from the earlier copy");

            File.Delete(fresh);
            Create(fresh);
            using (var connection = Database.Open(path))
            using (var command = connection.CreateCommand())
            {
                command.CommandText = "VACUUM INTO $1";
                command.Parameters.AddWithValue("$1", fresh);
                command.ExecuteNonQuery();
            }

            using (var file = File.OpenWrite(fresh))
                file.Flush(flushToDisk: true);
            File.Move(fresh, _copy, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            logger.LogError($"{path} has no new copy: {e.Message}");
            TryDelete(fresh);
        }
    }

    private static void TryDelete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // On Windows, a virus scanner may still hold what has just been written. It goes before the next copy.
        }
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
        File.Move(fresh, path, overwrite: true);
        logger.LogError($"{path} is damaged, and kept as {aside}. All goes on from the copy of {File.GetLastWriteTime(_copy):g}");
    }

    private static bool IsSound(string file)
    {
        try
        {
            using var connection = Database.Open(file);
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
