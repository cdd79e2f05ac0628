/*
 * Draws a slot of the developers' item panel: the shared choice slot with a green outline and a
 * check mark on top. Build makes the objects for the template, and OnChanged shows or hides the
 * mark as the presenter's isSelected says.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class AdminSlotView : ChoiceSlotView<AdminSlotPresenter>
{
    public static readonly Template template = new("Admin slot", Build);

    public required SceneObject selected { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        selected.SetActive(_presenter.isSelected);
    }

    private static SceneObject Build()
    {
        var (picture, green) = (ItemPicture.template.Create(), ColorProvider.Get(Colors.Default.GreenLight));
        var view = new AdminSlotView
        {
            picture = picture.Get<ItemPicture>()!,
            // With a check mark, since some items have a green frame of their own.
            selected = new SceneObject("Chosen")
            {
                children =
                {
                    PanelParts.Outline(green, Round.Slot).sceneObject.Everywhere(),
                    PanelParts.Sign(Sign.Check, green).sceneObject.Hanging(Vector2.One, new Vector2(40)),
                },
            },
        };
        // The mark comes after the picture among the children, so that it is drawn over it.
        return new SceneObject { parts = { view, new Image { color = default } }, children = { picture.Everywhere(), view.selected.Everywhere() } };
    }
}
