/*
 * Draws a dropdown: a field with the chosen text, a list below it and, while the list is open, an
 * unpainted area that closes it on a click. Build creates the option buttons up front from a count
 * and lays out the whole tree; OnAttached then pairs them with the presenter's options. OnChanged
 * fills the field and opens or closes the list, while each TarvexDropdownButton draws its own
 * state in DoRedraw. The view sits on an object as large as room, so the closing area can reach
 * beyond the field.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class TarvexDropdownView : TarvexView<TarvexDropdownPresenter>
{
    private const float OptionHeight = 64;

    /// <summary>Lies behind the options, so that a click beside them closes them.</summary>
    public required TarvexButton closeButton { get; init; }

    public required TarvexButton openButton { get; init; }
    public required SceneObject optionsRoot { get; init; }
    public required IReadOnlyList<TarvexDropdownButton> optionButtons { get; init; }
    public required TextLabel currLangLabel { get; init; }

    /// <param name="room">Everything around it that a click can hit.</param>
    /// <param name="field">The place of the chosen text. The options lie below it.</param>
    public static TarvexDropdownView Build(int optionCount, Rect room, Rect field)
    {
        var face = PanelParts.Fill(KitColors.Black, Round.Slot);
        face.isTouchable = true;
        var shade = PanelParts.Fill(default);
        shade.isTouchable = true;
        var view = new TarvexDropdownView
        {
            closeButton = new TarvexButton(), openButton = new TarvexButton { contentRoot = face.sceneObject },
            optionsRoot = new SceneObject("Options"), currLangLabel = PanelParts.Text(Ink.Body),
            optionButtons = [.. Enumerable.Range(0, optionCount).Select(_ => TarvexDropdownButton.Build())],
        };
        shade.sceneObject.Add(view.closeButton);
        face.sceneObject.Add(view.openButton);
        var inside = new Rect(0, 0, field.width, field.height).Inset(Spacing.M, 0);
        face.sceneObject.children.Add(PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Slot).sceneObject.Everywhere());
        // The arrow takes 32 and a gap off the right end first, so the place of the text added
        // next ends before it.
        face.sceneObject.children.Add(PanelParts.Sign(Sign.Down, ColorProvider.Get(Colors.Default.GreyLight)).sceneObject.At(
            Rect.Around(inside.CutRight(32, Spacing.S).center, 32, 32)));
        face.sceneObject.children.Add(view.currLangLabel.sceneObject.At(inside));

        // Hangs S below the field and is as high as its options plus S above and below: 5 options
        // give 5 * 64 = 320 plus twice S.
        var list = new Rect(field.x, field.bottom + Spacing.S, field.width, optionCount * OptionHeight + 2 * Spacing.S);
        view.optionsRoot.children.Add(PanelParts.Picture("shadow", KitColors.Black).sceneObject.Everywhere(-KitSprites.ShadowReach));
        view.optionsRoot.children.Add(PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot).sceneObject.Everywhere());
        foreach (var (i, option) in view.optionButtons.Index())
        {
            // Places count from the list's own corner: the option with index 2 starts at S + 128.
            view.optionsRoot.children.Add(option.sceneObject.At(
                new Rect(Spacing.S, Spacing.S + i * OptionHeight, field.width - 2 * Spacing.S, OptionHeight)));
        }

        // The order matters: the shade covers the face, so a click on the field of an open list
        // closes it, and the options lie above the shade, so they can still be hit.
        _ = new SceneObject("Dropdown")
        {
            parts = { view }, children = { face.sceneObject.At(field), shade.sceneObject.Everywhere(), view.optionsRoot.At(list) },
        }.At(room);
        return view;
    }

    public override void OnChanged()
    {
        currLangLabel.text = _presenter.selectedLabel;
        optionsRoot.SetActive(_presenter.isOpened);
        // This is the shade's object; left on, it would take the clicks across room while the list
        // is closed.
        closeButton.sceneObject.SetActive(_presenter.isOpened);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(openButton.onClick, _presenter.OnOpenClicked);
        Bind(closeButton.onClick, _presenter.OnCloseClicked);
        BindList(optionButtons, _presenter.langButtons);
    }
}

public sealed class TarvexDropdownButton : TarvexSmartButtonView<TarvexDropdownButtonPresenter>
{
    public required TextLabel label { get; init; }
    public required Image back { get; init; }
    public required SceneObject separator { get; init; }
    public Rgba defaultLabelColor { get; init; } = ColorProvider.Get(Colors.Default.GreyLight);
    public Rgba pressedLabelColor { get; init; } = ColorProvider.Get(Colors.Default.Pressed);
    public Rgba selectedLabelColor { get; init; } = KitColors.Black;

    public static TarvexDropdownButton Build()
    {
        var touch = PanelParts.Fill(default);
        touch.isTouchable = true;
        var button = new TarvexDropdownButton
        {
            label = PanelParts.Text(Ink.Body), back = PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Small),
            separator = PanelParts.Fill(ColorProvider.Get(Colors.Default.Ashe).Fade(0.5f)).sceneObject,
        };
        touch.sceneObject.Add(button);
        touch.sceneObject.children.Add(button.separator);
        // Ties the line to the option's bottom edge; the size then makes it 2 * M narrower than
        // the option and 3 high.
        button.separator.rect.anchorMax = new(1, 0);
        (button.separator.rect.anchorMin, button.separator.rect.sizeDelta) = (default, new(-2 * Spacing.M, 3));
        // Added after the separator and before the label, so the mark covers the line but not the
        // text.
        touch.sceneObject.children.Add(button.back.sceneObject.Everywhere());
        touch.sceneObject.children.Add(button.label.sceneObject.Everywhere());
        button.label.rect.Fill(Spacing.M, 0, Spacing.M, 0);
        return button;
    }

    protected override void DoRedraw()
    {
        base.DoRedraw();
        label.text = _presenter.optionLabel;
        // Pressed goes before selected. The back below follows the same rule, so a chosen option
        // loses its mark while it is held down.
        label.color = _presenter.isPressed ? pressedLabelColor : _presenter.isSelected ? selectedLabelColor : defaultLabelColor;
        back.sceneObject.SetActive(_presenter is { isSelected: true, isPressed: false });
        separator.SetActive(_presenter.isSeparatorVisible);
    }
}
