/*
 * Each cell attaches the presenter found at its item index when it is bound, and detaches its view
 * when it is recycled.
 */
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Many cells of one size.</summary>
public class SkrolMvpGridView<T, TItemView> : RecyclingGrid<SkrolMvpHolder<T, TItemView>>, ISkrolMvpView<T>
    where T : class, ITarvexPresenter where TItemView : TarvexView<T>
{
    public SkrolMvpWrapperPresenter<T>? presenter { get; set; }

    public bool IsItemVisible(int index) => FindHolder(index) is not null;

    /// <summary>
    /// Needs the presenter to be set already, so it is assigned before ResetItems.
    /// </summary>
    protected override void Bind(SkrolMvpHolder<T, TItemView> holder) => holder.Attach(presenter![holder.itemIndex]);

    protected override void Recycle(SkrolMvpHolder<T, TItemView> holder) => holder.Detach();
}
