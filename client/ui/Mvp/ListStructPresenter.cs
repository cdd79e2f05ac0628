using Ostrel;

namespace TarvexLib;

/// <summary>A row of a list of plain values. Without a value it is hidden.</summary>
public abstract class ListStructItemPresenter<T>(IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue) where T : struct
{
    public T? value { get; private set; }
    public bool isItemVisible => value.HasValue;

    public void SetValue(T? value)
    {
        this.value = value;
        SetDirty();
    }
}

/// <summary>Gives each value of a list a row. Rows are made when they are first needed and then kept.</summary>
public abstract class ListStructPresenter<T, TPresenter>(IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue)
    where T : struct
    where TPresenter : ListStructItemPresenter<T>
{
    private readonly List<TPresenter> _items = [];

    public int itemsCount { get; private set; }

    protected IReadOnlyList<TPresenter> items => _items;

    public TPresenter GetItemPresenter(int index)
    {
        while (_items.Count <= index)
            _items.Add(CreateItemPresenter(_items.Count));

        return _items[index];
    }

    protected abstract TPresenter CreateItemPresenter(int index);

    protected void SetItems(T[] values)
    {
        itemsCount = values.Length;
        for (var i = 0; i < itemsCount; i++)
            GetItemPresenter(i).SetValue(values[i]);

        FinalizeItems();
    }

    /// <summary>Shows the newest values, the last of them in the last row.</summary>
    protected void SetItems(QzRingBuffer<T> values, int maxCount)
    {
        itemsCount = Math.Min(values.size, maxCount);
        for (var i = 0; i < itemsCount; i++)
            GetItemPresenter(i).SetValue(values.Get(itemsCount - 1 - i));

        FinalizeItems();
    }

    private void FinalizeItems()
    {
        for (var i = itemsCount; i < _items.Count; i++)
            _items[i].SetValue(null);

        SetDirty();
    }
}
