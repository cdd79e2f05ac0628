using System.Numerics;
using Ostrel;
using Vessel.Assets;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

public interface ITarvexPopupContainer
{
    void Hide();
}

public enum PopupContainerStatus
{
    Closed = 0,

    /// <summary>Waits for its view to load.</summary>
    Waiting = 1,

    Opening = 2,
    Opened = 3,
    Closing = 4,
}

public enum PopupViewStatus
{
    None = 0,
    Loading = 1,
    Loaded = 2,
}

public enum PopupAnimationAction
{
    Keep = 0,
    Finish = 1,
}

/// <summary>
/// The place of one kind of popup: the shade, and the view, which is loaded when it is first needed. Its object shows while the popup does.
/// </summary>
public sealed class TarvexPopupContainer : TarvexAsset, ITarvexPopupContainer
{
    /// <summary>Stays free on both sides of a popup.</summary>
    private const float Margin = 24;

    public AssetReference assetRef;
    public SceneObject shadeGO = null!;
    public CanvasGroup shadeCanvasGroup = null!;
    public Image shadeImage = null!;
    public TarvexButton? shadeButton;
    public TarvexPopupAnimation? openAnimation;
    public TarvexPopupAnimation? closeAnimation;

    /// <summary>Changed by <see cref="PopupAnimationSystem"/> alone.</summary>
    public PopupContainerStatus status;

    /// <summary>Somebody asked for it to close.</summary>
    public bool wantsClose;

    private float _time;
    private TarvexPopupPresenter? _popupPresenter;
    private ITarvexPopupView? _popupView;
    private Transform _popupTransform = null!;

    public PopupViewStatus viewStatus { get; private set; }

    public void Hide() => wantsClose = true;

    /// <summary>In the background. After a failure it asks for its close, and can be tried again.</summary>
    public async void LoadPopupView()
    {
        viewStatus = PopupViewStatus.Loading;
        try
        {
            var popup = await FetchablesHelpers.SafeInstantiateAsync(assetRef, transform);
            _popupTransform = popup.go!.transform;
            _popupView = popup.go.Get<ITarvexPopupView>();
            viewStatus = PopupViewStatus.Loaded;
        }
        catch (Exception exception)
        {
            _logger.LogException(exception, $"Loading popup {assetRef.key}");
            viewStatus = PopupViewStatus.None;
            Hide();
        }
    }

    public void Attach(TarvexPopupPresenter presenter)
    {
        _popupPresenter = presenter;
        if (_popupView is null)
            throw new InvalidOperationException($"PopupView is null on attached for {presenter.GetType().Name}");

        // What comes later lies above what is open already. A field below it would take the letters unseen, and the key that carries the dead home:
        // it gets the keyboard back when nothing lies above it any more.
        transform.SetLast();
        if (Controls.selected?.Get<InputField>() is { } field)
            field.isAwaited = true;
        Controls.Select(null);
        presenter.SetContainer(this);
        _popupView.Attach(presenter);
    }

    /// <summary>Lets the popup's answer reach whoever waits for it.</summary>
    public void Detach()
    {
        var presenter = _popupPresenter;
        _popupPresenter = null;
        try
        {
            _popupView?.Detach();
        }
        finally
        {
            presenter?.Resolve();
        }
    }

    public void ResetTime() => _time = 0;

    /// <summary>The newest one lies above the others.</summary>
    public void SetVisible(bool isVisible)
    {
        if (isVisible)
            transform.SetLast();
        sceneObject.SetActive(isVisible);
        shadeGO.SetActive(isVisible);
    }

    public void SetInteractable(bool isInteractable)
    {
        shadeCanvasGroup.isInteractable = isInteractable;

        // Whoever closes a window may walk on at once: the letter would stand there when it opens again.
        if (!isInteractable && Controls.selected?.GetAbove<TarvexPopupContainer>() == this)
            Controls.Select(null);
    }

    public void SetShadeAlpha(float alpha) => shadeImage.SetAlpha(alpha);

    /// <summary>Takes the frame's step of coming or going.</summary>
    public PopupAnimationAction Animate()
    {
        if (status is PopupContainerStatus.Opening or PopupContainerStatus.Opened)
            FitWidth();
        if (status is not (PopupContainerStatus.Opening or PopupContainerStatus.Closing))
            return PopupAnimationAction.Keep;
        if ((status == PopupContainerStatus.Closing ? closeAnimation : openAnimation) is not { } animation)
            return PopupAnimationAction.Finish;

        _time += Time.deltaTime;
        var share = _time < animation.duration ? _time / animation.duration : 1;
        SetShadeAlpha(animation.bgAlpha.At(share));
        shadeCanvasGroup.alpha = animation.popupAlpha.At(share);
        _popupTransform.localPosition = _popupTransform.localPosition with { Y = animation.popupPosY.At(share) };
        return share < 1 ? PopupAnimationAction.Keep : PopupAnimationAction.Finish;
    }

    protected override void OnCreated()
    {
        sceneObject.SetActive(false);
        shadeButton?.onClick.Add(OnShadeClicked);
    }

    /// <summary>What is wider than the screen shrinks. The player can change the window's size at any time.</summary>
    private void FitWidth() =>
        _popupTransform.localScale = new Vector3(MathF.Min(1, Screen.uiSize.X / (_popupTransform.sceneObject.rect.size.X + 2 * Margin)));

    private void OnShadeClicked()
    {
        if (_popupPresenter is { isImportant: false } popup)
            popup.OnShadeClicked();
    }
}
