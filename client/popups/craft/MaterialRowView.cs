/*
 * Shows one material as a row: picture, name and count side by side on a filled back. Build makes
 * the scene objects and returns the view rather than its root, so a caller reaches the row through
 * the view's sceneObject. After that the presenter drives it: OnChanged copies the texts and hides
 * the whole row while there is no item.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A material by name, with how many the player has of how many.</summary>
public sealed class MaterialRowView : ReadOnlySlotView<ReadOnlySlotPresenter>
{
    private const float Height = 64;

    public required TextLabel nameLabel { get; init; }
    public required TextLabel countLabel { get; init; }

    public static MaterialRowView Build()
    {
        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot);
        back.isTouchable = true;
        var picture = ItemPicture.template.Create().Get<ItemPicture>()!;
        var view = new MaterialRowView
        {
            picture = picture, nameLabel = PanelParts.Text(Ink.Body), countLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
        };
        view.countLabel.hasTags = true;

        picture.sceneObject.Add(new LayoutElement { preferredWidth = Height - 2 * Spacing.Xs, preferredHeight = Height - 2 * Spacing.Xs });
        // Only the name grows, so it takes the width left by the picture and pushes the count to
        // the right edge.
        view.nameLabel.sceneObject.Add(new LayoutElement { growth = 1 });
        var row = new SceneObject("Row")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new(0, 0.5f), padding = new Margins(Spacing.Xs, 0, Spacing.M, 0) } },
            children = { picture, view.nameLabel, view.countLabel },
        };
        // The new object needs no variable, because the view is one of its parts and leads back to
        // it.
        _ = new SceneObject("Material")
        {
            parts = { view, new LayoutElement { preferredHeight = Height } }, children = { back.sceneObject.Everywhere(), row.Everywhere() },
        };
        return view;
    }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.item is not null);
        // The picture gets an empty count because countLabel already shows the amount beside it.
        picture.Show(_presenter.item, count: "", wear: null);
        (nameLabel.text, countLabel.text) = (_presenter.nameLabel, _presenter.countLabel);
    }
}
