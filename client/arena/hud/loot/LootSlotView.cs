/*
 * Draws one place for an item and passes drags and drops on to its presenter. Build is the recipe
 * behind the template, from which the popup makes its equipment places and fills the pools for bag
 * and loot. OnChanged redraws the picture and all the marks from the presenter's state.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class LootSlotView : TarvexView<LootSlotPresenter>, IDrag, IDrop, INotifyAreaView
{
    private const float GhostAlpha = 0.3f;

    public static readonly Template template = new("Loot slot", Build);

    public required ItemPicture picture { get; init; }
    public required CanvasGroup pictureGroup { get; init; }
    public required SceneObject lockMark { get; init; }
    public required SceneObject targetMark { get; init; }

    /// <summary>What belongs here, where that is only one kind of things.</summary>
    public required Image hint { get; init; }
    /// <summary>
    /// Set by the popup's Build for equipment places; cells from the pools keep false and show no
    /// hint.
    /// </summary>
    public bool hasHint { get; set; }

    public void OnBeginDrag(Pointer pointer) => _presenter?.OnBeginDrag();

    /// <summary>
    /// Nothing to do on the way: the popup's view moves the held picture itself.
    /// </summary>
    public void OnDrag(Pointer pointer)
    {
    }

    public void OnDrop(Pointer pointer) => _presenter?.OnDrop();

    public void OnEndDrag(Pointer pointer) => _presenter?.OnEndDrag();

    public Vector3 GetNotifyPos(Enum? notifyType) => transform.position;

    public override void OnChanged()
    {
        var stack = _presenter.slot?.stack;
        picture.Show(_presenter.item, stack?.count ?? 0, stack?.durability ?? 0);
        // The item stays here, faint, while the popup draws it under the pointer. The group holds
        // only the picture, so the marks do not fade with it.
        pictureGroup.alpha = _presenter.isDragged ? GhostAlpha : 1;
        // No stack means no slot: the index is past the end of the inventory, or there is no
        // inventory. The picture then gets zeros.
        lockMark.SetActive(stack is null);
        targetMark.SetActive(_presenter.isTarget);
        hint.SetSafeActive(hasHint && _presenter.item is null);
    }

    private static SceneObject Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var picture = ItemPicture.template.Create();
        // The default colour has zero alpha, so this draws nothing; it gives the pointer a surface
        // over the whole cell, even an empty one.
        var surface = new Image { color = default };
        var view = new LootSlotView
        {
            picture = picture.Get<ItemPicture>()!, pictureGroup = picture.Add(new CanvasGroup()),
            lockMark = PanelParts.Sign(Sign.Lock, ColorProvider.Get(Colors.Default.Ashe)).sceneObject.Everywhere(32),
            hint = PanelParts.Sign(Sign.Plus, ColorProvider.Get(Colors.Slot.Empty).Fade(0.35f)),
            targetMark = new SceneObject("Target")
            {
                children =
                {
                    PanelParts.Fill(green.Fade(0.16f), Round.Slot).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Slot).sceneObject.Everywhere(),
                },
            }.Everywhere(),
        };
        return new SceneObject
        {
            parts = { view, surface },
            children = { picture.Everywhere(), view.hint.sceneObject.Everywhere(24), view.lockMark, view.targetMark },
        };
    }
}
