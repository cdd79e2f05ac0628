/*
 * Draws a modification as a card with picture, name and bonus, and marks the chosen one with a
 * frame and a tick. Build makes the tree for the template; OnChanged refreshes the texts and the
 * marks after the base class has done its part.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ModifyCardView : ChoiceSlotView<ModifyCardPresenter>
{
    public static readonly Template template = new("Modification", Build);

    public required TextLabel stackLabel { get; init; }
    public required TextLabel bonusLabel { get; init; }
    public required SceneObject selectedFrame { get; init; }
    public required SceneObject selectedIcon { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        (stackLabel.text, bonusLabel.text) = (_presenter.nameLabel, _presenter.bonusLabel);
        // The presenter works this out from the panel, so a card shows a new choice only after it
        // has been marked dirty. The panel does that for its cards in Validate.
        selectedFrame.SetActive(_presenter.isSelected);
        selectedIcon.SetActive(_presenter.isSelected);
    }

    private static SceneObject Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var (picture, back) = (ItemPicture.template.Create(), PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card));
        // Makes the background take touches, and it covers the whole card.
        back.isTouchable = true;
        var view = new ModifyCardView
        {
            picture = picture.Get<ItemPicture>()!, stackLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center),
            bonusLabel = PanelParts.Paragraph(Ink.Small, TextAlign.Center),
            selectedFrame = PanelParts.Outline(green, Round.Card).sceneObject, selectedIcon = PanelParts.Sign(Sign.Check, green).sceneObject,
        };
        // The anchor for what is stacked from the top: the name starts at 136 and is 36 high, so
        // it ends at 172, just above the bonus at 174.
        var top = new Vector2(0.5f, 1);
        return new SceneObject
        {
            parts = { view },
            children =
            {
                back.sceneObject.Everywhere(), picture.Hanging(top, new Vector2(112), new Vector2(0, -Spacing.M)),
                view.stackLabel.sceneObject.Hanging(top, new Vector2(228, 36), new Vector2(0, -136)),
                view.bonusLabel.sceneObject.Hanging(top, new Vector2(236, 80), new Vector2(0, -174)),
                view.selectedIcon.Hanging(Vector2.One, new Vector2(34), new Vector2(-Spacing.M)), view.selectedFrame.Everywhere(),
            },
        };
    }
}
