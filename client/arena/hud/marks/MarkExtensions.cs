namespace Game;

internal static class MarkExtensions
{
    /// <summary>An entity for something that only shows the player what would happen. It starts hidden.</summary>
    public static ArenaEntity CreateMark(this ArenaWorld world, string template)
    {
        var mark = (world.assetProvider.Get(template) ?? throw new KeyNotFoundException($"There is no mark {template}.")).Copy(world.parent);
        mark.SetActive(false);
        return world.CreateArenaEntity().SetInstance(mark, mark.transform, mark.transform, poolable: null);
    }
}
