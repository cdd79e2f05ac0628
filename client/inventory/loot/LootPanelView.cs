/*
 * Shows a container's cells in a scrolling grid, with a heading above and the buttons for taking
 * and putting below. Build makes the tree for the template, and OnAttached fills it from a
 * presenter and starts it at the top. The two scroll buttons only set _scrollTarget; OnLateUpdate
 * moves the cells towards it frame by frame and clears it on arrival. The same method decides
 * which of the two buttons is visible, from the position and the length of the content.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class LootPanelView : TarvexView<BaseLootPanelPresenter>, INotifyAreaView
{
    private const int Columns = 5;
    /// <summary>
    /// Five rows, each with its gap. With five columns that makes 25 cells, so a shelf of
    /// VaultPanelPresenter.Size fits without scrolling.
    /// </summary>
    private const float CellsHeight = 5 * (Spacing.Slot + Spacing.S);
    private const float ScrollTime = 0.05f;
    /// <summary>
    /// Damping only creeps up to its target, so the rest of the way is jumped once it is smaller
    /// than this.
    /// </summary>
    private const float Near = 0.005f;

    public static readonly Template template = new("Loot panel", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    // The end that the cells run to at the moment.
    private float? _scrollTarget;
    /// <summary>
    /// Kept between frames, because Damp reads and updates it on each call.
    /// </summary>
    private float _scrollSpeed;

    public required Image icon { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel hintLabel { get; init; }
    public required TarvexIconAndTextButton takeAllButton { get; init; }
    public required TarvexTextButton putAllButton { get; init; }
    public required ScrollView scroll { get; init; }
    public required TarvexButton scrollToTop { get; init; }
    public required TarvexButton scrollToBottom { get; init; }
    public required ListViewPool<SlotView> slots { get; init; }

    public static SceneObject Build()
    {
        var grid = new SceneObject("Cells")
        {
            parts = { new GridLayout { columns = Columns, spacing = Spacing.S, cellSize = new Vector2(Spacing.Slot) }, new SizeFitter { fitsWidth = false } },
        };
        var scroll = new ScrollView { content = grid.rect };
        var view = new LootPanelView
        {
            icon = PanelParts.Sign(Sign.Chest, ColorProvider.Get(Colors.Default.GreyLight)), nameLabel = PanelParts.Text(Ink.Heading),
            hintLabel = PanelParts.Text(Ink.Small), takeAllButton = ButtonParts.IconAndTextButton(Sign.Hand),
            putAllButton = ButtonParts.TextButton(ButtonKind.Second), scroll = scroll, scrollToTop = ButtonParts.IconButton(Sign.Up),
            scrollToBottom = ButtonParts.IconButton(Sign.Down), slots = new ListViewPool<SlotView> { template = SlotView.template, parent = grid.transform },
        };

        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 800);
        var head = rest.CutTop(Spacing.Touch, Spacing.M);

        // For both scroll buttons, of which one shows at a time. Over the cells, they would cover one.
        var scrollPlace = head.CutRight(Spacing.Touch, Spacing.M);
        var cells = new SceneObject("Window")
        {
            parts = { new ClipMask { left = -Spacing.S, right = -Spacing.S, top = -Spacing.S }, new Image { color = default }, scroll }, children = { grid },
        };
        (grid.rect.anchorMin, grid.rect.anchorMax, grid.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        // The anchors span the width of the window, so zero here means exactly that width. The
        // height is left to the SizeFitter, and with the pivot at the top the grid grows
        // downwards.
        grid.rect.sizeDelta = Vector2.Zero;
        // The order of the children matters, because they cut the heading as they are listed: the
        // icon takes the left, the name gets all the rest, and the hint then takes the lowest 28
        // of that same place.
        var panel = new SceneObject
        {
            parts = { view },
            children =
            {
                view.icon.sceneObject.At(Rect.Around(head.CutLeft(40, Spacing.M).center, 40, 40)), view.nameLabel.sceneObject.At(head),
                view.hintLabel.sceneObject.At(head.CutBottom(28)), view.scrollToTop.sceneObject.At(scrollPlace),
                view.scrollToBottom.sceneObject.At(scrollPlace), cells.At(rest.CutTop(CellsHeight)),
            },
        }.Everywhere();
        view.takeAllButton.OfferToTutor(TutorElementName.TakeAllButton);
        view.putAllButton.OfferToTutor(TutorElementName.PutAllButton);
        var bottom = new Vector2(0.5f, 0);
        panel.children.Add(view.takeAllButton.sceneObject.Around(bottom, new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        // The button below is 84 high. This one is centred at 126 and 68 high, so it begins at 92
        // and leaves a gap of 8.
        panel.children.Add(view.putAllButton.sceneObject.Around(bottom, new Vector2(0, 126), new Vector2(PlayerPopupView.StationWidth, 68)));
        // Both start hidden; OnLateUpdate shows one as soon as the content proves longer than the
        // window.
        view.scrollToTop.sceneObject.SetActive(false);
        view.scrollToBottom.sceneObject.SetActive(false);
        return panel;
    }

    /// <summary>
    /// Anything but PutAll, null included, points to the button for taking. The cast gives the two
    /// button types a common one.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) =>
        (notifyType is LootPanelNotifyType.PutAll ? (Component)putAllButton : takeAllButton).transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        (nameLabel.text, hintLabel.text) = (_presenter.nameLabel, _presenter.hintLabel);
        // The name and the hint share the heading. Without a hint the name stands in the middle;
        // with one it moves to the edge to leave the hint its strip.
        nameLabel.verticalAlign = _presenter.hintLabel == "" ? 0.5f : 0;
        icon.sprite = _lazyView.instance!.sprites.Get(_presenter.lootIcon);
        BindList(slots, _presenter.slotPresenters, needDetach: true);
        Bind(takeAllButton, _presenter.takeAllBtn);
        Bind(putAllButton, _presenter.putAllBtn);
        // The position runs from 1 at the top to 0 at the bottom.
        Bind(scrollToTop.onClick, () => _scrollTarget = 1);
        Bind(scrollToBottom.onClick, () => _scrollTarget = 0);
        // The view may have served another presenter, whose unfinished run would otherwise carry
        // on here.
        _scrollTarget = null;
        scroll.normalizedPosition = Vector2.One;
    }

    protected override void OnLateUpdate()
    {
        var place = scroll.normalizedPosition.Y;
        // While a target is set, the position is written on each frame, until the distance falls
        // below Near.
        if (_scrollTarget is { } target)
        {
            place = Smoothing.Damp(place, target, ref _scrollSpeed, ScrollTime, Time.deltaTime);
            if (MathF.Abs(place - target) < Near)
                (place, _scrollTarget) = (target, null);
            scroll.normalizedPosition = scroll.normalizedPosition with { Y = place };
        }

        // Content has to be more than one unit longer than the window, so a rounding difference
        // does not bring up a button.
        var isLong = slots.views.Count > 0 && scroll.content.size.Y > scroll.rect.size.Y + 1;
        // The two conditions exclude each other, so the buttons can share a place. At 0.3 the one
        // to the top shows, at exactly 0.5 the one to the bottom.
        scrollToTop.sceneObject.SetActive(isLong && place < 0.5f);
        scrollToBottom.sceneObject.SetActive(isLong && place >= 0.5f);
    }
}
