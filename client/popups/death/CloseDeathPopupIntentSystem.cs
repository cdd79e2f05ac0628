using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

[SpaceComponent(6)]
public sealed partial class IntentCloseDeathPopupComponent : VesselComponent<IntentEntity>
{
    public DeathPopupPresenter target = null!;
}

/// <summary>Takes the death popup away when the player lives again.</summary>
public sealed class CloseDeathPopupIntentSystem(ITarvexWorld world, IntentEntity intentEntity, IAsyncDelayer delayer)
    : IntentSystem<IntentCloseDeathPopupComponent>(intentEntity)
{
    private const int DelayMs = 500;

    /// <summary>Kept when a session ends: the popup stays open then, and nothing else would close it.</summary>
    public override void Cleanup() { }

    protected override IntentAction Execute(IntentCloseDeathPopupComponent intent)
    {
        if (world.me.dead is not null)
            return Keep;

        HideDeathScreen(intent.target).Forget();
        return Drop;
    }

    private async Task HideDeathScreen(DeathPopupPresenter popup)
    {
        await delayer.DelayMs(DelayMs);
        popup.Hide();
    }
}
