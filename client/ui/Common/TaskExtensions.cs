using Vessel.Scene;

namespace TarvexLib;

public static class TaskExtensions
{
    private const int MsPerSecond = 1000;

    /// <summary>Ends with the task, or without it when the time is up. The task then goes on.</summary>
    public static async Task WithTimeout(this Task task, int seconds)
    {
        if (await Task.WhenAny(task, Task.Delay(seconds * MsPerSecond)) == task)
            await task;
        else
            task.Forget();
    }

    /// <summary>For a started routine that nobody awaits: logs its failure. Being cancelled is none.</summary>
    public static async void Forget(this Task routine)
    {
        try
        {
            await routine;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Loop.Report(exception);
        }
    }
}
