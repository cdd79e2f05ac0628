/*
 * Shows one craft as an item picture that fills the slot; the image beside the view has an
 * all-zero colour, so it adds nothing visible.
 */
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CraftBenchSlotView : ChoiceSlotView<CraftBenchSlotPresenter>
{
    public static readonly Template template = new("Craft bench slot", Build);

    private static SceneObject Build()
    {
        var picture = ItemPicture.template.Create();
        return new SceneObject
        {
            parts = { new CraftBenchSlotView { picture = picture.Get<ItemPicture>()! }, new Image { color = default } }, children = { picture.Everywhere() },
        };
    }
}
