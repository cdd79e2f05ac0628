/*
 * Shows over each workbench either the time left or that something is ready.
 * ArenaWorkbenchBadgeSystem goes through the buildings, takes or removes the badge and fills in
 * its texts; the badge component carries the view to ArenaView_DrawWorkbenchBadgeSystem, which
 * only places it.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>Says over each workbench how long it still works, or that something waits there.</summary>
public sealed class ArenaWorkbenchBadgeSystem(ArenaWorld arenaWorld, ITarvexTime time) : IStartupSystem, IExecuteSystem
{
    public void Startup() => Execute();

    public void Execute()
    {
        foreach (var entity in arenaWorld.field)
        {
            if (entity.building is not { } building || arenaWorld.refs.buildingInfo[building.infoId]?.workbench is null
                || arenaWorld.GetArenaEntity(entity) is not { } arenaEntity)
                continue;

            // A bench without a job but with 5 wood in its inventory keeps its badge and says that
            // it is done. With neither job nor contents it loses the badge, and a missing
            // inventory counts as empty. Dialogs clear all benches.
            if (arenaWorld.arenaGameMode.IsDialog() || entity.workbench is null && entity.inventory?.IsEmpty() != false)
            {
                arenaEntity.RemoveWorkbenchBadgeComp();
                continue;
            }

            if (arenaEntity.workbenchBadgeComp is null)
                arenaEntity.SetWorkbenchBadge(arenaWorld.TakeBadge<ArenaWorkbenchBadgeView>(Const.FetchablesAssets.Templates.ArenaWorkbenchBadgeView));
            var view = arenaEntity.workbenchBadgeComp!.view!;
            var job = entity.workbench;
            // The server may already be past completeTick while the job still stands, so the rest
            // is held at zero instead of going negative. Exactly one of the two labels is visible,
            // depending on whether there is a job.
            view.SetTimerLabel(job is null ? "" : TimeHelper.FormatTimeSpan(Math.Max(0, job.completeTick - time.serverTick)), job is not null);
            view.SetDoneLabel(job is null ? Lang.Tr(Terms.UiWorkbenchDone) : "", job is null);
        }
    }
}

/// <summary>Keeps them above the benches.</summary>
public sealed class ArenaView_DrawWorkbenchBadgeSystem(ArenaWorld world, Canvas nickCanvas, Camera arenaCam)
    : AbstractArenaSystem<ArenaWorkbenchBadgeComponent>(world.arenaSpace)
{
    /// <summary>Above the bench, and towards its back, where nobody stands.</summary>
    private static readonly Vector3 Shift = new(0, 2, -0.8f);

    protected override EntityAction Execute(ArenaEntity entity, ArenaWorkbenchBadgeComponent badge)
    {
        // The shift is turned with the bench and added in the world, before the projection. For a
        // bench turned by 180 degrees the -0.8 becomes 0.8, while the height of 2 stays.
        if (entity.instanceComp is { positionRoot: { } bench, rotationRoot: { } root })
            badge.view!.SetPosition(nickCanvas.PositionFromTransfToRectTransf(bench.position + Vector3.Transform(Shift, root.rotation), arenaCam));
        return EntityAction.Keep;
    }
}
