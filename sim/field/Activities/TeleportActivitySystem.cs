/*
 * Sends an agent from one teleport to a randomly chosen other one. The activity first waits out
 * its fixed duration, then reads the source from the agent's reference, and FindDestination picks
 * among those that share its group and chunk. Every failure after the wait ends the activity and
 * leaves the agent where it is.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Toilets of one group lead to each other.</summary>
public sealed class TeleportActivitySystem(FieldSpace space, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.Teleport)
{
    private readonly FieldSpace.Group _teleports = space.GetGroup<FieldTeleportComponent>();
    /// <summary>
    /// Cleared at the start of each search, so its contents mean nothing between calls.
    /// </summary>
    private readonly List<FieldEntity> _candidates = [];

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        // Begun at tick 100 with a duration of 20, it keeps waiting through 119 and moves the
        // agent at 120.
        if (startedTick + type.GetDuration() > agent.currentTick)
            return ActivityAction.Keep;
        if (_space.GetEntity(agent.referenceComp?.target ?? 0) is not { teleportComp: { } teleport } source)
            return ActivityAction.Finish;

        if (FindDestination(source, teleport) is not { placementComp: { } to } destination)
        {
            _space.realm.Log($"failed to find destination teleport {teleport.group} with chunk {teleport.chunkId}");
            return ActivityAction.Finish;
        }

        // Sets the agent down beyond the destination's own radius, on the side it faces, rather
        // than inside it.
        var offset = new FixedPoint(0, TarvexRefsWorld.TeleportOffset + (destination.thicknessComp?.radius ?? 0)).Rotate(to.r);
        agent.SetPlacement(new FixedPlacement(to.GetPosition() + offset, to.r));
        agent.GetServerUser()?.TrackIn(_space, TrackGroup.Teleport, TrackAction.Use);
        return ActivityAction.Finish;
    }

    private FieldEntity? FindDestination(FieldEntity source, FieldTeleportComponent teleport)
    {
        _candidates.Clear();
        foreach (var other in _teleports)
        {
            // The source is left out, so a teleport alone in its group and chunk yields null.
            if (other != source && other.teleportComp!.group == teleport.group && other.teleportComp.chunkId == teleport.chunkId)
                _candidates.Add(other);
        }

        return QzRandom.global.ElementOrDefault(_candidates);
    }
}
