using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>A station that makes things, with its output. The player can go on to the others of its kind without walking.</summary>
public abstract class BenchPanelPresenter : SlotsPanelPresenterBase
{
    private readonly ITarvexFieldEntity[] _benches;

    protected BenchPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench, Func<ITarvexBuildingInfoEntity, bool> isOfKind) : base(owner)
    {
        _bench = bench;
        _benches = [.. bench.space.Where(entity => entity.GetBuildingInfo() is { } info && isOfKind(info))];
        selectedBenchLabel = $"{Array.IndexOf(_benches, bench) + 1}/{_benches.Length}";
        benchNameLabel = bench.GetBuildingInfo()?.GetName() ?? "";
        takeAllButton = new TarvexTextButtonPresenter(owner.flow.rps);
    }

    public override string tabIconName => Const.Sprites.UiCraft;

    public string benchNameLabel { get; }
    public string selectedBenchLabel { get; }
    public bool canChooseBench => _benches.Length > 1;
    public TarvexTextButtonPresenter takeAllButton { get; }

    protected ITarvexFieldEntity _bench { get; }

    /// <summary>One thing at a time.</summary>
    protected abstract bool isBusy { get; }

    public void OnPreviousBenchClicked() => Step(-1);

    public void OnNextBenchClicked() => Step(1);

    protected abstract PanelPresenterBase Open(ITarvexFieldEntity bench);

    protected override void OnAttached()
    {
        base.OnAttached();
        takeAllButton.SetText(Lang.Tr(Terms.UiLootTakeAll));
        Bind(takeAllButton.onClick, () => Run(TakeAll));
        Bind(takeAllButton.onIsBusyChangedSignal, SetDirty);
        Bind(_owner.slotsManager.changedSignal, SetDirty);
        With(_owner.flow.clientObserver).Bind(_bench, SetDirty);
        if (_me.inventory is { } inventory)
            With(_owner.flow.clientObserver).Bind(inventory, SetDirty);
    }

    /// <summary>Starts what a button asks for.</summary>
    protected void Run(Func<Task> act)
    {
        if (isBusy)
            return;

        _sound.Play(SoundName.UiClick);
        act().Forget();
    }

    protected void Refuse(string term) => _owner.ShowNotify(Lang.Tr(term), this.GetNotifyPos(), NotificationType.NotifyErrorStatic);

    private async Task TakeAll()
    {
        if (_bench.inventory is { } made && _me.GetSlots().CanAcceptAny(_owner.core.refs, made.slots))
            await takeAllButton.Run(() => _ops.TakeAll(_bench.id, 0, (uint)made.slots.Count));
        else
            Refuse(Terms.NotifyFullInventory);
    }

    private void Step(int way)
    {
        _sound.Play(SoundName.UiClick);
        var next = (Array.IndexOf(_benches, _bench) + way + _benches.Length) % _benches.Length;
        _owner.ReplacePanel(this, Open(_benches[next]));
    }
}
