using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Aims while the stick is held. After the release, throws as soon as the hands are free, unless the touch was too short to be meant.</summary>
public sealed class ArenaGrenadeInputSystem(ArenaWorld world, GrenadeButtonPresenter button, ArenaHands hands, IntentEntity intent) : IExecuteSystem
{
    private const double CantThrowTime = 0.05;

    private bool _isPulled;

    public void Execute()
    {
        var activity = world.myAgent.GetActivity();
        _isPulled = (_isPulled || button.GetStatus().IsPressed()) && !activity.IsKindOfDeath();
        if (button.status == GrenadeButtonStatus.Aim)
        {
            if (!hands.areAsked)
                intent.SetGrenade(GetPoint().ToV2(), GrenadeIntentType.Aim);
            return;
        }

        var isThrown = _isPulled && button.status == GrenadeButtonStatus.Ready && button.aimTime > CantThrowTime;
        _isPulled = false;
        if (activity == ActivityType.Aim)
            LetGo(isThrown);
        else if (isThrown)
            // The status is read again then: the player may already be aiming the next throw.
            hands.Ask(this, () => LetGo(isThrown: button.status == GrenadeButtonStatus.Ready), ActivityType.ThrowGrenade);
    }

    private void LetGo(bool isThrown)
    {
        var point = GetPoint();
        if (isThrown && world.myAgent.CanThrow(point))
            intent.SetGrenade(point.ToV2(), GrenadeIntentType.Throw);
        else if (world.myAgent.GetActivity() == ActivityType.Aim)
            intent.SetGrenade(Vector2.Zero, GrenadeIntentType.Drop);
    }

    private FixedPoint GetPoint() => button.GetThrowPoint(world, isWalking: intent.moveComp is not null);
}
