/*
 * Looks up the current attack target on each run and passes its state to the panel, whose setters
 * ignore what has not changed. A target without health hides the panel, which then keeps its last
 * values.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Tells the panel about the player's target.</summary>
public sealed class ArenaEnemyInfoSystem(ArenaWorld world, ArenaEnemyHealthPanelPresenter panel) : IExecuteSystem
{
    public void Execute()
    {
        var target = world.field[world.currentAttackTarget];
        panel.SetVisible(target?.health is not null);
        if (target is not { health: { } health })
            return;

        panel.SetHp(health.val, health.max);
        panel.SetName(target.GetNick());
        // A target that is no mob is looked up under id 0, and a missing rarity counts as 0, so a
        // colour is chosen in either case.
        panel.SetColor(Const.GetMobNameColorIdx(world.refs.mobInfo[target.mob?.id ?? 0]?.rarity?.val ?? 0));
        panel.SetBuffs(target.GetCharmSprite(), target.GetActivity() == ActivityType.Stun, target.IsSlowedDown(world.myAgent.currentTick));
    }
}
