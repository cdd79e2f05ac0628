/*
 * Connects a button in the scene to its presenter: pointer events go in, and each change of the
 * presenter comes back through OnChanged as a redraw of visibility and scale. Canvas groups above
 * it can cut off the input, which the view tracks itself because the presenter does not know of
 * them.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

public class TarvexSmartButtonView<TPresenter> : TarvexView<TPresenter>, IPointerDown, IPointerUp, IPointerClick, ISubmit
    where TPresenter : TarvexSmartButtonPresenter
{
    private bool _groupsAllowInteraction = true;

    /// <summary>Gets a little smaller while the button is pressed.</summary>
    public SceneObject? contentRoot { get; set; }

    public bool hasScale { get; set; }
    public Vector3 normalScale { get; set; } = Vector3.One;
    public Vector3 pressedScale { get; set; } = new(0.95f);

    /// <summary>
    /// Null while the groups forbid interaction, so the handlers below drop their events, releases
    /// included.
    /// </summary>
    private TPresenter? user => _groupsAllowInteraction ? _presenter : null;

    public virtual void OnPointerDown(Pointer pointer) => user?.OnPointerDown();
    public virtual void OnPointerUp(Pointer pointer) => user?.OnPointerUp();
    public virtual void OnPointerClick(Pointer pointer) => user?.OnPointerClick();
    public virtual void OnSubmit() => user?.OnSubmit();

    public override void OnChanged() => DoRedraw();

    protected virtual void DoRedraw()
    {
        sceneObject.SetActive(_presenter.isVisible);
        if (!_presenter.isVisible || contentRoot is null)
            return;

        // The presenter's isPressed is also true while it is busy, so a busy button stays small
        // until its operation ends, unless it is disabled or blocked.
        var isPressed = _groupsAllowInteraction && _presenter is { isEnabled: true, isPressed: true };
        contentRoot.transform.localScale = hasScale && isPressed ? pressedScale : normalScale;
    }

    protected override void OnDisabled() => _presenter?.Reset();

    protected override void OnPause(bool isPaused) => _presenter?.Reset();

    protected override void OnGroupsChanged()
    {
        var isAllowed = CanvasGroup.AllowsInteraction(transform);
        if (isAllowed == _groupsAllowInteraction)
            return;

        _groupsAllowInteraction = isAllowed;
        // A release during the block would not get through, so the press is forgotten here. Reset
        // does nothing if no press was held, hence the separate SetDirty for the redraw.
        _presenter?.Reset();
        _presenter?.SetDirty();
    }
}
