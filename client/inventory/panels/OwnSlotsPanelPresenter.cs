namespace Game;

/// <summary>Slots of the player. Some benches take only a few kinds of things, and while one is open the others cannot be touched.</summary>
public abstract class OwnSlotsPanelPresenter(PlayerPopupPresenter owner) : SlotsPanelPresenterBase(owner)
{
    private ISlotsPanel? chooser => _owner.selectedPanel is ModifyPanelPresenter or CharmPanelPresenter ? _owner.selectedPanel : null;

    public override bool IsSlotUsable(IInventorySlot slot) => chooser?.IsSlotUsable(slot) ?? true;
    public override bool IsSlotSelectable(IInventorySlot slot) => chooser?.IsSlotSelectable(slot) ?? true;
    public override bool IsSlotDraggable(IInventorySlot slot) => chooser?.IsSlotDraggable(slot) ?? true;
}
