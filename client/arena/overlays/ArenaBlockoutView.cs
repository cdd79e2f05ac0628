/*
 * Draws a black shade that Play switches on and OnUpdate fades along shadeCurve until the duration
 * is over. The shade's own active flag tells whether the effect is running, and calling Play again
 * restarts it from the beginning.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ArenaBlockoutView : TarvexView<ArenaBlockoutPresenter>, IArenaBlockoutView
{
    private float _elapsed;

    public required Image shade { get; init; }

    /// <summary>How dark it is, over the whole time from 0 to 1. The jump itself must not be seen, so it starts in the dark.</summary>
    public Curve shadeCurve { get; init; } = new(new CurveKey(0, 1), new CurveKey(0.4f, 1), new CurveKey(1, 0));

    /// <summary>Seconds.</summary>
    public float duration { get; init; } = 1;

    public static ArenaBlockoutView Build()
    {
        var shade = PanelParts.Fill(KitColors.Black);
        shade.isTouchable = false;
        var view = new ArenaBlockoutView { shade = shade };
        _ = new SceneObject("Blockout") { parts = { view }, children = { shade.sceneObject.Everywhere() } }.Everywhere();
        shade.sceneObject.SetActive(false);
        return view;
    }

    public void Play()
    {
        _elapsed = 0;
        shade.sceneObject.SetActive(true);
        // The colour is set at once, since the shade still has the one from the end of its last
        // run.
        Darken();
    }

    protected override void OnUpdate()
    {
        if (!shade.sceneObject.isActive)
            return;

        _elapsed += Time.deltaTime;
        shade.sceneObject.SetActive(_elapsed < duration);
        Darken();
    }

    /// <summary>
    /// The last frame usually overshoots, for example 1.02 of 1 second, so the share is capped at
    /// the curve's end.
    /// </summary>
    private void Darken() => shade.color = KitColors.Black.Fade(shadeCurve.At(MathF.Min(1, _elapsed / duration)));
}
