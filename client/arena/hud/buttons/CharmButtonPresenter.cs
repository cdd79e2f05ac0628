/*
 * Works out the look of the charm button from the charm slot and two components of the player's
 * agent: a counter that fills the charm and an effect that exists while it works. OnAttached
 * watches these and the game mode, and Validate derives all the values anew.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Fills up with what the player does, and then works for a while.</summary>
public sealed class CharmButtonPresenter(
    ArenaWorld arenaWorld, ITarvexInventorySlot charmSlot, ITickChangingObserver observer, IReactiveNodeSystem queue, IMultitouch mt)
    : HudButtonPresenter(queue, mt)
{
    /// <summary>Seconds for which it still works.</summary>
    public float duration { get; private set; }

    /// <summary>It works right now.</summary>
    public bool isAnimated { get; private set; }
    public bool isReady { get; private set; }
    public bool hasStack { get; private set; }
    public string charmImage { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public float chargeNormalizedBar { get; private set; }

    protected override void OnAttached()
    {
        base.OnAttached();
        var agent = (ITickingEntity)arenaWorld.myAgent;
        // The counter and the effect can both be null in Validate, so their proxies are watched;
        // appearing or vanishing must refresh the button too.
        With(observer).Bind(charmSlot, SetDirty)
            .Bind(agent.GetCompProxy(TarvexMeta.FieldSpaceComponentIds.CharmCounter), SetDirty)
            .Bind(agent.GetCompProxy(TarvexMeta.FieldSpaceComponentIds.CharmEffect), SetDirty);
        Bind(arenaWorld.gameModeChangedSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var agent = arenaWorld.myAgent;
        isAnimated = agent.charmEffect is not null;
        // Ticks left divided by ticks per second, taken at the moment of validation. The cast
        // comes before the division, so part of a second is kept.
        duration = agent.charmEffect is { } effect ? (float)(effect.finishTick - agent.currentTick) / TimeExtensions.TicksPerSecond : 0;
        (hasStack, isReady) = (false, false);
        if (charmSlot.GetItemInfo() is { charm: { } charm } info)
        {
            // A missing counter counts as zero. With a charge of 120, a madness of 30 gives a bar
            // of 0.25 and 150 gives a full bar, capped at 1, and isReady. A charge of 0 is ready
            // at once and skips the division.
            var madness = agent.charmCounter?.madness ?? 0;
            (hasStack, charmImage) = (true, info.GetIconName());
            (isReady, chargeNormalizedBar) = (madness >= charm.charge, charm.charge == 0 ? 1 : MathF.Min((float)madness / charm.charge, 1));
        }

        // Only a running effect disables the button; isReady plays no part here.
        isEnabled.Set(!isAnimated);
        isScaled.Set(_isPressed && !isAnimated);
    }
}
