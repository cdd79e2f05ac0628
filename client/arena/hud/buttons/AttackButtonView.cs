/*
 * Paints the state of AttackButtonPresenter on each change, switching between the icon of a weapon
 * and the picture for bare hands. It decides nothing itself: the presenter's three visibility
 * flags choose what is seen.
 */
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class AttackButtonView : HudButtonView<AttackButtonPresenter>
{
    public required SceneObject chargeSceneObject { get; init; }
    public required TextLabel chargeLabel { get; init; }
    public required Image stackImage { get; init; }

    /// <summary>Shown for bare hands.</summary>
    public required Image backImage { get; init; }
    public required SceneObject durabilityRoot { get; init; }
    public required Image durabilityBar { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        backImage.SetSafeActive(!_presenter.isStackVisible);
        stackImage.SetSafeActive(_presenter.isStackVisible);
        // The name is empty before the first weapon and can be that of an earlier one afterwards,
        // so it is looked up only while the flag is set.
        if (_presenter.isStackVisible)
            stackImage.sprite = _sprites.Get(_presenter.stackIconName);

        chargeSceneObject.SetActive(_presenter.isChargeVisible);
        chargeLabel.text = $"{_presenter.chargeCurrentText}/{_presenter.chargeMaxText}";
        durabilityRoot.SetActive(_presenter.isDurabilityVisible);
        // Fill and colour come from the same fraction, so they cannot disagree.
        durabilityBar.SetFillAmount(_presenter.durabilityValue);
        durabilityBar.color = TarvexLib.Kit.KitColors.Condition(_presenter.durabilityValue);
    }
}
