/*
 * Completes an arena entity once its instance component holds a scene object.
 * EnsureInstanceComponents names the object, finds the roots that placement code moves and turns,
 * and hangs it under the world's parent. It then reads the object's own parts for the minimap and
 * tutorial marks, and last the field entity for agent, chest and grenade zone.
 */
using System.Numerics;
using Tarvex.Core;
using Vessel.Scene;

namespace Game;

public static partial class ArenaEntityExtensions
{
    /// <summary>Gives an entity that has just got its object everything else that the object and the field say about it.</summary>
    public static void EnsureInstanceComponents(this ArenaEntity entity)
    {
        if (entity.instanceComp is not { sceneObject: { } thing } instance)
            return;

        var world = entity.space.world;
        var fieldEntity = world.GetFieldEntityFor(entity);
        // Must come before the early return below, so that objects without a field entity are
        // named too.
        thing.name = Describe(thing, entity, fieldEntity);

        (instance.positionRoot, instance.rotationRoot) = (thing.transform, thing.Get<RotationRootLink>()?.root ?? thing.transform);
        thing.transform.SetParent(world.parent, keepsWorldPlace: false);
        (thing.transform.position, thing.transform.rotation) = (Vector3.Zero, Quaternion.Identity);

        if (thing.Get<MinimapView>() is { } minimap)
            entity.SetMinimap(minimap, "", TarvexLib.Colors.Default.White, isFollowing: false);
        if (thing.Get<TutorMarkLink>() is { } mark)
            entity.SetTutorMarkLink(mark.anchor);
        // Things that exist only in this space end here, with roots and marks but no field view.
        if (fieldEntity is null)
            return;

        // ArenaInstanceComponent detaches this view again when it is disposed.
        thing.Get<ArenaFieldEntityView>()?.Attach(fieldEntity, world.observer);
        if (fieldEntity.mob is not null)
        {
            var view = thing.Get<ArenaAgentView>()!;
            entity.SetAgent(view);
            view.Init(entity);
        }

        if (fieldEntity.chest is not null)
        {
            var view = thing.Get<ArenaChestView>();
            entity.SetChest(view);
            view?.Init(entity);
        }

        if (fieldEntity is { grenade: { } grenade, reference: { } reference } && world.refs.itemInfo[grenade.infoId]?.grenade is { } info)
        {
            entity.SetGrenadeZone(reference.target);
            // A grenade with no delay has its zone object switched off, so no radius is set; any
            // other delay shows the zone at the grenade's radius.
            if (info.delay == 0)
                thing.SetActive(false);
            else
                thing.Get<ZoneView>()!.SetRadius((float)info.radius);
        }
    }

    // Objects of a pool carry the name of their last use.
    private static string Describe(SceneObject thing, ArenaEntity entity, ITarvexFieldEntity? fieldEntity)
    {
        // Cutting at the first bracket keeps suffixes from piling up: "Crate(FE_7)" reused for
        // local entity 12 becomes "Crate(AE_12)".
        var name = thing.name.Split('(')[0];
        return fieldEntity switch
        {
            null => $"{name}(AE_{entity.id})",
            { mob: not null } => $"{name}(FE_{fieldEntity.id})(Entity_{fieldEntity.id} (agent)({fieldEntity.enemy?.team.ToString() ?? "No team"}))",
            _ => $"{name}(FE_{fieldEntity.id})",
        };
    }
}
