/*
 * Adds to a bench panel the button that takes what has been made, and a guard which derived panels
 * pass to their own buttons as well, so that taking and making do not overlap. A change of the
 * button's busy state marks the panel dirty.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A bench that keeps what it has made until the player takes it.</summary>
public abstract class MakingPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench, Func<ITarvexBuildingInfoEntity, bool> isOfKind)
    : BenchPanelPresenter(owner, bench, isOfKind)
{
    /// <summary>One thing at a time.</summary>
    protected readonly QzAsyncGuard _guard = new();

    public TarvexTextButtonPresenter takeAllButton { get; } = new(owner.flow.rps);

    protected override void OnAttached()
    {
        base.OnAttached();
        takeAllButton.SetText(Lang.Tr(Terms.UiLootTakeAll));
        Bind(takeAllButton, _guard, TakeAll);
        Bind(takeAllButton.onIsBusyChangedSignal, SetDirty);
    }

    private async Task TakeAll()
    {
        _sound.Play(SoundName.UiClick);
        // Room for any of the things is enough to ask for the whole range of slots, starting at 0.
        if (_bench.inventory is { } made && _me.GetSlots().CanAcceptAny(_owner.core.refs, made.slots))
            await _ops.TakeAll(_bench.id, 0, (uint)made.slots.Count);
        else
            Refuse(Terms.NotifyFullInventory);
    }
}
