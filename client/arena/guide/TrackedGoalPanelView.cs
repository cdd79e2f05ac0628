using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Lies at the right edge of the screen, and folds away beyond it until only its button is left.</summary>
public sealed class TrackedGoalPanelView : TarvexView<TrackedGoalPanelPresenter>, ITrackedGoalPanelView
{
    private const float OpenedToggleButtonLenght = 32;
    private const float ClosedToggleButtonLenght = 50;
    private const float Width = 400;

    private float _timeElapsed;

    /// <summary>How far to the right the panel lies while it opens.</summary>
    public Curve openAnimationCurve { get; init; } = new(new CurveKey(0, Width + Spacing.Screen - ClosedToggleButtonLenght), new CurveKey(1, 0));

    /// <summary>Seconds that folding takes.</summary>
    public float duration { get; init; } = 0.2f;

    public required RectTransform moveRoot { get; init; }
    public required SceneObject taskRoot { get; init; }
    public required SceneObject openIcon { get; init; }
    public required RectTransform toggleTr { get; init; }
    public required TarvexButton toggleButton { get; init; }
    public required TarvexButton taskButton { get; init; }

    /// <summary>All texts.</summary>
    public required CanvasGroup canvasGroup { get; init; }

    public required TextLabel goalLabel { get; init; }
    public required SceneObject bottomLabelsRoot { get; init; }
    public required TextLabel progressLabel { get; init; }
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required SceneObject matchRoot { get; init; }
    public required TextLabel matchLabel { get; init; }
    public required TextLabel matchTimerLabel { get; init; }

    public bool isAnimating { get; private set; }

    /// <param name="top">How far it is from the upper edge of the screen.</param>
    public static TrackedGoalPanelView Build(float top)
    {
        var icon = PanelParts.Sign(Sign.Next, KitColors.White).sceneObject.Hanging(new Vector2(0.5f), new Vector2(24));
        var toggle = HudParts.GlassPanel(Round.Slot);
        toggle.Get<Image>()!.isTouchable = true;
        toggle.children.Add(icon);

        var task = Row(Ink.Strong, Sign.Tasks, out var goal);
        goal.fit = TextFit.Wrap;
        var progress = PanelParts.Text(Ink.SmallStrong with { color = ColorProvider.Get(Colors.Default.Orange) }, fit: TextFit.Free);
        var timer = Timer(out var timerLabel);
        var labels = new SceneObject("Labels")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.M, padding = new Margins(40, 0, 0, 0) } },
            children = { progress, timer },
        };
        task.children.Add(labels);
        task.Get<Image>()!.isTouchable = true;

        var match = Row(Ink.Body, Sign.Trophy, out var matchLabel);
        match.children.Add(Timer(out var matchTimer));
        var (group, rows) = (new CanvasGroup(), new SceneObject("Rows") { children = { task, match } });
        rows.Add(group);
        rows.Add(new StackLayout { spacing = Spacing.S, stretches = true });
        rows.Add(new SizeFitter());
        rows.Hanging(Vector2.One, new Vector2(Width - OpenedToggleButtonLenght - Spacing.Xs, 0));

        var panel = new SceneObject("Panel") { children = { rows, toggle } }.Everywhere();
        toggle.Hanging(new Vector2(0, 1), new Vector2(OpenedToggleButtonLenght, 92));
        var view = new TrackedGoalPanelView
        {
            moveRoot = panel.rect, taskRoot = task, openIcon = icon, toggleTr = toggle.rect, toggleButton = toggle.Add<TarvexButton>(),
            taskButton = task.Add<TarvexButton>(), canvasGroup = group, goalLabel = goal, bottomLabelsRoot = labels, progressLabel = progress,
            timerRoot = timer, timerLabel = timerLabel, matchRoot = match, matchLabel = matchLabel, matchTimerLabel = matchTimer,
        };
        _ = new SceneObject("Goal") { parts = { view }, children = { panel } }.Hanging(
            Vector2.One, new Vector2(Width, 200), new Vector2(-Spacing.Screen, -top));
        return view;
    }

    public override void OnChanged()
    {
        taskRoot.SetActive(_presenter.isTaskPanelVisible);
        matchLabel.text = _presenter.matchLabel;
        goalLabel.text = _presenter.goalLabel;
        progressLabel.SetSafeActive(_presenter.isProgressVisible);
        progressLabel.text = _presenter.progressLabel;
        OnTimer();
    }

    public void OnTimer()
    {
        moveRoot.sceneObject.SetActive(_presenter.isPanelVisible);
        bottomLabelsRoot.SetActive(_presenter.isBottomLabelsRootVisible);
        timerRoot.SetActive(_presenter.isTimerVisible);
        timerLabel.text = _presenter.timerLabel;
        matchRoot.SetActive(_presenter.isMatchPanelVisible);
        matchTimerLabel.text = _presenter.matchTimerLabel;
    }

    public void OnToggled()
    {
        isAnimating = true;
        _timeElapsed = 0;
        toggleButton.isEnabled = taskButton.isEnabled = false;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        OnAnimationFinished();
        Bind(toggleButton.onClick, _presenter.OnToggleClicked);
        Bind(taskButton.onClick, _presenter.OnTaskClicked);
    }

    protected override void OnDetached()
    {
        isAnimating = false;
        base.OnDetached();
    }

    protected override void OnUpdate()
    {
        if (!isAnimating)
            return;

        _timeElapsed += Time.deltaTime;
        if (_timeElapsed < duration)
            AnimateMove(_timeElapsed / duration);
        else
            OnAnimationFinished();
    }

    private static SceneObject Row(Ink ink, Sign sign, out TextLabel label)
    {
        label = PanelParts.Text(ink);
        // The rest of the line and no more, so that a long goal wraps.
        label.sceneObject.Add(new LayoutElement { preferredWidth = 0, growth = 1 });
        var icon = PanelParts.Sign(sign, ColorProvider.Get(Colors.Default.GreenLight));
        icon.rect.sizeDelta = new Vector2(28);
        var row = HudParts.GlassPanel();
        row.Add(new StackLayout { padding = new Margins(Spacing.M, 12, Spacing.M, 12), spacing = Spacing.Xs, stretches = true });
        row.children.Add(new SceneObject("Line")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = 12, align = new Vector2(0, 0.5f) } }, children = { icon, label },
        });
        return row;
    }

    private static SceneObject Timer(out TextLabel label)
    {
        var (clock, time) = (PanelParts.Sign(Sign.Clock, ColorProvider.Get(Colors.Default.Orange)), PanelParts.Text(Ink.SmallStrong, fit: TextFit.Free));
        clock.rect.sizeDelta = new Vector2(24);
        label = time;
        return new SceneObject("Timer")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0, 0.5f) } }, children = { clock, time },
        };
    }

    /// <param name="share">Of the way that folding takes.</param>
    private void AnimateMove(float share)
    {
        var openness = _presenter.isOpened ? share : 1 - share;
        moveRoot.SetAnchoredPositionX(openAnimationCurve.At(openness));
        canvasGroup.alpha = openness;
    }

    private void OnAnimationFinished()
    {
        isAnimating = false;
        AnimateMove(1);
        openIcon.transform.localRotation = Projection.Euler(0, 0, _presenter.isOpened ? 0 : 180);
        toggleTr.sizeDelta = toggleTr.sizeDelta with { X = _presenter.isOpened ? OpenedToggleButtonLenght : ClosedToggleButtonLenght };
        toggleButton.isEnabled = true;
        taskButton.isEnabled = _presenter.isOpened;
    }
}
