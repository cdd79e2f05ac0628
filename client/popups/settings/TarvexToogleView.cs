/*
 * Draws a switch as two halves, "off" at the left and "on" at the right, with the current one
 * marked by its background. Build lays two unpainted buttons over the whole control, and OnChanged
 * keeps one of them active, the one that leads to the other state. A click therefore goes to the
 * presenter's OnOnClicked or OnOffClicked, and the redraw that follows swaps the buttons for the
 * next click.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Two words, of which one is marked. A click anywhere on it switches.</summary>
public sealed class TarvexToogleView : TarvexView<TarvexTooglePresenter>
{
    /// <summary>
    /// SettingsPopupView cuts this width from its rows, so the two stay in step when it changes.
    /// </summary>
    public const float Width = 240;

    public required TarvexButton offButton { get; init; }
    public required TextLabel offButtonLabel { get; init; }
    public required Image offButtonBg { get; init; }
    public required TarvexButton onButton { get; init; }
    public required TextLabel onButtonLabel { get; init; }
    public required Image onButtonBg { get; init; }

    public static TarvexToogleView Build(float height)
    {
        var view = new TarvexToogleView
        {
            offButton = new TarvexButton(), offButtonLabel = PanelParts.Text(Ink.Strong, TextAlign.Center),
            offButtonBg = PanelParts.Fill(ColorProvider.Get(Colors.Default.Ashe), Round.Slot),
            onButton = new TarvexButton(), onButtonLabel = PanelParts.Text(Ink.Strong, TextAlign.Center),
            onButtonBg = PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Slot),
        };
        var toggle = new SceneObject("Toggle")
        {
            parts = { view }, children = { PanelParts.Fill(KitColors.Black, Round.Slot).sceneObject.Everywhere() },
        };
        // Leaves Xs around and between the halves, so each is (240 - 3 * Xs) / 2 wide.
        var halves = new Rect(0, 0, Width, height).Inset(Spacing.Xs, Spacing.Xs).Columns(2, Spacing.Xs);
        foreach (var (half, back, label) in new[]
            { (halves[0], view.offButtonBg, view.offButtonLabel), (halves[1], view.onButtonBg, view.onButtonLabel) })
        {
            toggle.children.Add(back.sceneObject.At(half));
            toggle.children.Add(label.sceneObject.At(half.Inset(Spacing.S, 0)));
        }

        // Added last, so the touch areas lie over the halves and receive the clicks.
        foreach (var button in new[] { view.offButton, view.onButton })
        {
            var touch = PanelParts.Fill(default);
            touch.isTouchable = true;
            button.subject = view;
            touch.sceneObject.Add(button);
            toggle.children.Add(touch.sceneObject.Everywhere());
        }

        return view;
    }

    public override void OnChanged()
    {
        var isOn = _presenter.isOn;
        (offButtonLabel.text, onButtonLabel.text) = (_presenter.offLabel, _presenter.onLabel);
        offButtonLabel.color = ColorProvider.Get(isOn ? Colors.Default.Grey : Colors.Default.White);
        onButtonLabel.color = ColorProvider.Get(isOn ? Colors.Default.Black : Colors.Default.Grey);
        // While the switch is on, the off button is active and the on button is not, so a click on
        // either word turns it off.
        offButton.sceneObject.SetActive(isOn);
        onButton.sceneObject.SetActive(!isOn);
        offButtonBg.sceneObject.SetActive(!isOn);
        onButtonBg.sceneObject.SetActive(isOn);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(offButton.onClick, _presenter.OnOffClicked);
        Bind(onButton.onClick, _presenter.OnOnClicked);
    }
}
