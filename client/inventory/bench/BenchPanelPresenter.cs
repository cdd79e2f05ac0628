/*
 * Holds one bench, its building info and the benches of the same kind in its space, listed once at
 * construction. Stepping does not change this presenter: it asks the owner to show the neighbour.
 * Derived panels supply the test for the kind, and changes to the slots, the bench or the player's
 * inventory mark the panel dirty.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A station of the home. The player can go on to the others of its kind without walking.</summary>
public abstract class BenchPanelPresenter : SlotsPanelPresenterBase
{
    private readonly ITarvexFieldEntity[] _benches;

    /// <summary>
    /// The bench must have building info, which is read here without a null check.
    /// </summary>
    protected BenchPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench, Func<ITarvexBuildingInfoEntity, bool> isOfKind) : base(owner)
    {
        (_bench, _info) = (bench, bench.GetBuildingInfo()!);
        _benches = [.. bench.space.Where(entity => entity.GetBuildingInfo() is { } info && isOfKind(info))];
        // IndexOf counts from 0, hence the 1: the second of three benches reads 2/3.
        selectedBenchLabel = $"{Array.IndexOf(_benches, bench) + 1}/{_benches.Length}";
        (benchNameLabel, benchDescLabel) = _info.GetNameAndDesc();
    }

    public override string title => Lang.Tr(Terms.UiWorkbench);
    public override string tabIconName => Const.Sprites.UiCraft;

    public string benchNameLabel { get; }
    public string benchDescLabel { get; }
    public string benchIconName => _info.icon?.name ?? "";
    public string selectedBenchLabel { get; }
    public bool canChooseBench => _benches.Length > 1;

    /// <summary>Whether the bench can still be upgraded.</summary>
    public bool isHintVisible => _info.nextTier is not null;

    protected ITarvexFieldEntity _bench { get; }
    protected ITarvexBuildingInfoEntity _info { get; }

    public void OnPreviousBenchClicked() => Step(-1);

    public void OnNextBenchClicked() => Step(1);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_owner.slotsManager.changedSignal, SetDirty);
        With(_owner.flow.clientObserver).Bind(_bench, SetDirty);
        With(_owner.flow.clientObserver).Bind(_me.inventory, SetDirty);
    }

    protected void Refuse(string term) => _owner.ShowNotify(Lang.Tr(term), this.GetNotifyPos(), NotificationType.NotifyErrorStatic);

    private void Step(int way)
    {
        _sound.Play(SoundName.UiClick);
        // Adding the length keeps the sum from going negative and closes the ring: of three
        // benches, back from the first is (0 - 1 + 3) % 3 = 2, on from the last (2 + 1 + 3) % 3 =
        // 0.
        _owner.ShowBuilding(_benches[(Array.IndexOf(_benches, _bench) + way + _benches.Length) % _benches.Length]);
    }
}
