/*
 * Lays out the daily window and ties it to its presenter. Build cuts the window's content into a
 * row of days above and a bottom strip with the timer and the claim button. On attaching, the view
 * sets the fixed texts once and binds the button and the day list. Later changes come by two ways:
 * OnChanged shows or hides the timer, and the presenter calls UpdateTimer when only the remaining
 * time has moved.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class DailyPopupView : TarvexPopupView<DailyPopupPresenter>, IDailyPopupView, INotifyAreaView
{
    private static readonly Vector2 Size = new(1240, 560);

    public required TextLabel titleLabel { get; init; }
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TextLabel timerValueLabel { get; init; }
    public required TarvexTextButton claimButton { get; init; }
    public required ListViewPool<DailySlotView> slots { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Gift);
        var rest = window.content;
        // A cut returns the strip and takes it away from the rectangle, so the days placed in rest
        // later cannot run into the bottom strip.
        var bottom = rest.CutBottom(88, Spacing.L);
        var days = new SceneObject("Days")
        {
            parts = { new StackLayout { isHorizontal = true, stretches = true, spacing = Spacing.M, align = new Vector2(0.5f) } },
        };
        var view = new DailyPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, timerRoot = new SceneObject("Timer"),
            timerLabel = PanelParts.Text(Ink.Body, fit: TextFit.Free),
            timerValueLabel = PanelParts.Text(Ink.Strong with { color = ColorProvider.Get(Colors.Default.Orange) }, fit: TextFit.Free),
            claimButton = ButtonParts.TextButton(),
            slots = new ListViewPool<DailySlotView> { template = new Template("Day", DailySlotView.Build), parent = days.transform },
        };
        window.root.children.Add(days.At(rest));
        // The button takes its 360 units from the right of the strip first; the timer, placed
        // further down, gets what remains. In the other order the timer would lie under the
        // button.
        window.root.children.Add(view.claimButton.sceneObject.At(bottom.CutRight(360, Spacing.L)));
        var clock = PanelParts.Sign(Sign.Clock, ColorProvider.Get(Colors.Default.Orange));
        clock.rect.sizeDelta = new Vector2(36);
        view.timerRoot.Add(new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0, 0.5f) });
        view.timerRoot.children.Add(clock);
        view.timerRoot.children.Add(view.timerLabel);
        view.timerRoot.children.Add(view.timerValueLabel);
        window.root.children.Add(view.timerRoot.At(bottom));
        window.root.Add(view);
        return window.root;
    }

    /// <summary>
    /// Notices of this popup appear at the claim button, whatever their type.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => claimButton.transform.position;

    public void UpdateTimer() => timerValueLabel.text = _presenter.timerValueLabel;

    /// <summary>
    /// The timer's text is not set here, since the presenter's Validate pushes it through
    /// UpdateTimer.
    /// </summary>
    public override void OnChanged() => timerRoot.SetActive(_presenter.isTimerPanelVisible);

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, timerLabel.text) = (_presenter.titleLabel, _presenter.timerLabel);
        Bind(claimButton, _presenter.claimButton);
        BindList(slots, _presenter.slotPresenters, needDetach: false);
    }
}
