/*
 * Passes pointer presses and releases on to a button presenter and draws its state back: a smaller
 * root while it is scaled, a fainter alpha while it is not enabled. Enabling or disabling the view
 * resets the presenter, which lets go of a held press.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using Vessel.Input;
using Vessel.Ui;

namespace Game;

public abstract class HudButtonView<TPresenter> : TarvexView<TPresenter>, IPointerDown, IPointerUp where TPresenter : HudButtonPresenter
{
    private const float DisabledAlpha = 0.3f;

    private static readonly Vector3 DefaultScale = Vector3.One;
    private static readonly Vector3 PressedScale = new(0.9f);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    /// <summary>Gets smaller while the button is pressed.</summary>
    public required RectTransform root { get; init; }
    public required TarvexAlphaDamper alphaDamper { get; init; }

    protected SpriteProvider _sprites => _lazyView.instance!.sprites;

    public void OnPointerDown(Pointer pointer) => _presenter?.OnPointerDown();

    public void OnPointerUp(Pointer pointer) => _presenter?.OnPointerUp();

    public override void OnChanged()
    {
        base.OnChanged();
        root.transform.localScale = _presenter.isScaled ? PressedScale : DefaultScale;
        alphaDamper.alpha = _presenter.isEnabled ? 1 : DisabledAlpha;
    }

    protected override void OnEnabled() => _presenter?.OnViewReseted();

    protected override void OnDisabled() => _presenter?.OnViewReseted();

    /// <summary>
    /// Pausing and resuming both let go, since isPaused is not looked at; a finger lifted in
    /// between would otherwise leave the button held.
    /// </summary>
    protected override void OnPause(bool isPaused) => _presenter?.OnPointerUp();
}
