/*
 * Moves the group's alpha a step towards the target in each update, and rests once they are less
 * than 0.0001 apart.
 */
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Fades a group softly to the alpha that was last set.</summary>
public sealed class TarvexAlphaDamper : Component
{
    private const float SmoothTime = 0.15f;
    private const float Near = 0.0001f;

    /// <summary>
    /// Carried from one update to the next, because Damp both reads and changes it.
    /// </summary>
    private float _velocity;

    public required CanvasGroup canvasGroup { get; init; }
    public float alpha { get; set; } = 1;

    protected override void OnUpdate()
    {
        if (MathF.Abs(alpha - canvasGroup.alpha) >= Near)
            canvasGroup.alpha = Smoothing.Damp(canvasGroup.alpha, alpha, ref _velocity, SmoothTime, Time.deltaTime);
    }
}
