using Ostrel;

namespace Game;

/// <summary>Tells once that everything has been put into the scene.</summary>
public sealed class SceneReadySystem(TaskCompletionSource<bool> tcs) : IExecuteSystem
{
    public void Execute() => tcs.TrySetResult(true);
}
