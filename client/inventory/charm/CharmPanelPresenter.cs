/*
 * Runs the bench where equal charms become a better one. The charm slots come from the bench's
 * equipment and the finished charm from slot 0 of its inventory. Validate turns the bench's state
 * into one of three pictures: a finished charm to take, a reason why nothing can be made, or the
 * merge with its expected result. Merge asks the bench again on a click and either sends the order
 * or tells the player why not.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.FieldBuildingExtensions;

namespace Game;

/// <summary>Felts equal charms together into a better one. The first slot says which.</summary>
public sealed class CharmPanelPresenter : BenchPanelPresenter, ISlotsPanel
{
    public CharmPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench) : base(owner, bench, IsCharmBench)
    {
        // A bench without equipment gives an empty list, and one without an inventory gives no
        // result slot, so users of resultSlot must expect null.
        slots = [.. (bench.equipment?.slots ?? []).Select(slot => new CharmSlotPresenter(owner, this, slot))];
        resultSlot = bench.inventory?.GetSlot(0) is { } result ? new SlotPresenter(owner, this, result) : null;
        expectSlot = new TooltipOnlySlotPresenter(owner.core.refs, owner.flow);
        mergeButton = new TarvexTextButtonPresenter(owner.flow.rps);
    }

    /// <summary>The charm, and after it those that go into it.</summary>
    public IReadOnlyList<CharmSlotPresenter> slots { get; }

    /// <summary>How many slots the charm takes.</summary>
    public int usedCount { get; private set; } = 1;

    /// <summary>What will come out.</summary>
    public ReadOnlySlotPresenter expectSlot { get; }

    public SlotPresenter? resultSlot { get; }
    public TarvexTextButtonPresenter mergeButton { get; }
    public bool isMergePanelVisible { get; private set; }
    public bool isResultPanelVisible { get; private set; }

    /// <summary>Why nothing can come out; empty if something can.</summary>
    public string infoLabel { get; private set; } = "";

    public static bool IsCharmBench(ITarvexBuildingInfoEntity info) => info.charm is not null;

    /// <summary>
    /// Looks at the index alone, so slot 0 is refused whichever inventory it belongs to.
    /// </summary>
    public override bool CanDelete(IInventorySlot slot) => slot.index != 0;

    /// <summary>
    /// Bag slots are usable if they are empty or their item has a place here. Slots of other panels
    /// stay usable, so that things can be taken back off the bench.
    /// </summary>
    public override bool IsSlotUsable(IInventorySlot slot) => slot.isEmpty || slot.panel != _owner.inventoryPanel || FindPlaceFor(slot) is not null;
    public override bool IsSlotSelectable(IInventorySlot slot) => IsSlotUsable(slot);
    public override bool IsSlotDraggable(IInventorySlot slot) => IsSlotUsable(slot);

    public override (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot) =>
        FindPlaceFor(slot) is { } place ? (TransferMode.Direct, place, place.inventory) : default;

    protected override void OnAttached()
    {
        base.OnAttached();
        mergeButton.SetText(Lang.Tr(Terms.UiMergeCharmMergeBtn));
        Bind(mergeButton, Merge);

        // What lies on the bench decides what else the bag can give.
        With(_owner.flow.clientObserver).Bind(_bench, _owner.slotsManager.SetChanged);
    }

    protected override void Validate()
    {
        base.Validate();
        var (craft, check) = (_bench.GetCharmCraftInfo(), _bench.CanMergeCharm());
        // The order counts: infoLabel needs isResultPanelVisible, isMergePanelVisible needs both,
        // and usedCount needs isMergePanelVisible. With a recipe of three stacks and no reason
        // against it, usedCount is 3; with an empty bench it falls back to 1, which leaves the
        // first slot to start from.
        isResultPanelVisible = resultSlot?.isEmpty == false;
        infoLabel = isResultPanelVisible ? ""
            : slots.All(cell => cell.slot.isEmpty) ? Lang.Tr(Terms.NotifyCharmNotFound)
            : check is CanMergeCharmResult.BenchLowTier or CanMergeCharmResult.CharmHighTier ? check.GetLang() : "";
        isMergePanelVisible = !isResultPanelVisible && infoLabel == "";
        usedCount = isMergePanelVisible ? craft?.recipe?.stacks.Count ?? 1 : 1;
        expectSlot.SetStack(new InventoryStack(craft?.resultItem?.id ?? 0, 1));
        // Enabled does not mean that the merge will succeed. Check results other than the two tier
        // ones leave infoLabel empty, and Merge explains them when the player clicks.
        mergeButton.SetEnabled(isMergePanelVisible);
    }

    /// <summary>
    /// Asks the first empty slot alone. If that one refuses, the answer is null and later slots are
    /// not tried, so the bench fills from the front.
    /// </summary>
    private CharmSlotPresenter? FindPlaceFor(IInventorySlot slot) =>
        slots.FirstOrDefault(place => place.isEmpty) is { } place && place.CanAcceptFrom(slot).ToBool() ? place : null;

    private async Task Merge()
    {
        _sound.Play(SoundName.UiClick);
        // Checked afresh, since the bench may have changed since the last Validate. A refusal
        // without a text is passed over silently.
        var check = _bench.CanMergeCharm();
        if (check == CanMergeCharmResult.Ok)
            await _ops.MergeCharm(_bench.id);
        else if (check.GetLang() is { Length: > 0 } refusal)
            _owner.ShowNotify(refusal, this.GetNotifyPos(), NotificationType.NotifyErrorStatic);
    }
}
