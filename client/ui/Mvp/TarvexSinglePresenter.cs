namespace TarvexLib;

/// <summary>Has one view at a time.</summary>
public abstract class TarvexSinglePresenter<TView> : TarvexPresenter where TView : class, ITarvexView
{
    public bool isAttached => _view is not null;

    protected TView? _view { get; private set; }

    internal TView? view => _view;

    public override void AttachView(ITarvexView view)
    {
        _view = (TView)view;
        OnAttached();
    }

    public override void DetachView(ITarvexView view)
    {
        // A newer view may have taken this one's place.
        if (_view != view)
            return;

        _view = null;
        _binder.TearAll();
        OnDetached();
    }

    public override void EmitChanged() => _view?.OnChanged();
}

public abstract class TarvexSinglePresenter : TarvexSinglePresenter<ITarvexView>;
