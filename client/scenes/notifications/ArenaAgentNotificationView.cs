using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>Rises over somebody in a location, and goes with them; or over a place there.</summary>
public sealed class ArenaAgentNotificationView : BaseNotificationView
{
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
        animatedRoot.transform.localPosition = new Vector3(_localStartPos.X, _localStartPos.Y + posYAnimation.At(progress), 0);
        if (_agentView is { isAlive: true } agent)
            _place = agent.anchor;
        if (_camera is not null)
            transform.position = _canvas.PositionFromTransfToRectTransf(_place, _camera);
    }
}
