/*
 * Lets the player bring the parts for a better building and then start the upgrade. Menu use,
 * double click and drag all look for a collection slot that accepts the stack, and the first and
 * the last end in DoTransferStack, which sends the source slot's index with the building's id.
 * Changes to the building mark the panel dirty, and Validate then decides whether the upgrade
 * button works.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What a building takes to become a better one. The player brings it bit by bit.</summary>
public sealed class CollectionPanelPresenter : SlotsPanelPresenterBase, ISlotsPanel
{
    /// <param name="next">What it becomes.</param>
    public CollectionPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity building, ITarvexBuildingInfoEntity next) : base(owner)
    {
        (this.building, nextBenchInfo) = (building, next);
        // Slot and recipe stack belong together by position. Zip stops at the shorter list, so 3
        // slots and 2 stacks give 2 presenters; a missing collection or recipe gives none.
        collectionSlots =
        [
            .. (building.collection?.slots ?? []).Zip(next.recipe?.stacks ?? [])
                .Select(pair => new CollectionSlotPresenter(owner, this, pair.First, pair.Second)),
        ];
        upgradeButton = new TarvexTextButtonPresenter(owner.flow.rps);
    }

    public override string title => Lang.Tr(Terms.UiCollection);
    public override string tabIconName => Const.Sprites.UiMachineUpgrade;

    public IReadOnlyList<CollectionSlotPresenter> collectionSlots { get; }
    public TarvexTextButtonPresenter upgradeButton { get; }
    public ITarvexFieldEntity building { get; }
    public ITarvexBuildingInfoEntity nextBenchInfo { get; }

    /// <summary>
    /// Together with the next line this makes bringing one-way: what lies in the collection can't
    /// be picked or dragged out.
    /// </summary>
    public override bool IsSlotSelectable(IInventorySlot slot) => false;
    public override bool IsSlotDraggable(IInventorySlot slot) => false;

    public (bool isAllowed, string label) CanConsumeFromOtherPanel(IInventorySlot slot) =>
        FindPlaceFor(slot) is null ? (false, "") : (true, Lang.Tr(Terms.UiInventoryUseCollect));

    public override void DoConsume(IInventorySlot slot)
    {
        if (FindPlaceFor(slot) is { } place)
            DoTransferStack(slot, place);
    }

    public override (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot) =>
        FindPlaceFor(slot) is { } place ? (TransferMode.Direct, place, null) : default;

    /// <summary>
    /// The source must be in the player's own inventory, because Collect passes on a bare index,
    /// and the same index elsewhere would mean another item.
    /// </summary>
    public override bool CanTransferStack(IInventorySlot source, IInventorySlot destination) =>
        source.inventory == _me.inventory && destination.CanAcceptFrom(source).ToBool();

    /// <summary>
    /// The destination must be one of collectionSlots, or the cast throws. The task isn't awaited,
    /// so the caller goes on before the stack has been given.
    /// </summary>
    public override void DoTransferStack(IInventorySlot source, IInventorySlot destination) =>
        Collect(source, (CollectionSlotPresenter)destination).Forget();

    protected override void OnAttached()
    {
        base.OnAttached();
        upgradeButton.SetText(Lang.Tr(Terms.UiCollectionUpgradeBtn));
        Bind(upgradeButton, Upgrade);
        With(_owner.flow.clientObserver).Bind(building, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        upgradeButton.SetEnabled(building.CanUpgrade());
    }

    private CollectionSlotPresenter? FindPlaceFor(IInventorySlot slot) => collectionSlots.FirstOrDefault(place => place.CanAcceptFrom(slot).ToBool());

    private async Task Collect(IInventorySlot source, CollectionSlotPresenter place)
    {
        // Count, name and text are settled before the await, as the source stack and itemsLeft may
        // differ afterwards. With 6 left, a stack of 8 says that the part is collected, and a
        // stack of 5 says "+5" and the name.
        var (count, name) = (source.stack.count, source.GetItemInfo()?.GetName(_owner.core.refs));
        var text = count >= place.itemsLeft ? Lang.Tr(Terms.UiCollectionCollected) : $"+{count} {name}";
        // When nothing was given, the selection stays and no message or sound follows.
        if (!await _owner.slotsManager.Give(source, _ops.Collect(building.id, source.index)))
            return;

        _owner.ShowNotify(text, place.worldPos, NotificationType.NotifyGood);
        _owner.slotsManager.SelectSlot(null);
        _sound.Play(SoundName.UiDrop);
    }

    private async Task Upgrade()
    {
        _sound.Play(SoundName.UiClick);
        await _ops.Upgrade(building.id);
        // The panel was made for this building and its next tier, so it closes once the upgrade is
        // through. If the call throws, the popup stays open.
        _owner.Hide();
    }
}
