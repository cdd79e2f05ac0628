using System.Diagnostics;

namespace Ostrel;

/// <summary>A file that one process can hold at a time. The system lets go of it when the process ends, however that happens.</summary>
public sealed class ProcessLock : IDisposable
{
    // What Windows, Linux and macOS say of a file that somebody else holds.
    private static readonly int[] HeldErrors = [unchecked((int)0x80070020), 11, 35];

    private const int PauseMs = 50;

    private readonly FileStream? _file;

    private ProcessLock(FileStream? file) => _file = file;

    /// <summary>
    /// Null if another process holds it for longer than that: it may just be ending. Where no file can be written, everybody holds it: a full disk
    /// keeps nobody out.
    /// </summary>
    public static ProcessLock? TryTake(string path, TimeSpan patience)
    {
        for (var began = Stopwatch.GetTimestamp(); ; Thread.Sleep(PauseMs))
        {
            var taken = TryTake(path);
            if (taken is not null || Stopwatch.GetElapsedTime(began) > patience)
                return taken;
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
            return HeldErrors.Contains(problem.HResult);
        }
    }

    public void Dispose() => _file?.Dispose();

    private static ProcessLock? TryTake(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return new ProcessLock(new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException problem) when (HeldErrors.Contains(problem.HResult))
        {
            return null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return new ProcessLock(null);
        }
    }
}
