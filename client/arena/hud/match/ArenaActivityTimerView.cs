/*
 * Shows a countdown as text, number and bar, and beside it a banner that announces the start of
 * the fight. The timer view draws what its presenter holds when the presenter calls it, and only
 * the pop of the number runs on its own clock. The banner has no presenter: Play starts it,
 * OnUpdate carries it on, and it switches itself off at the end.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ArenaActivityTimerView : TarvexView<ArenaActivityTimerPresenter>, IArenaActivityTimerView
{
    private const float LabelsAnimScale = 1.5f;
    private const float LabelsAnimSpeed = 0.5f;

    /// <summary>
    /// Starts at its end, so the number rests until StartTimerAnimation sets the time back to 0.
    /// </summary>
    private float _labelTime = LabelsAnimSpeed;

    public required TextLabel label { get; init; }
    public required TextLabel timer { get; init; }
    public required Image bar { get; init; }

    public static ArenaActivityTimerView Build()
    {
        // Two things come back: the whole bar, which is placed in the panel, and its filling,
        // which is what OnBarChanged changes.
        var bar = HudParts.Bar(ColorProvider.Get(Colors.Default.Orange), out var full);
        var view = new ArenaActivityTimerView
        {
            label = PanelParts.Text(Ink.Heading, TextAlign.Center), timer = PanelParts.Text(Ink.Display with { size = 96 }, TextAlign.Center), bar = full,
        };
        _ = new SceneObject("Timer")
        {
            parts = { view },
            children =
            {
                HudParts.GlassPanel(Round.Panel).Everywhere(), view.label.sceneObject.At(new Rect(24, 16, 372, 44)),
                view.timer.sceneObject.At(new Rect(24, 60, 372, 116)), bar.At(new Rect(40, 188, 340, 20)),
            },
        }.Hanging(new Vector2(0.5f, 1), new Vector2(420, 232), new Vector2(0, -180));
        return view;
    }

    public void OnTextsChanged() => (label.text, timer.text) = (_presenter.descLabel, _presenter.timerLabel);

    public void OnBarChanged() => bar.SetFillAmount(_presenter.barNormalizedAmount);

    public void StartTimerAnimation() => _labelTime = 0;

    /// <summary>
    /// Hides the whole panel, bar and texts included.
    /// </summary>
    public override void OnChanged() => sceneObject.SetActive(_presenter.isVisible);

    protected override void OnUpdate()
    {
        if (_labelTime >= LabelsAnimSpeed)
            return;

        // Large at first, then it settles softly.
        _labelTime = MathF.Min(_labelTime + Time.deltaTime, LabelsAnimSpeed);
        // Falls from 1 to 0, and its cube makes the number shrink fast and then slowly: scale 1.5
        // at the start, 1.0625 after a quarter of a second, 1 at the end. The time is capped above
        // so that the last step lands on exactly 1.
        var rest = 1 - _labelTime / LabelsAnimSpeed;
        var scale = 1 + (LabelsAnimScale - 1) * rest * rest * rest;
        timer.transform.localScale = new Vector3(scale, scale, 1);
    }
}

/// <summary>Comes and goes by itself: whatever hides the timer does not hide it.</summary>
public sealed class FightBanner : Component
{
    private const float Duration = 1.6f;
    private const float ComeTime = 0.2f;
    private const float GoTime = 0.4f;

    /// <summary>
    /// Counts as over until Play is called.
    /// </summary>
    private float _time = Duration;

    public required TextLabel label { get; init; }
    public required CanvasGroup group { get; init; }

    public static FightBanner Build()
    {
        var banner = new FightBanner
        {
            label = PanelParts.Text((Ink.Display with { size = 140, color = ColorProvider.Get(Colors.Default.Orange) }).onPicture, TextAlign.Center),
            group = new CanvasGroup(),
        };
        _ = new SceneObject("Fight") { parts = { banner, banner.group }, children = { banner.label.sceneObject.Everywhere() } }
            .Hanging(new Vector2(0.5f), new Vector2(900, 200), new Vector2(0, 180));
        // Hidden from the start, as Build only prepares it.
        banner.sceneObject.SetActive(false);
        return banner;
    }

    /// <summary>
    /// May be called again while the banner is showing; it then starts over. The text is looked up
    /// here and not in Build, so it follows the language of the moment.
    /// </summary>
    public void Play()
    {
        _time = 0;
        label.text = Lang.Tr(Terms.UiArenaStart);
        sceneObject.SetActive(true);
        // Draws at once, or the first frame could show the alpha and scale left from the end of
        // the last run.
        Draw();
    }

    protected override void OnUpdate()
    {
        _time += Time.deltaTime;
        Draw();
        if (_time >= Duration)
            sceneObject.SetActive(false);
    }

    private void Draw()
    {
        // The smaller of two ramps wins: at 0.1 seconds alpha is 0.5, from 0.2 to 1.2 it is 1, at
        // 1.4 it is 0.5 again. The clamp catches the last step, which may run past the duration.
        group.alpha = Math.Clamp(MathF.Min(_time / ComeTime, (Duration - _time) / GoTime), 0, 1);
        // Shrinks from 1.6 to 1.01 while it comes, then grows slowly to 1.08.
        var scale = 1 + 0.6f * MathF.Max(0, 1 - _time / ComeTime) + 0.05f * _time;
        transform.localScale = new Vector3(scale, scale, 1);
    }
}
