/*
 * Joins the presenter of the items to the recycling view for as long as this view is attached.
 */
namespace TarvexLib;

/// <summary>Shows a <see cref="SkrolMvpWrapperPresenter{T}"/> in a recycling list or grid.</summary>
public class SkrolMvpWrapperView<T> : TarvexView<SkrolMvpWrapperPresenter<T>> where T : class, ITarvexPresenter
{
    public required ISkrolMvpView<T> skrolMvpView { get; init; }

    public void StopScroll() => skrolMvpView.ScrollTo(0);

    protected override void OnAttached()
    {
        base.OnAttached();
        _presenter.AttachList(skrolMvpView);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Also empties the presenter's list, so it must be filled again before the next attach.
        _presenter.DetachList();
    }
}
