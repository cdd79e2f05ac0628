/*
 * Draws a row of choices: a label on the left and square buttons after it, either colour swatches
 * or pictures. Build asks the type for the number of buttons and whether it has colours, as the
 * presenter does, so views and presenters pair up by position in BindList. A button view then
 * shows its presenter's sprite or colour, and whether it is selected.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class AppearanceSelectorView : TarvexView<AppearanceSelectorPresenter>
{
    public const float Height = 80;

    private const float LabelWidth = 150;

    public required TextLabel label { get; init; }
    public required AppearanceButtonView[] buttons { get; init; }

    public static AppearanceSelectorView Build(AppearanceSelectorType type)
    {
        var view = new AppearanceSelectorView
        {
            label = PanelParts.Text(Ink.Heading),
            buttons = [.. Enumerable.Range(0, type.GetPresentersCount()).Select(
                _ => AppearanceButtonView.Build(type.GetColors() is not null))],
        };
        var row = new SceneObject(type.ToString()) { parts = { view } };
        row.children.Add(view.label.sceneObject.At(new(0, 0, LabelWidth - Spacing.M, Height)));
        // Buttons are Height wide with Spacing.M between them: the first starts at 150, the second
        // at 150 + 80 + Spacing.M.
        foreach (var (i, button) in view.buttons.Index())
            row.children.Add(button.sceneObject.At(new(LabelWidth + i * (Height + Spacing.M), 0, Height, Height)));
        return view;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        label.text = _presenter.label;
        BindList(buttons, _presenter.buttons);
    }
}

public sealed class AppearanceButtonView : TarvexView<AppearanceButtonPresenter>
{
    // From here on, black is easier to see on a colour than white.
    private const int BrightSum = 420;

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required TarvexButton button { get; init; }
    public required Image icon { get; init; }
    public required SceneObject selected { get; init; }

    /// <summary>On a colour, so that the colour alone need not tell.</summary>
    public Image? mark { get; init; }

    public static AppearanceButtonView Build(bool isColor) => isColor ? BuildSwatch() : BuildPicture();

    public override void OnChanged()
    {
        selected.SetActive(_presenter.isSelected);
        // A null sprite leaves the icon as built, which for a swatch is the plain circle.
        if (_presenter.spriteName is { } sprite)
            icon.sprite = _lazyView.instance!.sprites.Get(sprite);
        if (_presenter.colorName is not { } color)
            return;

        icon.color = ColorProvider.Get(color);
        // The channels are summed, so 200, 150, 100 gives 450 and a black mark, while 100, 100,
        // 200 gives 400 and a white one. Swatches alone have a mark, so a colour must not reach a
        // picture button.
        mark!.color = icon.color.r + icon.color.g + icon.color.b > BrightSum ? KitColors.Black : KitColors.White;
        mark.SetSafeActive(_presenter.isSelected);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(button.onClick, _presenter.OnButtonClicked);
    }

    private static AppearanceButtonView BuildSwatch()
    {
        // Three circles in a stack: in a cell of 80 the green one fills it, the dark one is 70
        // wide and the colour 62, so selection shows as a green ring 5 wide.
        var selected = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.GreenLight)).sceneObject.Everywhere();
        var room = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.GreyDark)).sceneObject.Everywhere(5);
        var (icon, mark) = (PanelParts.Picture("circle", KitColors.White), PanelParts.Sign(Sign.Check, KitColors.Black));
        mark.sceneObject.Hanging(new Vector2(0.5f), new Vector2(34));
        return Build(icon, selected, mark, [selected, room, icon.sceneObject.Everywhere(9), mark.sceneObject]);
    }

    private static AppearanceButtonView BuildPicture()
    {
        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot).sceneObject.Everywhere();
        var icon = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White);
        var frame = PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Slot).sceneObject.Everywhere();
        // The negative margin puts this outline 3 outside the cell, around the resting frame
        // instead of on top of it.
        var selected = PanelParts.Outline(ColorProvider.Get(Colors.Default.GreenLight), Round.Slot).sceneObject.Everywhere(-3);
        return Build(icon, selected, null, [back, icon.sceneObject.Everywhere(Spacing.Xs), frame, selected]);
    }

    private static AppearanceButtonView Build(Image icon, SceneObject selected, Image? mark, ReadOnlySpan<SceneObject> parts)
    {
        var content = new SceneObject("Content");
        // The order of parts is the order of stacking, the first at the bottom.
        foreach (var part in parts)
            content.children.Add(part);
        // The clear image is on the root, not in content, so the touch area keeps its size while
        // the button scales content.
        var touch = new Image { color = default };
        var view = new AppearanceButtonView
        {
            button = new TarvexButton { contentRoot = content, hasScale = true }, icon = icon, selected = selected, mark = mark,
        };
        _ = new SceneObject("Choice") { parts = { touch, view, view.button }, children = { content.Everywhere() } };
        return view;
    }
}
