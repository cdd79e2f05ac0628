namespace Game;

public static class SceneExtension
{
    /// <summary>The number of the scene's type, as reports carry it; 0 while none is up.</summary>
    public static uint GetSceneTypeId(this ISceneManager manager) => manager.isLoading ? 0 : (uint)manager.currentSceneType;
}
