/*
 * Lights chests that still hold something and marks the spot where a surprise chest vanishes. The
 * glow system first collects the chests whose light does not fit their state and then toggles each
 * of them. The ray is an arena entity of its own, and the chest's glow component keeps its id, so
 * having that component means being lit.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets chests shine that are worth a look, until they are empty.</summary>
public sealed class ArenaChestGlowSystem(ArenaSpace space) : IExecuteSystem
{
    private readonly Space<ArenaSpace, ArenaEntity>.Group _chests = space.GetGroup<ArenaChestComponent, ArenaFieldRefComponent>();
    private readonly List<ArenaEntity> _changed = [];

    public void Execute()
    {
        foreach (var entity in _chests)
        {
            // Collects only where light and state disagree. A full chest without a glow gives
            // false != true and is taken; once lit it gives false != false and is left alone; when
            // emptied it gives true != false and is taken again.
            if (space.world.GetFieldEntityFor(entity) is { } chest && chest.GetChestInfo()?.glow is not null
                && IsSpent(chest) != entity.chestGlowComp is null)
                _changed.Add(entity);
        }

        // After the loop, since creating entities would disturb it.
        foreach (var entity in _changed)
        {
            if (entity.chestGlowComp is null)
                entity.SetChestGlow(Light(entity).id);
            else
                entity.RemoveChestGlowComp();
        }

        // Without this the same chests would be toggled again on the next run.
        _changed.Clear();
    }

    /// <summary>
    /// A locked chest is never spent, whatever its inventory says. An unlocked one without any
    /// inventory counts as empty, since null is not false.
    /// </summary>
    private static bool IsSpent(ITarvexFieldEntity chest) => chest.locked is null && chest.inventory?.IsEmpty() != false;

    private ArenaEntity Light(ArenaEntity chest)
    {
        var ray = space.world.arenaPool.Take<ArenaChestGlowView>(Const.FetchablesAssets.Templates.FXRay);
        var glow = space.world.CreateArenaEntity().SetInstance(ray.sceneObject, null, null, ray);
        glow.SetStaticPlacement(new ArenaPlacement(chest.staticPlacementComp?.curr.position ?? default, 0));
        glow.EnsureInstanceComponents();
        return glow;
    }
}

/// <summary>Plays an effect where a surprise chest disappears.</summary>
public sealed class ArenaSurpriseChestSfxSystem(ArenaSpace space, ISoundManager sound) : AbstractArenaSystem<ArenaChestComponent>(space)
{
    private readonly ArenaSpace _arena = space;

    protected override EntityAction Execute(ArenaEntity entity, ArenaChestComponent chest)
    {
        // Needs the field entity marked as destroyed and the scene object still present, because
        // the place of the effect is read from that object.
        if (_arena.world.GetFieldEntityFor(entity)?.destroyed is null || entity.instanceComp?.sceneObject is not { } thing)
            return EntityAction.Keep;

        // Hung under the world's parent and not under the chest, so that the effect does not go
        // away together with it.
        var effect = _arena.world.PlayEffect(Const.FetchablesAssets.Templates.BoxAppear, _arena.world.parent);
        effect.transform.position = thing.transform.position;
        sound.Play(SoundName.StealthOut, effect.transform);
        return EntityAction.Keep;
    }
}
