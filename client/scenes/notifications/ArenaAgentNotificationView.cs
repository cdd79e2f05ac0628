using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>Rises over somebody in a location, and goes with them; or over a place there.</summary>
public sealed class ArenaAgentNotificationView : BaseNotificationView
{
    /// <summary>So far outside the picture, nothing is left to be seen of somebody.</summary>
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

        var (place, size, edge) = (transform.position, animatedRoot.size / 2, Screen.ToUi(new Vector2(Screen.safeArea.right, Screen.safeArea.y)));
        animatedRoot.transform.localPosition = new Vector3(
            KeepInside(place.X, _localStartPos.X, size.X, edge.X),
            KeepInside(place.Y, _localStartPos.Y + posYAnimation.At(progress), size.Y, edge.Y), 0);
    }

    /// <summary>All of it can be read while somebody is in the picture. With who has left it, it goes out too.</summary>
    private static float KeepInside(float place, float shift, float halfSize, float edge)
    {
        var seen = Math.Clamp(place, -edge - FigureSize, edge + FigureSize);
        var reach = MathF.Max(0, edge - halfSize - Spacing.S);
        return Math.Clamp(seen + shift, -reach, reach) - seen;
    }
}
