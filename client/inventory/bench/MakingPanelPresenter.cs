using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A bench that keeps what it has made until the player takes it.</summary>
public abstract class MakingPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench, Func<ITarvexBuildingInfoEntity, bool> isOfKind)
    : BenchPanelPresenter(owner, bench, isOfKind)
{
    public TarvexTextButtonPresenter takeAllButton { get; } = new(owner.flow.rps);

    /// <summary>One thing at a time.</summary>
    protected abstract bool isBusy { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        takeAllButton.SetText(Lang.Tr(Terms.UiLootTakeAll));
        Bind(takeAllButton.onClick, () => Run(TakeAll));
        Bind(takeAllButton.onIsBusyChangedSignal, SetDirty);
    }

    /// <summary>Starts what a button asks for.</summary>
    protected void Run(Func<Task> act)
    {
        if (isBusy)
            return;

        _sound.Play(SoundName.UiClick);
        act().Forget();
    }

    private async Task TakeAll()
    {
        if (_bench.inventory is { } made && _me.GetSlots().CanAcceptAny(_owner.core.refs, made.slots))
            await takeAllButton.Run(() => _ops.TakeAll(_bench.id, 0, (uint)made.slots.Count));
        else
            Refuse(Terms.NotifyFullInventory);
    }
}
