using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The player's accounts on this device: one for each region, and the region that is played.</summary>
public sealed class LocalCredentialsStorage
{
    private const byte CurrentVersion = 2;
    private const byte FirstVersion = 1;

    private readonly string _path;

    // Accounts out of use that may be wanted again: given up for another one that has not arrived yet, or lost by their server.
    private readonly string _asidePath;

    // The account is the only way to the character: one damaged file must not take it.
    private readonly string _copyPath;
    private readonly IQzLogger _logger;
    private Dictionary<string, CredsEntry> _credsEntries = [];
    private Dictionary<string, CredsEntry> _asideEntries = [];
    private string _currentRegion = "";
    private Task? _reading;

    public LocalCredentialsStorage(string folder, IQzLogger logger)
    {
        _logger = logger;
        _path = Path.Combine(folder, "creds.bin");
        _asidePath = Path.Combine(folder, "creds.aside.bin");
        _copyPath = Path.Combine(folder, "creds.copy.bin");
        try
        {
            Read(patience: TimeSpan.Zero);
        }
        catch (UnreadAccountException)
        {
            // EnsureRead tries again.
        }
    }

    public string path => _path;

    /// <summary>Whether the files could be read. Nothing is written before, or it would replace accounts that are still in them.</summary>
    public bool isRead { get; private set; }

    /// <summary>Whether the file could not be written the last time. Until it can, what has changed lasts only as long as the program runs.</summary>
    public bool isUnwritten { get; private set; }

    public string region => _currentRegion;
    public bool isCurrentRegionSet => _currentRegion != "";
    public bool isSet => IsSetFor(_currentRegion);
    public Guid guid => Find(_currentRegion)?.guid ?? Guid.Empty;
    public VeskSpan auth => Find(_currentRegion)?.auth ?? VeskSpan.empty;
    public string userId => Find(_currentRegion)?.userId ?? "-";

    public bool IsSetFor(string region) => _credsEntries.ContainsKey(region);
    public CredsEntry UncheckedGetFor(string region) => _credsEntries[region];
    public CredsEntry? Find(string region) => _credsEntries.TryGetValue(region, out var entry) ? entry : null;

    /// <summary>Reads the files if that has not worked yet. If another program holds them, waits a moment, without blocking the window.</summary>
    /// <exception cref="UnreadAccountException">It holds them for longer, or they are another login's.</exception>
    public Task EnsureRead()
    {
        if (!isRead && _reading is not { IsCompleted: false })
            _reading = Task.Run(() => Read());
        return _reading ?? Task.CompletedTask;
    }

    /// <summary>Keeps a new account, which is the current one from now on.</summary>
    public void Set(string region, Guid guid, VeskSpan auth)
    {
        _credsEntries[region] = new CredsEntry(region, guid, auth.Clone());
        SetCurrentRegion(region);
        if (_asideEntries.Remove(region))
            TryWrite(_asidePath, _asideEntries, "");
    }

    public void SetCurrentRegion(string region)
    {
        _currentRegion = region;
        Save();
    }

    public void DeleteCurrent()
    {
        if (Find(_currentRegion) is not { } entry)
            return;

        // If the file beside cannot be written, the account stays in use.
        _asideEntries[entry.region] = entry;
        if (!TryWrite(_asidePath, _asideEntries, ""))
            return;

        _credsEntries.Remove(entry.region);
        SetCurrentRegion("");
    }

    /// <summary>
    /// The region's server has lost the account, and the player begins anew there. The old one stays in the file beside, should the server
    /// find it again.
    /// </summary>
    public void Forget(string region)
    {
        if (Find(region) is not { } entry)
            return;

        // If the file beside cannot be written, the account stays in use.
        var name = $"{entry.region} {entry.userId}";
        _asideEntries[name] = new CredsEntry(name, entry.guid, entry.auth);
        if (!TryWrite(_asidePath, _asideEntries, ""))
            return;

        _credsEntries.Remove(region);
        SetCurrentRegion(region);
    }

