/*
 * An immutable value made of an item id, a count, a charge and a durability, with its binary and
 * structured forms. The With and count methods return another stack and leave this one as it is.
 * ReadFrom and the binary WriteTo mirror each other: the id, a byte of flags, then the values
 * whose flag is set, in the order count, durability, charge. A change to that order, to the flag
 * bits or to DefaultCount has to be made for both sides.
 */
namespace Tarvex.Core;

/// <summary>Some items of one kind: what a slot holds.</summary>
public readonly struct InventoryStack(uint itemId, uint count, ushort charge = 0, ushort durability = 0) : IEquatable<InventoryStack>
{
    /// <summary>Which values follow in the binary form.</summary>
    [Flags]
    public enum Flags : byte
    {
        None = 0,
        Count = 1,
        Durabillity = 2,
        Charge = 4,
    }

    public static readonly InventoryStack empty = default;

    public readonly uint itemId = itemId;
    public readonly uint count = count;
    public readonly ushort charge = charge;
    public readonly ushort durability = durability;

    /// <summary>
    /// A stack can be empty without being equal to the empty field, because Equals compares all
    /// four values: id 5 with count 0 is empty, yet differs from default.
    /// </summary>
    public bool isEmpty => itemId == 0 || count == 0;

    public static bool operator ==(InventoryStack a, InventoryStack b) => a.Equals(b);
    public static bool operator !=(InventoryStack a, InventoryStack b) => !a.Equals(b);

    public static InventoryStack ReadFrom(VeskReadStream stream)
    {
        var itemId = (uint)stream.ReadILEB();
        var flags = (Flags)stream.ReadU8();
        // A missing count means 1 for a real item and 0 for id 0, the same rule by which WriteTo
        // left it out.
        var count = flags.Has(Flags.Count) ? stream.ReadLEB() : DefaultCount(itemId);
        var durability = flags.Has(Flags.Durabillity) ? stream.ReadLEB() : 0;
        var charge = flags.Has(Flags.Charge) ? stream.ReadLEB() : 0;
        return new InventoryStack(itemId, count, (ushort)charge, (ushort)durability);
    }

    /// <summary>
    /// A count of 0 drops the id, charge and durability too, so the result equals the empty field.
    /// </summary>
    public InventoryStack WithCount(uint newCount) => newCount == 0 ? empty : new InventoryStack(itemId, newCount, charge, durability);
    public InventoryStack IncCount(uint amount) => WithCount(count + amount);
    /// <summary>
    /// Subtracts as long, so that taking too many gives a negative rest instead of wrapping: 3 less
    /// 5 is -2 and yields empty, 5 less 2 yields 3. A negative amount adds.
    /// </summary>
    public InventoryStack DecCountUnchecked(int amount) => count - (long)amount is var rest and > 0 ? WithCount((uint)rest) : empty;

    /// <summary>An item that is worn down to nothing disappears.</summary>
    public InventoryStack WithDurability(ushort newDurability) =>
        newDurability == 0 ? empty : new InventoryStack(itemId, count, charge, newDurability);

    /// <summary>
    /// Unlike durability, a charge of 0 keeps the item.
    /// </summary>
    public InventoryStack WithCharge(ushort newCharge) => new(itemId, count, newCharge, durability);

    /// <summary>Charged and new, where the stack does not say otherwise.</summary>
    public InventoryStack WithDefaults(ITarvexRefsWorld refs)
    {
        if (isEmpty)
            return this;

        var info = refs.itemInfo[itemId];
        // A value of 0 counts as not set, so a stack with its charge used up comes back full.
        // Items without a row or the matching component stay at 0.
        return new InventoryStack(
            itemId,
            count,
            charge != 0 ? charge : (ushort)(info?.charge?.capacity ?? 0),
            durability != 0 ? durability : (ushort)(info?.durable?.durability ?? 0));
    }

    public void WriteTo(VeskWriteStream stream)
    {
        // Id 7 with count 5 and durability 30 gets flags 1 + 2 = 3, followed by 5 and 30. A single
        // item without charge or durability is just its id and a zero byte.
        var flags = (count != DefaultCount(itemId) ? Flags.Count : 0)
            | (durability != 0 ? Flags.Durabillity : 0)
            | (charge != 0 ? Flags.Charge : 0);

        stream.WriteILEB((int)itemId);
        stream.WriteU8((byte)flags);
        if (flags.Has(Flags.Count))
            stream.WriteLEB(count);
        if (flags.Has(Flags.Durabillity))
            stream.WriteLEB(durability);
        if (flags.Has(Flags.Charge))
            stream.WriteLEB(charge);
    }

    /// <summary>
    /// Leaves out the same default values as the binary form, but by key, so no flags are needed.
    /// </summary>
    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.WriteField("id", itemId);
        if (count != DefaultCount(itemId))
            stream.WriteField("n", count);
        if (durability != 0)
            stream.WriteField("dur", durability);
        if (charge != 0)
            stream.WriteField("crg", charge);
        stream.End();
    }

    public bool Equals(InventoryStack other) =>
        itemId == other.itemId && count == other.count && charge == other.charge && durability == other.durability;

    public override bool Equals(object? obj) => obj is InventoryStack other && Equals(other);
    public override int GetHashCode() => (int)((((itemId * 397 ^ count) * 397 ^ charge) * 397 ^ durability) * 397);
    public override string ToString() => $"id={itemId}, count={count}, dur={durability}, charge={charge}";

    private static uint DefaultCount(uint itemId) => itemId == 0 ? 0u : 1u;
}

public static class InventoryStackExtensions
{
    /// <summary>
    /// True when the two share at least one bit, so asking for None gives false.
    /// </summary>
    public static bool Has(this InventoryStack.Flags flags, InventoryStack.Flags flag) => (flags & flag) != 0;
}
