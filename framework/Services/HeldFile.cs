using System.Diagnostics;

namespace Ostrel;

/// <summary>
/// On Windows, virus scanners and backups let nobody else write a file while they read it, or not even read it. That lasts a moment, and does not
/// mean that the file is damaged.
/// </summary>
public static class HeldFile
{
    private const int PauseMs = 50;

    // Error codes of a file that another program holds: on Windows all of it or a part, on Linux, on macOS.
    private static readonly int[] Errors = [unchecked((int)0x80070020), unchecked((int)0x80070021), 11, 35];

    private static readonly TimeSpan UsualPatience = TimeSpan.FromSeconds(5);

    public static bool IsHeld(Exception problem) => Errors.Contains(problem.HResult);

    /// <summary>Tries again as long as another program holds the file. Any other error is thrown at once.</summary>
    /// <exception cref="IOException">The file is held for longer than the patience lasts.</exception>
    public static T WaitFor<T>(Func<T> step, TimeSpan? patience = null)
    {
        for (var began = Stopwatch.GetTimestamp(); ; Thread.Sleep(PauseMs))
        {
            try
            {
                return step();
            }
            catch (IOException problem) when (IsHeld(problem) && Stopwatch.GetElapsedTime(began) < (patience ?? UsualPatience))
            {
                // Not yet.
            }
        }
    }

    /// <inheritdoc cref="WaitFor{T}"/>
    public static void WaitFor(Action step) => WaitFor(() =>
    {
        step();
        return true;
    });
}
