/*
 * Shows one item through an ItemPicture, in two variants from the same Build method. The one with
 * a CanvasGroup becomes invisible while it has no item, and the framed one leaves its alpha alone.
 */
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Shows an item and nothing else.</summary>
public sealed class ItemSlotView : ReadOnlySlotView<ReadOnlySlotPresenter>
{
    /// <summary>Without an item there is nothing to see.</summary>
    public static readonly Template template = new("Item slot", () => Build(new CanvasGroup()));

    /// <summary>Also shows that it is empty.</summary>
    public static readonly Template framedTemplate = new("Framed item slot", () => Build(null));

    /// <summary>
    /// Null in the framed variant, which is how OnChanged tells the two apart.
    /// </summary>
    public required CanvasGroup? canvasGroup { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        if (canvasGroup is not null)
            canvasGroup.alpha = _presenter.item is null ? 0 : 1;
    }

    private static SceneObject Build(CanvasGroup? group)
    {
        var picture = ItemPicture.template.Create();
        var view = new ItemSlotView { picture = picture.Get<ItemPicture>()!, canvasGroup = group };
        var slot = new SceneObject { parts = { view, new Image { color = default } }, children = { TarvexLib.Kit.PlaceExtensions.Everywhere(picture) } };
        // The view holds this same group, so the alpha that it sets takes effect only once the
        // group is part of the slot.
        if (group is not null)
            slot.Add(group);
        return slot;
    }
}
