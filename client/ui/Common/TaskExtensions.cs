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
}
