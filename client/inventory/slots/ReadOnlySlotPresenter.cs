using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows some of an item. Whoever holds a finger on it reads more.</summary>
public class ReadOnlySlotPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    // Tooltips keep a distance as if all cells were that large.
    private const float CellSize = 80;

    private InventoryStack _stack;

    /// <summary>None in an empty cell.</summary>
    public ITarvexItemInfoEntity? item { get; private set; }

    public string nameLabel => item?.GetName(refs) ?? "";
    public string countLabel { get; private set; } = "";

    /// <summary>From 0, broken, to 1. Most things do not wear out.</summary>
    public float? durNormalized { get; private set; }

    /// <summary>Things that nobody has yet are not worn.</summary>
    protected virtual bool hasWear => true;

    /// <summary>Whether a tooltip is open, for this slot or another one.</summary>
    protected bool isExplained => flow.tip.isVisible;

    public void SetStack(InventoryStack stack)
    {
        _stack = stack;
        SetDirty();
    }

    public virtual void OnTap()
    {
    }

    public void OnLongTap()
    {
        if (item is not null && _view is INotifyAreaView view)
            flow.tip.ShowForStack(item.id, view.GetNotifyPos(), CellSize);
    }

    public virtual void OnPointerUp() => HideTooltip();

    protected virtual InventoryStack ReadStack() => _stack;

    protected virtual string ReadCount(ITarvexItemInfoEntity item, uint count) => item.stackable is null ? "" : count.ToPooledString();

    protected void HideTooltip() => flow.tip.Hide();

    protected override void OnDetached()
    {
        base.OnDetached();
        HideTooltip();
    }

    protected override void Validate()
    {
        base.Validate();
        var stack = ReadStack();
        item = stack.isEmpty ? null : refs.itemInfo[stack.itemId];
        countLabel = item is null ? "" : ReadCount(item, stack.count);
        durNormalized = hasWear && item?.durable is { durability: > 0 } durable ? (float)stack.durability / durable.durability : null;
    }
}
