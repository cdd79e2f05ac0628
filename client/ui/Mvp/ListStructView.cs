/*
 * Draws a list of plain values as rows that are created on demand and then kept, with each row
 * tied to the presenter of the same index. The list view only adds and binds rows; a row redraws
 * itself and hides when its presenter has no value.
 */
using Vessel.Scene;

namespace TarvexLib;

public abstract class ListStructItemView<T, TListStructItemPresenter> : TarvexView<TListStructItemPresenter>
    where T : struct
    where TListStructItemPresenter : ListStructItemPresenter<T>
{
    /// <summary>Holds the row's widgets.</summary>
    public SceneObject root = null!;

    public override void OnChanged()
    {
        base.OnChanged();
        root.SetActive(_presenter.isItemVisible);
        if (_presenter.isItemVisible)
            OnValueChanged();
    }

    /// <summary>Shows the value of the presenter.</summary>
    protected abstract void OnValueChanged();
}

public abstract class ListStructView<T, TListPresenter, TListItemPresenter, TListItemView> : TarvexView<TListPresenter>
    where T : struct
    where TListPresenter : ListStructPresenter<T, TListItemPresenter>
    where TListItemPresenter : ListStructItemPresenter<T>
    where TListItemView : ListStructItemView<T, TListItemPresenter>
{
    public Template itemTemplate = null!;
    public Transform container = null!;

    private readonly List<TListItemView> _items = [];

    public override void OnChanged()
    {
        base.OnChanged();
        // Rows are added, not removed: after five values and then two, five rows remain, and the
        // last three hide because their presenters got null.
        while (_items.Count < _presenter.itemsCount)
        {
            var row = itemTemplate.Create(container).Get<TListItemView>()!;
            Bind(row, _presenter.GetItemPresenter(_items.Count));
            _items.Add(row);
        }
    }

    /// <summary>
    /// Detaching tears the row bindings but keeps the rows, so the next presenter is bound to them
    /// here; OnChanged binds only those it adds.
    /// </summary>
    protected override void OnAttached()
    {
        base.OnAttached();
        for (var i = 0; i < _items.Count; i++)
            Bind(_items[i], _presenter.GetItemPresenter(i));
    }
}
