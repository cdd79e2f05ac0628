using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Gives each entity of the field what stands for it in the scene, as soon as it can be shown.</summary>
public sealed class ArenaCreateSystem(ArenaWorld world) : IStartupSystem, IExecuteSystem
{
    // Packed, since an entity can be gone, and its object reused for another one, before its template is loaded.
    private readonly List<(Packed<ArenaEntity> entity, TarvexFetchableAsset<SceneObject> asset)> _delayed = [];

    public void Startup() => Execute();

    public void Execute()
    {
        foreach (var entity in world.field)
        {
            if (IsReady(entity) && world.GetArenaEntity(entity) is null)
                Create(entity);
        }

        for (var i = _delayed.Count - 1; i >= 0; i--)
        {
            if (TryFinish(_delayed[i].entity, _delayed[i].asset))
                _delayed.RemoveAt(i);
        }
    }

    private bool IsReady(ITarvexFieldEntity entity) =>
        entity is not { mob: not null, dead: not null }
        && (entity == world.myAgent || entity.player is null || entity.presence?.status == PlayerStatus.Active);

    private void Create(ITarvexFieldEntity entity)
    {
        var ident = entity.ident?.name;
        if ((entity.DeducePrefab()?.identInfo?.name ?? (ident is not null && world.localAssets.ContainsKey(ident) ? ident : null)) is not { } name)
            return;

        // Created now, so that the entity is not shown twice while its template is loading.
        var arenaEntity = world.CreateArenaEntityFor(entity);
        if (TryLocate(name, out var thing, out var poolable))
        {
            Show(arenaEntity, thing, poolable);
            return;
        }

        var asset = new TarvexFetchableAsset<SceneObject>(name, world.assetProvider);
        _delayed.Add((arenaEntity.Pack(), asset));
        world.fetchableAssets.Add(asset);
        asset.LoadNonAwaitable();
        Log($"delayed loading for {name} started");
    }

    private bool TryLocate(string name, out SceneObject thing, out TarvexPoolable? poolable)
    {
        poolable = null;

        // There is only one of it: from now on it belongs to the entity, and goes with it.
        if (world.localAssets.Remove(name, out var placed))
        {
            thing = placed.sceneObject;
            thing.SetActive(true);
            return true;
        }

        if (world.arenaPool.Contains(name))
        {
            poolable = world.arenaPool.Take<TarvexPoolable>(name);
            thing = poolable.sceneObject;
            return true;
        }

        thing = world.assetProvider.Get(name)?.Copy(world.parent)!;
        return thing is not null;
    }

    private bool TryFinish(Packed<ArenaEntity> packed, TarvexFetchableAsset<SceneObject> asset)
    {
        if (packed.instance is not { } arenaEntity)
            return true;
        if (!asset.isLoaded)
            return false;

        Show(arenaEntity, world.assetProvider.Get(asset.key)!.Copy(world.parent), poolable: null);
        Log("delayed created");
        return true;
    }

    private void Show(ArenaEntity arenaEntity, SceneObject thing, TarvexPoolable? poolable)
    {
        arenaEntity.SetInstance(thing, thing.transform, thing.transform, poolable);
        arenaEntity.EnsureInstanceComponents();
        if (arenaEntity == world.meArena)
            arenaEntity.agentComp?.view.ShowThroughThings(true);
    }

    private static void Log(string message) => QzInject.Resolve<IQzLogger>()!.Log(message);
}
