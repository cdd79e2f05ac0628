/*
 * Turns inventory slots into the numbers that the calls of ITarvexOps take. Each slot method gets
 * target, code or mode from DragUtils, adds the slot's index and hands all of it to the matching
 * call on ops, so nothing is kept or checked here.
 */
namespace Tarvex.Core;

/// <summary>Names slots by themselves instead of by their codes.</summary>
public static class TarvexOpsExtensions
{
    /// <summary>The speed is filled in when the command is sent.</summary>
    public static void Move(this ITarvexOps ops, Fixed dx, Fixed dy) => ops.Move(dx, dy, Fixed.Zero);

    public static void ConsumeItem(this ITarvexOps ops, ITarvexInventorySlot slot) =>
        ops.ConsumeItem(DragUtils.GetInventoryTarget(slot.inventory), DragUtils.GetSlotCode(slot), slot.index);

    /// <summary>
    /// This call takes the slot code as a byte, so a code has to lie within 0 to 255; ConsumeItem
    /// passes the same code without a cast.
    /// </summary>
    public static void DropItem(this ITarvexOps ops, ITarvexInventorySlot slot) =>
        ops.DropItem(DragUtils.GetInventoryTarget(slot.inventory), (byte)DragUtils.GetSlotCode(slot), slot.index);

    /// <summary>
    /// Target comes first and drag mode second here, while DragItem takes the mode first. Keep the
    /// orders apart when editing either.
    /// </summary>
    public static void SplitItem(this ITarvexOps ops, ITarvexInventorySlot source, ITarvexInventorySlot destination) =>
        ops.SplitItem(
            DragUtils.DeduceTarget(source.inventory, destination.inventory), DragUtils.PackDragMode(source, destination), source.index, destination.index);

    public static void DragItem(this ITarvexOps ops, ITarvexInventorySlot source, ITarvexInventorySlot destination) =>
        ops.DragItem(
            DragUtils.PackDragMode(source, destination), DragUtils.DeduceTarget(source.inventory, destination.inventory), source.index, destination.index);

    /// <param name="count">How many slots of the destination may be used; 0 for all from the start index on.</param>
    public static void MoveItem(this ITarvexOps ops, ITarvexInventorySlot source, ITarvexInventory destination, uint startIndex, uint count) =>
        ops.MoveItem(
            DragUtils.PackSlotAndInv(source, destination), DragUtils.DeduceTarget(source.inventory, destination), source.index, startIndex, count);

    /// <summary>
    /// The task ends with the server's answer, or as refused.
    /// </summary>
    public static Task<bool> Modify(this ITarvexOps ops, uint buildingId, uint craftId, ITarvexInventorySlot slot) =>
        ops.ModifyItem(buildingId, craftId, DragUtils.GetInventoryTarget(slot.inventory), DragUtils.GetSlotCode(slot), slot.index);
}
