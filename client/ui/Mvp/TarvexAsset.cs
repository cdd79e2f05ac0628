using Ostrel;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>A component that can be made ready before its first frame, and that undoes its bindings when its object ends.</summary>
public class TarvexAsset : Component
{
    protected readonly Binder _binder = new();

    private QzInject.Lazy<IQzLogger> _lazyLogger;
    private bool _isCreated;

    protected IQzLogger _logger => _lazyLogger.instance!;

    /// <summary>Runs <see cref="OnCreated"/> now if the object has not been shown yet.</summary>
    public void EnsureCreated()
    {
        if (_isCreated)
            return;

        OnCreated();
        _isCreated = true;
    }

    protected virtual void OnCreated() { }
    protected virtual void OnDeleted() { }

    protected sealed override void OnStart() => EnsureCreated();

    protected sealed override void OnDestroyed()
    {
        if (!_isCreated)
            return;

        _binder.TearAll();
        OnDeleted();
        _isCreated = false;
    }

    protected void Bind(ISystemContainer container, ISystem system) => _binder.Bind(container, system);
    protected void Bind(VesselEvent vesselEvent, Action callback) => _binder.Bind(vesselEvent, callback);
    protected void Bind<T>(VesselEvent<T> vesselEvent, Action<T> callback) => _binder.Bind(vesselEvent, callback);
    protected void Bind(IQzSignal signal, Action callback) => _binder.Bind(signal, callback);
    protected void Bind<T>(IQzSignal<T> signal, Action<T> callback) => _binder.Bind(signal, callback);
    protected void Bind<T>(TarvexView<T> view, T presenter) where T : class, ITarvexPresenter => _binder.Bind(view, presenter);
    protected SignalBinder<T> With<T>(IQzSignalProvider<T> provider) => new(provider, _binder);

    /// <summary>Shows one view for each presenter and hides the others.</summary>
    /// <param name="needDetach">For rows that may still show earlier presenters: a view keeps the one it has.</param>
    protected void BindList<TSlotView, TSlotPresenter>(
        IReadOnlyList<TSlotView> views, IReadOnlyList<TSlotPresenter> presenters, bool needDetach = false)
        where TSlotView : TarvexView<TSlotPresenter>
        where TSlotPresenter : class, ITarvexPresenter
    {
        for (var i = 0; needDetach && i < views.Count; i++)
            views[i].Detach();

        if (views.Count < presenters.Count)
            _logger.LogError($"Not enough views for {typeof(TSlotPresenter).FullName}");

        for (var i = 0; i < views.Count; i++)
        {
            views[i].sceneObject.SetActive(i < presenters.Count);
            if (i < presenters.Count)
                Bind(views[i], presenters[i]);
        }
    }

    /// <summary>The same with as many views as it takes.</summary>
    protected void BindList<TSlotView, TSlotPresenter>(
        ListViewPool<TSlotView> pool, IReadOnlyList<TSlotPresenter> presenters, bool needDetach)
        where TSlotView : TarvexView<TSlotPresenter>
        where TSlotPresenter : class, ITarvexPresenter
    {
        pool.EnsureSize(presenters.Count);
        BindList(pool.views, presenters, needDetach);
    }

    /// <summary>For presenters of several classes that one kind of view shows.</summary>
    protected void BindList<TSlotView, TSlotBasePresenter>(
        ListViewPool<TSlotView, TSlotBasePresenter> pool, IReadOnlyList<TSlotBasePresenter> presenters, bool needDetach)
        where TSlotView : TarvexView<TSlotBasePresenter>
        where TSlotBasePresenter : TarvexPresenter
    {
        pool.EnsureSize(presenters.Count);
        BindList(pool.views, presenters, needDetach);
    }

    /// <summary>Hides a control for developers instead of binding it: players don't see it.</summary>
    protected void BindDev<T>(TarvexView<T> view, T presenter) where T : class, ITarvexPresenter => view.sceneObject.SetActive(false);

    /// <inheritdoc cref="BindDev"/>
    protected void BindDevButton(TarvexButton button, Action action)
    {
        button.isEnabled = false;
        button.sceneObject.SetActive(false);
    }
}
