/*
 * Shows the grenade button and, while the player aims, the stick that takes its place. Pointer
 * events go to GrenadeButtonPresenter together with whether the finger is over the cross; the
 * presenter decides between aiming, keeping and throwing, and OnChanged paints the outcome.
 */
using Ostrel;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class GrenadeButtonView : TarvexView<GrenadeButtonPresenter>, IPointerDown, IPointerUp, IDrag
{
    private const float DisabledAlpha = 0.3f;

    private QzInject.Lazy<TarvexAppView> _lazyView;

    /// <summary>Its middle is where the aim is measured from.</summary>
    public required RectTransform root { get; init; }
    public required TarvexAlphaDamper alphaDamper { get; init; }
    public required SceneObject buttonRoot { get; init; }
    public required Image buttonIcon { get; init; }
    public required TextLabel count { get; init; }

    /// <summary>What the button turns into while the player aims.</summary>
    public required SceneObject dpadRoot { get; init; }
    public required Transform dpadTr { get; init; }
    public required Image dpadIcon { get; init; }
    public required DragCloseButton closeButton { get; init; }

    public void OnPointerDown(Pointer pointer) => _presenter?.OnPointerDown();

    public void OnDrag(Pointer pointer) => _presenter?.OnDrag(pointer.position.FromMouseToLocalRect(root), closeButton.isPressed);

    /// <summary>
    /// A cancelled pointer counts as closing, so a touch that is cut short keeps the grenade.
    /// </summary>
    public void OnPointerUp(Pointer pointer) => _presenter?.OnPointerUp(closeButton.isPressed || pointer.isCancelled);

    public override void OnChanged()
    {
        buttonIcon.SetSafeActive(_presenter.isIconVisible);
        dpadIcon.SetSafeActive(_presenter.isIconVisible);
        // Button and knob share one sprite, looked up only when the slot has an item, since
        // iconName is empty otherwise.
        if (_presenter.isIconVisible)
            buttonIcon.sprite = dpadIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
        count.text = _presenter.countLabel;

        // The two are opposites, so just one is active. In a peaceful field the button stays even
        // while pressed.
        buttonRoot.SetActive(_presenter.isBtnVisible);
        dpadRoot.SetActive(_presenter.isDpadVisible);
        dpadTr.localPosition = _presenter.dpadPosition.ToV3();
        alphaDamper.alpha = _presenter.isEnabled ? 1 : DisabledAlpha;
        alphaDamper.canvasGroup.isInteractable = _presenter.isEnabled;
    }

    protected override void OnEnabled() => _presenter?.OnViewReseted();

    protected override void OnDisabled() => _presenter?.OnViewReseted();

    /// <summary>
    /// This overload has no isClosing and bypasses the one that can set Ready, so a pause does not
    /// turn an aim into a throw.
    /// </summary>
    protected override void OnPause(bool isPaused) => _presenter?.OnPointerUp();
}
