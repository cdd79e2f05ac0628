using Vessel.Ui;

namespace TarvexLib;

/// <summary>A row or cell whose view takes the presenter of each item that comes to be shown there.</summary>
public sealed class SkrolMvpHolder<T, TItemView> : ItemHolder where T : class, ITarvexPresenter where TItemView : TarvexView<T>
{
    private TItemView _view = null!;

    public void Attach(T presenter) => _view.Attach(presenter);

    public void Detach() => _view.Detach();

    protected override void CollectViews() => _view = root.Get<TItemView>()!;
}
