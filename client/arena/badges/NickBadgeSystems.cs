/*
 * Gives agents a badge with name, clan, power and health, and takes it off again.
 * ArenaNickBadgeSystem decides who gets one, takes a view when none is there and refills it on
 * each run; the nick badge component carries the view from run to run.
 * ArenaView_DrawNickBadgeSystem finds the view through that component and only moves it.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>Puts names and health over those near the player.</summary>
public sealed class ArenaNickBadgeSystem(ITarvexWorld world, ArenaWorld arenaWorld) : IStartupSystem, IExecuteSystem
{
    public void Startup() => Execute();

    public void Execute()
    {
        foreach (var entity in arenaWorld.field)
        {
            if (arenaWorld.GetArenaEntity(entity) is not { agentComp: not null } arenaEntity)
                continue;

            // Somebody who is wanted but has no health component falls through both branches: a
            // badge that is already there stays, unchanged.
            if (!IsWanted(entity, arenaEntity))
                arenaEntity.RemoveNickBadgeComp();
            else if (entity.health is { } health)
                Update(arenaEntity.nickBadgeComp?.view ?? Add(arenaEntity), entity, health);
        }
    }

    private bool IsWanted(ITarvexFieldEntity entity, ArenaEntity arenaEntity)
    {
        // Feigned death takes the badge away just as real death does, or the badge would give the
        // feint away.
        if (entity.dead is not null || entity.GetActivity() == ActivityType.FakeDeath)
            return false;

        // The player's own badge depends on settings and interface, not on stealth or roofs. For
        // everybody else nearness, stealth and a visible body decide.
        return entity == arenaWorld.myAgent
            ? LocalSettings.IsPlayerInfoOn && world.IsAdvancedUIVisible() && entity.border is null
            : arenaWorld.IsNear(entity) && !entity.IsInStealth() && arenaEntity.IsMeshVisible();
    }

    private ArenaNickBadgeView Add(ArenaEntity arenaEntity)
    {
        var view = arenaWorld.TakeBadge<ArenaNickBadgeView>(Const.FetchablesAssets.Templates.ArenaNickBadgeView);
        arenaEntity.SetNickBadge(view);
        return view;
    }

    private void Update(ArenaNickBadgeView view, ITarvexFieldEntity entity, ITarvexLimited health)
    {
        // Missing power or wins become 0, and 0 hides the label below.
        var (me, power, wins) = (arenaWorld.myAgent, entity.power?.val ?? 0, entity.leaderboardBadge?.count ?? 0);
        // The name is passed for all but shown only for players, so a mob has just its bar and
        // perhaps its power.
        view.SetNickLabel(entity.GetNick(), entity.IsKindOfPlayer());
        view.SetPowerLabel(power.ToPooledString(), power != 0);
        view.SetClanLabel(entity.clan?.name ?? "", entity.clan is not null);
        // The pattern demands a clan first, so two agents without one do not pass for clan mates.
        view.SetColors(entity == me, entity.IsHostileTo(me), entity.clan is { } clan && me.clan?.id == clan.id);
        // The cast comes before the division, so 30 of 120 gives 0.25 and is not cut to a whole
        // number. A maximum of 0 gives an empty bar instead of a division by zero.
        view.SetValue(health.max > 0 ? (float)health.val / health.max : 0);
        view.SetLbBadge(wins != 0, wins.ToPooledString());
    }
}

/// <summary>Keeps names over their heads.</summary>
public sealed class ArenaView_DrawNickBadgeSystem(ArenaWorld world, Canvas nickCanvas, Camera arenaCam)
    : AbstractArenaSystem<ArenaNickBadgeComponent>(world.arenaSpace)
{
    protected override EntityAction Execute(ArenaEntity entity, ArenaNickBadgeComponent badge)
    {
        // Goes from the agent's anchor through the arena camera to a place on the canvas, and so
        // has to be repeated as either of them moves.
        if (entity.agentComp is { view: var agent })
            badge.view!.SetPosition(nickCanvas.PositionFromTransfToRectTransf(agent.anchor, arenaCam));
        return EntityAction.Keep;
    }
}
