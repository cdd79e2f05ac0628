/*
 * Keeps an ordered list of stacks, filled by Add or ReadFrom; the binary form is the number of
 * stacks followed by each stack in list order.
 */
namespace Tarvex.Core;

public interface ITarvexRecipe
{
    IReadOnlyList<ITarvexInventoryStack> stacks { get; }
}

/// <summary>A list of stacks in the reference data: a cost, a reward, or what is shown of one.</summary>
public abstract class RecipeComponent<TEntity> : TarvexInfoComponent<TEntity>, ITarvexRecipe, IPoolReleasable, IVeskSerializable
    where TEntity : class, IEntity
{
    private readonly List<InventoryStackImpl> _stacks = [];

    public IReadOnlyList<ITarvexInventoryStack> stacks => _stacks;

    /// <summary>
    /// Puts the value into a holder of its own, so equal stacks stay separate entries.
    /// </summary>
    public void Add(InventoryStack stack)
    {
        var item = new InventoryStackImpl();
        item.Set(stack);
        _stacks.Add(item);
    }

    public void WriteTo(IVeskStructuredWriteStream stream) => stream.WriteSlots(_stacks);

    public void WriteTo(VeskWriteStream stream)
    {
        stream.WriteLEB((uint)_stacks.Count);
        foreach (var stack in _stacks)
            stack.WriteTo(stream);
    }

    public void ReadFrom(VeskReadStream stream)
    {
        // Reading replaces the list; without this, a second read would append to the first.
        _stacks.Clear();
        for (var left = stream.ReadCount(); left > 0; left--)
            Add(InventoryStack.ReadFrom(stream));
    }

    /// <summary>
    /// Empties the list so that a reused component does not start with old stacks.
    /// </summary>
    public void OnRelease() => _stacks.Clear();
}
