using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Reddens the rim of the screen when the player is hurt and has little health left, or a window hides the fight.</summary>
public sealed class ArenaDamageVignetteSystem(ArenaWorld world, TarvexPopupManager popups, DamageVignettePresenter vignette) : IExecuteSystem
{
    private const float LowHealth = 0.5f;

    public void Execute()
    {
        if (world.myAgent is not { health: { } health } me)
            vignette.TryHide();
        else if (!health.IsChanged())
            return;
        else if (health.val <= 0)
            vignette.TryHide();
        else if ((popups.isAnyOpened || health.max != 0 && (float)health.val / health.max <= LowHealth) && IsHurt(me))
            vignette.TryShow();
    }

    private bool IsHurt(ITarvexFieldEntity me)
    {
        foreach (var happened in world.field.location.eventBus!.space)
        {
            if (happened.propChanged is { propType: PropType.Health, amount: < 0 } && happened.target?.id == me.id)
                return true;
        }

        return false;
    }
}
