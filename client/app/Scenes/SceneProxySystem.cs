using Ostrel;

namespace Game;

/// <summary>Runs one of a scene's groups. An error in it makes the scene be built anew instead of ending the frame.</summary>
public sealed class SceneProxySystem(ISystem system, SceneChangeSystem sceneChangeSystem) : IFullSystem
{
    public void Startup() => Guard(() => (system as IStartupSystem)?.Startup());

    public void Execute()
    {
        // Not by Guard, whose closure would be garbage in each frame.
        try
        {
            (system as IExecuteSystem)?.Execute();
        }
        catch (Exception problem)
        {
            sceneChangeSystem.OnSceneFailed(problem);
        }
    }

    public void Cleanup() => Guard(() => (system as ICleanupSystem)?.Cleanup());

    private void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception problem)
        {
            sceneChangeSystem.OnSceneFailed(problem);
        }
    }
}
