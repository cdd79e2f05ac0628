using Ostrel;

namespace TarvexLib;

/// <summary>Leads each popup from the request to show it to its close. Runs once per frame, after the updates.</summary>
public sealed class PopupAnimationSystem(TarvexPopupManager popupManager, TarvexPopupRegistry popupRegistry, IQzLogger logger)
    : IStartupSystem, IExecuteSystem
{
    // Each with its promise: a show that ended before its popup could open is not opened any more.
    private readonly List<(TarvexPopupPresenter presenter, Task promise)> _presenters = [];
    private readonly List<(TarvexPopupPresenter presenter, Task promise)> _presentersCache = [];

    public void Startup() => popupManager.showPopupSignal.Bind(presenter => _presenters.Add((presenter, presenter.promise)));

    public void Execute()
    {
        BeginCloses();
        OpenShown();
        Animate();
    }

    private void BeginCloses()
    {
        for (var i = 0; i < popupRegistry.containers.Count; i++)
        {
            var container = popupRegistry.containers[i];
            if (!container.wantsClose || container.status is not (PopupContainerStatus.Opening or PopupContainerStatus.Opened))
                continue;

            container.wantsClose = false;
            container.ResetTime();
            container.SetInteractable(false);
            container.status = PopupContainerStatus.Closing;
        }
    }

    private void OpenShown()
    {
        // Only those that are there now: code that waited for a refused popup may show the next one, whose turn comes in the next frame.
        for (int i = 0, count = _presenters.Count; i < count; i++)
        {
            if (!IsWaiting(_presenters[i].presenter, _presenters[i].promise))
                _presentersCache.Add(_presenters[i]);
        }

        foreach (var show in _presentersCache)
            _presenters.Remove(show);
        _presentersCache.Clear();
    }

    /// <summary>Takes the next step towards opening a popup.</summary>
    /// <returns>False once it opens or will never do so.</returns>
    private bool IsWaiting(TarvexPopupPresenter presenter, Task promise)
    {
        var container = popupRegistry.GetContainer(presenter);
        if (container is null)
        {
            presenter.Resolve();
            return false;
        }

        if (promise.IsCompleted)
        {
            if (container.status == PopupContainerStatus.Waiting)
                Close(container);
            return false;
        }

        switch (container.status)
        {
            case PopupContainerStatus.Closing:
            case PopupContainerStatus.Opening or PopupContainerStatus.Opened when presenter.waitsForItsTurn:
                return true;
            case PopupContainerStatus.Opening or PopupContainerStatus.Opened:
                logger.LogError($"Second show for {presenter.GetType().Name}");
                presenter.Resolve();
                return false;
            case PopupContainerStatus.Closed when popupManager.holdsNews && presenter is { waitsForItsTurn: true, isImportant: false }:
                return true;
            case PopupContainerStatus.Closed:
                container.wantsClose = false;
                container.SetShadeAlpha(0);
                container.SetVisible(true);
                container.SetInteractable(false);
                container.status = PopupContainerStatus.Waiting;
                break;
        }

        if (container.wantsClose)
        {
            // Its view could not be loaded.
            Close(container);
            presenter.Resolve();
            return false;
        }

        if (container.viewStatus == PopupViewStatus.None)
            container.LoadPopupView();
        if (container.viewStatus != PopupViewStatus.Loaded)
            return true;

        Open(container, presenter);
        return false;
    }

    private void Open(TarvexPopupContainer container, TarvexPopupPresenter presenter)
    {
        try
        {
            container.Attach(presenter);
            container.ResetTime();
            container.status = PopupContainerStatus.Opening;
        }
        catch (Exception exception)
        {
            logger.LogException(exception);
            Close(container);
        }
    }

    private void Animate()
    {
        for (var i = 0; i < popupRegistry.containers.Count; i++)
        {
            var container = popupRegistry.containers[i];
            if (container.Animate() == PopupAnimationAction.Keep)
                continue;

            if (container.status == PopupContainerStatus.Closing)
            {
                Close(container);
            }
            else
            {
                container.SetInteractable(true);
                container.status = PopupContainerStatus.Opened;
            }
        }
    }

    private void Close(TarvexPopupContainer container)
    {
        try
        {
            container.Detach();
        }
        catch (Exception exception)
        {
            // Even if detaching fails, the popup must leave the screen.
            logger.LogException(exception);
        }

        container.SetVisible(false);
        container.status = PopupContainerStatus.Closed;
    }
}
