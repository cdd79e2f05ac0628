using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Aims while the stick is held, and throws when it is let go; a touch too short to have been meant so keeps the grenade.</summary>
public sealed class ArenaGrenadeInputSystem(ArenaWorld world, GrenadeButtonPresenter button, IntentEntity intent) : IExecuteSystem
{
    private const double CantThrowTime = 0.05;

    public void Execute()
    {
        if (button.status == GrenadeButtonStatus.Aim)
        {
            intent.SetGrenade(GetPoint().ToV2(), GrenadeIntentType.Aim);
        }
        else if (world.myAgent.GetActivity() == ActivityType.Aim)
        {
            var point = GetPoint();
            if (button.status == GrenadeButtonStatus.Ready && button.aimTime > CantThrowTime && world.myAgent.CanThrow(point))
                intent.SetGrenade(point.ToV2(), GrenadeIntentType.Throw);
            else
                intent.SetGrenade(Vector2.Zero, GrenadeIntentType.Drop);
        }
    }

    private FixedPoint GetPoint() => button.GetAimPoint(world).GetValidPointForThrow(world);
}
