using Vessel.Ui;

namespace TarvexLib;

/// <summary>Items that come and go while a list shows them.</summary>
public interface IPresenterCollection
{
    int count { get; }

    event Action<int> OnItemAdded;
    event Action<int> OnItemRemoved;

    TarvexPresenter? GetPresenter(int index);
}

/// <summary>A long list that follows its collection and keeps its place meanwhile.</summary>
public sealed class ScrollRectRecycler : RecyclingList<ScrollRectRecycler.Row>
{
    private IPresenterCollection? _presenterCollection;

    /// <summary>Starts at the top with another collection, or with none.</summary>
    public void SetProvider(IPresenterCollection? collection)
    {
        Listen(isOn: false);
        _presenterCollection = collection;
        Listen(isOn: true);
        UpdateItems();
        ScrollTo(0);
    }

    /// <summary>Attaches all that is seen anew.</summary>
    public void UpdateItems() => ResetItems(_presenterCollection?.count ?? 0);

    protected override void Bind(Row holder)
    {
        if (_presenterCollection?.GetPresenter(holder.itemIndex) is { } presenter)
            holder.view.Attach(presenter);
    }

    protected override void Recycle(Row holder) => holder.view.Detach();

    protected override void OnDestroyed() => Listen(isOn: false);

    private void OnItemChanged(int index) => UpdateItems();

    private void Listen(bool isOn)
    {
        if (_presenterCollection is not { } collection)
            return;

        if (isOn)
        {
            collection.OnItemAdded += OnItemChanged;
            collection.OnItemRemoved += OnItemChanged;
        }
        else
        {
            collection.OnItemAdded -= OnItemChanged;
            collection.OnItemRemoved -= OnItemChanged;
        }
    }

    public sealed class Row : ItemHolder
    {
        internal ITarvexView view { get; private set; } = null!;

        protected override void CollectViews() => view = root.Get<ITarvexView>()!;
    }
}
