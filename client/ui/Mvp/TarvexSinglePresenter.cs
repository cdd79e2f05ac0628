namespace TarvexLib;

/// <summary>Has one view at a time.</summary>
public abstract class TarvexSinglePresenter<TView> : TarvexPresenter, INotificationOwner where TView : class, ITarvexView
{
    public bool isAttached => _view is not null;

    bool INotificationOwner.isActive => isAttached;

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

    /// <summary>Shows a message that ends with this presenter, where its view says.</summary>
    public void ShowNotify(
        INotificationManager notifications, string text, NotificationType type = NotificationType.NotifyError, Enum? place = null) =>
        notifications.Show(this, type, new NotifyInfo(text, this.GetNotifyPos(place)));
}

public abstract class TarvexSinglePresenter : TarvexSinglePresenter<ITarvexView>;
