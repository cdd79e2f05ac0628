/*
 * Keeps, for each entity, the roof areas above it and the house parts it touches in each. Adding a
 * part creates the component and the set on demand; removing the last part drops the area, and
 * removing the last area drops the component. IsMeshVisible relies on that, since it tests only
 * whether the component exists.
 */
using Vessel.Scene;

namespace Game;

public static partial class ArenaEntityExtensions
{
    public static void AddRoofCollider(this ArenaEntity entity, RoofTriggerArea area, SceneObject part)
    {
        var map = entity.EnsureUnderRoofComp().map;
        if (!map.TryGetValue(area, out var parts))
            map.Add(area, parts = []);
        parts.Add(part);
    }

    public static void RemoveRoofCollider(this ArenaEntity entity, RoofTriggerArea area, SceneObject part)
    {
        // With two parts touched, leaving one keeps the area and leaving the second removes it. A
        // part that is not in the set changes nothing.
        if (entity.underRoofComp?.map.GetValueOrDefault(area) is { } parts && parts.Remove(part) && parts.Count == 0)
            entity.RemoveRoofArea(area);
    }

    public static void RemoveRoofArea(this ArenaEntity entity, RoofTriggerArea area)
    {
        if (entity.underRoofComp is not { } underRoof)
            return;

        underRoof.map.Remove(area);
        if (underRoof.map.Count == 0)
            entity.RemoveUnderRoofComp();
    }

    public static bool IsUnderRoofArea(this ArenaEntity entity, RoofTriggerArea area) => entity.underRoofComp?.map.ContainsKey(area) == true;

    /// <summary>A closed roof hides everybody but those who are after the player.</summary>
    public static bool IsMeshVisible(this ArenaEntity entity) =>
        entity.underRoofComp is null || entity.agroComp is { } agro && agro.id == entity.space.world.myAgent.id;

    /// <summary>The player, or somebody of the same clan.</summary>
    public static bool IsMeOrTeamMate(this ArenaEntity entity)
    {
        var world = entity.space.world;
        // Both must have a clan, so two agents without one are not team mates.
        return entity == world.meArena
            || world.myAgent.clan is { } clan && world.GetFieldEntityFor(entity)?.clan is { } other && clan.id == other.id;
    }
}
