namespace TarvexLib;

/// <summary>Shows the same in several views, and listens from the first one's coming to the last one's leaving.</summary>
public abstract class TarvexMultiPresenter<TView> : TarvexPresenter where TView : class, ITarvexView
{
    private readonly List<TView> _views = new(2);

    public bool isAttached => _views.Count > 0;

    public override void AttachView(ITarvexView view)
    {
        _views.Add((TView)view);
        if (_views.Count == 1)
            OnAttached();
    }

    public override void DetachView(ITarvexView view)
    {
        if (!_views.Remove((TView)view) || isAttached)
            return;

        _binder.TearAll();
        OnDetached();
    }

    public override void EmitChanged()
    {
        foreach (var view in _views)
            view.OnChanged();
    }
}

public abstract class TarvexMultiPresenter : TarvexMultiPresenter<ITarvexView>;
