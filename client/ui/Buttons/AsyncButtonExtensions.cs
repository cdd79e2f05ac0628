using Vessel.Input;

namespace TarvexLib;

public interface IAsyncButton
{
    void SetBusy(bool isBusy);
}

/// <summary>Runs what a click asks for, so that one tap starts one operation.</summary>
public static class AsyncButtonExtensions
{
    /// <summary>The button is busy until the operation ends, well or badly.</summary>
    public static Task Run(this IAsyncButton button, Func<Task> operation) => button.Run(async () =>
    {
        await operation();
        return true;
    });

    /// <inheritdoc cref="Run"/>
    public static async Task<T> Run<T>(this IAsyncButton button, Func<Task<T>> operation)
    {
        button.SetBusy(true);
        try
        {
            return await operation();
        }
        finally
        {
            button.SetBusy(false);
            Controls.EndClick(button);
        }
    }
}
