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
        var edge = Screen.ToUi(new Vector2(Screen.size.X - Screen.safeArea.x, 0)).X;
        var over = MathF.Max(0, MathF.Abs(place.X) + animatedRoot.size.X / 2 - edge);
        _startPos = place with { X = place.X - MathF.CopySign(over, place.X) };
    }

    protected override void DoAnimate(float progress)
    {
        canvasGroup.alpha = alphaAnimation.At(progress);
        animatedRoot.transform.localPosition = new Vector3(_startPos.X, _startPos.Y + posYAnimation.At(progress), 0);
    }
}
