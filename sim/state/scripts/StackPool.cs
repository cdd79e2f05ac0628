namespace Tarvex.Core;

/// <summary>Collects the stacks that a script produces, such as the loot of a chest.</summary>
/// <param name="isStackable">Whether stacks of stackable items merge.</param>
public class StackPool(bool isStackable) : Script.IEntity
{
    public List<InventoryStack> items { get; } = [];
    public bool isStackable { get; } = isStackable;

    /// <summary>Fills up what is there, whatever its charge and durability, and adds the rest in full stacks.</summary>
    public void AddStackable(InventoryStack stack, uint limit)
    {
        for (var i = 0; i < items.Count && !stack.isEmpty; i++)
        {
            if (items[i].itemId != stack.itemId || items[i].count >= limit)
                continue;

            var added = Math.Min(stack.count, limit - items[i].count);
            items[i] = items[i].IncCount(added);
            stack = stack.WithCount(stack.count - added);
        }

        while (!stack.isEmpty)
        {
            var added = Math.Min(stack.count, Math.Max(1, limit));
            items.Add(stack.WithCount(added));
            stack = stack.WithCount(stack.count - added);
        }
    }
}

/// <summary>Also collects what only the bank sells.</summary>
public sealed class BankPool() : StackPool(isStackable: true)
{
    public SeriesValue bollars { get; } = new();
    public SeriesValue chachings { get; } = new();
    public SeriesValue diaryExp { get; } = new();
    public List<BuildingInfoEntity> buildings { get; } = [];
    public List<BankAction> actions { get; } = [];
}

/// <summary>A total and the amounts that it is made of.</summary>
public sealed class SeriesValue
{
    private readonly List<uint> _values = [];

    public uint value { get; private set; }
    public IReadOnlyList<uint> values => _values;

    public void Add(uint amount)
    {
        value += amount;
        _values.Add(amount);
    }
}
