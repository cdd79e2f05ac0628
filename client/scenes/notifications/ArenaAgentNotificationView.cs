using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>Rises over somebody in a location, and goes with them; or over a place there.</summary>
public sealed class ArenaAgentNotificationView : BaseNotificationView
{
    /// <summary>How far outside the picture an agent must be so that nothing of it is seen.</summary>
    private const float FigureSize = 120;

    private Vector2 _localStartPos;
    private Vector3 _place;
    private ArenaAgentView? _agentView;

    public Curve alphaAnimation { get; init; } = Curve.EaseInOut;
    public Curve posYAnimation { get; init; } = Curve.EaseInOut;

    public override void Show(Canvas canvas, Camera? camera, INotificationOwner? newOwner, NotifyInfo info)
    {
        base.Show(canvas, camera, newOwner, info);
        (_localStartPos, _place, _agentView) = (info.shift, info.pos, newOwner as ArenaAgentView);
    }

    protected override void DoAnimate(float progress)
    {
        canvasGroup.alpha = alphaAnimation.At(progress);
        if (_agentView is { isAlive: true } agent)
            _place = agent.anchor;
        if (_camera is not null)
            transform.position = _canvas.PositionFromTransfToRectTransf(_place, _camera);

        // The message stays on the screen as long as its agent is seen, and leaves the screen with it.
        var edge = Screen.uiSize / 2 + new Vector2(FigureSize);
        var seen = Vector2.Clamp(transform.position.AsVector2(), -edge, edge);
        var place = KeepInside(seen + _localStartPos + new Vector2(0, posYAnimation.At(progress)));
        animatedRoot.transform.localPosition = new Vector3(place - seen, 0);
    }
}
