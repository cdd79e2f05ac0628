namespace Ostrel;

/// <summary>A file that one process can hold at a time. The system lets go of it when the process ends, however that happens.</summary>
public sealed class ProcessLock : IDisposable
{
    private readonly FileStream? _file;

    private ProcessLock(FileStream? file) => _file = file;

    /// <summary>
    /// Waits for another process that holds the lock, since it may just be ending; null if it goes on holding it. Where no file can be written,
    /// everybody gets the lock: a full disk keeps nobody out.
    /// </summary>
    public static ProcessLock? TryTake(string path, TimeSpan patience)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return new ProcessLock(HeldFile.WaitFor(
                () => new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None), patience));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return HeldFile.IsHeld(problem) ? null : new ProcessLock(null);
        }
    }

    /// <summary>Looking takes the lock for an instant, which is one more reason to call <see cref="TryTake"/> with some patience.</summary>
    public static bool IsHeld(string path)
    {
        try
        {
            new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite).Dispose();
            return false;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return HeldFile.IsHeld(problem);
        }
    }

    public void Dispose() => _file?.Dispose();
}
