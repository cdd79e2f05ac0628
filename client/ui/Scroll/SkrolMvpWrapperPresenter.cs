namespace TarvexLib;

/// <summary>Gives a long list or grid the presenters of its items. Each has a view only while it can be seen.</summary>
/// <param name="presenters">
/// Not copied. It is EMPTIED when the view leaves, so fill it or <see cref="ResetItems"/> before the view comes back.
/// </param>
public sealed class SkrolMvpWrapperPresenter<T>(List<T> presenters) : TarvexSinglePresenter where T : class, ITarvexPresenter
{
    private List<T> _presenters = presenters;
    private ISkrolMvpView<T>? _list;

    public int count => _presenters.Count;

    public T this[int index] => _presenters[index];

    public void ResetItems(List<T> presenters)
    {
        _presenters = presenters;
        _list?.ResetItems(count);
    }

    public void ResetScroll() => _list?.ScrollTo(0);

    public bool IsItemVisible(T presenter) => IsItemVisible(ItemIndex(presenter));

    public bool IsItemVisible(int index) => _list is not null && index >= 0 && _list.IsItemVisible(index);

    /// <summary>-1 for a stranger.</summary>
    public int ItemIndex(T presenter) => _presenters.IndexOf(presenter);

    /// <summary>In a grid, of its lines.</summary>
    public (int first, int last) GetVisibleRange() => _list?.visibleLines ?? (0, 0);

    internal void AttachList(ISkrolMvpView<T> list)
    {
        _list = list;
        list.presenter = this;
        list.ResetItems(count);
    }

    internal void DetachList()
    {
        ResetScroll();
        _presenters.Clear();
        _list?.ResetItems(0);
        _list?.presenter = null;
        _list = null;
    }
}
