/*
 * Shows the clan's rooms as a row of cards that scrolls sideways. Cards are bound on attach and
 * again when SetRooms in the presenter replaces the list, while OnChanged only shows or hides the
 * panel.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class RoomPanelView : TarvexView<RoomPanelPresenter>, IRoomPanelView
{
    public required ListViewPool<RoomCardView> cards { get; init; }

    public static RoomPanelView Build()
    {
        var content = new SceneObject("Rooms")
        {
            parts = { new StackLayout { isHorizontal = true, stretches = true, spacing = Spacing.M }, new SizeFitter { fitsWidth = true, fitsHeight = false } },
        };
        (content.rect.anchorMin, content.rect.anchorMax, content.rect.pivot) = (Vector2.Zero, Vector2.UnitY, new Vector2(0, 0.5f));
        // The anchors stretch the row over the panel's height, so zero means no extra height; the
        // SizeFitter sets the width.
        content.rect.sizeDelta = Vector2.Zero;
        var view = new RoomPanelView { cards = new ListViewPool<RoomCardView> { template = RoomCardView.template, parent = content.transform } };
        _ = new SceneObject("Room panel")
        {
            parts =
            {
                view, new ClipMask(), new Image { color = default }, new ScrollView { content = content.rect, isHorizontal = true, isVertical = false },
            },
            children = { content },
        };
        return view;
    }

    public override void OnChanged() => sceneObject.SetActive(_presenter.isVisible);

    /// <summary>
    /// May run again while the view is attached, so it asks for detaching, unlike the lists the
    /// popup binds only in OnAttached.
    /// </summary>
    public void RebindCards() => BindList(cards, _presenter.roomCards, needDetach: true);

    protected override void OnAttached()
    {
        base.OnAttached();
        RebindCards();
    }
}
