/*
 * Places a notification where it was caused and animates its fade and rise. Show must run first,
 * because it stores the start position that DoAnimate offsets on each call.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>Rises where it was caused, and stays within the screen.</summary>
public sealed class NotifyView : BaseNotificationView
{
    private Vector3 _startPos;

    public Curve alphaAnimation { get; init; } = Curve.EaseInOut;
    public Curve posYAnimation { get; init; } = Curve.EaseInOut;

    public override void Show(Canvas canvas, Camera? camera, INotificationOwner? newOwner, NotifyInfo info)
    {
        base.Show(canvas, camera, newOwner, info);
        animatedRoot.transform.position = info.pos;

        // It is as wide as its new text.
        LayoutPass.Rebuild(animatedRoot);
        var place = animatedRoot.transform.localPosition;
        // Only X comes from KeepInside; Y stays as placed. DoAnimate adds to this stored point,
        // not to the current one, so offsets do not pile up.
        _startPos = place with { X = KeepInside(place.AsVector2()).X };
    }

    protected override void DoAnimate(float progress)
    {
        canvasGroup.alpha = alphaAnimation.At(progress);
        animatedRoot.transform.localPosition = new Vector3(_startPos.X, _startPos.Y + posYAnimation.At(progress), 0);
    }
}
