using Ostrel;

namespace TarvexLib;

public interface ITarvexPresenter
{
    void AttachView(ITarvexView view);
    void DetachView(ITarvexView view);
}

public abstract class TarvexPresenterBase
{
    private QzInject.Lazy<IQzLogger> _lazyLogger;

    protected IQzLogger _logger => _lazyLogger.instance!;
}

/// <summary>
/// The deciding half of a screen: it holds what the view shows, reads the game and starts operations. It listens while a view is attached.
/// </summary>
public abstract class TarvexPresenter : TarvexPresenterBase, ITarvexPresenter
{
    protected readonly Binder _binder = new();

    public abstract void AttachView(ITarvexView view);
    public abstract void DetachView(ITarvexView view);
    public abstract void EmitChanged();

    /// <summary>The place to bind signals.</summary>
    protected virtual void OnAttached() { }

    protected virtual void OnDetached() { }

    protected void Bind(IQzSignal signal, Action callback) => _binder.Bind(signal, callback);
    protected void Bind<T>(IQzSignal<T> signal, Action<T> callback) => _binder.Bind(signal, callback);
    protected void Bind(ISystemContainer container, ISystem system) => _binder.Bind(container, system);
    protected SignalBinder<T> With<T>(IQzSignalProvider<T> provider) => new(provider, _binder);

    /// <summary>The button is busy until the operation has ended, with all that the player is asked on the way.</summary>
    protected void Bind(TarvexSmartButtonPresenter button, Func<Task> operation) =>
        Bind(button.onClick, () => button.Run(operation).Forget());

    /// <summary>The same for one of several buttons that share a guard: only one of them does something at a time.</summary>
    protected void Bind(TarvexSmartButtonPresenter button, QzAsyncGuard guard, Func<Task> operation) => Bind(button.onClick, () =>
    {
        if (!guard.isProcessing)
            button.Run(() => guard.Run(operation)).Forget();
    });
}
