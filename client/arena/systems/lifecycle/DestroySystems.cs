using Ostrel;

namespace Game;

/// <summary>Takes away what stands for entities that have left the field.</summary>
public sealed class ArenaDestroySystem(ArenaWorld world) : IExecuteSystem
{
    private readonly Space<ArenaSpace, ArenaEntity>.Group _mirrors = world.arenaSpace.GetGroup<ArenaFieldRefComponent>();
    private readonly List<ArenaEntity> _cache = [];

    public void Execute()
    {
        foreach (var entity in _mirrors)
        {
            if (world.GetFieldEntityFor(entity) is null)
                _cache.Add(entity);
        }

        foreach (var entity in _cache)
            entity.Destroy();
        _cache.Clear();
    }
}

/// <summary>Takes away grenades that have lain there long enough.</summary>
public sealed class ArenaDestroyGrenadeShellSystem(ArenaWorld world) : AbstractArenaSystem<ArenaGrenadeShellComponent>(world.arenaSpace)
{
    protected override EntityAction Execute(ArenaEntity entity, ArenaGrenadeShellComponent shell) =>
        shell.view?.shouldRelease == true ? EntityAction.DropEntity : EntityAction.Keep;
}

/// <summary>Lets the home be built anew when it has got a room. It is created again in the same tick.</summary>
public sealed class HomeActualizeSystem(ArenaWorld world) : IExecuteSystem
{
    public void Execute()
    {
        if (world.GetCurrentHome() is { home: { } tier } home && tier.IsChanged())
            world.GetArenaEntity(home)?.Destroy();
    }
}

/// <summary>The same for buildings that have changed.</summary>
public sealed class ArenaUpdateBenchesSystem(ArenaWorld world) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var entity in world.field)
        {
            if (entity.building?.IsChanged() == true)
                world.GetArenaEntity(entity)?.Destroy();
        }
    }
}
