using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Shows an item and nothing else. Without one there is nothing to see.</summary>
public sealed class ItemSlotView : ReadOnlySlotView<ReadOnlySlotPresenter>
{
    public static readonly Template template = new("Item slot", Build);

    public required CanvasGroup canvasGroup { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        canvasGroup.alpha = _presenter.item is null ? 0 : 1;
    }

    private static SceneObject Build()
    {
        var (picture, group) = (ItemPicture.template.Create(), new CanvasGroup());
        var view = new ItemSlotView { picture = picture.Get<ItemPicture>()!, canvasGroup = group };
        return new SceneObject { parts = { view, group, new Image { color = default } }, children = { TarvexLib.Kit.PlaceExtensions.Everywhere(picture) } };
    }
}
