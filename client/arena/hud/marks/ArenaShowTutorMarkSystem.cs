/*
 * Keeps one mark for the tutorial and moves it to the target of the player's current task. Startup
 * builds the mark and ties it to its view and to the minimap; Execute then asks FindPlace for a
 * point and hides the mark when there is none. Startup has to run first, since Execute reads the
 * components it sets.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Points at what the current task wants, in the world and on the map.</summary>
public sealed class ArenaShowTutorMarkSystem(ITarvexWorld world, ArenaWorld arenaWorld) : IStartupSystem, IExecuteSystem
{
    private const float AgentYShift = 1;
    private const float DefaultHeight = 2;

    private ArenaEntity _tutorMark = null!;

    public void Startup()
    {
        _tutorMark = arenaWorld.CreateMark(Const.FetchablesAssets.Templates.TutorMark);
        var mark = _tutorMark.instanceComp!.sceneObject!;
        _tutorMark.SetTutorMark(mark.Get<ArenaTutorMarkView>()).SetMinimap(mark.Get<MinimapView>()!, "", Colors.Default.White, isFollowing: true);
    }

    public void Execute()
    {
        var place = FindPlace();
        var mark = _tutorMark.instanceComp!.sceneObject!;
        mark.SetActive(place is not null);
        if (place is not { } point)
            return;

        // The point is split: the mark itself stays on the ground, and only the view is told the
        // height.
        mark.transform.position = point with { Y = 0 };
        _tutorMark.tutorMarkComp!.view!.SetHeight(point.Y);
    }

    private Vector3? FindPlace()
    {
        if (world.me.taskTarget is not { } target)
            return null;

        // Such a target is no entity of the field, so its place comes from the spawn data, at the
        // default height of 2. An unknown id gives null and hides the mark.
        if (target.source != TaskTargetSource.FieldSpace)
        {
            return arenaWorld.field.info.spawnInfoSubspace?.space[target.id]?.placement is { } spawn
                ? new FixedPoint(spawn.x, spawn.y).ToV3(DefaultHeight)
                : null;
        }

        if (arenaWorld.field[target.id] is not { } entity)
            return null;

        var shown = arenaWorld.GetArenaEntity(entity);
        // A linked anchor wins and is raised by 1. Otherwise the field position is used, with the
        // height of the agent's anchor or else 2.
        return shown?.tutorMarkLinkComp?.anchor is { } anchor
            ? anchor.position with { Y = anchor.position.Y + AgentYShift }
            : entity.GetPosition().ToV3(shown?.agentComp?.view.anchor.Y ?? DefaultHeight);
    }
}
