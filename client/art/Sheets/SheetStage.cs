using System.Numerics;
using Game.Art.Motion;
using Vessel.Gallery;
using Vessel.Models;
using Vessel.Render;

namespace Game.Art.Sheets;

/// <summary>A plain floor on which figures stand in rows, seen from the game's angle but from far away, so that all look alike.</summary>
internal sealed class SheetStage
{
    private const float CameraDistance = 240;
    private const float RowHeightPerMetre = 0.766f;     // the sine of the camera's pitch
    private const uint Floor = 0xB9B29C;

    private readonly float _height;
    private readonly ActorRenderer _actors;

    /// <param name="height">What the picture shows from top to bottom, in metres across the view.</param>
    public SheetStage(GalleryStage stage, float height, uint floor = Floor)
    {
        _height = height;
        stage.Look(default, GameView.Pitch, GameView.Yaw, CameraDistance);
        stage.camera.fieldOfView = float.RadiansToDegrees(2 * MathF.Atan(height / 2 / CameraDistance));
        (stage.camera.near, stage.camera.far) = (CameraDistance - 60, CameraDistance + 60);
        (RenderWorld.lighting.fogStart, RenderWorld.lighting.shadowRange) = (float.MaxValue, height * 2.3f);

        var mesh = new MeshBuilder { tint = 0 };
        mesh.Paint(Palette.SeenAs(floor)).Box(new Vector3(0, -0.05f, 0), new Vector3(90, 0.1f, 90));
        var ground = stage.Add("Floor").Add<MeshRenderer>();
        (ground.mesh, ground.parts) = (mesh.Build(), DrawParts.Surface);
        _actors = stage.Add("Actors").Add<ActorRenderer>();
    }

    /// <summary>A place on the floor from a place in the picture; both run from -1 to 1, up and to the right.</summary>
    public Vector3 At(float x, float y) => GameView.Seen(x * _height / 2 * 16 / 9, y * _height / 2 / RowHeightPerMetre);

    public void Add(Actor actor, float x, float y, float turn = 0)
    {
        actor.place = At(x, y);
        actor.yaw = GameView.Towards + turn;
        _actors.actors.Add(actor);
    }
}
