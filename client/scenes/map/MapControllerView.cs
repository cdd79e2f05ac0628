/*
 * Moves the map's cameras and turns touches into calls on the presenter. The presenter only sets
 * the wanted place in MapWorld; OnUpdate brings the camera root there smoothly, frame by frame.
 * PlaceCamera keeps the camera of the pins and that of the country model on the same place and
 * scale.
 */
using System.Numerics;
using Game.Art.Pictures;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

public sealed class MapControllerView : TarvexView<MapControllerPresenter>, IMapControllerView
{
    private const float SmoothSeconds = 0.1f;
    private const float FocusSmoothSeconds = 0.3f;

    // Far enough to stand before the model, whatever part of it is seen.
    private const float CountryDistance = 60;

    /// <summary>
    /// Damp carries its speed from one frame to the next in this field, so it must outlive the
    /// call.
    /// </summary>
    private Vector2 _camPosVelocity;

    public required TouchController screenInput { get; init; }

    /// <summary>Looks at the plane of the pins.</summary>
    public required Camera mapCam { get; init; }
    public required Transform mapCamRoot { get; init; }

    /// <summary>Looks at the model of the country, so that each place shows where its pin is.</summary>
    public required Camera countryCam { get; init; }

    void IMapControllerView.OnUpdate()
    {
        var world = _presenter.mapWorld;
        var time = _presenter.cameraFocusPos is null ? SmoothSeconds : FocusSmoothSeconds;
        PlaceCamera(Smoothing.Damp(world.ClampPos(mapCamRoot.localPosition.XY()), world.camPos, ref _camPosVelocity, time, Time.deltaTime));
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(screenInput.onTouchSignal, OnTouch);
        // Set at once, without smoothing, so that the map does not open with a glide from wherever
        // the root was built.
        PlaceCamera(_presenter.startCameraPos);
    }

    private void PlaceCamera(Vector2 position)
    {
        mapCamRoot.localPosition = position.ToV3();
        mapCam.flatSize = _presenter.mapWorld.maxScaleSize / _presenter.mapWorld.scale;
        // Both cameras must cover the same stretch of land, or pins would drift from their places
        // when the scale changes. Doubling the scale halves both sizes.
        countryCam.flatSize = mapCam.flatSize / Country.UnitsPerMetre;
        countryCam.transform.position = Country.FromMap(position) - countryCam.transform.forward * CountryDistance;
    }

    private void OnTouch(Touch touch)
    {
        // Lasts until the presenter finds the camera less than one unit from its goal on both axes
        // and clears the focus.
        if (_presenter.cameraFocusPos is not null)
            return;

        // Scaled by the camera's present size, so that a drag is measured in units of the map at
        // any scale.
        var position = touch.mousePos.NormalizeMousePos() * mapCam.GetOrthographicSize();
        switch (touch.type)
        {
            case TouchType.PointerDown:
                _presenter.OnScreenPointerDown(position);
                break;
            case TouchType.BeginDrag:
                _presenter.OnScreenBeginDrag(position);
                break;
            case TouchType.Drag:
                _presenter.OnScreenDrag(position);
                break;
            case TouchType.EndDrag:
                _presenter.OnScreenDragEnd();
                break;
        }
    }
}
