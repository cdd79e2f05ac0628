namespace TarvexLib;

public interface ITarvexPopupView : ITarvexView
{
    bool isAttached { get; }
}

/// <summary>Stands at the top of a popup's template.</summary>
public class TarvexPopupView<TPresenter> : TarvexView<TPresenter>, ITarvexPopupView where TPresenter : TarvexPopupPresenter
{
    public TarvexButton? closeButton;

    protected override void OnAttached()
    {
        base.OnAttached();
        if (closeButton is not null)
            Bind(closeButton.onClick, _presenter.OnCloseClicked);
    }
}

/// <summary>For popups that need nothing of a presenter of their own.</summary>
public class TarvexPopupView : TarvexPopupView<TarvexPopupPresenter>;
