/*
 * Passes clicks to the presenter, which ignores those that ended an explanation.
 */
using Vessel.Input;

namespace Game;

public abstract class ChoiceSlotView<T> : ReadOnlySlotView<T>, IPointerClick where T : ChoiceSlotPresenter
{
    public void OnPointerClick(Pointer pointer) => _presenter?.OnPointerClick();
}
