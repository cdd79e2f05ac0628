/*
 * Shows the player's face, name and health, and passes presses on to the presenter for the
 * tooltip. The row of effects is a view of its own, bound to the nested presenter on attaching.
 */
using TarvexLib;
using Vessel.Input;
using Vessel.Ui;

namespace Game;

public sealed class ArenaMeHealthPanelView : TarvexView<ArenaMeHealthPanelPresenter>, IPointerDown, IPointerUp
{
    /// <summary>
    /// The look that the face was last drawn for; null until the first change, so the first look is
    /// always drawn.
    /// </summary>
    private MeshInfo? _look;

    public required Image face { get; init; }
    public required TextLabel nickLabel { get; init; }
    public required TextLabel hpLabel { get; init; }
    public required Image barMask { get; init; }
    public required ArenaBuffPanelView arenaBuffPanel { get; init; }

    public void OnPointerDown(Pointer pointer) => _presenter?.OnPointerDown(pointer.world);

    public void OnPointerUp(Pointer pointer) => _presenter?.OnPointerUp();

    public override void OnChanged()
    {
        nickLabel.text = _presenter.nickLabel;
        hpLabel.text = _presenter.hpLabel;
        barMask.SetFillAmount(_presenter.barValue);
        // GetFace orders a new picture of the head, so it must not run each time only the health
        // changes.
        if (_look == _presenter.look)
            return;

        _look = _presenter.look;
        face.sprite = _presenter.look.GetFace();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(arenaBuffPanel, _presenter.arenaBuffPanel);
    }
}
