/*
 * Drives the single AimScope from the state of the player's agent. Startup makes the mark; Execute
 * shows it only while a grenade is being aimed, then takes one aim point from the button and feeds
 * position, sizes, colour and line from it. The mark stays in existence and is merely switched on
 * and off.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows where the grenade would go while the player aims.</summary>
public sealed class ArenaView_DrawAimSystem(ArenaWorld world, GrenadeButtonPresenter button) : IStartupSystem, IExecuteSystem
{
    private static readonly Vector3 AboveGround = new(0, 0.2f, 0);

    private AimScope _aimScope = null!;

    public void Startup() => _aimScope = world.CreateMark(Const.FetchablesAssets.Templates.AimScope).instanceComp!.sceneObject!.Get<AimScope>()!;

    public void Execute()
    {
        var agent = world.myAgent;
        // Three things must hold: an aim target, the Aim activity, and item info that describes a
        // grenade. If one is missing, the result is null and the scope is hidden.
        var grenade = agent is { aimTarget: not null, activity.type: ActivityType.Aim } ? ((ITarvexItemInfoEntity?)agent.GetGrenadeInfo())?.grenade : null;
        _aimScope.sceneObject.SetActive(grenade is not null);
        if (grenade is null)
            return;

        // Ring, colour and line all use this corrected point, so they can't disagree about where
        // the grenade lands.
        var point = button.GetAimPoint(world).GetValidPointForThrow(world);
        var landing = point.ToV3(0);
        _aimScope.SetPos(world.meArena?.instanceComp?.positionRoot?.position ?? Vector3.Zero, landing);
        _aimScope.SetDamageRadius((float)grenade.radius);
        _aimScope.SetDistance((float)agent.GetThrowReach(grenade));
        _aimScope.SetColor(agent.CanThrow(point));
        // Without a view there is no hand to start from, and the line keeps its earlier points.
        if (world.meArena?.agentComp is { view: var view })
            _aimScope.SetScopeLine(GrenadeExtensions.CreateParabolaForGrenade(view.grabRightTransform.position, landing + AboveGround));
    }
}
