/*
 * A replaceable holder around the immutable InventoryStack, to which it passes on its values and
 * its writing.
 */
namespace Tarvex.Core;

public interface ITarvexInventoryStack
{
    uint itemId { get; }
    uint count { get; }
    ushort charge { get; }
    ushort durability { get; }
}

/// <summary>Holds one stack, where lists need an object.</summary>
public class InventoryStackImpl(InventoryStack stack = default) : ITarvexInventoryStack, IVeskSerializable
{
    public InventoryStack stack { get; private set; } = stack;
    public uint itemId => stack.itemId;
    public uint count => stack.count;
    public ushort charge => stack.charge;
    public ushort durability => stack.durability;
    public bool isEmpty => stack.isEmpty;

    /// <summary>
    /// The way to replace the stack after construction, since the setter is private. ReadFrom comes
    /// through here as well, so an override also sees loaded stacks; the constructor does not call
    /// it.
    /// </summary>
    public virtual void Set(InventoryStack newStack) => stack = newStack;

    public void WriteTo(IVeskStructuredWriteStream stream) => stack.WriteTo(stream);
    public void WriteTo(VeskWriteStream stream) => stack.WriteTo(stream);
    public void ReadFrom(VeskReadStream stream) => Set(InventoryStack.ReadFrom(stream));
}
