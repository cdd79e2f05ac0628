/*
 * Each Execute walks the entities of the field and stores the id of the nearest usable one in the
 * world's currentInteractionTarget, or 0 if none qualifies. Startup must run before that: it sets
 * the range by whether the location belongs to the tutorial, and until then the range is zero.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Finds the nearest thing that the player could use.</summary>
public sealed class ArenaDetectInteractTargetSystem(ArenaWorld world) : IStartupSystem, IExecuteSystem
{
    private static readonly Fixed DefaultInteractVisionDistance = Fixed.FromRaw(350);

    // In the tutorial only nearer things count, since they are explained one after the other.
    private static readonly Fixed TutorInteractVisionDistance = 2;

    private Fixed _currentInteractionDistance;

    public void Startup() => _currentInteractionDistance =
        TarvexRefsWorld.TutorLocations.Contains(world.field.info.prefab?.name ?? "") ? TutorInteractVisionDistance : DefaultInteractVisionDistance;

    public void Execute() => world.currentInteractionTarget = Detect()?.id ?? 0;

    private ITarvexFieldEntity? Detect()
    {
        var me = world.myAgent;
        var (best, bestDistance) = (default(ITarvexFieldEntity), _currentInteractionDistance);
        foreach (var entity in world.field)
        {
            // A player whose interaction is OpenBox counts only if hostile to the agent.
            if (entity.id == me.id || entity is not { placement: not null, interactable: { } interactable }
                || entity.player is not null && interactable.interaction == Interaction.OpenBox && !entity.IsHostileTo(me))
                continue;

            var distance = me.DistanceTo(entity, FieldExtensions.GetDistanceContext.Interact);
            // The distance is compared first, so the raycast runs only for candidates no farther
            // than the best so far.
            if (distance <= bestDistance && world.field.navGrid.Raycast(me.GetPosition(), entity.GetPosition(), NavGridLayer.Look).isOk)
                (best, bestDistance) = (entity, distance);
        }

        return best;
    }
}
