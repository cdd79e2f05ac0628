/*
 * Passes clicks on to the stealth presenter and shows with a frame and a green icon that the
 * player is hidden.
 */
using TarvexLib;
using Vessel.Input;
using Vessel.Ui;

namespace Game;

public sealed class StealthButtonView : HudButtonView<StealthButtonPresenter>, IPointerClick
{
    public required Image icon { get; init; }

    /// <summary>Around the button while the player is hidden.</summary>
    public required Image frame { get; init; }

    public void OnPointerClick(Pointer pointer) => _presenter?.OnClicked();

    public override void OnChanged()
    {
        base.OnChanged();
        frame.SetSafeActive(_presenter.isActive);
        icon.color = ColorProvider.Get(_presenter.isActive ? Colors.Default.GreenLight : Colors.Default.White);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Read once, since the presenter sets isVisible when it attaches and not in Validate; it
        // has to be attached before this.
        sceneObject.SetActive(_presenter.isVisible);
    }
}
