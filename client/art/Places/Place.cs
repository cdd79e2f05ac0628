/*
 * Holds what a PlaceBuilder has finished and hands it to the renderer in two ways: AddScenery
 * lists the fixed meshes, PoseCast the figures. Add only stores a figure with its clip and moment;
 * the pose is set when PoseCast is enumerated.
 */
using System.Numerics;
using Game.Art.Lights;
using Game.Art.Motion;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;

namespace Game.Art.Places;

/// <summary>A finished piece of the world: scenery in cells, the light, and those who are there when its picture is taken.</summary>
public sealed class Place
{
    private readonly List<(Actor actor, Clip clip, float seconds)> _cast = [];

    /// <summary>Casts no shadow.</summary>
    public required List<MeshData> ground { get; init; }
    public required List<MeshData> objects { get; init; }
    /// <summary>
    /// Found once, in the objects present at Finish.
    /// </summary>
    public required IReadOnlyList<Lamp> lamps { get; init; }
    public required IReadOnlyList<Rect> walls { get; init; }
    public required IReadOnlyList<(Vector3 place, float size)> vents { get; init; }
    public Action<Lighting> light { get; init; } = _ => { };

    public void Add(BodyModel model, Vector3 place, float yaw, Clip clip, float seconds = 0) =>
        _cast.Add((new Actor(model) { place = place, yaw = yaw }, clip, seconds));

    public void AddScenery(List<DrawItem> items)
    {
        foreach (var cell in ground)
            items.Add(new DrawItem(cell, Matrix4x4.Identity, DrawParts.Surface));
        foreach (var cell in objects)
            items.Add(new DrawItem(cell, Matrix4x4.Identity, DrawParts.Shadow));
    }

    /// <summary>Everybody as the picture shows them.</summary>
    public IEnumerable<Actor> PoseCast()
    {
        // Runs lazily and yields the stored actors themselves, so each pass poses the same
        // instances again, and Add must not be called during one.
        foreach (var (actor, clip, seconds) in _cast)
        {
            actor.Show(clip, seconds);
            yield return actor;
        }
    }

    /// <summary>
    /// The negative inset widens each wall by margin, and height is ignored. Without walls every
    /// spot is free.
    /// </summary>
    public bool CanStand(Vector3 place, float margin = 0.45f)
    {
        foreach (var wall in walls)
        {
            if (wall.Inset(-margin).Contains(new Vector2(place.X, place.Z)))
                return false;
        }

        return true;
    }
}
