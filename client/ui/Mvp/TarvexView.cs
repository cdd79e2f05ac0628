namespace TarvexLib;

/// <summary>
/// The visible half of a screen or a part of one. It copies the state of its presenter into its widgets and passes on what the player does.
/// </summary>
public abstract class TarvexView<TPresenter> : TarvexAsset, ITarvexView where TPresenter : class, ITarvexPresenter
{
    public virtual bool isAttached => _presenter is not null;

    /// <summary>What a click on it is about: the view of a row stays when the next presenter moves up.</summary>
    public object subject => (object?)_presenter ?? this;

    /// <summary>There is none while the view is detached.</summary>
    protected TPresenter _presenter { get; private set; } = null!;

    /// <inheritdoc cref="ITarvexView.Attach"/>
    public bool Attach(TPresenter presenter)
    {
        EnsureCreated();
        if (_presenter is not null)
        {
            _logger.Log($"Second attach of {presenter}!");
            return false;
        }

        _presenter = presenter;
        presenter.AttachView(this);
        OnAttached();

        // The queue calls for a reactive one, once its presenter has looked at its state.
        if (presenter is not IReactivePresenter)
            OnChanged();
        return true;
    }

    public virtual void Detach()
    {
        if (_presenter is not { } presenter)
            return;

        _binder.TearAll();
        try
        {
            OnDetached();
        }
        finally
        {
            try
            {
                presenter.DetachView(this);
            }
            finally
            {
                _presenter = null!;
            }
        }
    }

    public virtual void OnChanged() { }

    bool ITarvexView.Attach(TarvexPresenter presenter) => Attach((TPresenter)(object)presenter);

    protected override void OnDeleted()
    {
        Detach();
        base.OnDeleted();
    }

    /// <summary>The place to bind widgets and child views, and to fill what never changes.</summary>
    protected virtual void OnAttached() { }

    protected virtual void OnDetached() { }
}

public abstract class TarvexView : TarvexView<TarvexPresenter>;
