using Game.Art;
using System.Numerics;
using Game.Art.Motion;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Ui;

namespace Tarvex.Desktop.Sheets;

/// <summary>A plain floor on which figures stand in rows, seen from the game's angle but from far away, so that all look alike.</summary>
internal sealed class Stage
{
    private const float CameraDistance = 240;
    private const float RowHeightPerMetre = 0.766f;     // the sine of the camera's pitch

    private readonly float _height;

    /// <param name="height">What the picture shows from top to bottom, in metres across the view.</param>
    public Stage(QuadList ui, float height, uint floor)
    {
        _height = height;
        frame = new Frame(ui) { focus = default };
        frame.camera.Orbit(default, GameView.Pitch, GameView.Yaw, CameraDistance);
        frame.camera.fovY = float.RadiansToDegrees(2 * MathF.Atan(height / 2 / CameraDistance));
        frame.camera.near = CameraDistance - 60;
        frame.camera.far = CameraDistance + 60;
        frame.lighting.fogStart = float.MaxValue;
        frame.lighting.shadowRange = height * 2.3f;

        var mesh = new MeshBuilder { tint = 0 };
        mesh.Paint(Palette.SeenAs(floor)).Box(new Vector3(0, -0.05f, 0), new Vector3(90, 0.1f, 90));
        frame.items.Add(new DrawItem(mesh.Build(), Matrix4x4.Identity, DrawParts.Surface));
    }

    public Frame frame { get; }

    /// <summary>A place on the floor from a place in the picture; both run from -1 to 1, up and to the right.</summary>
    public Vector3 At(float x, float y) => GameView.Seen(x * _height / 2 * 16 / 9, y * _height / 2 / RowHeightPerMetre);

    public void Add(Actor actor, float x, float y, float turn = 0)
    {
        actor.place = At(x, y);
        actor.yaw = GameView.Towards + turn;
    }

    public Vector2 ToScreen(Vector3 place, Vector2 screen)
    {
        frame.camera.TryWorldToScreen(place, screen, out var point);
        return point;
    }
}
