using Ostrel;

namespace TarvexLib;

/// <summary>The popups that are open, the newest on top. Screens show theirs here and await the answer.</summary>
public sealed class TarvexPopupManager(IQzLogger logger)
{
    private readonly List<TarvexPopupPresenter> _popupStack = [];
    private readonly QzSignalEmitter<TarvexPopupPresenter> _showPopupSignal = new();
    private CancellationTokenSource _visit = new();

    public IQzSignal<TarvexPopupPresenter> showPopupSignal => _showPopupSignal;
    public bool isAnyOpened => _popupStack.Count > 0;

    /// <summary>While true, popups with <see cref="TarvexPopupPresenter.waitsForItsTurn"/> open later, unless they are important.</summary>
    public bool holdsNews { get; set; }

    /// <summary>Cancelled when all popups are taken away. Code that shows several in a row checks it after each: what was taken away has no answer.</summary>
    public CancellationToken visit => _visit.Token;

    /// <summary>Ends when the popup has closed.</summary>
    public async Task ShowPopupAsync(TarvexPopupPresenter presenter)
    {
        if (_popupStack.Contains(presenter))
        {
            logger.Log($"Stack already contains {presenter.GetType().Name}");
            await presenter.promise;
            return;
        }

        _showPopupSignal.Emit(presenter);
        _popupStack.Add(presenter);
        await presenter.promise;
        _popupStack.Remove(presenter);
    }

    /// <summary>Ends when nothing is open any more. What has closed may have led on: from an offer, for example, to the inbox.</summary>
    /// <param name="during">The <see cref="visit"/> in which it was shown.</param>
    public async Task WaitUntilFree(CancellationToken during)
    {
        while (isAnyOpened)
            await _popupStack[^1].promise;
        during.ThrowIfCancellationRequested();
    }

    public void ShowPopup(TarvexPopupPresenter presenter) => ShowPopupAsync(presenter).Forget();

    /// <summary>Ends with the popup's answer when it has closed.</summary>
    public Task<T?> ShowPopup<T>(TarvexPopupPresenter<T> presenter)
    {
        ShowPopupAsync(presenter).Forget();
        return presenter.resultPromise;
    }

    public bool IsOpened<T>() where T : class => GetOpened<T>() is not null;

    public bool IsOpenedAndActive<T>() where T : class => GetTop() is T;

    /// <summary>The lowest one of the kind.</summary>
    public T? GetOpened<T>() where T : class => _popupStack.OfType<T>().FirstOrDefault();

    public bool AnyFullScreen()
    {
        foreach (var popup in _popupStack)
        {
            if (popup is { isAttached: true, isFullScreen: true })
                return true;
        }

        return false;
    }

    /// <summary>Closes all popups but the important ones and those that still wait for their turn, whose order is reversed.</summary>
    public void HideAll()
    {
        var ended = _visit;
        _visit = new CancellationTokenSource();
        ended.Cancel();
        var popups = Enumerable.Reverse(_popupStack).ToLookup(popup => popup.isImportant || popup.waitsForItsTurn && !popup.isAttached);
        _popupStack.Clear();
        _popupStack.AddRange(popups[true]);
        foreach (var popup in popups[false])
            Hide(popup);
    }

    /// <summary>Closes a popup. One that still waits will not open any more.</summary>
    public void Hide(TarvexPopupPresenter popup)
    {
        if (popup.isAttached)
            popup.Hide();
        else
            popup.Resolve();
    }

    public void OnBackClicked() => GetTop()?.OnBackClicked();

    private TarvexPopupPresenter? GetTop()
    {
        var i = _popupStack.Count - 1;
        while (i > 0 && !_popupStack[i].isAttached && IsInLine(_popupStack[i]))
            i--;
        return _popupStack.ElementAtOrDefault(i);
    }

    /// <summary>Whether it waits for another popup of its kind to close.</summary>
    private bool IsInLine(TarvexPopupPresenter popup) =>
        _popupStack.Exists(other => other.isAttached && other.GetType() == popup.GetType());
}
