/*
 * Shows the daily bonus as a gift button with two badges below it, one for the claim and one for
 * the countdown. Build makes the tree, and a click goes straight to the presenter. OnChanged
 * applies the flags and the claim text, while a tick of the countdown passes through OnTimerUpdate
 * and rewrites a single label.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class DailyButtonView : TarvexView<DailyButtonPresenter>, IDailyButtonView
{
    private const float Size = 80;

    public required TarvexButton button { get; init; }
    public required SceneObject buttonLabelRoot { get; init; }
    public required TextLabel buttonLabel { get; init; }
    public required SceneObject timerLabelRoot { get; init; }
    public required TextLabel timerLabel { get; init; }

    public static DailyButtonView Build()
    {
        var ink = Ink.SmallStrong with { color = KitColors.Black };
        var (take, time) = (PanelParts.Text(ink, fit: TextFit.Free), PanelParts.Text(ink, fit: TextFit.Free));
        var view = new DailyButtonView
        {
            button = ButtonParts.IconButton(Sign.Gift), buttonLabel = take, timerLabel = time,
            buttonLabelRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.GreenLight), take),
            timerLabelRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), time),
        };
        var place = new SceneObject("Daily bonus") { parts = { view }, children = { view.button.sceneObject.Everywhere() } };
        // Both badges hang from the bottom middle of the button, Spacing.S below it, in the same
        // spot. They do not collide, because the presenter compares one result with two different
        // values and so shows one of them at most.
        foreach (var badge in new[] { view.buttonLabelRoot, view.timerLabelRoot })
        {
            (badge.rect.anchor, badge.rect.pivot) = (new Vector2(0.5f, 0), new Vector2(0.5f, 1));
            badge.rect.anchoredPosition = new Vector2(0, -Spacing.S);
            place.children.Add(badge);
        }

        // Leaves the width of one button and a gap free in the top right corner. MapSceneView
        // places the offers by the same sum with its own ButtonSize, so the two sizes have to
        // change together.
        place.Hanging(Vector2.One, new Vector2(Size), new Vector2(-Spacing.Screen - Size - Spacing.M, -Spacing.Screen));
        return view;
    }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        buttonLabel.text = _presenter.buttonLabel;
        buttonLabelRoot.SetActive(_presenter.isButtonLabelVisible);
        timerLabelRoot.SetActive(_presenter.isTimerLabelVisible);
    }

    public void OnTimerUpdate() => timerLabel.text = _presenter.timerLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(button.onClick, _presenter.OnClicked);
    }
}
