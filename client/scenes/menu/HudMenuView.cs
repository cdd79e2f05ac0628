/*
 * Builds and moves the menu panel that slides in from the right while the rest of the HUD fades
 * out. Build makes the objects and returns the view, OnAttached binds the buttons and rows, and
 * OnChanged copies the presenter's labels. The presenter only says whether the menu is open;
 * OnUpdate brings _openShare towards that, frame by frame, and Slide turns the share into position
 * and opacity. Touches switch at once with the presenter's state, without waiting for the
 * movement.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class HudMenuView : TarvexView<HudMenuPresenter>
{
    private const float SlideTime = 0.2f;
    private const float Width = 412;
    private const float PencilSize = 28;

    /// <summary>
    /// From 0, closed, to 1, open. It runs evenly in time, and Slide bends it into the visible
    /// movement.
    /// </summary>
    private float _openShare;

    public required TarvexButton menuButton { get; init; }
    public required CounterView buttonsMenuCounter { get; init; }
    public required TarvexButton backButton { get; init; }

    /// <summary>All of the screen beside the panel.</summary>
    public required TarvexButton leftBackButton { get; init; }

    public required TarvexButton renameButton { get; init; }
    public required TextLabel nickLabel { get; init; }
    public required TextLabel gangLabel { get; init; }
    public required TextLabel levelLabel { get; init; }
    public required TextLabel levelValueLabel { get; init; }
    public required TextLabel expLabel { get; init; }
    public required TextLabel expValueLabel { get; init; }
    public required ListViewPool<HudMenuRowView> rows { get; init; }
    public required RectTransform panel { get; init; }

    /// <summary>The rest of the HUD, which makes room.</summary>
    public required CanvasGroup hudCanvas { get; init; }

    /// <param name="right">How far the button that opens the menu is from the screen's right edge.</param>
    public static HudMenuView Build(CanvasGroup hudCanvas, float right = Spacing.Screen)
    {
        // Has no colour but takes touches, so a press anywhere beside the panel closes the menu.
        var shade = PanelParts.Fill(default);
        shade.isTouchable = true;
        var panel = PanelParts.Panel();
        var name = PanelParts.Fill(default);
        name.isTouchable = true;
        var rows = new SceneObject("Rows") { parts = { new StackLayout { stretches = true, spacing = Spacing.Xs } } };
        var view = new HudMenuView
        {
            menuButton = ButtonParts.IconButton(Sign.Menu), backButton = ButtonParts.IconButton(Sign.Next), leftBackButton = new TarvexButton(),
            renameButton = new TarvexButton { contentRoot = name.sceneObject, hasScale = true },
            nickLabel = PanelParts.Text(Ink.Heading), gangLabel = PanelParts.Text(Ink.Small),
            levelLabel = PanelParts.Text(Ink.Body), levelValueLabel = PanelParts.Text(Ink.Strong, TextAlign.Right),
            expLabel = PanelParts.Text(Ink.Body), expValueLabel = PanelParts.Text(Ink.Strong, TextAlign.Right),
            buttonsMenuCounter = CounterView.Build(), rows = new ListViewPool<HudMenuRowView> { template = HudMenuRowView.template, parent = rows.transform },
            panel = panel.rect, hudCanvas = hudCanvas,
        };

        // Each cut takes a strip off and leaves the remainder, so the order of the cuts is the
        // order from top to bottom. The rows get what is left at the end.
        var rest = new Rect(0, 0, Width, 1080 - 2 * Spacing.Screen).Inset(Spacing.L, Spacing.M);
        var head = rest.CutTop(80, Spacing.M);
        // Cut from the right before the name is placed, so the name's touch area ends short of the
        // back button.
        panel.children.Add(view.backButton.sceneObject.At(Rect.Around(head.CutRight(Spacing.Touch, Spacing.M).center, Spacing.Touch, Spacing.Touch)));
        panel.children.Add(new SceneObject("Name") { parts = { view.renameButton }, children = { name.sceneObject.Everywhere() } }.At(head));
        // The upper 48 of the head's 80 hold the nick and the pencil, and the clan gets the lower
        // 32. The pencil is cut off first, so a long nick does not run under it.
        var line = new Rect(0, 0, head.width, 48);
        var pencil = PanelParts.Sign(Sign.Pencil, ColorProvider.Get(Colors.Default.GreyLight));
        name.sceneObject.children.Add(pencil.sceneObject.At(Rect.Around(line.CutRight(PencilSize, Spacing.S).center, PencilSize, PencilSize)));
        name.sceneObject.children.Add(view.nickLabel.sceneObject.At(line));
        name.sceneObject.children.Add(view.gangLabel.sceneObject.At(new Rect(0, 48, head.width, head.height - 48)));
        panel.children.Add(PanelParts.Seam().sceneObject.At(rest.CutTop(4, Spacing.M)));
        AddValue(rest.CutTop(36), view.levelLabel, view.levelValueLabel);
        AddValue(rest.CutTop(36, Spacing.S), view.expLabel, view.expValueLabel);
        panel.children.Add(rows.At(rest));
        view.menuButton.sceneObject.children.Add(view.buttonsMenuCounter);
        shade.sceneObject.Add(view.leftBackButton);
        (panel.rect.anchorMin, panel.rect.anchorMax, panel.rect.pivot) = (new Vector2(1, 0), Vector2.One, new Vector2(1, 0.5f));
        // The anchors span the full height, so the negative height leaves a margin of
        // Spacing.Screen above and below. The pivot on the right edge lets Slide give the distance
        // from the screen's right side.
        panel.rect.sizeDelta = new Vector2(Width, -2 * Spacing.Screen);
        // As a child of the HUD canvas, the menu button fades and stops taking touches together
        // with the rest.
        hudCanvas.sceneObject.children.Add(view.menuButton.sceneObject.Hanging(
            Vector2.One, new Vector2(80), new Vector2(-right, -Spacing.Screen)));
        _ = new SceneObject("Menu") { parts = { view }, children = { shade.sceneObject.Everywhere(), panel } }.Everywhere();
        return view;

        // Reads row after the label's 150 has been cut from it, so the value gets the rest of the
        // line.
        void AddValue(Rect row, TextLabel label, TextLabel value)
        {
            panel.children.Add(label.sceneObject.At(row.CutLeft(150, Spacing.S)));
            panel.children.Add(value.sceneObject.At(row));
        }
    }

    public override void OnChanged()
    {
        nickLabel.text = _presenter.nickLabel;
        gangLabel.text = _presenter.gangLabel;
        levelLabel.text = _presenter.levelLabel;
        expLabel.text = _presenter.expLabel;
        levelValueLabel.text = _presenter.levelValueLabel;
        expValueLabel.text = _presenter.expValueLabel;
        leftBackButton.sceneObject.SetActive(_presenter.isOpened);
        // Set as soon as the state changes, so the HUD takes no presses while it is still fading.
        hudCanvas.catchesTouches = hudCanvas.isInteractable = !_presenter.isOpened;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Starts closed without a movement, whatever share was left from before.
        Slide(0);
        Bind(menuButton.onClick, _presenter.OnOpenClicked);
        Bind(buttonsMenuCounter, _presenter.buttonsMenuCounter);
        Bind(backButton.onClick, _presenter.OnCloseClicked);
        Bind(leftBackButton.onClick, _presenter.OnCloseClicked);
        Bind(renameButton.onClick, _presenter.OnRenameClicked);
        // Must come before the height is worked out, which divides by the number of views.
        BindList(rows, [.. _presenter.rows], needDetach: false);

        // There is room for all of them, also when the diary has come.
        var height = (rows.parent.sceneObject.rect.size.Y + Spacing.Xs) / rows.views.Count - Spacing.Xs;
        // A row takes an equal part of the space without the gaps, but no more than Spacing.Touch.
        // With 12 rows, gaps of 4 and 596 of space: (596 + 4) / 12 - 4 = 46.
        foreach (var row in rows.views)
            row.sceneObject.Get<LayoutElement>()!.preferredHeight = MathF.Min(height, Spacing.Touch);
    }

    protected override void OnUpdate()
    {
        // Without a presenter the goal is closed.
        var goal = _presenter?.isOpened == true ? 1 : 0;
        // The goal becomes a direction of +1 or -1, and a frame of 0.05 s moves the share by 0.25.
        // The clamp ends exactly on 0 or 1, so the comparison above stops the movement. Unscaled
        // time keeps it going when the game's time is slowed.
        if (_openShare != goal)
            Slide(Math.Clamp(_openShare + (goal - 0.5f) * 2 * Time.unscaledDeltaTime / SlideTime, 0, 1));
    }

    private void Slide(float openShare)
    {
        _openShare = openShare;
        // The cube makes the panel come fast and settle gently: at a share of 0.5 only 0.125 of
        // the way is left. Closing runs the same path backwards.
        var rest = (1 - openShare) * (1 - openShare) * (1 - openShare);
        // Open, the panel stands Spacing.Screen from the edge. Closed, it is its own width and the
        // shadow's reach beyond the edge, so no shadow shows.
        panel.anchoredPosition = new Vector2(rest * (Width + Spacing.Screen + KitSprites.ShadowReach) - Spacing.Screen, 0);
        panel.sceneObject.SetActive(openShare > 0);
        hudCanvas.alpha = rest;
    }
}
