namespace Ostrel;

/// <summary>A file that one process can hold at a time. The system lets go of it when the process ends, however that happens.</summary>
public sealed class ProcessLock : IDisposable
{
    private readonly FileStream? _file;

    private ProcessLock(FileStream? file) => _file = file;

    /// <summary>
    /// Null if another process holds it for longer than that: it may just be ending. Where no file can be written, everybody holds it: a full disk
    /// keeps nobody out.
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

    /// <summary>For the instant of looking, nobody else can take it: that is one more reason for patience there.</summary>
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
