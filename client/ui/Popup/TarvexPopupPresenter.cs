namespace TarvexLib;

/// <summary>
/// A popup from its showing to its closing. Code that awaits its end goes on inside <see cref="Resolve"/>, before the next line of it runs.
/// </summary>
public abstract class TarvexPopupPresenter(ISoundManager sound, IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue)
{
    protected readonly ISoundManager _sound = sound;

    private ITarvexPopupContainer? _containerView;
    private TaskCompletionSource _promise = new();

    /// <summary>Ends when the popup has closed.</summary>
    public Task promise => _promise.Task;

    /// <summary>Stays open until the player answers it or the game closes it by itself.</summary>
    public bool isImportant { get; private set; }

    /// <summary>Whether it is shown again and again.</summary>
    public virtual bool isMultiShow => false;

    public virtual bool isFullScreen => false;

    /// <summary>
    /// Whether it comes later if one of its kind is open. That is for news, which would otherwise be lost. Any other second one ends at once: the same
    /// click has asked for it.
    /// </summary>
    public virtual bool waitsForItsTurn => isImportant;

    /// <summary>The player has typed something that would be lost. A click beside the popup may have been meant for the field alone.</summary>
    protected virtual bool _holdsText => false;

    public TarvexPopupPresenter SetImportant()
    {
        isImportant = true;
        return this;
    }

    public void SetContainer(ITarvexPopupContainer container) => _containerView = container;

    /// <summary>Asks for the close animation. Nothing happens while the popup still waits for its view.</summary>
    public void Hide() => _containerView?.Hide();

    /// <summary>The popup has closed, or will not open.</summary>
    public virtual void Resolve()
    {
        // The code that waited may show it again at once, so the next promise must stand ready.
        var ended = _promise;
        if (isMultiShow)
            _promise = new TaskCompletionSource();
        ended.TrySetResult();
    }

    public virtual void OnShadeClicked() => Leave(canLeave: !isImportant && !_holdsText);
    public virtual void OnCloseClicked() => Leave(canLeave: true);
    public virtual void OnBackClicked() => Leave(canLeave: !isImportant);

    protected override void OnAttached()
    {
        base.OnAttached();
        PlayOpenSound();
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        _containerView = null;
    }

    protected virtual void PlayOpenSound()
    {
        if (isFullScreen)
            _sound.Play(SoundName.UiOpen);
    }

    protected void PlayClickSound() => _sound.Play(SoundName.UiClick);

    private void Leave(bool canLeave)
    {
        if (!canLeave)
            return;

        PlayClickSound();
        Hide();
    }
}

/// <summary>A popup that answers.</summary>
public abstract class TarvexPopupPresenter<T>(ISoundManager sound, IReactiveNodeSystem queue) : TarvexPopupPresenter(sound, queue)
{
    private TaskCompletionSource<T?> _resultPromise = new();
    private T? _result;

    /// <summary>Ends when the popup has closed; with the default of T if nobody set a result.</summary>
    public Task<T?> resultPromise => _resultPromise.Task;

    public void SetResult(T? result) => _result = result;

    public void Hide(T? result)
    {
        SetResult(result);
        Hide();
    }

    public override void Resolve()
    {
        var (ended, result) = (_resultPromise, _result);
        if (isMultiShow)
            (_resultPromise, _result) = (new TaskCompletionSource<T?>(), default);

        base.Resolve();
        ended.TrySetResult(result);
    }
}
