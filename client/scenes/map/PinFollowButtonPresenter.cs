using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;

namespace Game;

/// <summary>Points from the edge of the screen to a place where the player or somebody of the clan is. A tap leads there.</summary>
public sealed class PinFollowButtonPresenter(
    MapWorld mapWorld, IMapController controller, ITarvexPinInfoEntity info, ITickChangingObserver observer, ISoundManager sound,
    IReactiveNodeSystem queue, bool isVisible) : TarvexSingleReactivePresenter(queue)
{
    /// <summary>Of the round button.</summary>
    public const float Radius = 46;

    /// <summary>From the arrow's point at the edge to the middle of the round button.</summary>
    public const float Length = 72;

    public ITarvexPinInfoEntity info { get; } = info;

    /// <summary>Where the pin itself lies on the canvas.</summary>
    public Transform realPinTransform { get; private set; } = null!;

    /// <summary>From the lower left corner of the canvas.</summary>
    public Vector3 position { get; private set; }

    /// <summary>In degrees against the clock; 0 points down.</summary>
    public float rotation { get; private set; }

    public bool isVisible { get; private set; } = isVisible;
    public bool isMePointerVisible { get; private set; }
    public bool isClanPointerVisible { get; private set; }

    public void SetRealPinPosition(Transform pin) => realPinTransform = pin;

    public void SetPositionAndRotation(Vector3 position, float rotation)
    {
        (this.position, this.rotation) = (position, rotation);
        SetDirty();
    }

    public void SetVisible(bool visible)
    {
        if (isVisible == visible)
            return;

        isVisible = visible;
        SetDirty();
    }

    public void OnButtonClicked()
    {
        sound.Play(SoundName.UiClick);
        controller.MoveCameraTo(info);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        isMePointerVisible = mapWorld.IsMeAt(info);
        With(observer).Bind(mapWorld.clanMembers, SetDirty);
    }

    protected override void Validate() => isClanPointerVisible = !isMePointerVisible && mapWorld.FindClanNicks(info).Any();
}

/// <summary>Decides in each frame which pins lie outside the picture, and puts their arrows at its edge.</summary>
public sealed class PinFollowButtonsSystem(IReadOnlyList<PinFollowButtonPresenter> presenters, MapWorld world) : IExecuteSystem
{
    private const float BottomPanelHeight = 96;

    private readonly Vector3[] _corners = new Vector3[4];
    private Vector3 _screenCenter;

    public void Execute()
    {
        SetArea(world.screenScaledSize);
        foreach (var arrow in presenters)
        {
            if ((arrow.isClanPointerVisible || arrow.isMePointerVisible) && world.IsVisible(arrow.info))
                UpdatePosition(arrow, arrow.realPinTransform.localPosition);
            else
                arrow.SetVisible(false);
        }
    }

    /// <summary>What the lower panel leaves free. The window can change its size at any time.</summary>
    private void SetArea(Vector2 size)
    {
        _screenCenter = new Vector3(size.X / 2, (size.Y - BottomPanelHeight) / 2, 0);
        _corners[0] = new Vector3(0, BottomPanelHeight, 0);
        _corners[1] = new Vector3(0, size.Y, 0);
        _corners[2] = new Vector3(size, 0);
        _corners[3] = new Vector3(size.X, BottomPanelHeight, 0);
    }

    private void UpdatePosition(PinFollowButtonPresenter arrow, Vector3 target)
    {
        var isOutside = Math3D.LineRectIntersection(out var edge, _screenCenter, target, _corners, margin: 0);
        arrow.SetVisible(isOutside);
        if (!isOutside)
            return;

        var way = (_screenCenter - edge).XY();
        arrow.SetPositionAndRotation(SlideFree(edge.XY(), Vector2.Normalize(way) * PinFollowButtonPresenter.Length).ToV3(), 360 - way.Angle());
    }

    /// <summary>Along its edge to the nearest place where no panel covers the arrow.</summary>
    /// <param name="button">From the edge to what one taps on.</param>
    private Vector2 SlideFree(Vector2 edge, Vector2 button)
    {
        var axis = edge.X > _corners[0].X + 1 && edge.X < _corners[2].X - 1 ? 0 : 1;
        var (back, ahead) = (edge, edge);
        back[axis] = FindFree(edge + button, axis, isAhead: false) - button[axis];
        ahead[axis] = FindFree(edge + button, axis, isAhead: true) - button[axis];
        var isBackPossible = back[axis] >= _corners[0][axis];
        var isAheadPossible = ahead[axis] <= _corners[2][axis];
        if (!isBackPossible && !isAheadPossible)
            return edge;

        return isBackPossible && (!isAheadPossible || edge[axis] - back[axis] < ahead[axis] - edge[axis]) ? back : ahead;
    }

    private float FindFree(Vector2 place, int axis, bool isAhead)
    {
        const float radius = PinFollowButtonPresenter.Radius;

        // Each panel moves it on, so that one that lay free before may cover it now.
        for (var i = 0; i < world.panels.Count; i++)
        {
            var panel = world.panels[i];
            if (!panel.sceneObject.isActiveInHierarchy || panel.size is not { X: > 0, Y: > 0 })
                continue;

            // Rectangles count from the middle of the screen, pins from its corner.
            var min = Vector3.Transform(new Vector3(panel.localMin, 0), panel.transform.localToWorld).XY() + world.screenScaledSize / 2;
            var max = min + panel.size;
            if (place.X + radius <= min.X || place.X - radius >= max.X || place.Y + radius <= min.Y || place.Y - radius >= max.Y)
                continue;

            place[axis] = isAhead ? max[axis] + radius + Spacing.S : min[axis] - radius - Spacing.S;
            i = -1;
        }

        return place[axis];
    }
}
