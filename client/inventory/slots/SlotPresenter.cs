using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using ITicking = Ostrel.ITicking;

namespace Game;

/// <summary>One slot of an inventory, which the player can choose, use and drag to another.</summary>
public class SlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot)
    : ReadOnlySlotPresenter(owner.core.refs, owner.flow), IInventorySlot
{
    private const float DoubleClickSeconds = 0.25f;

    private double _lastClickTime = double.MinValue;
    private bool _isUnderDrag;

    public ISlotsPanel panel { get; } = panel;
    public ITarvexInventorySlot slot { get; } = slot;
    public uint index => slot.index;
    public ITarvexInventory? inventory => slot.inventory;
    public ITarvexInventoryStack stack => _manager.Foresee(slot);
    public bool isEmpty => stack.IsEmpty();
    public Vector3 worldPos => this.GetNotifyPos();

    public bool isSelected { get; private set; }

    /// <summary>The player holds what lies here.</summary>
    public bool isDragged { get; private set; }

    /// <summary>What the player holds would go in here.</summary>
    public bool isHighlightVisible { get; private set; }

    /// <summary>Otherwise the panel has no use for what lies here, or a building is about to get it.</summary>
    public bool isInteractive { get; private set; }

    /// <summary>Shows what belongs here while nothing does; empty where anything may lie.</summary>
    public virtual string backIcon => "";

    /// <summary>Says why there is nothing.</summary>
    public virtual string emptyLabel => "";

    /// <summary>Marks a safe pocket: what lies here is not lost when the player goes flat.</summary>
    public virtual bool isSafePocketVisible => false;

    /// <summary>Whether the cell takes what is dropped on it at all.</summary>
    public virtual bool canAcceptDrop => true;

    Tick ITickChanging.changedTick => slot.changedTick;
    Tick ITicking.currentTick => slot.currentTick;

    /// <summary>Whether the player holds something that this cell marks itself for.</summary>
    protected virtual bool isOffered => _isUnderDrag;

    protected ITarvexUserEntity _me => owner.core.world.me;
    protected SlotsManager _manager => owner.slotsManager;

    public override void OnTap()
    {
        if (!isEmpty && _manager.selectedSlot != this)
            owner.flow.vibrator.TryVibrate(Vibrator.Type.SelectItem);
    }

    /// <param name="time">The earliest and latest moment of the press. The shortest time between two counts, so that slow frames split no double click.</param>
    public void OnClicked((double earliest, double latest) time)
    {
        if (!isEmpty)
            owner.flow.soundManager.Play(SoundName.UiClick);

        var isSecond = time.earliest - _lastClickTime < DoubleClickSeconds;
        _lastClickTime = time.latest;
        if (isSecond)
            OnDoubleClick();
        else
            OnSingleClick();
    }

    public virtual void OnDragStarted()
    {
        if (!isEmpty && panel.IsSlotDraggable(this))
            _manager.DragSlot(this);
        HideTooltip();
    }

    public void OnDropped()
    {
        if (_manager.isInDragMode)
        {
            var isMoved = canAcceptDrop && _manager.TryTransferStack(this);
            owner.flow.vibrator.TryVibrate(isMoved ? Vibrator.Type.DndSucces : Vibrator.Type.DndFail);
        }

        HideTooltip();
    }

    public void OnDragEnded()
    {
        _manager.DragSlot(null);
        HideTooltip();
    }

    public void SetUnderDrag(bool isUnder)
    {
        _isUnderDrag = isUnder;
        SetDirty();
    }

    protected virtual void OnSingleClick() => _manager.SelectSlot(_manager.selectedSlot == this ? null : this);

    protected virtual void OnDoubleClick() => _manager.TryDoubleClickTransfer(this);

    protected override InventoryStack ReadStack() => stack.Copy();

    protected override void OnAttached()
    {
        base.OnAttached();
        With(owner.flow.clientObserver).Bind(slot, SetDirty);
        Bind(_manager.changedSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        isSelected = _manager.selectedSlot == this;
        isDragged = isSelected && _manager.isInDragMode;
        isInteractive = isEmpty || panel.IsSlotUsable(this) && !_manager.IsGiven(this);
        isHighlightVisible = _manager is { isInDragMode: true, selectedSlot: { } dragged } && dragged != this && isOffered && canAcceptDrop
            && slot.CanAcceptFrom(dragged) == CanAcceptStackResult.Ok;
    }
}
