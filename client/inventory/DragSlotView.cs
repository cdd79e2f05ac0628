/*
 * Shows a copy of the dragged slot's picture, with a shadow behind it, at the pointer. Build makes
 * it hidden; Show fills and reveals it or, given null, hides it, and from then on it follows the
 * pointer after each update.
 */
using System.Numerics;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;

namespace Game;

/// <summary>What the player holds, under the pointer: larger and with a shadow, so that it seems lifted.</summary>
public sealed class DragSlotView : Component
{
    private const float Size = Spacing.Slot * 1.2f;

    public required ItemPicture picture { get; init; }

    public static DragSlotView Build()
    {
        var picture = ItemPicture.template.Create();
        var view = new DragSlotView { picture = picture.Get<ItemPicture>()! };
        _ = new SceneObject("Dragged")
        {
            parts = { view },
            children = { PanelParts.Picture("shadow", KitColors.Black.Fade(0.5f)).sceneObject.Everywhere(-KitSprites.ShadowReach), picture.Everywhere() },
        }.Hanging(new Vector2(0.5f), new Vector2(Size));
        // Has to wait until the scene object exists, because Show switches that object.
        view.Show(null);
        return view;
    }

    public void Show(SlotPresenter? slot)
    {
        sceneObject.SetActive(slot is not null);
        if (slot is null)
            return;

        picture.Show(slot.item, slot.countLabel, slot.durNormalized);
        // Moves at once, so that it does not first appear where the last drag ended.
        FollowPointer();
    }

    protected override void OnLateUpdate() => FollowPointer();

    /// <summary>
    /// Takes over x and y but keeps its own z, so the pointer cannot change its depth.
    /// </summary>
    private void FollowPointer() => transform.position = Controls.pointer.world with { Z = transform.position.Z };
}
