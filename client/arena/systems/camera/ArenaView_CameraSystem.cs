/*
 * Steers a camera that hangs as a child on an aim point, so moving the aim moves the camera, and
 * the camera's own offset sets the height. Startup poses this rig. Each Execute compares the game
 * mode and the dialog's shot with the stored state, and on a change Switch stores the current pose
 * as the start of a new flight. Follow, Watch or Build then blends from that pose to its goal by
 * elapsed time. Follow and Build share _outFactor, which Advance must refresh before the height
 * and angle are set.
 */
using System.Numerics;
using Ostrel;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Follows the player from above, comes nearer for a dialog, and looks from high up while the player builds.</summary>
public sealed class ArenaView_CameraSystem(
    ArenaWorld arenaWorld, ArenaEntity followCam, LocationView? locationView, CameraParams cameraParams, ArenaView_CameraSystem.Config config)
    : IStartupSystem, IExecuteSystem
{
    private const float CameraBuilderHeight = 20;
    private const float BuilderSmoothTime = 0.1f;
    private const float TransitionSeconds = 0.45f;
    private const float DialogHeightFactor = 0.9f;
    private const float DialogAngleFactor = 0.85f;
    private const float Yaw = 45;

    private CameraState _state;
    private CameraShotView? _prevShot;
    private float _elapsedTime;
    private float _outFactor;
    private Vector3 _camPosVelocity;

    private enum CameraMode { Battle = 0, Dialog = 1, Builder = 2 }

    private SceneObject? me => arenaWorld.meArena?.instanceComp?.sceneObject;

    public void Startup()
    {
        // The rig is posed before Switch, which reads its start pose from these transforms.
        config.cameraTransform.localPosition = new Vector3(0, 0, -cameraParams.size);
        config.cameraAimTransform.localEuler = new Vector3(cameraParams.angle, Yaw, 0);
        Switch(ModeOf(arenaWorld.arenaGameMode));
    }

    public void Execute()
    {
        var mode = ModeOf(arenaWorld.arenaGameMode);
        // A dialog can follow right upon another one, and may have a place of its own to be watched from.
        if (mode != _state.mode || mode == CameraMode.Dialog && FindShot() != _state.shotView)
            Switch(mode);

        _elapsedTime += Time.deltaTime;
        switch (mode)
        {
            case CameraMode.Builder:
                Build();
                break;
            case CameraMode.Dialog:
                Watch();
                break;
            default:
                Follow(AdminSettings.overrideCamHeight ? AdminSettings.debugCamHeight : cameraParams.size, cameraParams.angle);
                break;
        }
    }

    /// <summary>
    /// Dialog is tested first, so it wins over building, and whatever is neither counts as battle.
    /// </summary>
    private static CameraMode ModeOf(ArenaGameMode mode) =>
        mode.IsDialog() ? CameraMode.Dialog : mode.IsBuilder() ? CameraMode.Builder : CameraMode.Battle;

    /// <summary>
    /// Null when there is no dialog, the dialog has no name or the location has no view. Watch then
    /// falls back to Follow.
    /// </summary>
    private CameraShotView? FindShot() => arenaWorld.currentDialogIdent is { name: { } name } ? locationView?.GetShotView(name) : null;

    /// <summary>Remembers where the camera is now: that is where the next flight begins.</summary>
    private void Switch(CameraMode mode)
    {
        // Must be read before _state is replaced: the outTime of the shot being left sets the
        // length of the flight away from it.
        _prevShot = _state.shotView;
        _elapsedTime = 0;
        var (camera, aim) = (config.cameraTransform, config.cameraAimTransform);
        // World poses serve the flight to a shot, local ones the flight back to the aim. builtAt
        // needs the old mode, which _state still holds while these arguments are evaluated.
        _state = new CameraState(
            mode, camera.position, camera.localPosition, camera.rotation, camera.localRotation, aim.localEuler.X, FindShot(),
            builtAt: _state.mode == CameraMode.Builder ? aim.localPosition : null);
    }

    private void Follow(float height, float angle)
    {
        Advance();
        SetHeight(height);
        // Without builtAt both ends are the player's place, so the aim sticks to the player. Right
        // after building it glides there instead.
        if (me is { transform.localPosition: var place })
            config.cameraAimTransform.localPosition = Vector3.Lerp(_state.builtAt ?? place, place, _outFactor);
        SetAngle(angle);
    }

    private void Watch()
    {
        if (me is not { } followed)
            return;

        if (_state.shotView is not { } shot)
        {
            Follow(cameraParams.size * DialogHeightFactor, cameraParams.angle * DialogAngleFactor);
            return;
        }

        var progress = Ease(_elapsedTime, shot.inTime);
        // The aim goes first: the camera is its child, so moving it later would drag the camera
        // off the world pose set below.
        config.cameraAimTransform.localPosition = followed.transform.localPosition;
        config.cameraTransform.position = Vector3.Lerp(_state.globalCamPos, shot.transform.position, progress);
        config.cameraTransform.rotation = Quaternion.Slerp(_state.globalCamRot, shot.transform.rotation, progress);
    }

    private void Build()
    {
        Advance();
        SetHeight(CameraBuilderHeight);
        var target = followCam.EnsureStaticPlacementComp().curr.position;
        // The field's Y becomes the scene's Z: a target of (3, 7) is aimed at as (3, 0, 7). The
        // ref field carries the velocity from frame to frame.
        config.cameraAimTransform.localPosition = Smoothing.Damp(
            config.cameraAimTransform.localPosition, new Vector3(target.X, 0, target.Y), ref _camPosVelocity, BuilderSmoothTime, Time.deltaTime);
        SetAngle(cameraParams.angle);
    }

    private void Advance() => _outFactor = Ease(_elapsedTime, _prevShot?.outTime ?? TransitionSeconds);

    /// <summary>
    /// A duration of zero jumps straight to the goal and avoids a division by zero. With 0.45
    /// seconds, 0.225 elapsed reads the curve at 0.5.
    /// </summary>
    private static float Ease(float elapsed, float duration) => duration > 0 ? Curve.EaseInOut.At(elapsed / duration) : 1;

    private void SetHeight(float height) =>
        config.cameraTransform.localPosition = Vector3.Lerp(_state.localCamPos, new Vector3(0, 0, -height), _outFactor);

    private void SetAngle(float angle)
    {
        config.cameraAimTransform.localEuler = new Vector3(float.Lerp(_state.camAimAngle, angle, _outFactor), Yaw, 0);
        // Identity turns the camera straight along the aim again after a shot has rotated it.
        config.cameraTransform.localRotation = Quaternion.Slerp(_state.localCamRot, Quaternion.Identity, _outFactor);
    }

    /// <param name="cameraAimTransform">What the camera looks at. The camera is a child of it.</param>
    public readonly record struct Config(Camera camera, Transform cameraTransform, Transform cameraAimTransform);

    /// <param name="builtAt">Where the player looked while building, if that has just ended.</param>
    private readonly record struct CameraState(
        CameraMode mode, Vector3 globalCamPos, Vector3 localCamPos, Quaternion globalCamRot, Quaternion localCamRot, float camAimAngle,
        CameraShotView? shotView, Vector3? builtAt);
}
