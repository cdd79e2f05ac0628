using System.Numerics;
using TarvexLib;
using Vessel.Input;
using Vessel.Ui;

namespace Game;

public sealed class QuickSlotButtonView : HudButtonView<QuickSlotButtonPresenter>, IPointerClick, INotifyAreaView
{
    public required Image stackIcon { get; init; }
    public required Image emptyIcon { get; init; }
    public required TextLabel count { get; init; }

    /// <summary>The item, and not the button: once a click has drawn it, the second half of a double click is about another item, and is ignored.</summary>
    object IPointerClick.subject => _presenter?.item ?? subject;

    public void OnPointerClick(Pointer pointer) => _presenter?.OnPointerClick();

    public Vector3 GetNotifyPos(Enum? notifyType) => transform.position;

    public override void OnChanged()
    {
        base.OnChanged();
        count.text = _presenter.isCountVisible ? _presenter.countLabel : "";
        emptyIcon.SetSafeActive(!_presenter.isStackIconVisible);
        stackIcon.SetSafeActive(_presenter.isStackIconVisible);
        if (_presenter.isStackIconVisible)
            stackIcon.sprite = _sprites.Get(_presenter.stackIconName);
    }
}
