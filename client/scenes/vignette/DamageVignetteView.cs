/*
 * Shows a red rim at full strength and lets it fade out over time. Show and Hide set the remaining
 * share, OnUpdate lowers it each frame, and SetAlpha alone writes it and the visible opacity,
 * keeping both in step.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class DamageVignetteView : TarvexView<DamageVignettePresenter>, IVignetteView
{
    private const float Strength = 0.7f;

    private float _alpha;

    public required CanvasGroup vignette { get; init; }

    /// <summary>From what is left of the time to what is left to see.</summary>
    public Curve curve { get; init; } = new(new CurveKey(0, 0), new CurveKey(1, Strength));

    /// <summary>Seconds until nothing is left.</summary>
    public float speed { get; init; } = 2;

    public static DamageVignetteView Build()
    {
        var view = new DamageVignetteView { vignette = new CanvasGroup() };
        _ = new SceneObject("Vignette") { parts = { view, view.vignette }, children = { RimFade.BuildRim(ColorProvider.Get(Colors.Default.Red)) } }
            .Everywhere();
        return view;
    }

    public void Show() => SetAlpha(1);
    public void Hide() => SetAlpha(0);

    protected override void OnAttached()
    {
        base.OnAttached();
        Hide();
    }

    protected override void OnUpdate()
    {
        // With speed 2, a full fade takes two seconds. Show during a fade starts it over.
        if (_alpha > 0)
            SetAlpha(MathF.Max(0, _alpha - Time.deltaTime / speed));
    }

    private void SetAlpha(float alpha)
    {
        _alpha = alpha;
        // At 0 the curve is skipped, so the rim vanishes even with a curve that starts above 0.
        vignette.alpha = alpha > 0 ? curve.At(alpha) : 0;
    }
}
