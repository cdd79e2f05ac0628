/*
 * Shows a wanted item with brought and needed counts, such as 4/10, red until the need is met and
 * then green. Clicks do nothing, because both handlers are empty.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A part that a building needs. One can only bring it.</summary>
public sealed class CollectionSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot, ITarvexInventoryStack wanted)
    : SlotPresenter(owner, panel, slot)
{
    public uint neededItemId => wanted.itemId;
    /// <summary>
    /// The smaller number is taken off so that the unsigned result can't wrap: 10 wanted and 12
    /// there gives 0.
    /// </summary>
    public uint itemsLeft => wanted.count - Math.Min(wanted.count, stack.count);

    // What is worn must come off first.
    protected override bool isOffered => _manager.selectedSlot?.inventory == _me.inventory;

    protected override InventoryStack ReadStack() => new(wanted.itemId, wanted.count);

    protected override string ReadCount(ITarvexItemInfoEntity item, uint count) => itemsLeft == 0
        ? $"{stack.count}/{count}".Paint(Colors.Default.GreenLight)
        : $"{$"{stack.count}".Paint(Colors.Text.Red)}/{count}";

    protected override void OnSingleClick()
    {
    }

    protected override void OnDoubleClick()
    {
    }
}
