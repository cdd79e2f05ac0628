/*
 * Follows the player's death on each run: it closes what is open, waits until a second of ticks
 * has passed since the death, then vibrates and opens the death popup.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Clears the screen when the player dies, and tells them a second later.</summary>
public sealed class DeathPopupSystem(
    ITarvexWorld world, TarvexPopupManager popupManager, PopupFactory popupFactory, IVibrator vibrator) : IExecuteSystem
{
    private static readonly long Delay = TimeExtensions.InTicks(seconds: 1);

    public void Execute()
    {
        popupManager.holdsNews = world.me.dead is not null;
        if (world.me.dead is not { } dead || popupManager.IsOpened<DeathPopupPresenter>())
            return;

        // Repeated throughout the wait, so a popup opened meanwhile is closed too.
        if (popupManager.isAnyOpened)
            popupManager.HideAll();
        if (world.me.currentTick - dead.tick < Delay)
            return;

        vibrator.TryVibrate(Vibrator.Type.PlayerDeath);
        popupFactory.ShowDeath().Forget();
    }
}
