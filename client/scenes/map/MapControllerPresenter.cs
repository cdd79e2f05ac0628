using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

public interface IMapController
{
    void MoveCameraTo(ITarvexPinInfoEntity pin);
}

public interface IMapControllerView : ITarvexView
{
    /// <summary>Once a frame.</summary>
    void OnUpdate();
}

/// <summary>Moves the map under the player's finger, lets it glide on, and leads it to a pin. Places are in units of the map.</summary>
public sealed class MapControllerPresenter(MapWorld mapWorld, LockManager lockManager, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter<IMapControllerView>(queue), IMapController, IExecuteSystem
{
    private const float SlowestThrow = 5;
    private const float SlowestGlide = 0.02f;

    /// <summary>In seconds. A map that has been held still for longer is not thrown.</summary>
    private const float LongestPause = 0.1f;

    private const float GlideSpeed = 2;

    // What is left of the speed after a frame.
    private const float Friction = 0.92f;

    private Vector2 _screenStartedPos;
    private Vector2 _camStartedPos;
    private Vector2 _screenLastPos;
    private Vector2 _swipeVector;
    private double _lastDragTime;
    private bool _isDrag;
    private Vector2? _wantedPos;

    public MapWorld mapWorld { get; } = mapWorld;
    public Vector2 startCameraPos { get; private set; }

    /// <summary>Where the camera is being led; until it has arrived, touches do nothing.</summary>
    public Vector2? cameraFocusPos { get; private set; }

    public void Execute()
    {
        if (cameraFocusPos is null && !_isDrag && _swipeVector.Length() > SlowestGlide)
            MoveCameraByInertia();
        if (cameraFocusPos is { } focus && IsNear(mapWorld.camera.transform.position.XY(), focus))
            cameraFocusPos = null;
        _view?.OnUpdate();
    }

    /// <summary>Shows the player a place, slowly.</summary>
    public void SetFocus(Vector2 position)
    {
        mapWorld.camPos = position;
        cameraFocusPos = mapWorld.camPos;
    }

    public void MoveCameraTo(ITarvexPinInfoEntity pin)
    {
        if (pin.placementInfo is not null)
            MoveCamera(pin.GetMapPosition());
    }

    public void MoveCamera(Vector2 position)
    {
        _swipeVector = Vector2.Zero;
        _wantedPos = mapWorld.camPos = position;
    }

    public void OnScreenPointerDown(Vector2 position)
    {
        _swipeVector = Vector2.Zero;
        _screenStartedPos = _screenLastPos = position;
        _camStartedPos = mapWorld.camPos;
    }

    public void OnScreenBeginDrag(Vector2 position)
    {
        if (lockManager.hasLock)
            return;

        _isDrag = true;
        DragCam(position);
    }

    public void OnScreenDrag(Vector2 position)
    {
        if (!lockManager.hasLock)
            DragCam(position);
    }

    public void OnScreenDragEnd()
    {
        _isDrag = false;
        if (_swipeVector.Length() < SlowestThrow || Time.time - _lastDragTime > LongestPause)
            _swipeVector = Vector2.Zero;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        mapWorld.scale = MapWorld.MaxMapScale;

        // Somebody may have asked for a place before there was anything to see.
        mapWorld.camPos = _wantedPos ?? mapWorld.refs.pinInfo[mapWorld.me.pin?.id ?? 0].GetMapPosition();
        startCameraPos = mapWorld.camPos;
    }

    private static bool IsNear(Vector2 place, Vector2 target) => Vector2.Abs(place - target) is { X: < 1, Y: < 1 };

    private void DragCam(Vector2 position)
    {
        _lastDragTime = Time.time;
        _swipeVector = position - _screenLastPos;
        _screenLastPos = position;
        mapWorld.camPos = _camStartedPos - (position - _screenStartedPos);
    }

    private void MoveCameraByInertia()
    {
        mapWorld.camPos -= GlideSpeed * _swipeVector / mapWorld.scale;
        _swipeVector *= Friction;
    }
}