    /// <summary>Nobody is kept from playing when the file cannot be written: it is tried again.</summary>
    public void Save()
    {
        if (!isRead)
            return;

        var isWritten = TryWrite(_path, _credsEntries, _currentRegion) && TryWrite(_copyPath, _credsEntries, _currentRegion);
        isUnwritten = !isWritten;
    }

    private bool TryWrite(string file, Dictionary<string, CredsEntry> entries, string currentRegion)
    {
        try
        {
            Write(file, entries, currentRegion);
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            if (!isUnwritten)
                _logger.LogError($"{file} cannot be written: {problem.Message}");
            return false;
        }
    }

    private static void Write(string path, Dictionary<string, CredsEntry> entries, string currentRegion)
    {
        var stream = new VeskWriteStream(1024);
        stream.WriteU8(CurrentVersion);
        stream.WriteString(currentRegion);
        stream.WriteLEB((uint)entries.Count);
        foreach (var entry in entries.Values)
        {
            stream.WriteString(entry.region);
            stream.WriteGuid(entry.guid);
            stream.WriteBytes(entry.auth);
        }

        // A crash in between leaves the old file whole.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        File.Delete(fresh);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(fresh, options))
        {
            file.Write(stream.span.AsSpan());
            file.Flush(flushToDisk: true);
        }

        File.Move(fresh, path, overwrite: true);
    }

    private void Read(TimeSpan? patience = null)
    {
        var found = Read(_path, patience);
        var isDamaged = !found.isSound;
        if (isDamaged && File.Exists(_copyPath) && Read(_copyPath, patience) is { isSound: true } copy)
            found = copy;

        _asideEntries = Read(_asidePath, patience).entries;
        (_credsEntries, _currentRegion, isRead) = (found.entries, found.region, true);
        if (isDamaged && found.isSound)
            Save();
    }

    /// <summary>Reads what it can of a damaged file, and sets the file aside, since the next save would overwrite it.</summary>
    private (Dictionary<string, CredsEntry> entries, string region, bool isSound) Read(string path, TimeSpan? patience)
    {
        var (entries, region) = (new Dictionary<string, CredsEntry>(), "");
        if (!File.Exists(path))
            return (entries, region, true);

        try
        {
            var stream = new VeskReadStream(HeldFile.WaitFor(() => File.ReadAllBytes(path), patience));
            Read(stream, entries, ref region);
            return stream.bytesLeft == 0 ? (entries, region, true) : throw new InvalidDataException("it goes on after its end");
        }
        catch (Exception problem) when (HeldFile.IsHeld(problem) || problem is UnauthorizedAccessException)
        {
            // Not damaged: the file may be sound, and only held by another program or closed to this login.
            throw new UnreadAccountException(path, problem.Message);
        }
        catch (Exception problem)
        {
            _logger.LogError($"{path} is damaged, and kept as {path}.damaged: {problem.Message}");
            TryKeep(path);
            return (entries, region, false);
        }
    }

    private static void Read(VeskReadStream stream, Dictionary<string, CredsEntry> entries, ref string currentRegion)
    {
        switch (stream.ReadU8())
        {
            case FirstVersion:
                currentRegion = ReadEntry(stream, entries);
                break;
            case CurrentVersion:
                currentRegion = stream.ReadString();
                for (var left = stream.ReadLEB(); left > 0; left--)
                    ReadEntry(stream, entries);
                break;
            case var version:
                throw new InvalidDataException($"unknown version {version}");
        }
    }

    private static string ReadEntry(VeskReadStream stream, Dictionary<string, CredsEntry> entries)
    {
        var entry = new CredsEntry(region: stream.ReadString(), guid: stream.ReadGuid(), auth: stream.ReadBytes(NewAccount.SecretSize));
        entries.Add(entry.region, entry);
        return entry.region;
    }

    private void TryKeep(string path)
    {
        try
        {
            File.Copy(path, path + ".damaged", overwrite: true);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            _logger.LogException(problem);
        }
    }
}
