using Tarvex.Core;

namespace TarvexLib;

public static class WorldExtensions
{
    private const uint FirstTaskId = 1;

    /// <summary>New players see only the simple parts of the screens.</summary>
    public static bool IsAdvancedUIVisible(this ITarvexWorld world) => world.tasks.IsCompleted(FirstTaskId);
}
